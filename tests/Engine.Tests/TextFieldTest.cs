/*
 * Checks how a text field takes typing, composing, pasting, arrows, clicks and deleting, also in
 * writing that runs from right to left. The constructor puts two fields on one page, and the host
 * feeds in keys and taps without drawing. Compose() tells the keyboard of an unfinished syllable
 * and runs a frame, so that the field sees it. Tests that need Hebrew go through Write(), which
 * skips them where no typeface has the letters. Those that replace SystemTypefaces.Find must put
 * it back, since it is shared.
 */
using Xunit;

namespace Kestova.Engine.Tests;

public sealed class TextFieldTest : IDisposable
{
    private readonly HeadlessHost host = new() { Draws = false };
    private readonly Node page = new("page");
    private readonly TextField first, second;

    public TextFieldTest()
    {
        page.Add<Canvas>();
        (first, second) = (Field(20), Field(80));
        Stage.AddRoot(page);
        host.Frame();
    }

    public void Dispose() => host.Dispose();

    private TextField Field(float y)
    {
        var node = new Node("field", page).Place(20, y, 120, 30);
        node.Add(new Image { Color = Color.Clear });
        return node.Add(new TextField());
    }

    private void Compose(string text) { Keyboard.TellComposing(text); host.Frame(); }

    [Fact]
    public void What_is_still_being_composed_stays_and_escape_drops_only_that()
    {
        first.Activate();
        host.Type("Jos");
        Compose("é");
        // Leaving the field makes the unfinished é part of its text, though the input method never
        // handed it over.
        host.Tap(second.Node);
        Assert.Equal(("José", false), (first.Text, first.IsEditing));

        Compose("ã");
        // The key goes down before the syllable is emptied and comes up only after the frame, so
        // the field meets both in one frame and must see that this Escape belonged to the
        // syllable. The next one, with nothing composed, ends the editing.
        Keyboard.TellDown(new(Key.Escape));
        Compose("");
        Keyboard.TellUp(Key.Escape);
        host.Frame();
        Assert.Equal(("", true), (second.Text, second.IsEditing));
        host.TapKey(Key.Escape);
        Assert.False(second.IsEditing);
    }

    [Fact]
    public void What_is_typed_follows_what_stands_there()
    {
        first.Text = "Mumbai";
        first.Activate();
        host.Type(" Bees");
        Assert.Equal("Mumbai Bees", first.Text);
    }

    [Fact]
    public void Tab_goes_round_the_fields_that_can_be_tapped()
    {
        var third = Field(140);
        host.Frame();
        // It reaches from 70 to 120 and so hides the second field, which stands from 80 to 110.
        new Node("cover", page).Place(0, 70, 337, 50).Add(new Image());
        first.Activate();
        var way = new List<TextField>();
        foreach (bool back in (bool[])[false, false, true])
        {
            host.TapKey(Key.Tab, shift: back);
            // Single also checks that exactly one field is being edited after each Tab.
            way.Add(new[] { first, second, third }.Single(field => field.IsEditing));
        }
        // Forward from the first skips the hidden second; forward again goes round the end to the
        // first, and back from there round to the third.
        Assert.Equal([third, first, third], way);
    }

    [Fact]
    public void The_caret_is_where_the_next_letter_comes_also_after_scrolling()
    {
        first.Activate();
        float start = first.Caret.x;
        host.Type("Long");
        float after = first.Caret.x;
        Assert.True(after > start + 10);
        host.Type(new string('m', 40));
        // Forty letters are wider than the field's 120, so the text has to scroll and the caret
        // must stay within the right edge.
        Assert.InRange(first.Caret.x, after, first.Node.WorldBounds().Right);
        float height = first.Caret.y;
        // The first child is the node of the first field. No frame runs before the caret is read,
        // so its place has to be worked out when asked for.
        page.Children[0].Y -= 50;
        Assert.Equal(height - 50, first.Caret.y, 2);
    }

    [Fact]
    public void Of_a_pasted_book_only_what_fits_is_looked_up()
    {
        const int LIMIT = 30;
        var find = SystemTypefaces.Find;
        int asked = 0;
        try
        {
            // Finds no typeface for any letter and counts the questions, so that none of the 5000
            // letters can be drawn or taken.
            SystemTypefaces.Find = (_, _) => { asked++; return null; };
            first.Limit = LIMIT;
            first.Activate();
            host.Type("Lions" + string.Concat(Enumerable.Range(0x4E00, 5000).Select(letter => (char)letter)));
            Assert.Equal("Lions", first.Text);
            Assert.InRange(asked, 1, LIMIT);
        }
        finally { SystemTypefaces.Find = find; }
    }

    /// <summary>Alef, bet and gimel: written from right to left.</summary>
    private const string ABG = "\u05D0\u05D1\u05D2";

    private const string ALEF = "\u05D0", BET = "\u05D1", GIMEL = "\u05D2";

    private void Write(string text)
    {
        Assert.SkipUnless(Typesetter.CanDraw(ABG), "This machine has no typeface with Hebrew letters.");
        first.Activate();
        host.Type(text);
    }

    [Fact]
    public void The_caret_goes_the_way_that_the_writing_goes()
    {
        Write("ab" + ALEF);
        float one = first.Caret.x;
        host.Type(BET);
        float two = first.Caret.x;
        // Each letter from the right pushes the ones before it along, and the next comes at the same place.
        Assert.Equal(one, two, .1f);
        host.Type("c");
        // Latin letters run on to the right of the Hebrew ones, so the caret jumps across both of
        // them.
        Assert.True(first.Caret.x > two + 10);

        first.Text = "";
        Write(ABG);
        Assert.Equal(first.Label!.Node.WorldBounds().x, first.Caret.x, .1f);
        // A blank between two words is there before the second word is.
        host.Type(" ");
        Assert.Equal(first.Label.Node.WorldBounds().x, first.Caret.x, .1f);
        host.TapKey(Key.Home);
        // Home leads to the start of the text, which for Hebrew is the right end of the line.
        Assert.Equal(first.Label.Node.WorldBounds().x + first.Label.TextWidth, first.Caret.x, .1f);
    }

    [Theory]
    // One arrow after the other leads through all places that way.
    [InlineData(ABG, Key.Left, 3), InlineData("ab" + ABG, Key.Left, 5), InlineData(ABG + " 12", Key.Left, 6), InlineData("a" + ABG + "b", Key.Left, 5)]
    public void Arrows_go_where_they_point(string text, Key way, int places)
    {
        Write(text);
        // The field spans 20 to 140 across and 20 to 50 down, so this hits its right end at half
        // height and puts the caret behind all that is shown.
        host.Tap(139, 35);
        float last = first.Caret.x;
        Assert.Equal(first.Label!.Node.WorldBounds().x + first.Label.TextWidth, last, .1f);
        // Each step must move the caret left by more than 1, so a place counted twice where the
        // writing turns would fail. "ab" with three Hebrew letters has five steps.
        for (int i = 0; i < places; i++, last = first.Caret.x)
        {
            host.TapKey(way);
            Assert.True(first.Caret.x < last - 1, $"{i}: from {last} to {first.Caret.x}");
        }
        Assert.Equal(first.Label.Node.WorldBounds().x, last, .1f);
        // At the left end a further arrow must neither move the caret nor jump to the other side.
        host.TapKey(way);
        Assert.Equal(last, first.Caret.x, .1f);
    }

    [Theory]
    // What lies under the hand is what goes: the first letter is the one at the right.
    [InlineData(ABG, .95f, false, BET + GIMEL), InlineData(ABG, .05f, true, ALEF + BET)]
    [InlineData("ab" + ABG, .97f, false, "ab" + BET + GIMEL), InlineData("ab" + ABG, .02f, false, "b" + ABG)]
    public void A_click_and_a_key_take_the_letter_that_was_clicked(string text, float at, bool back, string left)
    {
        Write(text);
        var line = first.Label!;
        // The middle less half the width is the line's left edge, from which at counts as a share
        // of the text's width. At .95 of the Hebrew word the caret comes before alef, so Delete
        // takes alef; at .05 it comes after gimel, so Backspace takes gimel.
        host.Tap(host.Middle(line.Node).X - line.Node.Width / 2 + line.TextWidth * at, 35);
        host.TapKey(back ? Key.Backspace : Key.Delete);
        Assert.Equal(left, first.Text);
    }

    [Fact]
    public void What_is_marked_is_what_goes()
    {
        Write(ABG);
        var laid = first.Label!.Laid;
        host.TapKey(Key.Home);
        host.TapKey(Key.Left, shift: true);
        // The mark lies on the letter at the right.
        Assert.Equal(laid.Width, Assert.Single(laid.Stretches(0, 1)).Right, .1f);
        host.TapKey(Key.Delete);
        Assert.Equal(BET + GIMEL, first.Text);
        // Across a turn of the writing it lies in two places.
        first.Text = "ab" + ABG;
        // On screen b stands at the left and alef at the far right, with the unmarked gimel
        // between them.
        Assert.Equal(2, first.Label.Laid.Stretches(1, 3).Count);
    }

    /// <summary>A flag is two letters of four units, a family three people and what joins them.</summary>
    private const string FLAG = "\U0001F1EE\U0001F1F3", FAMILY = "\U0001F468\u200D\U0001F469\u200D\U0001F467";

    [Fact]
    public void A_sign_is_typed_cut_and_deleted_whole()
    {
        first.Limit = 10;
        first.Text = "Lions" + FLAG + FLAG;
        // 5 + 4 = 9 units fit into 10. The second flag would need 13 and is left out whole, where
        // one unit more would leave half a letter.
        Assert.Equal("Lions" + FLAG, first.Text);
        first.Activate();
        host.TapKey(Key.Backspace);
        Assert.Equal("Lions", first.Text);
        // Zero means no limit.
        first.Limit = 0;
        first.Text = FAMILY + "s";
        host.TapKey(Key.Home);
        host.TapKey(Key.Delete);
        Assert.Equal("s", first.Text);
    }

    [Theory]
    // An empty clipboard, or a picture on it, replaces nothing.
    [InlineData("", "Lions"), InlineData("\u0007", "Lions")]
    [InlineData("Sea\nLions", "Sea Lions"), InlineData("\r\nSea \r\n\r\nLions\n", "Sea Lions"), InlineData("Sea\tLions", "Sea Lions")]
    public void What_is_pasted_takes_the_place_of_what_is_marked(string pasted, string text)
    {
        first.Text = "Lions";
        first.Activate();
        // What is pasted would otherwise be put in at the caret and not replace the word.
        first.SelectAll();
        Clipboard.Text = pasted;
        host.TapKey(Key.V, command: true);
        Assert.Equal(text, first.Text);
    }

    [Fact]
    public void A_click_leaves_the_syllable_that_is_being_composed_where_it_is()
    {
        first.Text = "Lions";
        first.Activate();
        Compose("é");
        // One unit inside the left edge, so the caret goes before the L while é stays at the end,
        // where it was begun.
        host.Tap(21, 35);
        // The input method hands it over once more.
        host.Type("é");
        Compose("ä");
        host.Type("ä");
        // The é handed over after the click is not put in a second time, and the ä that follows
        // goes in at the new caret.
        Assert.Equal("äLionsé", first.Text);
    }

    [Fact]
    public void Signs_that_hang_on_a_letter_go_with_it()
    {
        var find = SystemTypefaces.Find;
        try
        {
            SystemTypefaces.Find = (_, _) => null;
            first.Activate();
            // Hindi, and a name of signs that nobody can see.
            host.Type("A\u0939\u093F\u0928\u094D\u0926\u0940b");
            // The vowel signs among them are marks that join the letter before. If only their
            // letters were dropped, they would hang on the A.
            Assert.Equal("Ab", first.Text);
        }
        finally { SystemTypefaces.Find = find; }
    }
}
