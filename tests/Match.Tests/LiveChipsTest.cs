using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class LiveChipsTest
{
    private static LiveChips.Chip Lineup(LiveMatchOnPage live) => LiveChips.Describe(live.Inning, false)[0];

    [Fact]
    public void In_the_field_the_first_chip_names_the_next_bowler_or_asks_for_one()
    {
        using var live = new LiveMatchOnPage(userBats: false);
        live.BowlUntil(inning => inning.getOversCompleted() == 7);
        var plan = live.Inning.bowlingLineup;
        string Name(int over) => live.Inning.getBowlerForOver(over)!.getShortName();
        // The plan calls the bowler of over 8 the next one until it begins.
        Assert.Equal(("Over 8", Name(8), 8), (Lineup(live).label, Lineup(live).value, BowlingLineupPanel.firstOpenOver(live.Inning)));
        live.BowlUntil(inning => inning.getCurrentOverBallsBowled() == 3);
        Assert.Equal(("Next", Name(9), false), (Lineup(live).label, Lineup(live).value, Lineup(live).bad));
        plan.lineup[8] = null;
        Assert.Equal(("Over 9", "Pick", true), (Lineup(live).label, Lineup(live).value, Lineup(live).bad));
        plan.autoSelect(live.Inning.bowlingEleven.players, 9);
        live.BowlUntil(inning => inning.getOversCompleted() == 19);
        if (!live.Inning.isEndOfInning()) Assert.Equal(("Last over", Name(20)), (Lineup(live).label, Lineup(live).value));
    }

    [Fact]
    public void A_narrow_page_loses_words_before_names_and_names_before_icons()
    {
        using var live = new LiveMatchOnPage(userBats: true);
        var row = LiveChips.Create(live.Page, 0, _ => { });
        List<LiveChips.Chip> chips =
        [
            new(LiveChips.Page.Lineup, "him") { label = "Next in", value = "M. Featherstonehaugh", isName = true },
            new(LiveChips.Page.Stand, "stand 1") { label = "Stand", value = "34", balls = "(21)" },
            new(LiveChips.Page.Rain, "rain") { value = "4:20", balls = "now 3:05", parLabel = "Par", parValue = "84", parSmall = "+3" },
            new(LiveChips.Page.Info, "info"),
        ];
        int before = -1;
        foreach (float width in new[] { 500f, 337, 280, 240, 200 })
        {
            live.Page.Size = new(width, 600);
            row.Show(chips, null);
            Assert.True(row.tightness >= before);
            before = row.tightness;
            bool Seen(string path) => row.Node.Child(path)!.On;
            if (Seen("stand/words/label")) Assert.True(Seen("lineup/words/label"));
            if (!Seen("info/glyph")) Assert.False(Seen("rain/words/balls") || Seen("rain/par/label"));
            if (row.tightness < 6) Assert.True(Layout.PreferredWidth(row.Node) <= row.Node.Width + .5f);
        }
        Assert.InRange(before, 4, 6);

        live.Page.Size = new(GameArea.LEAST_UNITS_WIDE, 600);
        row.Show([chips[0] with { label = "Over 6", value = "V. Subramaniam" }, chips[1], new(LiveChips.Page.Pitch, "pitch") { label = "Pitch", value = "Seaming", balls = "+2" }, chips[3]], null);
        Assert.Equal("Subramaniam", row.Node.Child("lineup/words/value")!.Get<Label>()!.Text);
    }
}
