using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The day's training packs, with the time until the next ones. Nothing is sold before the trusted time is known: new packs
/// bought then would be replaced a second later.
/// </summary>
public sealed class TrainingPackRefreshPrefab : ClockClient
{
    private const float TimerHeight = 26, RefreshHeight = 40;

    private Node data = null!, loadingBar = null!, error = null!;
    private Label timer = null!;
    private TListViewContent content = null!;
    private DateTime currentDatetime;
    private float wide;
    private List<TrainingItem>? shown;

    public static void AddTo(Node panel)
    {
        var data = new Node("data", panel) { On = false }.Fill();
        var timer = SuperOverDraw.Words("timer", data, "", 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        timer.Node.Band(0, TimerHeight);
        var loading = LoadingBar.Add(panel, LoadingBar.CheckingTheDate, 120);
        var error = new Node("error", panel) { On = false }.Band(40, 120, 20, 20);
        error.Add<FadeGroup>();
        new Node("words", error).Fill().Add(new Label { Size = 14, Align = Align.MiddleCentre });
        NetworkRetry.offer(error);
        panel.Add(new TrainingPackRefreshPrefab { data = data, timer = timer, loadingBar = loading, error = error, content = PageList.Add(data, TimerHeight, bottom: 0) });
    }

    private void Fill()
    {
        content.clear();
        foreach (var pack in shown!) TrainingItemPrefab.Create(content.Node, pack, wide - 2 * PageList.Side);
        var row = new Node("refresh_row", content.Node);
        row.Add(new LayoutItem { PreferredHeight = RefreshHeight });
        var refresh = SlabLayout.Create(row, "refresh_button", "Refresh now", SlabButton.Size.Regular, SlabLayout.Role.Back, onClickRefreshNow);
        refresh.Node.Width = SlabLayout.WithCoins(refresh, "Refresh now", CoinManager.REFRESH_TRAINING_PACKS_NOW_COST, SlabButton.Size.Regular);
    }

    protected override void LateStep()
    {
        if (!data.On || content.Node.Width == wide && game.training.trainingItems == shown) return;
        (wide, shown) = (content.Node.Width, game.training.trainingItems);
        Fill();
    }

    public override void onTimerTick(DateTime now)
    {
        currentDatetime = now;
        loadingBar.On = error.On = false;
        data.On = true;
        // The page may open before the clock's next second.
        game.training.renewDuePacks(now);
        timer.Text = "New packs available in " + Countdown.Clock((game.training.nextPacksAt - now).TotalSeconds);
    }

    public override void onTimerError()
    {
        loadingBar.On = data.On = false;
        error.On = true;
    }

    public void onClickRefreshNow()
    {
        // Nobody pays for a wait that ends while he is asked.
        var awaited = game.training.nextPacksAt;
        PurchaseWithCoinsOverlay.load("Refresh training packs now", "Skip the wait, get some new training packs now!", "Refresh", CoinManager.REFRESH_TRAINING_PACKS_NOW_COST,
            "refresh_training_packs", () => game.training.renewPacks(currentDatetime), CoinsWant.Of("icons/coins/stack", "new packs arrive now"), stillWanted: () => game.training.nextPacksAt == awaited);
    }
}
