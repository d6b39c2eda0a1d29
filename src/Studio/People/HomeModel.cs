using System.Text.Json.Serialization;

namespace Solvira.Studio.People;

/// <summary>The pieces of a living figure, with one picture that holds them all.</summary>
internal sealed record HomeModel(int Width, int Height, IReadOnlyList<HomeModel.Piece> Pieces)
{
    private const int Gap = 4;

    [JsonIgnore]
    public SKBitmap Picture { get; private init; } = new();

    /// <summary>Lays the pieces out in rows, tallest first.</summary>
    public static HomeModel Of(Home home)
    {
        const int width = 2048;
        var places = new Dictionary<string, SKPointI>();
        int x = 0, y = 0, row = 0;
        foreach (Home.Piece piece in home.Pieces.OrderByDescending(piece => piece.Picture.Height))
        {
            if (x + piece.Picture.Width > width)
                (x, y, row) = (0, y + row + Gap, 0);
            places[piece.Name] = new(x, y);
            x += piece.Picture.Width + Gap;
            row = Math.Max(row, piece.Picture.Height);
        }

        SKBitmap sheet = Sheets.Compose(width, y + row, SKColors.Transparent, canvas =>
        {
            foreach (Home.Piece piece in home.Pieces)
                canvas.DrawBitmap(piece.Picture, places[piece.Name].X, places[piece.Name].Y, SKSamplingOptions.Default);
        });
        return new(Portrait.Width, Portrait.Height, [.. home.Pieces.Select(piece => new Piece(piece, places[piece.Name]))]) { Picture = sheet };
    }

    /// <summary>One piece: where it lies on the sheet and on the figure, what it turns around, follows and replaces.</summary>
    internal sealed record Piece(string Name, int SheetX, int SheetY, int Width, int Height, int X, int Y, float PivotX, float PivotY,
        string Parent, string Instead, string Inside)
    {
        public Piece(Home.Piece piece, SKPointI place) : this(piece.Name, place.X, place.Y, piece.Picture.Width, piece.Picture.Height,
            piece.Left, piece.Top, piece.PivotX, piece.PivotY, piece.Parent, piece.Instead, piece.Inside)
        {
        }
    }
}
