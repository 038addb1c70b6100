using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The live match's main page: the field, both batters, the bowler and the last six balls. It fills the parts;
/// the live page lays them out.
/// </summary>
public class MainGameplayView : GameplayViewBaseBehavior
{
    public BatterAvatarPrefab batsman1 = null!, batsman2 = null!;
    public PlayerAvatarPrefab bowler = null!;

    /// <summary>Drawn at the last update.</summary>
    public Bowler? shownBowler;

    /// <summary>Stays on the page while a moment plays.</summary>
    public Bowler? heldBowler;

    public readonly Batter?[] heldBatters = [null, null];
    public Field field = null!;
    public FieldFirstPage? layout;

    /// <summary>On the batting side's page only.</summary>
    public AggressionPrefab? bat1AggressionPrefab, bat2AggressionPrefab;
    public Last6Balls last6Balls = null!;

    public FieldBallPlay? ballPlay { get; private set; }

    protected static MatchController? match => MatchController.currentMatchController;

    public override void UpdateUI()
    {
        if (match is not { scorecard: { } scorecard, currentInning: { } inning } controller) return;
        layout = FieldFirstPage.On(this);
        // In the break between the innings the ground waits for the page of the chase, which puts it into its light.
        if (layout.stadium is { } stadium && controller.calendarItem.homeTeam != null && (stadium.Level == 0 || layout.isBowling != inning.battingTeam.isUserTeam()))
            DressGround(stadium, controller, inning);
        layout.Wear(inning);
        batsman1.look = batsman2.look = bowler.look = AvatarLook.Of(AvatarMood.Focused);
        PaintBatters(scorecard, inning);
        ShowBar(bat1AggressionPrefab, inning, 1);
        ShowBar(bat2AggressionPrefab, inning, 2);
        PaintBowler(scorecard, inning);
        field.updateField(inning);
        ballPlay ??= field.Node.FindOrAdd<FieldBallPlay>();
        ballPlay.place(inning);
        ballPlay.boardTarget?.Dress(BoardTarget.DealAt(game, controller.calendarItem), layout.stadium);
        last6Balls.updateLast6(inning);
    }

    private void DressGround(StadiumView stadium, MatchController controller, Inning inning)
    {
        var fixture = controller.calendarItem;
        // Super overs come after the chase, in the same light.
        bool chase = inning != controller.scorecard.firstInning;
        stadium.DressFor(fixture, game);
        if (ClubColours.InMatch(inning.battingTeam) is { } batting) stadium.Batting(batting);

        int format = inning.getFormatOvers(), bowled = MatchClock.LegalOf(inning, format);
        var lights = MatchLights.Dress(stadium, field.Node, fixture, chase, bowled / (format * 6f));
        if (bowled == 0) lights?.SwitchOn();
        FieldShadows.Dress(stadium, field.Node, fixture, chase);
        DewOnTheGrass.Dress(field, controller);
    }

    // ---- batters ------------------------------------------------------------------------------------------

    /// <summary>The batter in row 0 or 1.</summary>
    public Batter? BatterShown(int k) => heldBatters[k] ?? (k == 0 ? match?.currentInning?.bat1 : match?.currentInning?.bat2);

    /// <summary>Keeps a batter in a row until it is released with none.</summary>
    public void HoldBatter(int k, Batter? batter)
    {
        if (k is not (0 or 1) || heldBatters[k] == batter) return;
        heldBatters[k] = batter;
        if (layout != null && IsRunning && match is { scorecard: { } scorecard, currentInning: { } inning }) PaintBatters(scorecard, inning);
    }

    /// <summary>Keeps both batters in their rows for good.</summary>
    public void HoldBatters() { for (int k = 0; k < 2; k++) heldBatters[k] = BatterShown(k); }

    private void PaintBatters(Scorecard scorecard, Inning inning)
    {
        int striker = -1;
        for (int k = 0; k < 2; k++)
        {
            if (BatterShown(k) is not { } batter) continue;
            (k == 0 ? batsman1 : batsman2).Initialize(batter, RosterViewEnum.BATTING_ABILITY_WITH_BOOST, scorecard);
            if (batter == inning.battingState.onStrike) striker = k;
        }
        layout!.OnStrike(striker);
    }

    private static void ShowBar(AggressionPrefab? bar, Inning inning, int slot)
    {
        if (bar?.editableLevelBar is not { } level) return;
        level.levelBar?.SetLitColour(FreeHit.IsBoosted(inning, slot) ? VornColor.GOLD : VornColor.PROGRESS_DOTS_ACTIVE);
        bar.Initialize(FreeHit.Aggression(inning, slot), new Steering(slot, bar.text));
    }

    /// <summary>The player's hand on a batter's bar.</summary>
    private sealed class Steering(int slot, Label? word) : DraggableSliderCallback
    {
        public void onSliderChanged(int value)
        {
            if (match?.currentInning is { } inning && value != FreeHit.Aggression(inning, slot)) FreeHit.Set(inning, slot, value);
            if (word != null) word.Text = AggressionLevel.getAggressionLevel(value).name;
        }
    }

    // ---- the bowler ---------------------------------------------------------------------------------------

    /// <summary>
    /// Until a ball is cleared up its bowler's figures are read, though the next over may be another's already. He stays, too,
    /// while a card shows his last ball and nobody has been chosen.
    /// </summary>
    protected Bowler? BowlerOf(Inning inning)
    {
        bool stays = inning.needsToRunCleanup || inning.getCurrentBowler() == null && ballPlay is { showsCard: true };
        return heldBowler ?? (stays ? inning.getLastBallBowler() : inning.getCurrentBowler());
    }

    private void PaintBowler(Scorecard scorecard, Inning inning)
    {
        shownBowler = BowlerOf(inning);
        bowler.Node.On = shownBowler != null;
        if (shownBowler == null) return;
        bowler.Initialize(shownBowler.player, RosterViewEnum.BOWLING_ABILITY_WITH_BOOST, scorecard);
        layout!.ShowBowler(shownBowler);
        layout.ShowPace(SpeedGun.LastBall(scorecard, inning, shownBowler.player));
    }

    public Player? TappedBowler() => shownBowler?.player;

    public void onClickBatsman1() { if (BatterShown(0) is { } batter) loadPlayerView(batter.batsman); }

    public void onClickBatsman2() { if (BatterShown(1) is { } batter) loadPlayerView(batter.batsman); }

    public void onClickBowler() { if (TappedBowler() is { } player) loadPlayerView(player); }

    // ---- the leaders' caps ----------------------------------------------------------------------------------

    /// <summary>Puts newly won leaders' caps on the faces shown; true when there was one.</summary>
    public bool LandCaps()
    {
        bool won = false;
        foreach (var card in new PlayerAvatarPrefab[] { batsman1, batsman2, bowler })
        {
            if (card is not { IsRunning: true, player: { } player, customAvatar: { } face }) continue;
            var had = face.capDrawn;
            var has = LeadersCaps.OnFace(game, player.profile.getCustomAvatar());
            if (had == has) continue;
            face.Initialise(player.profile.getCustomAvatar(), ClubColours.Shown(player.team) ?? VornColor.JERSEY_UNASSIGNED, player.age, card.look.WithInjury(player.injuryStatus));
            if (!LeadersCaps.Gained(had, has)) continue;
            face.DropCap();
            won = true;
        }
        return won;
    }
}

/// <summary>The main page while the player's club is in the field.</summary>
public sealed class BowlingGameplayView : MainGameplayView
{
    /// <summary>Shown while nobody is set to bowl.</summary>
    public Node? chooseBowler;
    public AggressionPrefab? fieldBar;

    public override void UpdateUI()
    {
        base.UpdateUI();
        if (match?.currentInning is not { } inning) return;
        if (chooseBowler != null) chooseBowler.On = BowlerOf(inning) == null && !inning.isEndOfInning();
        if (fieldBar == null) return;
        var step = inning.getUserFieldStep();
        fieldBar.text.Text = FieldSetup.StepName(step);
        fieldBar.editableLevelBar.InitialiseSteps(Array.IndexOf(FieldSetup.STEPS, step), SetField);
    }

    private void SetField(int chosen)
    {
        if (match?.currentInning is not { } inning) return;
        var step = FieldSetup.STEPS[chosen];
        inning.setUserFieldStep(step);
        fieldBar!.text.Text = FieldSetup.StepName(step);
        field.updateField(inning);
    }
}
