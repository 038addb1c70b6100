using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.FieldDots;

namespace Kestova.Screens;

/// <summary>Who comes on, and who took a catch, is named on the field; a newcomer with a fact about him.</summary>
public sealed class NameTags(Field field, Middle middle, FieldTaps taps, FieldCalls calls, FieldCloseUps closeUps, InsideForRain rain)
{
    private NameFacts? facts;
    private MatchController? factsOf, factsFailed;

    /// <summary>Before his first ball.</summary>
    public void NameNewBowler(Inning? inning)
    {
        if (rain.isOff || inning is not { needsToRunCleanup: false } || inning.isEndOfInning() || !shows(middle.bowler)) return;
        if (inning.getCurrentBowler() is { } next && TapAnswers.NewBowler(next)) Name(TapAnswers.Moment.Bowler, TapAnswers.Role.Bowler, middle.bowler, next.player, inning.bowlingTeam, 0);
    }

    public void nameBatter(Inning? inning, Image batter, Player? player, float delay)
    {
        if (!rain.isOff && player != null) Name(TapAnswers.Moment.Batter, TapAnswers.Role.Striker, batter, player, inning?.battingTeam, delay);
    }

    private void Name(TapAnswers.Moment moment, TapAnswers.Role role, Image dot, Player player, Team? team, float delay)
    {
        var fact = factOf(moment, player, team);
        if (taps.Show(dot.Node, moment, role, player.getShortName(), StageClock.GameTime, delay, fact) && fact.kind == TapAnswers.FactKind.Debut) closeUps.Family(player, delay, team);
    }

    public void nameCatcher(CommentaryShot.Shot shot, Ball delivery)
    {
        if (delivery.wicket is not { reason: WicketReason.CAUGHT, otherPlayerInvolved: { } catcher }) return;
        var (dot, role) = shot switch
        {
            { fielder: >= 0 } => (shot.fielder < field.fielders.Count ? field.fielders[shot.fielder] : null, TapAnswers.Role.Fielder),
            { kind: CommentaryShot.Kind.BOWLER } => (middle.bowler.Node, TapAnswers.Role.Bowler),
            { kind: CommentaryShot.Kind.KEEPER } => (middle.keeper.Node, TapAnswers.Role.Keeper),
            _ => (null, TapAnswers.Role.Fielder),
        };
        calls.Hush(StageClock.GameTime);
        taps.Show(dot, TapAnswers.Moment.Catcher, role, catcher.getShortName(), StageClock.GameTime, 0, default);
    }

    /// <summary>A career whose past can't be read has no facts for the rest of the match.</summary>
    private TapAnswers.Fact factOf(TapAnswers.Moment moment, Player player, Team? team)
    {
        if (FieldBallPlay.match is not { scorecard: not null } played || played == factsFailed || team == null) return default;
        try
        {
            if (facts == null || factsOf != played) (facts, factsOf) = (new(GameManager.currentGame, played), played);
            return TapAnswers.FactFor(moment, facts.Of(player, team));
        }
        catch (Exception error)
        {
            factsFailed = played;
            VornAnalytics.logHandledException(error);
            return default;
        }
    }
}
