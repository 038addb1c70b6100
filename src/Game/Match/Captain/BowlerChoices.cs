using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The band of bowlers who may bowl the next over; a tap chooses one. A tile stands in BowlerChoices.Tile.cs, how
/// the row scrolls in BowlerChoices.Row.cs, the card of a trait in BowlerChoices.Strip.cs.
/// </summary>
public sealed partial class BowlerChoices : ProjectBaseBehavior, IRefreshesPlayerInPlace
{
    public const float Tall = 74, WithBar = 80, Words = 12;

    private readonly List<Bowler> shown = [];
    private readonly List<Node> tiles = [];
    private readonly List<List<AttributeBadge>> badges = [];
    private Action<Bowler>? onChoose;
    private Inning? inning;
    private Scorecard? scorecard;
    private float pageWidth;

    /// <summary>True when a trait's card opens over the rows, false when it shuts.</summary>
    public Action<bool>? StripChanged;

    public int Over { get; private set; }

    public Player? Chosen { get; private set; }

    /// <summary>The tiles need more room than there is.</summary>
    public bool RunsOn { get; private set; }

    /// <summary>A tile says what the pitch does for its bowler.</summary>
    public bool Worded { get; private set; }

    public float Height => (RunsOn ? WithBar : Tall) + (Worded ? Words : 0);

    public float TileHeight => TileTall + (Worded ? Words : 0);

    public IReadOnlyList<Bowler> Shown => shown;

    public IReadOnlyList<Node> Tiles => tiles;

    /// <summary>The page raises the band from its foot.</summary>
    public static BowlerChoices Build(Node page)
    {
        var band = new Node("bowler_choices", page) { AnchorMin = default, AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(0, Tall), Position = default };
        band.Add(new Image { Color = MatchHeaderClubs.CardColour });
        var choices = new BowlerChoices();
        choices.BuildRow(band);
        return band.Add(choices);
    }

    /// <param name="choices">In the order of the tiles.</param>
    /// <param name="width">The page's.</param>
    public void Show(Inning inning, Scorecard? scorecard, int over, List<Bowler> choices, Player? chosen, Action<Bowler> onChoose, float width)
    {
        (this.onChoose, this.inning, this.scorecard, pageWidth) = (onChoose, inning, scorecard, width);
        if (over == Over && tiles.Count > 0 && shown.SequenceEqual(choices))
        {
            // After a ball the tiles, their place and an open card stay.
            Chosen = chosen;
            for (int i = 0; i < tiles.Count; i++)
            {
                Style(tiles[i], shown[i].player == Chosen);
                PaintDots(tiles[i], shown[i].player);
            }
            Layout(width, float.NaN);
            if (strip.card == null || AttributeStrip.IsOpen(strip.player!, strip.attribute)) return;
            strip.Drop();
            Tell();
            return;
        }
        float keep = over == Over && RunsOn ? At : 0;
        (Chosen, Over) = (chosen, over);
        shown.Clear();
        shown.AddRange(choices);
        Draw(keep);
    }

    private void Draw(float at)
    {
        rest.Stop();
        bool hadStrip = strip.card != null;
        strip.Drop();
        tiles.Clear();
        badges.Clear();
        row.Clear();

        var pitch = PitchPhase.Of(scorecard, inning, 6 * (Over - 1));
        int LiftOf(Bowler bowler) => PitchPhase.LiftOf(pitch, bowler.player.bowlerType?.style);
        Worded = shown.Exists(bowler => LiftOf(bowler) != 0);
        for (int k = 0; k < shown.Count; k++)
        {
            tiles.Add(TileFor(shown[k], k, LiftOf(shown[k])));
            badges.Add(BadgesFor(shown[k].player, k));
        }
        Layout(pageWidth, at);
        ReopenStrip();
        if (hadStrip && strip.card == null) AttributeStrip.Close();
        Tell();
    }

    /// <summary>A trait was bought or removed.</summary>
    public void refreshPlayer(Player player)
    {
        if (inning == null || tiles.Count == 0) return;
        Draw(RunsOn ? At : 0);
        (scene as GamePlayScene)?.updateUIBetweenBalls();
    }

    protected override void SwitchedOff() => rest.Stop();

    protected override void Destroyed() => strip.Shut();
}
