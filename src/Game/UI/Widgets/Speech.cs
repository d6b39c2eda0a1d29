namespace Solvira.UI.Widgets;

/// <summary>Somebody in their window, with what they say beside it.</summary>
internal static class Speech
{
    private const float Size = 230;
    private const float Radius = 24;

    /// <param name="speaker">Shows who speaks.</param>
    /// <param name="words">What they say.</param>
    /// <param name="below">What stands below their words.</param>
    public static Node Build(Picture speaker, Words words, params ReadOnlySpan<Node> below)
    {
        speaker.Fit = PictureFit.Inside;
        speaker.TakesTouches = false;
        Node window = new("Speaker", Place.Middle(Size, Size)) { Surfaces.Well(Radius), new Mask { Radius = Radius }, new Node("Picture", Place.Fill(top: Gap.S)) { speaker } };
        Node speech = Kit.Row(Gap.M, window, Kit.Column(Gap.S, [Kit.Text(words), .. below]).Wide());
        speech.Get<HorizontalGroup>()!.Align = Align.Middle;
        return speech;
    }
}
