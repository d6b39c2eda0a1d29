/*
 * Paints small worn or carried things and feast clothes onto the figure, one method a thing. The
 * table Parts ties them to recipe names, ShawlOver aside, so a recipe decides when they are
 * painted. Within a method the order of calls matters as much, because later paint covers earlier
 * paint. Flap lays down a shape with its shadow, and its third argument must be the colour of the
 * cloth underneath, which tints that shadow. Shawl also leaves a flag behind on the figure for
 * what is painted after it.
 */
using static Solvira.Studio.People.Geo;

namespace Solvira.Studio.People;

// Small things people wear: what they woke up holding, and what they put on for a feast.
internal sealed partial class Figure
{
    /// <summary>Glass, read from the wrong side.</summary>
    private void NamePlate()
    {
        var coat = C("coat");
        Flap("594,842! 690,832! 694,870! 598,880!", new(0xb4, 0xdc, 0xd8), coat, () =>
        {
            string[] letters = ["0,4,1.3 4,13,1.3 8,4,1.3", "2,5,1.3 2,13,1.3", "0,4,1.3 4,13,1.3 8,4,1.3",
                "0,9,1.2 7,8,1.2 4,4,1.2 0,8,1.2 2,13,1.2 7,12,1.2",
                "4,7,1.2 1,3,1.2 4,0,1.2 7,3,1.2 4,7,1.2 0,10,1.2 4,14,1.2 8,10,1.2 4,7,1.2", "0,4,1.2 7,4,1.2! 0,13,1.2! 7,13,1.2",
                "4,4,1.2 0,8,1.2 4,13,1.2 8,8,1.2 4,4,1.2"];
            // Seven letters start 12 units apart and climb 1.2 a step, from 604,853 to 676,845.8,
            // because the upper edge of the plate climbs too, from 842 to 832. Change the slant in
            // both places.
            for (int i = 0; i < letters.Length; i++)
                g.Fill(Tube(letters[i], (x, y, _) => B(604 + i * 12 + x, 853 - i * 1.2f + y)), new(0x24, 0x42, 0x54));
            Folds("600,846,1 622,842,5 640,840,1", new(255, 255, 250, 220), 1);
        });
    }

    /// <summary>Nine stamps out of ten.</summary>
    private void CoffeeCard()
    {
        var paper = new SKColor(0xf1, 0xe2, 0xc2);
        Flap("370,846! 446,858! 438,908! 362,896!", paper, C("coat"), () =>
        {
            for (int i = 0; i < 10; i++)
            {
                // The remainder of i / 5 is the column, the whole part the row. Columns step 14
                // right and 2.2 down, along the slanted card; the second row starts 3 left and 19
                // down. So i = 7 is column 2 of row 1: 378 + 28 - 3 = 403 and 866 + 4.4 + 19 =
                // 889.4.
                var p = B(378 + i % 5 * 14 - i / 5 * 3, 866 + i % 5 * 2.2f + i / 5 * 19);
                g.Fill(Oval(p.X, p.Y, 5, 5), i < 9 ? new(0x8a, 0x4a, 0x34) : new(0xd8, 0xc4, 0x9c));
            }
        });
    }

    /// <summary>Luggage tags, each for something nobody has claimed.</summary>
    private void Tags()
    {
        foreach (var (at, tilt) in new[] { ("378,720", -8f), ("400,812", 10f), ("368,900", -4f), ("652,760", 8f), ("640,868", -9f) })
        {
            // The point stays as written here, since the Tube, Flap and Folds below apply B
            // themselves.
            var p = Parse(at)[0];
            float t = tilt;
            // The string ends 4 units below the tag's upper edge, so the tag painted next hides
            // its end.
            g.Fill(Tube($"{p.X - 6},{p.Y - 22},1.6 {p.X},{p.Y},1.6", B), C("metal"));
            // The tilt leaves the upper edge alone, moves the shoulders by .3 of it and the lower
            // corners by all of it, so the tag hangs askew. At 400,812 with a tilt of 10 the right
            // side runs from x = 410 over 422 to 428.
            Flap($"{p.X - 10},{p.Y - 4}! {p.X + 10},{p.Y - 4}! {p.X + 19 + t * .3f},{p.Y + 10}! {p.X + 18 + t},{p.Y + 58}! {p.X - 20 + t},{p.Y + 58}! {p.X - 19 + t * .3f},{p.Y + 10}!", new(0xe6, 0xd2, 0xa4), C("coat"),
                () => Folds($"{p.X - 10 + t * .5f},{p.Y + 26},1.8 {p.X + 10 + t * .5f},{p.Y + 26},1.8;{p.X - 10 + t * .7f},{p.Y + 40},1.8 {p.X + 6 + t * .7f},{p.Y + 40},1.8", new(0x8a, 0x5a, 0x44), .8f));
        }
    }

    private void Thimble()
    {
        // The two cords meet near 513,800, and the thimble, painted last from 796 down, covers the
        // join.
        g.Fill(Tube("452,640,2.4 480,740,2.4 512,800,2.4", B), C("accent"));
        g.Fill(Tube("590,640,2.4 552,740,2.4 514,800,2.4", B), Dark(C("accent"), .4f));
        Flap("498,796! 528,796! 534,836! 492,836!", C("metal"), C("shirt"), () => Folds("496,828,2 530,828,2", Dark(C("metal"), .8f), 1));
    }

    /// <summary>A knitted shawl, crossed in front; where it lies over a sleeve it is painted with the arm.</summary>
    private void Shawl()
    {
        shawl = true;
        var c = C("shawl");
        string knit = "330,700,2 420,760,5 500,860,2;350,640,2 440,700,5 520,800,2;690,700,2 600,760,5 530,860,2;670,640,2 580,700,5 510,800,2";
        // The darker half comes first, because the lighter one has to cross over it.
        Flap("604,540! 660,580 720,640 740,740 700,830! 600,900 500,960! 470,900 540,800 590,680", Dark(c, .12f), C("sleeve"), () =>
            Folds(knit, Dark(c, .7f), 4));
        Flap("440,540! 380,574 300,636 274,740 310,840! 420,920 560,1010! 590,950 520,820 462,680", c, C("sleeve"), () =>
            { Folds(knit, Dark(c, .55f), 4); Folds("330,640,2 300,730,12 330,830,2", Light(c, .6f), 6); });
        // Six tassels follow the lower edge of the lighter half, 42 right and 28 down a step: from
        // 330,858 to 540,998.
        for (int i = 0; i < 6; i++)
            g.Fill(Tube($"{330 + i * 42},{858 + i * 28},5 {322 + i * 42},{892 + i * 28},3", B), Light(c, .1f));
    }

    /// <summary>
    /// False until Shawl sets it, then kept for later parts of the same figure, so the shawl's
    /// place in a recipe matters.
    /// </summary>
    private bool shawl;
    /// <summary>
    /// Above 0 this paints the darker half's sleeve, otherwise the lighter one's. The outlines
    /// begin where the halves in Shawl do, at 604,540 and 440,540, and use the same tones, so both
    /// must change together.
    /// </summary>
    private void ShawlOver(int side)
    {
        var c = C("shawl");
        if (side > 0)
            Flap("604,540! 668,574 736,618 778,700 782,790! 724,800 680,770! 640,680 600,610", Dark(c, .12f), C("sleeve"), () =>
                Folds("640,600,2 720,680,9 760,780,2", Dark(c, .6f), 5));
        else
            Flap("440,540! 366,570 288,616 246,700 240,794! 300,806 346,774! 384,690 436,616", c, C("sleeve"), () =>
                { Folds("400,590,2 310,680,9 274,790,2", Dark(c, .5f), 5); Folds("360,600,2 290,660,10 262,740,2", Light(c, .7f), 6); });
    }

    // ---------- for a feast ----------
    private void LongScarf()
    {
        var c = C("scarf");
        var band = C("scarf2");
        // The hanging end goes first so that the loop round the neck covers its top. Its bands lie
        // at 700, 766, 832 and 898.
        Flap("560,610! 620,620! 640,780 652,930! 580,940! 574,780", Dark(c, .15f), C("coat"), () =>
            { for (int y = 700; y < 940; y += 66) Folds($"550,{y + 8},12 660,{y},12", band, 1.5f); });
        for (int i = 0; i < 5; i++)
            g.Fill(Tube($"{588 + i * 14},932,4 {590 + i * 14},966,3", B), i % 2 == 0 ? band : Dark(c, .2f));
        Flap("430,540 470,572 530,580 590,566 626,534! 640,600 600,650 530,668 460,650 418,600", c, C("coat"), () =>
            {
                Folds("452,540,11 466,600,12 460,660,11;524,560,11 528,620,12 520,680,11;596,540,11 592,600,12 600,660,11", band,
            1.5f);
                Folds("430,590,1 520,620,8 630,584,1", Dark(c, .7f), 4);
            });
    }

    /// <summary>Rows of knitted snow across the chest; painted right after the jumper.</summary>
    private void SnowPattern() => g.Onto(() =>
    {
        var c = C("pattern");
        for (int row = 0; row < 3; row++)
            for (int x = 396; x <= 640; x += 36)
            {
                float y = 730 + row * 74;
                // The middle row shifts by 18, half the step of 36, so its seven diamonds stand
                // between the crosses: 414 to 630 against 396 to 612.
                var p = B(x + row % 2 * 18, y);
                // The point has been through B already, so these paths are built without it; Flap
                // or Folds would apply it again.
                if (row == 1)
                    g.Fill(Shape($"{p.X},{p.Y - 15}! {p.X + 11},{p.Y}! {p.X},{p.Y + 15}! {p.X - 11},{p.Y}!"), c);
                else
                {
                    g.Fill(Tube($"{p.X - 10},{p.Y},2.6 {p.X + 10},{p.Y},2.6"), c);
                    g.Fill(Tube($"{p.X},{p.Y - 10},2.6 {p.X},{p.Y + 10},2.6"), c);
                    g.Fill(Oval(p.X + 18, p.Y, 2.6f, 2.6f), c);
                }
            }

        Folds("350,692,4 510,700,4 680,692,4;350,914,4 510,922,4 680,914,4", c, 1);
    });

    private void BowTie()
    {
        var c = C("bow");
        Flap("514,622! 462,592 446,606 448,650 464,662!", c, C("shirt"), () => Folds("510,626,1 480,626,6 460,620,1", Dark(c, .8f), 2));
        Flap("516,622! 568,592 584,606 582,650 566,662!", Dark(c, .15f), C("shirt"), () =>
            Folds("520,626,1 550,626,6 572,620,1", Dark(c, .9f), 2));
        // The knot comes last to cover the inner ends of both wings, at 514 and 516.
        Flap("500,608 530,608 534,644 498,644", Light(c, .1f), C("shirt"));
    }

    /// <summary>A daisy with two leaves in the buttonhole.</summary>
    private void Flower()
    {
        var p = B(394, 706);
        var leaf = new SKColor(0x7f, 0x9a, 0x55);
        g.Part(Oval(p.X - 20, p.Y + 24, 22, 9, 140), leaf, 4, 30);
        g.Part(Oval(p.X + 16, p.Y + 28, 22, 9, 50), leaf, 4, 30);
        for (int i = 0; i < 8; i++)
        {
            // Petals sit 19 from the middle, turned along their spoke: i = 2 gives 90 degrees, so
            // the offset is 0,19, straight down. They reach inwards to 4, which the heart of
            // radius 10, painted last, hides.
            var (s, c) = MathF.SinCos(i * MathF.Tau / 8);
            g.Part(Oval(p.X + c * 19, p.Y + s * 19, 15, 8.5f, i * 45), C("petals"), 4, i * 45);
        }

        g.Part(Oval(p.X, p.Y, 10, 10), new(0xe0, 0xa1, 0x3e), 4, 30);
    }
}
