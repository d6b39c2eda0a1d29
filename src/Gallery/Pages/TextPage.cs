namespace Solvira.Gallery;

/// <summary>Labels in five languages, with everything that a text can do.</summary>
internal static class TextPage
{
    private static readonly SKColor Ink = SKColor.Parse("#2c1f35");
    private static readonly SKColor Quiet = SKColor.Parse("#7a6a78");
    private static readonly SKColor Main = SKColor.Parse("#c4583a");

    private static readonly Font Sans = new("Noto Sans CJK JP") { Scale = .93f };
    private static readonly Font Read = new("Cabin", Sans) { Languages = [TextLanguage.English], Weight = 500 };
    private static readonly Font Print = new("Averia Serif GWF", new Font("Noto Serif CJK JP") { Scale = .93f }, Sans) { Languages = [TextLanguage.English] };

    private static readonly Font Hand = new(
        "Klee One",
        new Font("Nanum Pen Script") { Languages = [TextLanguage.Korean], Scale = 1.25f },
        new Font("LXGW WenKai") { Languages = [TextLanguage.SimplifiedChinese, TextLanguage.TraditionalChinese] },
        Sans)
    { Languages = [TextLanguage.English, TextLanguage.Japanese], Weight = 600 };

    private static readonly TextStyle Title = new() { Font = Print, Size = 40, Bold = true, LineHeight = 1.16f };
    private static readonly TextStyle Body = new() { Font = Read, Size = 36, LineHeight = 1.34f };
    private static readonly TextStyle Letter = new() { Font = Hand, Size = 40 };

    private static readonly (TextLanguage Language, string Text)[] Greetings =
    [
        (TextLanguage.Korean, "“기름칠해 둘게요.” Ari가 15번째 문 앞에서 (조용히) 말했다."),
        (TextLanguage.English, "“I’ll oil it,” Ari said quietly, in front of the 15th door."),
        (TextLanguage.Japanese, "「……油、塗っとく。」「はい。」Ariは15番目の扉の前で静かに言った。骨直海"),
        (TextLanguage.SimplifiedChinese, "“……那我再上点油。”Ari在第15扇门前轻声说。骨直海"),
        (TextLanguage.TraditionalChinese, "「……我再上點油。」Ari在第15扇門前輕聲說。骨直海"),
    ];

    public static Node Build()
    {
        var page = new Node("Text");
        float top = 30;
        foreach ((TextLanguage language, string text) in Greetings)
        {
            foreach (TextStyle style in (TextStyle[])[Title, Body, Letter])
            {
                page.Add(new Node("Greeting", Place.TopLeft(40, top, 1000, 100)) { new Label(text) { Style = style, Color = Ink, Language = language, VerticalAlign = VerticalAlign.Top } });
                top += 104;
            }
        }

        return page;
    }
}
