using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A player's card with his innings.</summary>
public sealed class BatterAvatarPrefab : PlayerAvatarPrefab
{
    public TextGraphic? runs, balls;
    public PlayerFormSlider? batsmanForm;

    public void Initialize(Batter batter, RosterViewEnum view = RosterViewEnum.BATTING_ABILITY, Scorecard? scorecard = null)
    {
        Initialize(batter.batsman, view, scorecard);
        Say(runs, batter.getDisplayRuns());
        Say(balls, $"({batter.ballsFaced})");
        batsmanForm?.Initialize(scorecard != null ? SuperOverRules.Form(scorecard, batter) : batter.getForm());
    }
}
