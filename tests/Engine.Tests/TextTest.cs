/*
 * Checks how text is measured, broken into lines, cut and fitted, both by Typesetter directly and
 * through Label, RichLabel and TextField. Expected widths are numbers for the typeface in use,
 * with a small tolerance, and breaks are written as one string with a bar between lines. Two tests
 * skip themselves where the machine lacks the letters. SystemTypefaces.Find is shared and must be
 * set back by the test that replaces it.
 */
using Xunit;

namespace Kestova.Engine.Tests;

public class TextTest : IDisposable
{
    private readonly HeadlessHost host = new();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(false, 47.0)]
    [InlineData(true, 48.5)]
    public void Widths_grow_linearly_with_the_size(bool bold, double at12)
    {
        Assert.Equal(at12, Typesetter.Width("Playing XI", 12, bold), .06);
        // Three times the size must give three times the width, 141 for the plain words, so letter
        // widths may not be rounded to whole units at either size.
        Assert.Equal(at12 * 3, Typesetter.Width("Playing XI", 36, bold), .15);
    }

    [Theory]
    [InlineData(400, 6.183f, false)]
    [InlineData(700, 6.316f, true)]
    public void Where_the_system_cuts_no_variable_typeface_words_are_as_wide_and_bold_ones_bold(int weight, float wordWidth, bool bold)
    {
        using var file = typeof(TypefaceCut).Assembly.GetManifestResourceStream("Roboto.ttf")!;
        using var uncut = SkiaSharp.SKTypeface.FromStream(file);
        using var font = new TypefaceCut(uncut, weight, wordWidth).Font(12);
        // Compares the ratio and not the difference, so long and short words are held to the same
        // 2 %.
        foreach (string word in (string[])["Playing XI", "Change the bowler", "1234567890"]) Assert.Equal(1, font.MeasureText(word) / Typesetter.Width(word, 12, bold), .02);
        Assert.Equal(bold, font.Embolden);
    }

    [Fact]
    public void A_line_of_size_12_is_14_high_and_spacing_counts_between_lines_only()
    {
        Assert.Equal(14, Typesetter.Height("one", 100), .001f);
        // One line of 14 and two steps of 14 * 15 / 14 = 15 make 44; spacing after the last line
        // too would give 45.
        Assert.Equal(44, Typesetter.Set("one\ntwo\nthree", new TextStyle { LineSpacing = 15f / 14 }).Height, .01f);
    }

    [Fact]
    public void Tags_have_no_width_and_names_with_tags_stay_as_typed()
    {
        float plain = Typesetter.Width("Gold");
        var rich = new TextStyle() { Markup = true };
        Assert.Equal(plain, Typesetter.Set("<color=#FFFFFF>Gold</color>", rich).Width);
        Assert.Equal(plain, Typesetter.Set("<color=#FFFFFF00>Gold</color>", rich).Width);
        // Without Markup in the style the tags are ordinary letters and make the text wider.
        Assert.True(Typesetter.Width("<b>Gold</b>") > plain * 1.5f);
        // An unknown tag and a lone & stay as they are, and Literal keeps a known tag in a name
        // from being read as one.
        Assert.Equal("<odd>Gold</odd> & <b>Jo</b>", Typesetter.Set($"<odd>Gold</odd> & {Markup.Literal("<b>Jo</b>")}", rich).Text);
        // The largest letter sets the height of its line: 14 * 24 / 12 = 28.
        Assert.True(Typesetter.Set("<size=24>A</size> b", rich).Height is 28);
    }

    /// <summary>
    /// A blank at a break disappears, however many there are, but a no-break space holds its words
    /// together until they have to be split by letters. A long address breaks after its @ and dots
    /// first. An initial goes to the next line with its name, unless both together are too wide for
    /// one.
    /// </summary>
    [Theory]
    [InlineData("one two three", 40, "one two|three")]
    [InlineData("one two\u00A0three", 40, "one|two\u00A0thre|e")]
    [InlineData("one   two", 20, "one|two")]
    [InlineData("a\n\nb", 40, "a||b")]
    [InlineData("Wwwwwwwwww", 30, "Www|www|www|w")]
    [InlineData("some@where.org", 40, "some@|where.|org")]
    [InlineData("off O. Hill", 40, "off|O. Hill")]
    [InlineData("O. Henderson", 40, "O.|Henders|on")]
    [InlineData("", 30, "")]
    public void Lines_break_at_blanks_and_long_words_where_they_must(string text, float width, string lines) =>
        Assert.Equal(lines, string.Join('|', Typesetter.Set(text, new TextStyle(), width).Lines.Select(line => line.Text)));

    /// <summary>
    /// From the left, a line takes as many words as fit into 75, which leaves "four" alone. Centred
    /// text, or text marked Even, is divided so that its lines are of like length.
    /// </summary>
    [Theory]
    [InlineData(Align.UpperCentre, "one two|three four")]
    [InlineData(Align.UpperLeft, "one two three|four")]
    [InlineData(Align.UpperLeft, "one two|three four", true)]
    public void Centred_lines_and_speech_are_about_equally_long(Align align, string lines, bool even = false)
    {
        var label = new Node("label") { Size = new(75, 40) }.Add(new Label { Text = "one two three four", Align = align, Even = even });
        Assert.Equal(lines, string.Join('|', label.Laid.Lines.Select(line => line.Text)));
        label.Text = "one\ntwo";
        // A line break in the text holds even where the width is unlimited.
        Assert.Equal(2, label.LaidAt(float.PositiveInfinity).Lines.Count);
    }

    [Theory]
    [InlineData("Wwwwwwwwwwww", 1)]
    [InlineData("🏏🏏🏏🏏🏏🏏🏏", 1)]
    [InlineData("Wwwwwwwwwwww", 9)]
    [InlineData("", 1)]
    public void A_text_of_any_length_is_cut_as_late_as_it_fits(string beginning, int least)
    {
        const float room = 60;
        var label = new Node("label").Add(new Label { Text = beginning });
        // Up to 14 units 20,000 times over, that is 280,000, so trying one length after another
        // would take far too many steps.
        string whole = label.Text = beginning.Length == 0 ? "" : string.Concat(Enumerable.Repeat(beginning, 20_000));
        int tries = 0;
        label.Cut(whole, () => { tries++; return label.TextWidth <= room; }, least);
        // Halving 280,000 possible lengths takes 19 tries, as 2 to the power of 19 is 524,288.
        Assert.InRange(tries, 0, 20);
        int shown = label.Text.TrimEnd('…').Length;
        // least wins over the room: nine letters are shown although they are wider than 60.
        Assert.True(shown == least || label.TextWidth <= room);
        // Two units more, not one, because a bat and ball is a pair that cannot be split. An empty
        // text is left out, as it has no two units to take.
        if (shown > 0) Assert.True(Typesetter.Width(whole[..(shown + 2)] + "…") > room);
    }

    [Fact]
    public void Best_fit_takes_the_largest_size_that_fits()
    {
        var node = new Node().Place(0, 0, 47.5f, 20);
        var label = node.Add(new Label { Text = "Playing XI", BestFit = true, SmallestSize = 6, LargestSize = 30 });
        // At 12 the words are 47.0 wide and fit into 47.5; at 13 they would need about 50.9.
        Assert.Equal(12, label.ShownSize);
        node.Width = 10;
        // Even at 6 they need 23.5, more than the 10 there are, but the size does not go below the
        // smallest. It is worked out anew after the change of width.
        Assert.Equal(6, label.ShownSize);
    }

    [Fact]
    public void A_name_too_long_for_its_line_is_cut_and_not_lost_at_a_blank()
    {
        // The box is one line high. Wrapping at the blank would push the surname out of sight and
        // leave only "J.", so the text has to be cut within the surname.
        var name = new Node().Place(0, 0, 60, 14).Add(new Label { Text = "J. Featherstonehaugh", BestFit = true, SmallestSize = 10, LargestSize = 12, Wrap = true, CutBelow = true });
        Assert.StartsWith("J. Feath", name.Laid.Text);
        Assert.EndsWith("…", name.Laid.Text);
    }

    [Fact]
    public void A_cut_line_ends_with_dots_and_fits()
    {
        var laid = Typesetter.Set("A long club name of many words", new TextStyle(), 60, cut: true);
        Assert.EndsWith("…", laid.Text);
        // The lower bound shows that the cut comes late and does not throw away words that had
        // room.
        Assert.True(laid.IsCut && laid.Width <= 60 && laid.Width > 50);
        var label = new Node().Place(0, 0, 60, 14).Add(new RichLabel { Text = "A long club name of many words", Wrap = false, CutLine = true });
        Assert.True(label.Laid.IsCut);
        Assert.False(Typesetter.Set("Short", new TextStyle(), 60, cut: true).IsCut);
    }

    [Fact]
    public void Characters_that_the_typeface_lacks_are_drawn_too()
    {
        Assert.True(Typesetter.CanDraw("⋯→✓⌖ … · – − ° $ × ›"));
        Assert.True(Typesetter.Width("→") > 5);
    }

    [Fact]
    public void A_field_takes_no_letters_that_nothing_can_draw()
    {
        // No typeface is found for any letter, so what the field's own typeface lacks cannot be
        // drawn.
        SystemTypefaces.Find = (_, _) => null;
        try
        {
            Assert.False(Typesetter.CanDraw("漢"));
            var field = new Node("field") { Size = new(200, 30) }.Add<TextField>();
            Stage.AddRoot(field.Node);
            field.Text = "漢 Li";
            field.Activate();
            field.SelectAll();
            // Gives up the marking and goes to the end; otherwise the typing would replace the
            // whole text.
            host.TapKey(Key.End);
            host.Type("漢n👍");
            // Text set by code keeps a letter that cannot be drawn, while typing takes only the n.
            Assert.Equal("漢 Lin", field.Text);
        }
        finally { SystemTypefaces.Find = SystemTypefaces.Ask; }
    }

    [Fact]
    public void A_field_that_grows_with_its_words_shows_all_of_them()
    {
        var node = new Node("field") { Size = new(20, 30) };
        var label = new Node("text", node).Fill().Add(new Label { Wrap = false });
        var field = node.Add(new TextField { Label = label });
        // The node is widened only after the text has changed, so for a moment the words are wider
        // than the field. Any scrolling done then must be undone, which the unmoved label shows.
        field.Changed += _ => node.Width = label.TextWidth + 4;
        Stage.AddRoot(node);
        float start = label.Node.X;
        field.Activate();
        host.Type("Anna Fairweather");
        Assert.Equal(start, label.Node.X, .01f);
    }

    [Fact]
    public void Letters_of_other_typefaces_are_shaped_and_run_their_own_way()
    {
        const string name = "علی خان";
        Assert.SkipUnless(Typesetter.CanDraw(name), "This machine has no typeface with Arabic letters.");
        // A letter within a word is another one than by itself.
        Assert.NotEqual(name.Sum(letter => Typesetter.Width(letter.ToString())), Typesetter.Width(name), 1f);
        var laid = Typesetter.Set($"Ali {name} 7", new TextStyle());
        // The parts are set one by one and added up, so a run in the other direction must neither
        // overlap its neighbours nor leave a gap.
        Assert.Equal(Typesetter.Width("Ali ") + Typesetter.Width(name) + Typesetter.Width(" 7"), laid.Width, 1f);
        // With 3 less than its width the name no longer fits on one line and must break at its
        // blank.
        Assert.Equal(2, Typesetter.Set(name, new TextStyle(), Typesetter.Width(name) - 3).Lines.Count);
        var cut = Typesetter.Set($"Ali {name}", new TextStyle(), laid.Width * .7f, cut: true);
        Assert.True(cut.IsCut && cut.Width <= laid.Width * .7f);
    }

    [Fact]
    public void A_sign_behind_its_letter_has_room_of_its_own()
    {
        // The letter ka, and the same with a long vowel.
        Assert.SkipUnless(Typesetter.CanDraw("\u0D9A"), "This machine has no typeface with Sinhala letters.");
        Assert.True(Typesetter.Width("\u0D9A\u0DCF", 100) > Typesetter.Width("\u0D9A", 100) + 10);
    }

    [Fact]
    public void Ink_is_where_the_letters_are()
    {
        var low = Typesetter.Set("xxx", new TextStyle());
        var high = Typesetter.Set("Xxg", new TextStyle());
        // Y grows downwards here: the capital reaches higher than x, which makes InkTop smaller,
        // and g hangs lower, which makes InkBottom larger.
        Assert.True(high.InkTop < low.InkTop - 1 && high.InkBottom > low.InkBottom + 1);
        Assert.Equal(11.08f, low.InkBottom, .2f);
    }
}
