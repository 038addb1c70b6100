/*
 * Shows one youngster in his slot with a countdown, and swaps the pay button for three others when
 * the wait is over. Initialise must come first, as it sets the slot and makes the nodes that the
 * clock callbacks write to. Each tick compares the slot's unlockTime with the time passed in;
 * running out of time and paying coins both end in markReadyToSign. That method sets `ready`,
 * after which ticks and clock errors leave the row alone.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>A youngster in his place. His hour of training runs on the trusted clock, or coins end it; then he can be signed.</summary>
public sealed class YouthFacilityPlayerBeingTrained : ClockClient
{
    /// <summary>Seconds.</summary>
    private const int TrainingTime = 3600;

    private const float ButtonsTop = 128;

    private YouthAcademySlot slot = null!;
    private Label timer = null!;
    private Button payCoinsToSignNow = null!;
    private FadeGroup[] whenReady = [];
    /// <summary>
    /// The time of the latest tick, kept because markReadyToSign is also called by the purchase,
    /// which passes no time.
    /// </summary>
    private DateTime currentDatetime;
    private bool ready;

    /// <summary>
    /// Needs a youngster in the slot; the full player may be generated by this very call.
    /// </summary>
    private Player player => slot.player!.getPlayerOrGenerateIfNecessary();

    public void Initialise(YouthAcademySlot slot)
    {
        this.slot = slot;
        var youngster = slot.player!;
        var academy = game.youthAcademyManager;
        AcademyRows.Identity(Node, youngster, AcademyPlaceRows.Width, 0);
        AcademyPlaceRows.Potential(Node, "Player", youngster.potentialAbility, 169, 76);
        AcademyPlaceRows.Potential(Node, "Academy", academy.getYouthAcademyPotentialModifier(), 217, 76);
        AcademyPlaceRows.Potential(Node, "Overall", youngster.getPlayerOverallPotential(academy), 265, 76);
        timer = Words("timer", Node, LoadingBar.CheckingTheDate, 12, VornColor.TEXT_MUTED);
        Place(timer.Node, AcademyPlaceRows.Side, 76, 150, 32);
        payCoinsToSignNow = Slab("Sign now", SlabLayout.Role.Go, 0, onClickMakeAvailableNow);
        // Stays off until a tick has shown that there is time left. It shares place 0 with
        // Profile, so the two must not be on together.
        payCoinsToSignNow.Node.On = false;
        whenReady =
        [
            .. new[]
            {
                Slab("Profile", SlabLayout.Role.Back, 0, () => loadPlayerView(player)),
                Slab("Contract", SlabLayout.Role.Go, 1, () => loadPlayerContractNegotitation(player)),
                Slab("Release", SlabLayout.Role.Danger, 2, onClickReleasePlayer),
            }.Select(button => button.Node.FindOrAdd<FadeGroup>()),
        ];
        foreach (var button in whenReady) utils.hide(button);
    }

    private Button Slab(string words, SlabLayout.Role role, int place, Action action)
    {
        // Three buttons in a row with four margins: one at each end and two between.
        const float wide = (AcademyPlaceRows.Width - 4 * AcademyPlaceRows.Side) / 3;
        var slab = SlabLayout.Create(Node, words, words, SlabButton.Size.Small, role, action);
        Place(slab.Node, AcademyPlaceRows.Side + place * (wide + AcademyPlaceRows.Side), ButtonsTop, wide, slab.Node.Height);
        return slab;
    }

    public override void onTimerTick(DateTime currentTime)
    {
        currentDatetime = currentTime;
        if (slot.player == null || ready) return;
        // Nobody trains for longer: a clock that ran ahead had set that time.
        if (slot.unlockTime == DateTime.UnixEpoch || slot.unlockTime > currentTime.AddSeconds(TrainingTime))
        {
            // The epoch stands for a wait not yet started. A time too far ahead is cut back: at
            // 12:00 an unlock at 15:00 becomes 13:00, while one at 12:40 is left alone.
            slot.unlockTime = currentTime.AddSeconds(TrainingTime);
            SaveGameCheckpoint.yesPleaseSave = true;
        }
        var left = slot.unlockTime - currentTime;
        // Exactly zero counts as finished.
        if (left <= TimeSpan.Zero) { markReadyToSign(); return; }
        payCoinsToSignNow.Node.On = true;
        timer.Text = "Ready in " + Countdown.Clock(left);
    }

    public override void onTimerError()
    {
        if (!ready) timer.Text = "Can't tell the time. Check your connection.";
    }

    private void markReadyToSign()
    {
        // The clock and the purchase can both arrive here; the second one does nothing.
        if (ready) return;
        ready = true;
        // With the unlock moved to now, a row made later for the same slot finds no time left at
        // its first tick.
        slot.unlockTime = currentDatetime;
        payCoinsToSignNow.Node.On = false;
        timer.Text = "Player is available to sign";
        for (int i = 0; i < whenReady.Length; i++)
        {
            // A variable of its own for each pass, so that the callback shows the right button
            // after the loop has moved on. The fades start 0.1, 0.2 and 0.3 in, from left to
            // right.
            var button = whenReady[i];
            Tween.Fade(button, 1, .25, .1 * (i + 1)).BoundTo(Node).OnComplete(() => utils.show(button));
        }
    }

    /// <summary>
    /// The wait may run out while the overlay is open; stillWanted then reports that there is
    /// nothing left to buy.
    /// </summary>
    public void onClickMakeAvailableNow() => PurchaseWithCoinsOverlay.load("Make player available now", "Skip the wait, sign this youth player today!", "Sign now",
        CoinManager.SIGN_YOUTH_PLAYER_COST, "immediately_sign_youth_player", markReadyToSign, CoinsWant.Of("icons/coins/stack", "sign him today"), stillWanted: () => !ready);

    public void onClickReleasePlayer() => YesNoOverlay.load("Release player?", "Release this player from your youth academy", () =>
    {
        // The slot is emptied before the row is replaced, so the new row is initialised with a
        // slot that is already free.
        game.youthAcademyManager.releaseSlot(slot);
        Prefabs.replaceInTListView<YouthFacilityUnlocked>(AcademyPlaceRows.Unlocked, this).Initialise(slot);
    }, null, "Release", "Keep").Destructive();
}
