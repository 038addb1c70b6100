// Player builds have neither the tour nor the gallery.
#if DEBUG
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>
/// The player may resize the window at any time: then every page, popup and state looks as if it had been opened in that
/// width. <see cref="FollowsWidth"/> is what most of them need for it.
/// </summary>
public sealed class WidthTest : EveryStopTest
{
    private const int Wide = 337, Narrow = 277;

    [Fact]
    public void Every_page_follows_its_width() => Follow(PageStops);

    [Fact]
    public void Every_popup_follows_its_width() => Follow(PopupStops);

    [Fact]
    public void Every_state_of_the_tour_follows_its_width() => Follow(StateStops);

    /// <summary>A window can be shaped like a phone, and narrower.</summary>
    [Theory]
    [InlineData(240)]
    [InlineData(225)]
    public void Every_popup_has_its_buttons_within_a_narrow_window(int width)
    {
        var coach = PageStops.Select(stop => stop with
        {
            Name = "coach on " + stop.Name,
            Act = () =>
            {
                foreach (var popup in Overlay.AllOpen.ToArray()) popup.Node.Destroy();
                GameManager.scene?.loadOverlay();
            },
        });
        List<string> faults = [];
        foreach (var stop in PopupStops.Concat(coach).ToArray())
        {
            Open(stop, width);
            foreach (var button in Overlay.AllOpen.SelectMany(popup => popup.Node.FindAll<Button>()).Where(button => button.CanAct && button.Node.Above<ScrollView>() == null))
                if (button.Node.WorldBounds() is var place && (place.y < 0 || place.Top > Stage.AreaSize.Y)) faults.Add($"{stop.Name}: {button.Node.name}");
        }
        Assert.Empty(faults);
    }

    [Fact]
    public void What_was_typed_and_chosen_stays()
    {
        Open(new("colours", "mid-season", Scene.MY_CLUB, () => ColorPickerOverlay.load(career.playerTeam.color, colour => career.playerTeam.color = colour)), Wide);
        Tap("colour 8");
        Turn(Narrow);
        Tap("yes_button");
        Assert.Equal(ClubColours.Row[8], career.playerTeam.color);

        Open(new("letter", "mid-season", Scene.MY_CLUB, () => RequestFeedbackOverlay.load(null, null)), Wide);
        Tap(RequestFeedbackOverlay.AnswerKey(RequestFeedbackOverlay.SomethingElse));
        host.Type("More rain, please");
        Turn(Narrow);
        Assert.Equal("More rain, please", Named("feedback").Get<TextField>()!.Text);
        Assert.True(Named("feedback").On && Named("yes").Get<Button>()!.CanAct);
    }

    [Fact]
    public void Every_list_stays_where_it_was_scrolled_and_every_button_that_keys_have_chosen()
    {
        const float most = 40;
        List<string> faults = [];
        foreach (var stop in PageStops.Concat(StateStops).ToArray())
        {
            Open(stop, Wide);
            for (int i = 0; i < 3; i++) host.TapKey(Key.Tab);
            string? chosen = Chosen();
            Turn(Narrow);
            host.Run(.1);
            if (Chosen() != chosen) faults.Add($"{stop.Name}: {chosen} was chosen, and is {Chosen() ?? "nothing"}");

            Turn(Wide);
            foreach (var list in Lists()) list.Offset = .6f * list.Range;
            host.Run(.5);
            var before = Lists().ToLookup(list => Path(list.Node), list => (list.Offset, list.Range));
            Turn(Narrow);
            host.Run(.1);
            foreach (var list in Lists())
                foreach (var (offset, range) in before[Path(list.Node)])
                    if (MathF.Abs(list.Offset - offset) > most && MathF.Abs(list.Offset / list.Range - offset / range) > .15f)
                        faults.Add($"{stop.Name}: {Path(list.Node)} was at {offset:0} of {range:0}, and is at {list.Offset:0} of {list.Range:0}");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        static string? Chosen() => Stage.Roots.Select(root => root.Named("chosen_answer")).FirstOrDefault(frame => frame != null) is { } frame ? Path(frame) : null;

        static IEnumerable<ScrollView> Lists() => Stage.Roots.SelectMany(root => root.FindAll<ScrollView>()).Where(list => list.IsRunning && list.Range > most);
    }

    private void Follow(IEnumerable<TourStops.Stop> stops)
    {
        List<string> faults = [];
        foreach (var stop in stops.ToArray())
        {
            Open(stop, Narrow);
            var narrow = Seen();
            Open(stop, Wide);
            var wide = Seen();
            Turn(Narrow);
            Compare("narrower", Seen(), narrow);
            Turn(Wide);
            Compare("wider", Seen(), wide);

            void Compare(string how, List<Part> now, List<Part> opened)
            {
                string others = string.Join("; ", Missing(now, opened).Take(2).Concat(Missing(opened, now).Take(2)));
                if (others.Length > 0) faults.Add($"{stop.Name}, made {how}: {others}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    private static IEnumerable<Part> Missing(List<Part> parts, List<Part> from)
    {
        var known = from.ToLookup(part => part.Path);
        return parts.Where(part => !known[part.Path].Any(part.IsLike));
    }

    private sealed record Part(string Path, string Words, Rect Place)
    {
        private const float Slack = 3;

        public bool IsLike(Part other) => Words == other.Words && MathF.Abs(Place.x - other.Place.x) < Slack && MathF.Abs(Place.Right - other.Place.Right) < Slack
            && MathF.Abs(Place.y - other.Place.y) < Slack && MathF.Abs(Place.Top - other.Place.Top) < Slack;

        public override string ToString() => $"{Path} \"{Words}\" [{Place.x / 2:0} {600 - Place.Top / 2:0} {Place.width / 2:0} {Place.height / 2:0}]";
    }

    /// <summary>All that is drawn, with every list at its beginning, and what a popup holds ready to show later.</summary>
    private List<Part> Seen()
    {
        foreach (var list in Stage.Roots.SelectMany(root => root.FindAll<ScrollView>())) list.Position = 1;
        host.Frame(0);
        host.Frame(0);
        return [.. Stage.Roots.SelectMany(root => root.FindAll<Graphic>()).Where(graphic => graphic.IsRunning && graphic.Color.a * graphic.Tint.a * FadeGroup.OpacityAt(graphic.Node) > .02f)
            .Concat(Overlay.AllOpen.SelectMany(popup => popup.Node.FindAll<Graphic>(withOff: true)).Where(graphic => !graphic.Node.OnInTree && graphic is not TextGraphic { Text: "" }))
            .Select(graphic => new Part(Path(graphic.Node), Words(graphic), graphic.Node.WorldBounds()))];
    }

    private static string Path(Node node) => node.Parent == null ? node.name : Path(node.Parent) + "/" + node.name;

    /// <summary>No ball is told twice in the same words.</summary>
    private static string Words(Graphic graphic) => graphic is TextGraphic text && text.Node.Parent?.name != "line_row" ? text.Text : "";
}
#endif
