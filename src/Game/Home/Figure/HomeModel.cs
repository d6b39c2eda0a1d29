namespace Solvira.Home;

/// <summary>A person in pieces, from back to front, with one sheet that holds them all.</summary>
public sealed record HomeModel(int Width, int Height, IReadOnlyList<HomeModel.Piece> Pieces)
{
    /// <summary>Pixels of the sheet a unit of the figure.</summary>
    public float Scale { get; init; } = 1;

    /// <param name="Sheet">Where it lies on the sheet: left, top, width, height.</param>
    /// <param name="At">Where its upper left corner lies on the figure.</param>
    /// <param name="Instead">The piece whose place it may take: closed lids, other mouths and arms.</param>
    public sealed record Piece(int[] Sheet, int[] At, string? Instead)
    {
        public string Name { get; init; } = "";

        /// <summary>What it turns around.</summary>
        public float[] Pivot { get; init; } = [0, 0];

        /// <summary>The piece that it follows.</summary>
        public string? Parent { get; init; }

        /// <summary>The piece without whose paint it doesn't show: pupils end at the white of the eye.</summary>
        public string? Inside { get; init; }

        /// <summary>How far it may turn, in degrees, and move to either side.</summary>
        public float[] Reach { get; init; } = [0, 0, 0];
    }
}
