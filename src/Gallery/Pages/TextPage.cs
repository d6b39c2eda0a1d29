/*
 * Builds a tall page of samples for the Label component, each part placed by a fixed row on the
 * page. Most parts are plain labels with different settings. Two are driven by components beside
 * their label: Typist reveals the text by the stage clock, and Strikes draws bars whenever the
 * label has been laid out. Sentences is shared by Languages, Columns and Fitting, and Build
 * registers a picture before it makes the label whose tag names it.
 */
namespace Solvira.Gallery;

/// <summary>What a label can do, in five languages.</summary>
internal static class TextPage
{
    private static readonly TextStyle Small = Theme.Small with { Size = 28 };

    /// <summary>
    /// The order matters beyond this table: Fitting takes the languages of its own three samples
    /// from the first three entries, Korean, English and Japanese.
    /// </summary>
    private static readonly (TextLanguage Language, string Text)[] Sentences =
    [
        (TextLanguage.Korean, "“문은 이제 조용해요.” Ari가 15번째 문 앞에서 (조용히) 말했다."),
        (TextLanguage.English, "“The door is quiet now,” Ari said (softly) at door 15."),
        (TextLanguage.Japanese, "「……扉、静かになった。」「うん。」骨董屋の前でAriが言った。"),
        (TextLanguage.SimplifiedChinese, "“……门不响了。”Ari在第15扇门前轻声说。骨头直。"),
        (TextLanguage.TraditionalChinese, "「……門不響了。」Ari在第15扇門前輕聲說。骨頭直。"),
    ];

    public static Node Build()
    {
        // The key is the name that the picture tag in Tags uses. Setting it by index replaces an
        // earlier entry, so building the page again does no harm.
        TextTags.Pictures["stamp"] = Samples.Landscape;
        return new("Text")
        {
            Languages(),
            Columns(),
            Tags(),
            Effects(),
            Fitting(),
            Struck(),
            Typed(),
            World(),
        };
    }

    /// <summary>A plain text from the upper left corner.</summary>
    private static Node Text(string text, Place place, TextStyle style, SKColor? color = null) =>
        new("Text", place) { new Label(text) { Style = style, Color = color ?? Theme.Ink, VerticalAlign = VerticalAlign.Top } };

    private static Node Languages()
    {
        var part = new Node("Languages", Place.TopRow(10, 440, 40, 40));
        for (int i = 0; i < Sentences.Length; i++)
        {
            (TextLanguage language, string text) = Sentences[i];
            // Even rows use the body style and odd rows the name style, so both are seen with
            // several languages. Five rows of 54 end at 270, just above the handwritten line at
            // 280.
            var label = new Label(text) { Style = i % 2 == 0 ? Theme.Body : Theme.Name, Color = Theme.Ink, Language = language, Ellipsis = true };
            part.Add(new Node("Sentence", Place.TopRow(i * 54, 54)) { label });
        }

        part.Add(new Node("Letter", Place.TopRow(280, 160))
        {
            new Label("By hand: 손으로 쓴 편지, 手書きの手紙。") { Style = Theme.Letter, Color = Theme.Ink, VerticalAlign = VerticalAlign.Top },
        });
        return part;
    }

    /// <summary>The same width for every language: each breaks its lines by its own rules.</summary>
    private static Node Columns()
    {
        var part = new Node("Columns", Place.TopRow(400, 250, 40, 40));
        for (int i = 0; i < Sentences.Length; i++)
        {
            // Five columns of 192 with gaps of 10 fill the row exactly: 4 * 202 + 192 = 1000. Less
            // the margins of 12, each text has 168 to break its lines in.
            part.Add(new Node("Column", Place.TopLeft(i * 202, 0, 192, 250))
            {
                new Panel { Color = Theme.Card, Radius = 20 },
                new Node("Text", Place.Fill(12, 10, 12, 10))
                {
                    new Label(Sentences[i].Text) { Style = Small, Color = Theme.Ink, Language = Sentences[i].Language, Ellipsis = true, VerticalAlign = VerticalAlign.Top },
                },
            });
        }

        return part;
    }

    private static Node Tags()
    {
        var heard = new Label { Style = Small, Color = Theme.Quiet, Align = TextAlign.Right };
        // Mixes known tags with one that is unknown and should stay visible as text. The id of the
        // link tag, door, is what TextLinks on the same node passes to its callback, which then
        // writes "You tapped 'door'".
        var label = new Label(
            "<b>bold</b> <i>italic 기울임</i> <u>underlined</u> <s>struck</s> <color=#c4583a>colour</color> <size=52>size</size> <size=70%>size</size> "
            + "<cspace=8>spacing</cspace> <picture=stamp> 1,250 👩‍👩‍👧 <link=door><u><color=#4d7b72>a link to tap</color></u></link> "
            + "unknown <tags> are text<align=right><br>on the right</align>")
        { Style = Theme.Body, Color = Theme.Ink, VerticalAlign = VerticalAlign.Top };
        return new("Tags", Place.TopRow(690, 230, 40, 40))
        {
            label,
            new TextLinks(id => heard.Text = $"You tapped '{id}'"),
            new Node("Heard", Place.BottomLeft(0, 0, 500, 40)) { heard },
        };
    }

    private static Node Effects()
    {
        var part = new Node("Effects", Place.TopRow(950, 130, 40, 40)) { new Panel { Color = Theme.Calm, Radius = 20 } };
        // Runs parallel to texts by index, so a new style needs a new text as well. The with
        // expressions make copies and leave Theme.Name as it is.
        TextStyle[] styles =
        [
            Theme.Name with { Outline = new(Theme.Shade, 5) },
            Theme.Name with { Shadow = new(Theme.Shade, 4, 0) },
            Theme.Name with { Shadow = new(Theme.Shade, 4, 5), Outline = new(Theme.Main, 3) },
        ];
        string[] texts = ["Outline 윤곽", "Shadow 影", "Both 都要"];
        for (int i = 0; i < styles.Length; i++)
        {
            part.Add(new Node("Effect", Place.TopLeft(i * 333, 0, 333, 130)) { new Label(texts[i]) { Style = styles[i], Color = Theme.OnDark, Align = TextAlign.Center } });
        }

        return part;
    }

    private static Node Fitting()
    {
        // Each sample shows another way to deal with too much text: shrinking down to size 22, a
        // limit of two lines, or an ellipsis.
        var part = new Node("Fitting", Place.TopRow(1104, 130, 40, 40));
        (string Text, TextStyle Style, int MaxLines, bool Ellipsis)[] samples =
        [
            ("이 글은 상자에 맞을 때까지 작아집니다. It shrinks until it fits its box.", Theme.Name with { SmallestSize = 22 }, 0, false),
            ("Two lines at the most, and then dots instead of everything that would follow them here", Small, 2, false),
            ("箱からはみ出す文章は、最後が点になります。どんなに長くても、はみ出しません。本当です。ずっと続いても大丈夫。", Small, 0, true),
        ];
        for (int i = 0; i < samples.Length; i++)
        {
            // The language comes from Sentences at the same index, not from the sample, so a
            // fourth sample would be read as Simplified Chinese unless this changes.
            part.Add(new Node("Box", Place.TopLeft(i * 338, 0, 324, 130))
            {
                new Panel { Color = Theme.Well, Radius = 20 },
                new Node("Text", Place.Fill(16, 8, 16, 8))
                {
                    new Label(samples[i].Text) { Style = samples[i].Style, Color = Theme.Ink, Language = Sentences[i].Language, MaxLines = samples[i].MaxLines, Ellipsis = samples[i].Ellipsis },
                },
            });
        }

        return part;
    }

    /// <summary>Bars over every line of a passage, drawn by whoever knows where its characters stand.</summary>
    private static Node Struck() => new("Struck", Place.TopRow(1260, 180, 40, 40))
    {
        new Label("Let it <link=st>rain all week and never stop, whatever they say at the café</link> be a good harvest. 비가 <link=st>그치게</link> 오게 해 주세요.")
        {
            Style = Theme.Body,
            Color = Theme.Ink,
            VerticalAlign = VerticalAlign.Top,
        },
        new Strikes(),
    };

    private static Node Typed() => new("Typed", Place.TopRow(1400, 230, 40, 40))
    {
        new Panel { Color = Theme.Shade.WithAlpha(230), Radius = 28 },
        new Node("Text", Place.Fill(32, 20, 32, 20))
        {
            new Label("문은 이제 조용해요. 그런데 왜 아직도 <color=#e2a43c>잠이 오지 않을까요?</color> 👩‍👩‍👧 The door is quiet now.")
            {
                Style = Theme.Speech,
                Color = Theme.OnDark,
                VerticalAlign = VerticalAlign.Top,
            },
            new Typist(),
        },
    };

    /// <summary>A text in world units beside one in canvas units: both must be as sharp.</summary>
    private static Node World()
    {
        // How many canvas units make one world unit. Sizes are divided by it and Scaled multiplies
        // them again, so 500 / 192 is about 2.6 units and ends up 500 wide. The text size of 36
        // must equal that of Theme.Body for the two samples to match.
        const float unit = 192;
        return new("Sharpness", Place.TopRow(1670, 60, 40, 40))
        {
            Text("Canvas 캔버스 畫布", Place.TopLeft(0, 0, 500, 60), Theme.Body),
            new Node("World", Place.TopLeft(500, 0, 0, 0))
            {
                Scaled(Text("Canvas 캔버스 畫布", Place.TopLeft(0, 0, 500 / unit, 60 / unit), Theme.Body with { Size = 36 / unit }), unit),
            },
        };
    }

    /// <summary>
    /// Changes the node it is given and returns it, so that it can stand inside an initializer.
    /// </summary>
    private static Node Scaled(Node node, float scale)
    {
        node.Scale = new(scale);
        return node;
    }

    /// <summary>
    /// Types the text of the label on its own node, rests, and begins again. It keeps no state: the
    /// number of visible characters follows from the clock alone.
    /// </summary>
    private sealed class Typist : Component
    {
        private const float CharactersASecond = 24;
        private const float Rest = 2;

        protected override void Update()
        {
            Label label = Node.Get<Label>()!;
            // One round in seconds: 48 characters take 48 / 24 + 2 = 4. The rest also keeps the
            // divisor below from being zero when the label is empty.
            float length = label.CharacterCount / CharactersASecond + Rest;
            // During the rest the result runs past the character count, up to almost 96 for 48
            // characters, which leaves the whole text visible. Adding 1 starts the first round a
            // second in, with 24 characters due.
            label.VisibleCharacters = (int)((Stage.Clock.Time + 1) % length * CharactersASecond);
        }
    }

    /// <summary>
    /// Uses link tags merely to mark passages. It needs a Label on its own node and owns all
    /// children of that node, since it destroys them before drawing anew.
    /// </summary>
    private sealed class Strikes : Component
    {
        /// <summary>
        /// Bars depend on where the characters stand, which is known only after layout, so drawing
        /// waits for this event instead of happening here.
        /// </summary>
        protected override void Created() => Node.Get<Label>()!.LaidOut += Strike;

        private void Strike(Label label)
        {
            // The event can come again, for instance after a change of width, and the old bars
            // would then stay at outdated places.
            Node.DestroyChildren();
            foreach (TextLink link in label.Links)
            {
                // One bar for every line that the passage touches.
                foreach (IGrouping<int, TextCharacter> line in Enumerable.Range(link.First, link.Count).Select(label.GetCharacter).GroupBy(character => character.Line))
                    Node.Add(Bar(line.First(), line.Last(), label.FontSize / 12));
            }
        }

        /// <summary>
        /// Covers one line of a passage, from the left edge of its first character to the right
        /// edge of its last. GroupBy keeps the order of characters and yields no empty group, so
        /// First and Last are the two ends.
        /// </summary>
        private Node Bar(TextCharacter first, TextCharacter last, float thickness)
        {
            // Centres the bar on the first character's height: with Y from 10 to 46 and a
            // thickness of 3 it starts at 26.5 and ends at 29.5.
            var start = new Vector2(first.Min.X, (first.Min.Y + first.Max.Y - thickness) / 2);
            // The corners of the characters are used as they are, relative to the node's pivot,
            // which is why that pivot is given as the anchor.
            var place = new Place(Node.Pivot, Node.Pivot, Vector2.Zero, start, new(last.Max.X - first.Min.X, thickness));
            return new Node("Bar", place) { new Panel { Color = Theme.Main.WithAlpha(180), Radius = thickness / 2 } };
        }
    }
}
