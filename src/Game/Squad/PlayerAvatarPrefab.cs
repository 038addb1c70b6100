using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What a player's card puts in the place of his rating.</summary>
public enum RosterViewEnum
{
    OVERALL, BATTING_ABILITY, BOWLING_ABILITY, LEADERSHIP, CONTRACT_VALUE, CONTRACT_EXPIRY, BATTING_ABILITY_WITH_BOOST, BOWLING_ABILITY_WITH_BOOST, AGE,
}

/// <summary>Draws a player wherever one is listed: it fills whatever parts its template has.</summary>
public class PlayerAvatarPrefab : ProjectBaseBehavior
{
    public Player? player;
    public CustomAvatarPrefab? customAvatar;
    public TextGraphic? playerName, playerType, bowlerType, age, rosterViewDescText;
    public Image? flag, typeIcon;
    public RadialSliderPrefab? ovr;
    public OVRPrefab? ovrPrefab;
    public BannersPrefab? banners;

    /// <summary>The shirt starts grey and takes the club's colour.</summary>
    public bool animateJerseyColor;
    public AvatarLook look;
    private Player? rated;

    public void Initialize(Player player, RosterViewEnum view = RosterViewEnum.OVERALL, Scorecard? scorecard = null)
    {
        // A card that is off can't run routines, and all the work is done in the first step.
        if (IsRunning) Run(initializeAsync(player, view, scorecard));
        else Fill(player, view, scorecard);
    }

    public IEnumerator initializeAsync(Player player, RosterViewEnum view, Scorecard? scorecard)
    {
        Fill(player, view, scorecard);
        yield return null;
    }

    /// <summary>What stands in the place of the rating, the gauge or words.</summary>
    public float ratingWidth => rosterViewDescText is { Node.On: true } words ? words.TextWidth : ovr!.Node.Width;

    public void showRating(int rating)
    {
        ovr?.Initialize(rating, fromShown: rated == player);
        rated = player;
    }

    private void Fill(Player player, RosterViewEnum view, Scorecard? scorecard)
    {
        this.player = player;
        banners?.Initialize(player);
        Say(playerType, view switch
        {
            RosterViewEnum.BATTING_ABILITY or RosterViewEnum.BATTING_ABILITY_WITH_BOOST => RoleWords.Batting(player.batsmanType),
            RosterViewEnum.BOWLING_ABILITY or RosterViewEnum.BOWLING_ABILITY_WITH_BOOST => RoleWords.Bowling(player.bowlerType),
            _ => player.getPlayerTypeDescription(),
        });
        ShowPlaceOfRating(player, view, scorecard);
        DrawFace(player);
        Say(age, player.getAgeString());
        Say(playerName, PlayerMarks.Name(player.name, scorecard != null ? PlayerMarks.MarkInMatch(player, scorecard) : PlayerMarks.MarkFor(player)));
        Say(bowlerType, RoleWords.Bowling(player.bowlerType));
        if (flag != null) flag.Sprite = player.profile.nationality.getFlagSprite();
        if (typeIcon != null) typeIcon.Sprite = player.getPlayerTypeIcon();
    }

    private void ShowPlaceOfRating(Player player, RosterViewEnum view, Scorecard? scorecard)
    {
        string? words = view switch
        {
            RosterViewEnum.LEADERSHIP => BannerPlayerAttributesConfig.Title(player.leadershipAttribute),
            RosterViewEnum.CONTRACT_VALUE => utils.getMoneyForDisplay(PlayerContract.getPlayerContractValueRemaining(player)),
            RosterViewEnum.CONTRACT_EXPIRY => player.currentContract is { } contract ? SeasonContract.EndsWords(contract, SeasonContract.Year, true) : "",
            RosterViewEnum.AGE => player.getAgeString(),
            _ => null,
        };
        if (ovr != null) ovr.Node.On = words == null;
        if (rosterViewDescText != null) rosterViewDescText.Node.On = words != null;
        if (words != null) { Say(rosterViewDescText, words); return; }
        switch (view)
        {
            case RosterViewEnum.OVERALL: showRating(player.getOVR()); break;
            case RosterViewEnum.BATTING_ABILITY: showRating(player.getBattingOVR()); break;
            case RosterViewEnum.BOWLING_ABILITY: showRating(player.getBowlingOVR()); break;
            case RosterViewEnum.BATTING_ABILITY_WITH_BOOST when scorecard != null:
                showRating(player.getBattingOVRWithBoostsApplied(scorecard));
                ovrPrefab?.ShowChange(player.getBattingOVRWithBoostsButNoCaptain(scorecard) - player.getBattingOVR());
                break;
            case RosterViewEnum.BOWLING_ABILITY_WITH_BOOST when scorecard != null:
                showRating(player.getBowlingOVRWithBoostsApplied(scorecard));
                ovrPrefab?.ShowChange(player.getBowlingOVRWithBoostAppliedButNoCaptain(scorecard) - player.getBowlingOVR());
                break;
            default: throw new VornShouldNotBeHereException();
        }
    }

    private void DrawFace(Player player)
    {
        if (customAvatar == null) return;
        var shirt = ClubColours.Shown(player.team) ?? VornColor.JERSEY_UNASSIGNED;
        customAvatar.Initialise(player.profile.getCustomAvatar(), animateJerseyColor ? VornColor.JERSEY_UNASSIGNED : shirt, player.age, look.WithInjury(player.injuryStatus));
        if (animateJerseyColor) customAvatar.animateJersey(shirt);
    }

    protected static void Say(TextGraphic? label, string? words) { if (label != null) label.Text = words ?? ""; }
}

/// <summary>A rating badge that shows what a match adds to a player or takes from him.</summary>
public sealed class OVRPrefab : ProjectBaseBehavior
{
    public RadialSliderPrefab radialSliderPrefab = null!;

    private RatingGauge gauge
    {
        get
        {
            var taken = radialSliderPrefab.getGauge();
            taken.normalDisc = VornColor.OVR_BACKGROUND;
            return taken;
        }
    }

    public void resetColors() => gauge.SetState(RatingGauge.State.Normal, 0);

    public void setPositiveBoostColors(int change) => gauge.SetState(RatingGauge.State.Boosted, change);

    public void setNegativeBoostColors(int change) => gauge.SetState(RatingGauge.State.Weakened, change);

    public void ShowChange(int change)
    {
        if (change > 0) setPositiveBoostColors(change);
        else if (change < 0) setNegativeBoostColors(change);
        else resetColors();
    }
}
