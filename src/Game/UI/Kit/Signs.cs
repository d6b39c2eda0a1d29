/*
 * Draws the pictures of the interface as vector paths instead of image files. A sign is a stack of
 * layers, made by Fill, Lit or Pen from an SVG path and painted from first to last, so a later
 * layer hides what lies under it. The coordinates have their origin in the middle of the sign, and
 * y grows downwards. Static fields are set from top to bottom, so moving a sign changes the order
 * in which the signs enter Known.
 */
namespace Solvira.UI;

/// <summary>Every sign of the interface.</summary>
public sealed partial class Sign
{
    /// <summary>
    /// Half a turn maps the outline onto itself: each corner has a partner with both signs swapped,
    /// so move them in pairs. The arcs bite a notch into each short side. Their ends lie about 12
    /// apart, (26.1, -11.7) to (28.6, 0), which is twice the radius of 6 and gives a half circle.
    /// </summary>
    private const string TicketOutline = "M-31.1 -11.8 L23.6 -23.4 L26.1 -11.7 A6 6 0 0 0 28.6 0 L31.1 11.8 L-23.6 23.4 L-26.1 11.7 A6 6 0 0 0 -28.6 0 Z";

    // Stands first: the signs below enter themselves.
    private static readonly List<Sign> Known = [];

    /// <summary>
    /// The first disc lies 2 lower than the second, so only a thin dark rim shows at the bottom. In
    /// the same way the disc of 17.5, set 1 lower than that of 18, leaves a dark edge at the top.
    /// </summary>
    public static readonly Sign Coin = new(
        Fill(Dot(0, 2, 26), "#a67a40"),
        Lit(Dot(0, 0, 26), "#dfa23d"),
        Fill(Dot(0, 0, 18), "#c6903e"),
        Lit(Dot(0, 1, 17.5f), "#f0c064"),
        Fill("M-8 11 L-8 0.6 A8 11.2 0 0 1 8 0.6 L8 11 Z", "#aa7e41"),
        Fill("M-3.4 11 L-3.4 3.8 A3.4 4.8 0 0 1 3.4 3.8 L3.4 11 Z", "#f6d486"));

    /// <summary>
    /// The six facets cover the first shape completely; it can only shimmer through at their seams.
    /// Neighbours repeat their common corners: (-9, -7) stands in four facets and must be moved in
    /// all four.
    /// </summary>
    public static readonly Sign Diamond = new(
        Fill("M-27 -7 L-14 -22 L14 -22 L27 -7 L0 26 Z", "#5fa6bd"),
        Fill("M-27 -7 L-14 -22 L-9 -7 Z", "#9fc4c1"),
        Fill("M-14 -22 L14 -22 L9 -7 L-9 -7 Z", "#c2d4c4"),
        Fill("M14 -22 L27 -7 L9 -7 Z", "#6fadbe"),
        Fill("M-27 -7 L-9 -7 L0 26 Z", "#72afbe"),
        Fill("M-9 -7 L9 -7 L0 26 Z", "#8cbbc0"),
        Fill("M9 -7 L27 -7 L0 26 Z", "#517f9a"));

    public static readonly Sign Energy = new(new Layer(
        "M7 -29 L-20 4 C-21 6 -20 7 -18 7 L-3 7 L-8 28 C-8 30 -6 30 -5 29 L20 -5 C21 -7 20 -8 18 -8 L4 -8 L10 -27 C10 -30 8 -30 7 -29 Z",
        0, SKColor.Parse("#ffdf86"), SKColor.Parse("#eb9a34")));

    /// <summary>
    /// The bubble leans like the ticket: its upper edge climbs 5 on 23.4, the ticket's 11.6 on
    /// 54.7, both about 12 degrees.
    /// </summary>
    public static readonly Sign Ticket = new(
        Lit(TicketOutline, "#d9795c"),
        Fill("M-12.8 -7.5 L10.6 -12.5 C13.6 -13.1 15.9 -11.6 16.6 -8.6 L18.2 -0.8 C18.9 2.1 17.3 4.5 14.4 5.1 L3.6 7.4 L-2 14.7 L-2.2 8.7 L-9.1 10.1 C-12 10.7 -14.4 9.2 -15 6.2 L-16.7 -1.6 C-17.3 -4.5 -15.8 -6.9 -12.8 -7.5 Z", "#fff6e4"));

    public static readonly Sign AdvertTicket = new(
        Lit(TicketOutline, "#e8b24c"),
        Fill("M-9 -9.5 L12 -2.5 L-5.5 11.5 Z", "#3b2b3f"));

    public static readonly Sign Experience = new(Lit("M0 -27 L8 -9 L27 -7 L13 6 L17 25 L0 15 L-17 25 L-13 6 L-27 -7 L-8 -9 Z", "#8d79b4"));

    /// <summary>
    /// The bow is 14 wide, from 9 to 23, and so are the tips, which join it at y = 6.
    /// </summary>
    public static readonly Sign Magnet = new(
        Lit("M-23 6 L-23 -2 A23 23 0 0 1 23 -2 L23 6 L9 6 L9 -2 A9 9 0 0 0 -9 -2 L-9 6 Z", "#c4583a"),
        Lit("M-23 6 L-9 6 L-9 23 L-23 23 Z M9 6 L23 6 L23 23 L9 23 Z", "#a3aeb0"));

    /// <summary>
    /// From here down to Bag no layer names a colour of its own.
    /// </summary>
    public static readonly Sign Heart = new(Fill("M0 24 C-30 4 -28 -20 -13 -20 C-5 -20 0 -14 0 -10 C0 -14 5 -20 13 -20 C28 -20 30 4 0 24 Z"));
    public static readonly Sign Thirst = new(Fill("M0 -27 C14 -9 19 -1 19 8 C19 19 11 26 0 26 C-11 26 -19 19 -19 8 C-19 -1 -14 -9 0 -27 Z"));
    /// <summary>
    /// The small c makes the curves relative, so a wisp of steam is moved by its M alone.
    /// </summary>
    public static readonly Sign Hunger = new(
        Fill("M-25 -2 L25 -2 C25 14 14 24 8 24 L-8 24 C-14 24 -25 14 -25 -2 Z"),
        Pen("M-10 -10 c-5 -5 5 -8 0 -14 M0 -10 c-5 -5 5 -8 0 -14 M10 -10 c-5 -5 5 -8 0 -14", 5));

    public static readonly Sign Close = new(Pen("M-16 -16 L16 16 M16 -16 L-16 16", 8));
    public static readonly Sign Back = new(Pen("M8 -18 L-10 0 L8 18", 8));
    public static readonly Sign Next = new(Pen("M-8 -18 L10 0 L-8 18", 8));
    public static readonly Sign Up = new(Pen("M-18 8 L0 -10 L18 8", 8));
    public static readonly Sign Down = new(Pen("M-18 -8 L0 10 L18 -8", 8));
    public static readonly Sign More = new(Fill(Dot(-18, 0, 5.5f) + Dot(0, 0, 5.5f) + Dot(18, 0, 5.5f)));
    public static readonly Sign Plus = new(Pen("M0 -16 L0 16 M-16 0 L16 0", 8));
    public static readonly Sign Check = new(Pen("M-17 1 L-5 13 L18 -12", 8.5f));
    public static readonly Sign Info = new(Pen("M0 -4 L0 16", 8), Fill(Dot(0, -17, 5)));
    public static readonly Sign Warning = new(Pen("M0 -14 L0 5", 8), Fill(Dot(0, 17, 5)));

    public static readonly Sign Log = new(Pen("M-20 -15 L20 -15 M-20 0 L20 0 M-20 15 L6 15"));
    public static readonly Sign Auto = new(Fill("M-9 -17 L17 -2 C19 -1 19 1 17 2 L-9 17 C-11 18 -13 17 -13 15 L-13 -15 C-13 -17 -11 -18 -9 -17 Z"));
    public static readonly Sign Pause = new(Fill("M-16 -18 L-6 -18 L-6 18 L-16 18 Z M6 -18 L16 -18 L16 18 L6 18 Z"));
    /// <summary>
    /// The second arrow is 2 shorter than the first, because the bar, 6 wide around x = 23, already
    /// begins at 20.
    /// </summary>
    public static readonly Sign Skip = new(
        Fill("M-22 -15 L-3 -1 C-2 0 -2 0 -3 1 L-22 15 C-23 16 -24 15 -24 14 L-24 -14 C-24 -15 -23 -16 -22 -15 Z M0 -15 L17 -1 C18 0 18 0 17 1 L0 15 C-1 16 -2 15 -2 14 L-2 -14 C-2 -15 -1 -16 0 -15 Z"),
        Pen("M23 -14 L23 14", 6));

    public static readonly Sign Send = new(Fill("M-24 -20 C-25 -23 -23 -24 -20 -23 L24 -3 C27 -2 27 2 24 3 L-20 23 C-23 24 -25 23 -24 20 L-17 4 L2 0 L-17 -4 Z"));
    public static readonly Sign Say = new(Pen("M-23 -19 L23 -19 L23 12 L-3 12 L-13 22 L-13 12 L-23 12 Z M-11 -8 L11 -8 M-11 1 L4 1", 5.5f));
    public static readonly Sign Share = new(Pen("M-4 -8 L-18 -8 L-18 22 L18 22 L18 -8 L4 -8 M0 8 L0 -24 M-10 -14 L0 -24 L10 -14"));
    public static readonly Sign Save = new(Pen("M-20 8 L-20 22 L20 22 L20 8 M0 -22 L0 10 M-11 0 L0 11 L11 0"));
    public static readonly Sign Bin = new(Pen("M-20 -14 L20 -14 M-8 -14 L-6 -22 L6 -22 L8 -14 M-15 -14 L-12 22 L12 22 L15 -14 M-4 -3 L-3 12 M4 -3 L3 12", 5.5f));
    /// <summary>
    /// The sheet behind is an open line that stops 8 short of the front one, at x = -16 and y =
    /// -18, so that the two stay apart.
    /// </summary>
    public static readonly Sign Copy = new(Pen("M-8 -10 L20 -10 L20 22 L-8 22 Z M-16 10 L-20 10 L-20 -22 L8 -22 L8 -18"));
    public static readonly Sign Pencil = new(Pen("M-20 21 L-16 6 L12 -22 L21 -13 L-7 15 Z M6 -16 L15 -7", 5.5f));
    public static readonly Sign Swap = new(Pen("M-22 -8 L18 -8 M8 -19 L19 -8 L8 3 M22 12 L-18 12 M-8 1 L-19 12 L-8 23", 6));
    public static readonly Sign Again = new(Pen("M18 -8 C10 -26 -18 -24 -21 0 C-22 22 14 28 20 8 M20 -24 L19 -7 L3 -8", 6));
    public static readonly Sign Mark = new(Fill("M-14 -25 L14 -25 L14 25 L0 13 L-14 25 Z"));
    public static readonly Sign MarkOpen = new(Pen("M-13 -23 L13 -23 L13 22 L0 12 L-13 22 Z", 5.5f));

    /// <summary>
    /// The shackle ends at y = -4, one unit inside the body, so no gap shows between them.
    /// </summary>
    public static readonly Sign Lock = new(
        Pen("M-11 -4 L-11 -12 C-11 -27 11 -27 11 -12 L11 -4", 6),
        Fill("M-13 -5 L13 -5 A6 6 0 0 1 19 1 L19 18 A6 6 0 0 1 13 24 L-13 24 A6 6 0 0 1 -19 18 L-19 1 A6 6 0 0 1 -13 -5 Z"));

    /// <summary>
    /// Dot gives path text, so the hands can be appended; their M starts a new line instead of
    /// joining the circle.
    /// </summary>
    public static readonly Sign Clock = new(Pen(Dot(0, 0, 22) + "M0 -12 L0 1 L9 7", 6));
    public static readonly Sign Film = new(Pen("M-24 -16 L10 -16 L10 16 L-24 16 Z", 6), Fill("M14 -4 L25 -12 L25 12 L14 4 Z"));
    public static readonly Sign Advert = new(Pen("M-25 -17 L25 -17 L25 17 L-25 17 Z", 6), Fill("M-6 -9 L10 0 L-6 9 Z"));
    public static readonly Sign Frame = new(Pen("M-24 -20 L24 -20 L24 20 L-24 20 Z M-22 16 L-8 -2 L2 9 L10 1 L22 14", 5.5f), Fill(Dot(10, -9, 4)));
    public static readonly Sign Calendar = new(
        Pen("M-22 -16 L22 -16 L22 22 L-22 22 Z M-22 -5 L22 -5 M-11 -24 L-11 -13 M11 -24 L11 -13", 5.5f),
        Fill(Dot(-9, 8, 4.5f) + Dot(7, 8, 4.5f)));

    public static readonly Sign People = new(
        Fill(Dot(-8, -11, 10) + "M-27 22 C-27 5 -17 2 -8 2 C1 2 11 5 11 22 Z"),
        Pen("M11 -20 C22 -18 20 -3 11 -3 M17 5 C24 8 27 14 27 21", 5.5f));

    public static readonly Sign Hanger = new(Pen("M-3 -12 C-3 -26 12 -24 10 -14 C9 -9 0 -9 0 -2 L26 16 C28 18 27 20 25 20 L-25 20 C-27 20 -28 18 -26 16 L0 -2", 5.5f));
    /// <summary>
    /// A pen of 12 on a radius of 14 covers 8 to 20 and leaves the hole open. The teeth run from 18
    /// to 24 and so start inside the ring. The slanted ones do too: 12.7 and 17 on both axes are
    /// about 18 and 24 from the middle.
    /// </summary>
    public static readonly Sign Gear = new(
        Pen(Dot(0, 0, 14), 12),
        Pen("M0 -18 L0 -24 M0 18 L0 24 M-18 0 L-24 0 M18 0 L24 0 M-12.7 -12.7 L-17 -17 M12.7 -12.7 L17 -17 M-12.7 12.7 L-17 17 M12.7 12.7 L17 17", 10));

    public static readonly Sign Notice = new(Pen("M-23 -7 L-6 -7 L16 -20 L16 20 L-6 7 L-23 7 Z M-14 8 L-10 22 L-3 22 L-5 9 M24 -6 L24 6", 5.5f));
    public static readonly Sign Book = new(Pen("M0 -14 C-8 -21 -18 -20 -25 -18 L-25 17 C-18 15 -8 15 0 21 C8 15 18 15 25 17 L25 -18 C18 -20 8 -21 0 -14 L0 20", 5.5f));
    public static readonly Sign Sound = new(Fill("M-24 -8 L-14 -8 L0 -20 L0 20 L-14 8 L-24 8 Z"), Pen("M9 -9 C14 -4 14 4 9 9 M17 -17 C27 -7 27 7 17 17", 5));
    /// <summary>
    /// Repeats the loudspeaker of Sound point for point; change both together, or it jumps when one
    /// replaces the other.
    /// </summary>
    public static readonly Sign Silent = new(Fill("M-24 -8 L-14 -8 L0 -20 L0 20 L-14 8 L-24 8 Z"), Pen("M10 -8 L25 8 M25 -8 L10 8", 5));
    public static readonly Sign Bag = new(Pen("M-18 -8 L18 -8 L22 22 L-22 22 Z M-9 -8 C-9 -26 9 -26 9 -8", 6));
    /// <summary>
    /// The dot has its own pale colour, as it lies on the filled pin and would vanish in the same
    /// one.
    /// </summary>
    public static readonly Sign Place = new(Fill("M0 24 C-22 0 -20 -24 0 -24 C20 -24 22 0 0 24 Z"), Fill(Dot(0, -7, 7), "#fffaf0"));
}
