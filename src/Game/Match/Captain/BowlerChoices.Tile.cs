/*
 * Makes the tiles of the bowler band, with their over dots and trait badges. Draw first settles
 * Worded, then calls TileFor and BadgesFor for each bowler with the same index, which LeftOf turns
 * into a place in the row. When the same bowlers are shown again for the same over, Show keeps the
 * tiles and calls only Style and PaintDots, so whatever changes from ball to ball belongs in those
 * two.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class BowlerChoices
{
    private const float Tile = 66, TileTall = 62, Gap = 4, Pad = 6, Face = 32, FaceTop = 2, Gauge = 16, GaugeLeft = 26, GaugeTop = 20, NameTop = 36, NameTall = 14,
        NameSide = 2, WordsTop = 50, DotsTop = 52, Dot = 6, DotGap = 3, Badge = 16, BadgeGap = 2, BadgeRight = 10, BadgeReach = 4;

    /// <summary>
    /// The third tile, k = 2, starts at 6 + 70 * 2 = 146. Layout reckons the row's whole width from
    /// the same measures, so they must change together.
    /// </summary>
    private static float LeftOf(int k) => Pad + (Tile + Gap) * k;

    private Node TileFor(Bowler bowler, int k, int lift)
    {
        var player = bowler.player;
        var tile = new Node("tile " + player.getLastName(), row).PlaceFromCorner(LeftOf(k), 0, Tile, TileHeight);
        var button = SuperOverDraw.Pressable(tile.Add(new Image { Color = Palette.Card }), 1.2f);
        // The handler is read at the tap, not now: Show may replace it while the tiles stay. The
        // card shuts first, so the page hears of that before the choice.
        button.OnClick(() => { ShutStrip(); onChoose?.Invoke(bowler); });
        Style(tile, player == Chosen);

        AcademyPortrait.Build(tile, player, (Tile - Face) / 2, FaceTop, Face);
        int rating = scorecard != null ? player.getBowlingOVRWithBoostsApplied(scorecard) : player.getBowlingOVR();
        SuperOverDraw.Gauge("rating", tile, rating, Tile / 2 - GaugeLeft, GaugeTop, Gauge);
        var name = SuperOverDraw.Label("name", tile, "", 12, Color.White, Align.MiddleCentre);
        name.Wrap = false;
        name.Node.PlaceFromCorner(NameSide, NameTop, Tile - 2 * NameSide, NameTall);
        NameFit.Fit(name, player.getShortName(), PlayerMarks.MarkInMatch(player, scorecard), Tile - 2 * NameSide, 12);
        // Only a bowler whom the pitch helps or hurts gets words, but once one tile has them
        // Worded moves the dots down on all, which keeps them level.
        if (lift != 0)
        {
            var words = SuperOverDraw.Label("pitch", tile, PitchWords.ForBowler(player.bowlerType?.style, lift), 10, lift > 0 ? VornColor.GOLD : VornColor.TEXT_BAD, Align.MiddleCentre);
            words.Node.PlaceFromCorner(NameSide, WordsTop, Tile - 2 * NameSide, Words);
        }
        AddDots(tile, player);
        return tile;
    }

    /// <summary>One for each over that he may bowl.</summary>
    private void AddDots(Node tile, Player player)
    {
        int most = inning!.bowlingLineup.getNumOversPerBowler();
        // Centres the dots: four take 4 * 6 + 3 * 3 = 33, so the first starts at (66 - 33) / 2 =
        // 16.5. PaintDots finds them again by their names.
        float x = (Tile - Dot * most - DotGap * (most - 1)) / 2, y = DotsTop + (Worded ? Words : 0);
        for (int i = 0; i < most; i++)
            new Node($"over {i + 1}", tile).PlaceFromCorner(x + i * (Dot + DotGap), y, Dot, Dot).Add<Disc>();
        PaintDots(tile, player);
    }

    /// <summary>The over that is being chosen doesn't count for its present holder.</summary>
    private void PaintDots(Node tile, Player player)
    {
        var plan = inning!.bowlingLineup;
        int bowled = plan.getNumOversBowled(player, Over), planned = plan.getNumOversAssignedToBowler(player);
        // A bowler with three overs assigned, this one among them, counts as having two planned.
        if (plan.getBowlerForOver(Over) == player) planned--;
        BowlingLineupBoard.PaintDots(i => tile.Child($"over {i + 1}"), bowled, planned);
    }

    /// <summary>
    /// Needs the tile's image and button in place. The chosen tile shows no press states, which
    /// keeps its colour steady.
    /// </summary>
    private static void Style(Node tile, bool chosen)
    {
        tile.Get<Image>()!.Color = chosen ? Palette.Chosen : Palette.Card;
        tile.Get<SButton>()!.ShowsStates = !chosen;
    }

    /// <summary>They hang below the row, so that a tap on one doesn't press the tile.</summary>
    private List<AttributeBadge> BadgesFor(Player player, int k)
    {
        var traits = OneClickBowlingSelectionOverlay.Badges(player);
        List<AttributeBadge> made = [];
        for (int j = 0; j < traits.Count; j++)
        {
            var trait = traits[j];
            // Declared before it is made because its own tap callback refers to it; the callback
            // runs only later, when it is set.
            AttributeBadge badge = null!;
            badge = AttributeBadge.Create(row, trait, Badge, () => OnBadgeTap(player, trait, badge.Node));
            badge.Node.name = $"badge {player.getLastName()} {j + 1}";
            // The stack grows upwards from the gauge's top: a single badge stands at 20, two stand
            // at 2 and 20.
            float y = GaugeTop - (Badge + BadgeGap) * (traits.Count - 1 - j);
            badge.Node.PlaceFromCorner(LeftOf(k) + Tile / 2 + BadgeRight, y, Badge, Badge);
            // The tap area reaches 33 - 10 - 16 = 7 to the tile's right edge. Stacked badges lie 2
            // apart, so each takes 1 of the gap and they don't overlap.
            badge.Reach(BadgeReach, Tile / 2 - BadgeRight - Badge, j == 0 ? MathF.Min(y, BadgeReach) : 1, 1);
            made.Add(badge);
        }
        return made;
    }
}
