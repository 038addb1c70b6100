using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Below the tiles: what the chosen day pays, how long it takes to the next one, and the buttons.</summary>
public sealed partial class DailyBonusView
{
    private const float SubHeight = 15, SubGap = 2, LineMinimum = 36, ButtonGap = 12, BottomPad = 14, PackBadgeSize = 22, StripGap = 3, LoadingHeight = 61, RingRadius = 15, PartGap = 6;
    private const string ActionButtonName = "Button", RemindButtonName = "Remind", RemindWords = "Remind me", ReminderOnWords = "✓ Reminder on";

    private Node? foot;
    private Label? countdown;

    public void SetCountdown(double seconds) { if (countdown != null) countdown.Text = DailyBonusWords.NextLine(seconds); }

    private void BuildFoot()
    {
        foot?.Destroy();
        (countdown, action) = (null, null);
        foot = new Node("Foot", body).Fill();
        float top = LineTop + DayLine() + ButtonGap, room = SlabButton.Height(SlabButton.Size.Regular);
        loadingBar.On = model.Clock == DailyBonusClock.Loading;
        switch (model.Clock)
        {
            case DailyBonusClock.Loading:
                // The ring hangs from its parent's upper edge.
                loadingBar.Y = -top - RingRadius;
                loadingBar.MoveLast();
                room = LoadingHeight;
                break;
            case DailyBonusClock.Offline:
                var offline = SuperOverDraw.Label("Offline", foot, DailyBonusWords.Offline, 12, VornColor.TEXT_BAD, Align.MiddleCentre);
                offline.Node.Place(Pad, top, PanelWidth - 2 * Pad, 30);
                top += 42;
                AddAction("OK", SlabButton.Size.Regular, top);
                break;
            case DailyBonusClock.Waiting:
                var ok = AddAction("OK", SlabButton.Size.Regular, top);
                if (model.Reminder == DailyBonusReminder.Offered) OfferReminder(ok, top);
                break;
            default:
                room = SlabButton.Height(SlabButton.Size.Small);
                var today = DailyBonusModel.RewardFor(model.Day);
                AddAction(today.isAttributePack || today.isContractExtension ? "Pick a player" : "Claim", SlabButton.Size.Small, top);
                break;
        }
        PopupWidth.Size(panel, PanelWidth, top + room + BottomPad);
    }

    private Button AddAction(string words, SlabButton.Size size, float top)
    {
        action = SlabLayout.Create(foot!, ActionButtonName, words, size, SlabLayout.Role.Go, () => ActionPressed?.Invoke());
        Middle(action, top);
        return action;
    }

    private static void Middle(Button button, float top) =>
        (button.Node.Anchor, button.Node.Pivot, button.Node.Position) = (new(.5f, 1), new(.5f), new(0, -top - button.Node.Height / 2));

    private void OfferReminder(Button ok, float top)
    {
        SlabLayout.Paint(ok, SlabLayout.Role.Back);
        var remind = SlabLayout.Create(foot!, RemindButtonName, RemindWords, SlabButton.Size.Regular, SlabLayout.Role.Go, () => RemindPressed?.Invoke());
        Middle(remind, top);
        SlabLayout.FitPair(ok, remind, PanelWidth - 2 * Pad);
    }

    /// <summary>Returns how high the block is.</summary>
    private float DayLine()
    {
        int day = Chosen;
        var reward = DailyBonusModel.RewardFor(day);
        bool next = day == model.Day, today = next && model.Clock == DailyBonusClock.Ready, tomorrow = next && model.Clock == DailyBonusClock.Waiting;
        var line = new Node("line", foot);
        var when = SuperOverDraw.Words("when", line, today ? "Today" : tomorrow ? "Tomorrow" : $"Day {day}", 12, today ? VornColor.TEXT_GOOD : VornColor.TEXT_FAINT);
        float x = MathF.Ceiling(when.TextWidth), badgeMiddle = 0;
        when.Node.PlaceFromCorner(0, 3.5f, x, 15);
        x += PartGap;
        var trait = DailyBonusWords.PackAttribute(day);
        if (trait != null)
        {
            badgeMiddle = x + PackBadgeSize / 2;
            x += Banner(line, trait, x);
        }
        else
        {
            var value = SuperOverDraw.Words("value", line, DailyBonusWords.Value(reward), 14, Color.White);
            float wide = MathF.Ceiling(value.TextWidth);
            value.Node.PlaceFromCorner(x, 2.5f, wide, 17);
            x += wide;
        }
        float left = (PanelWidth - x) / 2, y = LineTop + HeadHeight + SubGap;
        line.PlaceFromCorner(left, LineTop, x, HeadHeight);
        if (trait != null && packOpen) y = Strip(trait, left + badgeMiddle - Pad) + SubGap;

        if (reward.isContractExtension) Under(DailyBonusWords.PackType(day), VornColor.TEXT_FAINT);
        if (model.Clock == DailyBonusClock.Waiting) countdown = Under(DailyBonusWords.NextLine(model.SecondsLeft), VornColor.TEXT_FAINT);
        if (model.Reminder == DailyBonusReminder.On) Under(ReminderOnWords, VornColor.TEXT_GOOD);
        return MathF.Max(LineMinimum, y - SubGap - LineTop);

        Label Under(string words, Color colour)
        {
            var label = SuperOverDraw.Words("under", foot!, words, 12, colour, Align.MiddleCentre);
            label.Node.Place(Pad, y, PanelWidth - 2 * Pad, SubHeight);
            y += SubHeight + SubGap;
            return label;
        }
    }

    /// <summary>The pack's trait, which unfolds what it does. Returns its width.</summary>
    private float Banner(Node line, PlayerAttribute trait, float x)
    {
        var banner = new Node("banner", line);
        AttributeBadge.Create(banner, trait, PackBadgeSize).Node.Place(0, 0, PackBadgeSize, PackBadgeSize);
        var title = SuperOverDraw.Words("title", banner, BannerPlayerAttributesConfig.Title(trait), 14, Color.White);
        float wide = MathF.Ceiling(title.TextWidth);
        title.Node.PlaceFromCorner(30, 3, wide, 16);
        banner.PlaceFromCorner(x, 0, 30 + wide, PackBadgeSize);
        banner.Add(new Image { Color = Color.Clear });
        banner.Add(new SButton { ShowsStates = false }).OnClick(() =>
        {
            if (playing) return;
            packOpen = !packOpen;
            BuildFoot();
        });
        return 30 + wide;
    }

    private float Strip(PlayerAttribute trait, float notch)
    {
        const float top = LineTop + PackBadgeSize + StripGap;
        return top + AttributeStrip.BuildOffered(AttributeStrip.Root(foot!, Pad, top), trait, PanelWidth - 2 * Pad, notch, AttributeStrip.ThisPack, raised: true);
    }
}
