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
        host.Tap(second.Node);
        Assert.Equal(("José", false), (first.Text, first.IsEditing));

        Compose("ã");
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
        new Node("cover", page).Place(0, 70, 337, 50).Add(new Image());
        first.Activate();
        var way = new List<TextField>();
        foreach (bool back in (bool[])[false, false, true])
        {
            host.TapKey(Key.Tab, shift: back);
            way.Add(new[] { first, second, third }.Single(field => field.IsEditing));
        }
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
        Assert.InRange(first.Caret.x, after, first.Node.WorldBounds().Right);
        float height = first.Caret.y;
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
            SystemTypefaces.Find = (_, _) => { asked++; return null; };
            first.Limit = LIMIT;
            first.Activate();
            host.Type("Lions" + string.Concat(Enumerable.Range(0x4E00, 5000).Select(letter => (char)letter)));
            Assert.Equal("Lions", first.Text);
            Assert.InRange(asked, 1, LIMIT);
        }
        finally { SystemTypefaces.Find = find; }
    }
}
