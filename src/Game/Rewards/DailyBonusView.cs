using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The thirty days as tiles, a line about the chosen one, and what can be done with it. It changes nothing in the career. The claim's
/// motion stands in DailyBonusView.Claim.cs, what is below the tiles in DailyBonusView.Foot.cs.
/// </summary>
public sealed partial class DailyBonusView : Component
{
    private const float Pad = 12, TitleTop = 12, HeadHeight = 22, GridTop = 44, GridHeight = 206, Gap = 4, TileHeight = 38, LineTop = 260, TakenArt = .22f, ArtWidth = 22, ArtHeight = 18;
    private const int Columns = 6;
    private static readonly Color PipOff = Color.Hex("#4f524f"), TileFill = Color.Hex("#2f3130"), NextFill = Color.Hex("#3d403f"), PickedFill = Color.Hex("#474a49"), TodayFill = Color.Hex("#1f5c44");

    private sealed record Tile(DailyBonusNodeState State, Image Fill, Node Tick, FadeGroup Art, Label? Figure);

    public event Action? ActionPressed, RemindPressed;

    /// <summary>The large button at the foot.</summary>
    public Button? action { get; private set; }

    private readonly Dictionary<int, Tile> tiles = [];
    private Node panel = null!, body = null!, fx = null!, loadingBar = null!;
    private DailyBonusModel model = null!;
    private int picked;
    private bool packOpen, playing;

    private float PanelWidth => panel.Width;

    public static DailyBonusView Attach(Node panel, Node loadingBar)
    {
        var view = new DailyBonusView { panel = panel, body = new Node("Body", panel).Fill(), loadingBar = loadingBar, fx = new Node("Claim", panel.Parent).Fill() };
        view.fx.Add(new FadeGroup { TakesTaps = false });
        FollowsWidth.Later(panel.Parent!, _ => view.ShowAgain());
        return panel.Add(view);
    }

    private void ShowAgain()
    {
        // A reward that flies is drawn anew when it has landed.
        if (model == null || playing) return;
        string? left = countdown?.Text;
        Show(model);
        if (countdown != null) countdown.Text = left!;
    }

    public void Show(DailyBonusModel next)
    {
        if (model == null || (model.Day, model.MonthComplete) != (next.Day, next.MonthComplete)) (picked, packOpen) = (0, false);
        (model, playing) = (next, false);
        body.Clear();
        tiles.Clear();
        foot = null;
        var title = SuperOverDraw.Words("title", body, "Daily Bonus", 18, VornColor.TEXT_GOOD, Align.MiddleCentre);
        title.Bold = true;
        title.Node.Place(Pad, TitleTop, PanelWidth - 2 * Pad, HeadHeight);
        var month = new Node("Month", body).Place(Pad, GridTop, PanelWidth - 2 * Pad, GridHeight);
        foreach (var day in model.Nodes()) tiles[day.Day] = AddTile(month, day);
        Paint();
        BuildFoot();
    }

    private Tile AddTile(Node month, DailyBonusNode day)
    {
        float w = (month.Width - Gap * (Columns - 1)) / Columns;
        var fill = SuperOverDraw.Fill($"Day {day.Day}", month, TileFill, (day.Day - 1) % Columns * (w + Gap), (day.Day - 1) / Columns * (TileHeight + Gap), w, TileHeight);
        fill.TakesTaps = true;
        var art = new Node("art", fill.Node).Place((w - ArtWidth) / 2, day.Reward.isAttributePack ? 5 : 3, ArtWidth, ArtHeight);
        Label? figure = null;
        if (day.Reward.isAttributePack)
        {
            AttributeBadge.Create(art, DailyBonusWords.PackAttribute(day.Day), ArtHeight).Node.Place(2, 0, ArtHeight, ArtHeight);
            for (int i = 0; i < DailyBonusWords.PackPips; i++)
                SuperOverDraw.Fill("pip", fill.Node, i <= day.Reward.attributePackLevel ? Color.White : PipOff, (w - 23) / 2 + 5 * i, 26, 3, 7);
        }
        else
        {
            art.Add(new Image { Sprite = Prefabs.loadSprite(DailyBonusWords.Art(day.Reward)!), KeepAspect = true, TakesTaps = false });
            figure = SuperOverDraw.Words("figure", fill.Node, DailyBonusWords.Figure(day.Reward), 10, Color.White, Align.MiddleCentre);
            figure.Node.Place(0, 24, w, 11);
        }
        var tick = SuperOverDraw.Picture("tick", fill.Node, Prefabs.loadSprite("icons/Check"), (w - 18) / 2, 10, 18);
        tick.Color = VornColor.GREEN;
        var tile = new Tile(day.State, fill, tick.Node, art.Add<FadeGroup>(), figure);
        bool taken = tick.Node.On = day.State == DailyBonusNodeState.Done;
        if (taken) tile.Art.Opacity = TakenArt;
        if (taken && figure != null) figure.Node.On = false;
        if (day.State == DailyBonusNodeState.Today) art.Add<DailyBonusBreathe>();
        fill.Node.Add(new SButton { ShowsStates = false }).OnClick(() => Pick(day.Day));
        return tile;
    }

    private int Chosen => picked == 0 ? model.Day : picked;

    private void Paint()
    {
        foreach (var (day, tile) in tiles)
        {
            bool highlighted = day == Chosen && (picked != 0 || tile.State != DailyBonusNodeState.Done);
            tile.Fill.Color = tile.State == DailyBonusNodeState.Today ? TodayFill : highlighted ? PickedFill : tile.State == DailyBonusNodeState.Next ? NextFill : TileFill;
        }
    }

    private void Pick(int day)
    {
        if (playing) return;
        if (day != Chosen) packOpen = false;
        picked = day;
        Paint();
        BuildFoot();
    }
}

/// <summary>The reward that waits grows and shrinks a little.</summary>
public sealed class DailyBonusBreathe : Component
{
    private const double Breath = 1.6;

    protected override void Created() => OwnCanvas.Give(Node);

    protected override void Step() { if (!ReducedMotion.Enabled) Node.Scale = new(1 + .12f * (float)(.5 - .5 * Math.Cos(Math.Tau * (MotionClock.Now % Breath) / Breath))); }

    protected override void SwitchedOff() => Node.Scale = new(1);
}
