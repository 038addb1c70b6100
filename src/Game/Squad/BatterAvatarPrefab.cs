using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A player's card with his innings.</summary>
public sealed class BatterAvatarPrefab : PlayerAvatarPrefab
{
    public TextGraphic? runs, balls, style, wicketReason, handedness;
    public PlayerFormSlider? batsmanForm;

    public void Initialize(Batter batter, RosterViewEnum view = RosterViewEnum.BATTING_ABILITY, Scorecard? scorecard = null)
    {
        Initialize(batter.batsman, view, scorecard);
        Say(balls, $"({batter.ballsFaced})");
        batsmanForm?.Initialize(scorecard != null ? SuperOverRules.Form(scorecard, batter) : batter.getForm());
        Say(style, RoleWords.Batting(batter.batsman.batsmanType));
        Say(handedness, RoleWords.Hand(batter.batsman.batsmanType));
        refreshInnings(batter);
    }

    public void refreshInnings(Batter batter)
    {
        Say(runs, batter.getDisplayRuns());
        Say(wicketReason, batter.isOut() ? batter.wicketTaken?.generateReasonString() : "not out");
    }
}

/// <summary>A player's card with his bowling.</summary>
public sealed class BowlerAvatarPrefab : PlayerAvatarPrefab
{
    public TextGraphic? overs, wickets, econ, style, handedNess;

    public void Initialize(Bowler bowler, RosterViewEnum view = RosterViewEnum.BOWLING_ABILITY, Scorecard? scorecard = null)
    {
        Initialize(bowler.player, view, scorecard);
        string words = RoleWords.Bowling(bowler.player.bowlerType);
        Say(handedNess, words);
        Say(style, words);
        Say(overs, bowler.getOversBowledString());
        Say(econ, bowler.getRunsConceded().ToString());
        Say(wickets, bowler.getWicketsTaken().ToString());
    }
}
