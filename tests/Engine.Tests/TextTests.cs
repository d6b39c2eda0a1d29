/*
 * Checks how text is read, shaped, broken into lines, measured and drawn. Tests of tags, fonts and
 * glyphs mostly ask TextShaper directly. Those about layout put a label on the rig's stage,
 * usually through Show, which also runs a frame, and then read lines and characters back from it.
 * Expected sizes follow from the font size of 20 that Show sets, so a change of that number or of
 * the default font moves many results at once.
 */
using Solvira.Testing;

namespace Solvira.Engine.Tests;

public sealed class TextTests : IDisposable
{
    private const float Size = 20;

    private readonly Rig _rig = new();

    public void Dispose() => _rig.Dispose();

    /// <summary>
    /// The last argument of Shape turns the reading of tags on. Tags may close in the wrong order
    /// or not at all, while an unknown name, a colour that does not exist or a lone "&lt;" stays in
    /// the text as it was typed.
    /// </summary>
    [Theory]
    [InlineData("<b>a</b><i>b</i> <size=30>c</size><color=#ff0000>d</color>", "ab cd")]
    [InlineData("one<br>two\\nthree", "one\ntwo\nthree")]
    [InlineData("<b><i>closed in any order</b></i>", "closed in any order")]
    [InlineData("never closed <b>bold", "never closed bold")]
    [InlineData("1 < 2, <3, <action>hm</action> <color=plaid>x <picture=none>", "1 < 2, <3, <action>hm</action> <color=plaid>x <picture=none>")]
    public void Tags_are_read_and_everything_else_is_text(string source, string text)
    {
        Assert.Equal(text, TextShaper.Shape(source, TextStyle.Default, TextLanguage.English, true).Text);
    }

    [Fact]
    public void Words_of_players_show_as_they_were_written()
    {
        // Holds what could go wrong in a name: tags, a typed backslash with n, and half of a
        // surrogate pair followed by a combining accent. Escaping it, or shaping it without tags,
        // must give back the very same string.
        const string name = "<b>Ari</b> \\n <br> \uD83D\u0301";
        Assert.Equal(name, TextShaper.Shape(TextTags.Escape(name), TextStyle.Default, TextLanguage.English, true).Text);
        Assert.Equal(name, TextShaper.Shape(name, TextStyle.Default, TextLanguage.English, false).Text);
    }

    [Fact]
    public void Fonts_that_came_with_the_game_stand_in_for_families_that_are_not_installed()
    {
        var missing = new Font("A family that nobody has");
        Assert.False(missing.Has('a'));

        using SKStreamAsset installed = SKFontManager.Default.MatchCharacter('a').OpenStream();
        byte[] file = new byte[installed.Length];
        installed.Read(file, file.Length);
        // The bytes of an installed font that has an "a" are registered under the missing name.
        // The same Font object must then change its answer, so the earlier "no" may not be
        // remembered.
        Font.Bring(missing.Name, 400, file);
        Assert.True(missing.Has('a'));
    }

    /// <summary>
    /// Widths count in font sizes, and "|" marks where one line ends. With 8, "目が覚めると水曜日。" has ten
    /// characters and needs two lines anyway, so it breaks after the phrase of six. The longer
    /// sentence has sixteen: a break after the phrase would leave ten, and so a third line, and
    /// therefore the first line is filled to eight.
    /// </summary>
    [Theory]
    // No line begins with what closes something, or with a small kana.
    [InlineData(TextLanguage.Japanese, 5, "あいうえお。かきくけこ", "あいうえ|お。|かきくけこ")]
    [InlineData(TextLanguage.Japanese, 5, "あいうえしっか", "あいうえ|しっか")]
    // No line ends with what opens something.
    [InlineData(TextLanguage.SimplifiedChinese, 5, "他对我说：“好的”", "他对我说：|“好的”")]
    [InlineData(TextLanguage.TraditionalChinese, 4, "第15扇門前", "第15扇|門前")]
    [InlineData(TextLanguage.Korean, 5, "문은 이제 조용해요", "문은 이제 |조용해요")]
    [InlineData(TextLanguage.Korean, 3, "조용해졌어요", "조용해|졌어요")]
    [InlineData(TextLanguage.English, 5, "a well-oiled door", "a well-|oiled door")]
    [InlineData(TextLanguage.English, 50, "one\n\ntwo\n", "one\n|\n|two\n|")]
    // A line ends with a phrase, unless that takes a line more.
    [InlineData(TextLanguage.Japanese, 8, "目が覚めると水曜日。", "目が覚めると|水曜日。")]
    [InlineData(TextLanguage.Japanese, 8, "目が覚めると水曜日の朝だったのに", "目が覚めると水曜|日の朝だったのに")]
    [InlineData(TextLanguage.Japanese, 8, "彼女は傘の持ち主だ。", "彼女は傘の|持ち主だ。")]
    [InlineData(TextLanguage.Japanese, 7, "ここに「ヤギ」が一票", "ここに|「ヤギ」が一票")]
    [InlineData(TextLanguage.TraditionalChinese, 7, "他走了，我沒看見他", "他走了，|我沒看見他")]
    [InlineData(TextLanguage.Korean, 9, "불이 켜졌다. 아무도 안 잤다.", "불이 켜졌다. |아무도 안 잤다.")]
    [InlineData(TextLanguage.Japanese, 8, "そうか！　……まだ来ない", "そうか！　|……まだ来ない")]
    [InlineData(TextLanguage.SimplifiedChinese, 9, "“我醒着。三、我在收拾”", "“我醒着。|三、我在收拾”")]
    // What a reader takes for one character is never torn apart.
    [InlineData(TextLanguage.English, 1, "👩‍👩‍👧👩‍👩‍👧", "👩‍👩‍👧|👩‍👩‍👧")]
    public void Lines_break_by_the_rules_of_their_language(TextLanguage language, float width, string text, string lines)
    {
        Label label = Show(text, width * Size, 0, language: language);
        // Spaces and line breaks at a line's end count as part of that line, and a text that ends
        // in a break has one more, empty line.
        Assert.Equal(lines, string.Join('|', Lines(label)));
    }

    [Theory]
    [InlineData("One word is left alone", "One word |is left alone")]
    [InlineData("Two lines\nthat stay", "Two lines\n|that stay")]
    public void No_word_is_left_alone_below_centred_lines(string text, string lines)
    {
        Label label = Show(text, 9 * Size, 0);
        // Show has already laid the text out. The lines are read without another frame, so
        // changing the alignment must by itself lead to a new layout.
        label.Align = TextAlign.Center;
        Assert.Equal(lines, string.Join('|', Lines(label)));
    }

    [Fact]
    public void A_text_shrinks_to_fit_and_ends_in_an_ellipsis_when_it_cannot()
    {
        const string text = "나는 오늘 문에 기름칠을 했고 문은 이제 조용해요";
        // The box is 180 wide and 52 high, room for two lines of size 20 at 1.3 times the size. A
        // smallest size of 10 allows the text to shrink until it fits.
        Label label = Show(text, 9 * Size, 2 * Size * 1.3f, style => style with { SmallestSize = 10 }, TextLanguage.Korean);
        Assert.InRange(label.FontSize, 10, Size - 1);
        Assert.True(label.LineCount * label.FontSize * 1.3f <= label.Node.Height + 1);

        // With a smallest size of 0 the text does not shrink: it goes back to 20 and takes three
        // lines, although the box has room for two.
        label.Style = label.Style with { SmallestSize = 0 };
        Assert.Equal(Size, label.FontSize);
        Assert.Equal(3, label.LineCount);
        label.MaxLines = 2;
        Assert.Equal(2, label.LineCount);
        Assert.True(label.GetLine(1).Max.X - label.GetLine(1).Min.X <= label.Node.Width + 1);
        // The second line is now the last one, so it is cut to make room for the ellipsis and
        // still has to keep within the width.
        Assert.True(label.Layout.Lines[1].CutAt > 0);
        Assert.Equal(2 * Size * 1.3f, label.PreferredSize(label.Node.Width).Y, .1f);
        // A character that was cut away still answers, and counts as part of the last line shown.
        Assert.Equal(1, label.GetCharacter(label.CharacterCount - 1).Line);
    }

    [Fact]
    public void A_size_that_was_asked_for_holds_the_text()
    {
        var label = new Label("두 줄로 나뉘는 긴 문장입니다") { Style = TextStyle.Default with { Size = Size } };
        var node = new Node { label };
        _rig.Stage.Root.Add(node);
        // A width of 0 sets no limit, so this is the size of the text on a single line.
        Vector2 free = label.PreferredSize(0);
        Assert.Equal(free, label.Measure(label.Text));
        Vector2 narrow = label.PreferredSize(free.X * .6f);
        Assert.True(narrow.X <= free.X * .6f && narrow.Y > free.Y * 1.5f);
        // A node of exactly the size that was asked for must not wrap the text, which a small
        // rounding error in the measuring would cause.
        node.Place = Place.Middle(free.X, free.Y);
        Assert.Equal(1, label.LineCount);
    }

    [Fact]
    public void Characters_and_links_know_where_they_stand()
    {
        Label label = Show("가나 <link=\"st\">다라마바</link> 사", 5 * Size, 4 * Size, language: TextLanguage.Korean);
        // Characters are placed relative to the pivot. With the pivot at the left edge a line
        // begins at x = 0, as the checks below expect.
        label.Node.Pivot = new(0, 1);
        TextLink link = Assert.Single(label.Links);
        // Tags do not count: "가나 " takes the places 0 to 2, so the link begins at 3 and is four
        // characters long.
        Assert.Equal(new TextLink("st", 3, 4), link);
        Assert.Equal([1, 1, 1, 1], Enumerable.Range(3, 4).Select(i => label.GetCharacter(i).Line));
        TextCharacter first = label.GetCharacter(3), last = label.GetCharacter(6);
        Assert.Equal(0, first.Min.X, .1f);
        // A Hangul syllable is .92 of the font size wide here, so four of them end near 73.6.
        Assert.Equal(4 * Size * .92f, last.Max.X, 2f);
        Assert.Equal("st", label.LinkAt((first.Min + first.Max) / 2)?.Id);
        Assert.Null(label.LinkAt(label.GetCharacter(0).Min + Vector2.One));
    }

    [Fact]
    public void A_text_is_reported_whenever_it_is_laid_out_anew_drawn_or_not()
    {
        List<string> heard = [];
        var label = new Label("one");
        // This handler runs before the layout and may still change the text, so LaidOut hears "1"
        // and not "one". The change must not set off a second report.
        label.LayingOut += changed => changed.Text = changed.Text.Replace("one", "1");
        label.LaidOut += changed => heard.Add(changed.Text);
        var node = new Node { label };
        // The node is invisible but active, so its text is laid out and reported all the same.
        node.Alpha = 0;
        _rig.Stage.Root.Add(node);
        _rig.Advance(.1);
        Assert.Equal(["1"], heard);
        label.Text = "one more";
        _rig.Advance(.1);
        // An inactive node is not laid out. The new text waits and is reported once the node is
        // active again.
        node.Active = false;
        label.Text = "hidden";
        _rig.Advance(.1);
        Assert.Equal(["1", "1 more"], heard);
        node.Active = true;
        _rig.Advance(.1);
        Assert.Equal("hidden", heard[^1]);
    }

    [Fact]
    public void One_character_has_the_form_of_the_language()
    {
        // The three languages share one code point for this character, so its shape depends on the
        // font chosen for the language. The glyph numbers of the first run stand for that shape.
        string Glyph(TextLanguage language) => string.Join(',', TextShaper.Shape("骨", TextStyle.Default, language, false).Runs[0].Glyphs!.Glyphs);
        Assert.Equal(3, new[] { Glyph(TextLanguage.Japanese), Glyph(TextLanguage.SimplifiedChinese), Glyph(TextLanguage.TraditionalChinese) }.Distinct().Count());
    }

    [Fact]
    public void A_downloaded_font_writes_what_it_can()
    {
        using SKTypeface cabin = SKFontManager.Default.MatchFamily("Cabin");
        using SKStreamAsset stream = cabin.OpenStream();
        var file = new byte[stream.Length];
        stream.Read(file, file.Length);
        // The first fallback is not installed and has to be passed over. The Latin letters stay
        // with the downloaded font and the syllable goes to the default one, which makes two runs.
        var font = new Font("Interface", file) { Fallbacks = [new Font("Not installed"), Font.Default] };
        ShapedText shaped = TextShaper.Shape("Ari, 문", TextStyle.Default with { Font = font }, TextLanguage.Korean, false);
        Assert.Equal([FontFace.Of(font, false, false), FontFace.Of(Font.Default, false, false)], shaped.Runs.Select(run => run.Face));
        // Bytes that are no font are refused when the font is made, not later when text is shaped.
        Assert.Throws<InvalidDataException>(() => new Font("Broken", [1, 2, 3]));
    }

    [Fact]
    public void A_text_is_as_sharp_in_the_units_of_a_world()
    {
        SKBitmap Draw(float scale)
        {
            // Size, outline and node are divided by the scale, and the node is then enlarged by
            // it, so both calls should give the same pixels. At 100 the font size is .36.
            var label = new Label("Door 문 扉") { Style = TextStyle.Default with { Size = 36 / scale, Outline = new(SKColors.Red, 2 / scale) } };
            var node = new Node("Text", Place.BottomLeft(10, 10, 300 / scale, 50 / scale)) { label };
            node.Scale = new(scale);
            _rig.Stage.Root.Add(node);
            _rig.Advance(.01);
            var bitmap = new SKBitmap(320, 70);
            using var canvas = new SKCanvas(bitmap);
            // The stage counts y upwards and the bitmap downwards. The shift brings the lowest 70
            // units of the stage into the bitmap.
            canvas.Translate(0, 70 - _rig.Stage.Size.Y);
            _rig.Stage.Draw(canvas);
            // Without this the text of the first call would also be in the picture of the second.
            node.DestroyNow();
            return bitmap;
        }

        using SKBitmap canvas = Draw(1), world = Draw(100);
        // Two empty pictures would be equal as well, so something must have been drawn.
        Assert.Contains(canvas.Pixels, pixel => pixel.Alpha == 255);
        Assert.True(canvas.Pixels.Zip(world.Pixels).Average(pair => Math.Abs(pair.First.Alpha - pair.Second.Alpha)) < .5);
    }

    [Fact]
    public void A_link_answers_a_tap_and_the_text_around_it_does_not()
    {
        List<string> heard = [];
        Label label = Show("Read the <link=terms>terms</link> first", 300, 40);
        label.Node.Add(new TextLinks(heard.Add));
        Tap(label.Links[0].First);
        Tap(0);
        Assert.Equal(["terms"], heard);

        void Tap(int index)
        {
            TextCharacter character = label.GetCharacter(index);
            // Characters are measured within the node, but the rig taps in world coordinates.
            _rig.Tap(label.Node.ToWorld((character.Min + character.Max) / 2));
        }
    }

    [Fact]
    public void A_text_that_does_not_change_costs_no_memory()
    {
        Label label = Show("<b>Dear</b> Ari, <u>문은</u> 이제 조용해요", 300, 100, style => style with { Outline = new(SKColors.White, 2), Shadow = new(SKColors.Black, 2, 4) });
        using var surface = SKSurface.Create(new SKImageInfo(300, 100));
        void Draw()
        {
            _rig.Stage.Frame();
            _rig.Stage.Draw(surface.Canvas);
        }

        // The first frames may fill caches and create what is kept. Counting starts after them,
        // and from then on even one small object a frame would go far over the 100 bytes allowed
        // for 100 frames.
        for (int i = 0; i < 50; i++)
            Draw();
        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
            Draw();
        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 100, "Bytes for 100 frames: " + (GC.GetAllocatedBytesForCurrentThread() - before));
        Assert.NotNull(label);
    }

    /// <summary>
    /// Cuts each line out of the shaped text, from the start of its first cell to the end of its
    /// last. A line without cells has no last cell to look up and gives an empty string.
    /// </summary>
    private static IEnumerable<string> Lines(Label label)
    {
        for (int i = 0; i < label.LineCount; i++)
        {
            TextLine line = label.GetLine(i);
            ShapedText shaped = label.Layout.Shaped;
            yield return line.Count == 0 ? "" : shaped.Text[shaped.Cells[line.First].Start..shaped.Cells[line.First + line.Count - 1].End];
        }
    }

    /// <summary>
    /// The frame at the end lays the text out in a box of the given size at the stage's lower left
    /// corner. A height of 0 takes no lines away, which the tests of line breaks rely on.
    /// </summary>
    private Label Show(string text, float width, float height, Func<TextStyle, TextStyle>? change = null, TextLanguage language = TextLanguage.English)
    {
        TextStyle style = TextStyle.Default with { Size = Size };
        var label = new Label(text) { Style = change?.Invoke(style) ?? style, Language = language };
        _rig.Stage.Root.Add(new Node("Text", Place.BottomLeft(0, 0, width, height)) { label });
        _rig.Advance(.01);
        return label;
    }
}
