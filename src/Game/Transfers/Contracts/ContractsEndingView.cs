using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The players whose contracts ended, as a grid of faces: before the talks to pick from, after them to see what came of
/// it. It changes nothing by itself.
/// </summary>
public sealed class ContractsEndingView : PageView
{
    public const string Ask = "Who do you want to re-sign?";
    private const int Columns = 5;
    private const float Side = 12, HeadTop = 12, Gap = 5, Tile = 82, Window = 50, FaceSize = 58, FaceLift = 4, Gauge = 22, GaugeTop = 34, Plane = 16, MarkSize = 16, MarkIn = 3;
    private static readonly Color ringWhite = Color.White.WithAlpha(.6f);

    /// <summary>How a talk ended.</summary>
    public readonly record struct Result(bool signed, int lastSeason, int paid);

    private enum TileState { In, Out, Plain }

    private enum TileMark { None, Tick, Ring }

    private readonly record struct TileLook(TileState state, TileMark mark, AvatarMood mood, string line, VornColor tone, Action? onTap);

    private string page = "";
    private Action<float, float> draw = null!;
    private ScrollView? scroll;
    private float scrolled;

    private static Game game => GameManager.currentGame;

    public static ContractsEndingView Build(Node safeArea) => Hang("contracts_ending", safeArea, 1, new ContractsEndingView());

    public static string AskButton(int toNegotiate) => toNegotiate == 0 ? "Start the new season" : $"Negotiate {toNegotiate} {(toNegotiate == 1 ? "contract" : "contracts")}";

    public static string AskCaption(int count, int endedWith) => $"{count} {(count == 1 ? "contract" : "contracts")} ran out with {endedWith}. Tap a player to skip him for now.";

    public void ShowPick(IReadOnlyList<Player> players, IReadOnlySet<Player> notNow, int endedWith, Action<Player> onToggle) =>
        Redraw("pick", Ask, AskCaption(players.Count, endedWith), players, player => notNow.Contains(player)
            ? new(TileState.Out, TileMark.Ring, AvatarMood.None, "Not now", VornColor.TEXT_MUTED, () => onToggle(player))
            : new(TileState.In, TileMark.Tick, AvatarMood.None, utils.getMoneyForDisplayShort(MarketView.AskingPrice(player, game)), VornColor.TEXT_MUTED, () => onToggle(player)));

    public void ShowSquad(IReadOnlyList<Player> players, IReadOnlyDictionary<Player, Result> results, int endedWith, Action<Player> onRetry)
    {
        int renewed = results.Values.Count(result => result.signed), without = players.Count - renewed;
        Redraw("squad", $"{renewed} renewed" + (without > 0 ? $", {without} out of contract" : ""),
            $"{utils.getMoneyForDisplay(results.Values.Sum(result => result.paid))} for the {endedWith + 1} season and beyond", players,
            player => results.TryGetValue(player, out var result) && result.signed
                ? new(TileState.In, TileMark.None, AvatarMood.Happy, "Until " + result.lastSeason, VornColor.TEXT_GOOD, null)
                : new(TileState.Plain, TileMark.None, AvatarMood.None, "Expired", VornColor.TEXT_BAD, () => onRetry(player)));
    }

    private void Redraw(string kind, string title, string caption, IReadOnlyList<Player> players, Func<Player, TileLook> look)
    {
        // Another page starts at its top.
        scrolled = kind == page ? scroll?.Offset ?? 0 : 0;
        (page, scroll) = (kind, null);
        draw = (width, height) => Draw(title, caption, players, look, width, height);
        MarkForLayout();
    }

    protected override void Layout(float width, float height)
    {
        scrolled = scroll?.Offset ?? scrolled;
        scroll = null;
        Node.Clear();
        draw(width, height);
    }

    private void Draw(string title, string caption, IReadOnlyList<Player> players, Func<Player, TileLook> look, float width, float height)
    {
        var column = new Node("column", Node).Place(0, 0, width, height);
        var block = new Node(page, column);
        SuperOverDraw.Label("title", block, title, 18, Color.White, Align.MiddleCentre).Node.PlaceFromCorner(Side, HeadTop, width - 2 * Side, 22);
        var words = SuperOverDraw.Label("caption", block, caption, 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        float tall = MathF.Max(16, SuperOverDraw.Height(words, width - 2 * Side)), top = HeadTop + 24 + tall + 10, tile = (width - 2 * Side - (Columns - 1) * Gap) / Columns;
        words.Node.PlaceFromCorner(Side, HeadTop + 24, width - 2 * Side, tall);
        for (int i = 0; i < players.Count; i++) DrawTile(block, i, players[i], look(players[i]), Side + i % Columns * (tile + Gap), top + i / Columns * (Tile + Gap), tile);

        float total = top + (players.Count + Columns - 1) / Columns * (Tile + Gap) - Gap;
        bool fits = total <= height + .5f;
        block.PlaceFromCorner(0, fits ? MathF.Max(0, (height - total) / 3) : 0, width, total);
        if (fits) return;
        scroll = PageList.Scroll(column, block);
        scroll.Offset = scrolled;
    }

    private static void DrawTile(Node block, int i, Player player, TileLook look, float x, float y, float width)
    {
        Color ground = look.state == TileState.In ? Palette.Chosen : Palette.Card;
        var tile = SuperOverDraw.Fill("face_" + i, block, ground, x, y, width, Tile);
        var window = new Node("face", tile.Node).Place(0, 3, width, Window);
        window.Add<RectClip>();
        SuperOverDraw.Avatar("avatar", window, player, game.playerTeam.color, (width - FaceSize) / 2, -FaceLift, FaceSize, AvatarLook.Of(look.mood).WithInjury(player.injuryStatus));
        SuperOverDraw.Gauge("rating", tile.Node, player.getOVR(), width - Gauge - 2, GaugeTop, Gauge);
        if (Overseas.Is(player)) OverseasTag.Badge("overseas", tile.Node, Plane).Place(2, GaugeTop + Gauge - Plane, Plane, Plane);
        var name = SuperOverDraw.Line("surname", tile.Node, "", 10, Color.White, Align.MiddleCentre);
        name.Node.Place(2, 56, width - 4, 12);
        name.Text = PlayerMarks.Name(player.getShortName(), PlayerMarks.MarkFor(player));
        // His name says more than a mark.
        if (!NameFit.Fits(name, width - 4)) NameFit.Fit(name, player.getShortName(), null, width - 4, 10);
        SuperOverDraw.Line("line", tile.Node, look.line, 10, look.tone, Align.MiddleCentre).Node.Place(2, 68, width - 4, 12);
        if (look.state == TileState.Out) tile.Node.Add(new FadeGroup { Opacity = .5f });
        DrawMark(block, i, look.mark, x + MarkIn + MarkSize / 2, y + MarkIn + MarkSize / 2);
        if (look.onTap is not { } tap) return;
        tile.TakesTaps = true;
        tile.Node.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(tap);
    }

    private static void DrawMark(Node block, int i, TileMark mark, float x, float y)
    {
        if (mark == TileMark.Tick) SuperOverDraw.Picture("check", SuperOverDraw.Disc("tick_" + i, block, x, y, MarkSize, VornColor.GREEN).Node, Prefabs.loadSprite("sprites/check")).Node.Place(3.5f,
            3.5f, 9, 9);
        if (mark == TileMark.Ring) SuperOverDraw.Disc("hole", SuperOverDraw.Disc("ring_" + i, block, x, y, MarkSize, ringWhite).Node, MarkSize / 2, MarkSize / 2, MarkSize - 3, Palette.Card);
    }
}
