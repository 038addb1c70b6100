using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The gold "!" on whatever leads to a bonus that is due.</summary>
public static class DailyBonusBadge
{
    private const float Size = 18;

    /// <summary>By its distance from the parent's upper right corner.</summary>
    public static Node Create(Node parent, float x, float y)
    {
        var badge = new Node("bonus_due", parent) { Anchor = new(1), Growth = new(Size), Position = new(x, y) };
        badge.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = VornColor.GOLD, TakesTaps = false });
        var mark = SuperOverDraw.Words("mark", badge, "!", 14, Palette.SignInk, Align.MiddleCentre);
        mark.Bold = true;
        mark.Node.Fill();
        return badge;
    }
}

/// <summary>The pulsing button of the main menu. It is there only while a bonus is due.</summary>
public sealed class DailyBonusBlob : ClockClient
{
    private const float PULSE_SPEED = 3, PULSE_AMPLITUDE = .05f, Size = 38;

    private FadeGroup group = null!;

    public static void Create(Node parent, float x, float y)
    {
        var button = new Node("daily_bonus", parent).Place(x, y, Size, Size);
        var blob = new DailyBonusBlob { group = button.Add<FadeGroup>() };
        button.Add(new SmoothDiscGraphic { Color = Palette.Action, TakesTaps = true });
        SuperOverDraw.Picture("art", button, Prefabs.loadSprite("icons/coins/sack"), 8, 7, Size - 16);
        DailyBonusBadge.Create(button, -2, -4);
        button.Add<SButton>().OnClick(blob.onClick);
        button.Add(blob);
    }

    /// <summary>Nobody is given anything before his first match.</summary>
    public static bool wouldShow() =>
        GameManager.rirerIraz is { totalMatchesPlayed: >= 1 } && DezodOdaPrefab.prefab is { timerInitialised: true } clock && GameManager.currentGame is { } career
        && DailyBonusModel.SecondsUntilDue(career.dailyBonusManager, clock.currentDatetime) <= 0;

    protected override void Created()
    {
        OwnCanvas.Give(Node);
        Show(false);
    }

    protected override void Step() { if (group.Opacity > 0 && !ReducedMotion.Enabled) Node.Scale = new(1 + PULSE_AMPLITUDE * MathF.Sin((float)(PULSE_SPEED * MotionClock.Now % Math.Tau))); }

    public override void onTimerTick(DateTime currentTime) => Show(wouldShow());

    public override void onTimerError() => Show(false);

    private void Show(bool due) => (group.Opacity, group.TakesTaps) = (due ? 1 : 0, due);

    public void onClick()
    {
        VornAnalytics.logClick(LogKeys.CLICK_INVESTMENTS, "daily_bonus_blob");
        DailyBonusOverlay.load();
    }
}

/// <summary>The bonus in the shop: what the next day pays, and how long it takes until then.</summary>
public sealed class DailyBonusInvestment : ClockClient
{
    private const float Art = 42;

    private Label caption = null!, line = null!;
    private Node ready = null!, art = null!;
    private int shownDay = -1;

    public static void Create(Node row, float width)
    {
        var card = new DailyBonusInvestment();
        (card.art, card.line, card.caption) = InvestmentsScene.Gift(row, width, "Daily Bonus", "See the rewards", card.onClickClaim);
        card.ready = DailyBonusBadge.Create(row.Child("card")!, -12, -12);
        card.ready.On = false;
        row.Add(card);
    }

    protected override void Created() => Step();

    protected override void Step()
    {
        if (game.dailyBonusManager.currentDay is var day && day == shownDay) return;
        shownDay = day;
        art.Clear();
        var reward = DailyBonusRewardTable.forDayIndex(day);
        if (DailyBonusWords.PackAttribute(day + 1) is { } trait) AttributeBadge.Create(art, trait, Art);
        else new Node("reward", art).Fill().Add(new Image { Sprite = Prefabs.loadSprite(DailyBonusWords.Art(reward)!), KeepAspect = true, TakesTaps = false });
        line.Text = $"Day {day + 1} · {(reward.isAttributePack || reward.isContractExtension ? DailyBonusWords.PackType(day + 1) : DailyBonusWords.Value(reward))}";
    }

    public override void onTimerTick(DateTime now)
    {
        double left = DailyBonusModel.SecondsUntilDue(game.dailyBonusManager, now);
        ready.On = left <= 0;
        caption.Text = left <= 0 ? "Claim today's bonus" : "Next bonus in " + Countdown.Clock(left);
    }

    public override void onTimerError() { }

    public void onClickClaim() => DailyBonusOverlay.load();
}
