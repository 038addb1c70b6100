/*
 * Decides when the coach invites to a first knockout cup and shows his speech, which leads on to
 * the cup's page before its draw. Due is the question to ask before Invite, which takes a current
 * cup for granted. FirstCup and Chance also serve the cup's own page, where the coach comments on
 * the first opponent.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The coach invites to the user's first knockout cup.</summary>
public static class KnockoutCupIntro
{
    /// <summary>
    /// An empty history passes TrueForAll, and Champions League runs in it don't count, so in both
    /// cases the cup is still a first one.
    /// </summary>
    public static bool FirstCup(KnockoutCupManager? manager) => manager?.current is { championsLeague: false } && manager.history.TrueForAll(run => run.championsLeague);

    public static bool Due(KnockoutCupManager? manager) =>
        FirstCup(manager) && manager!.current is { notice: KnockoutCup.NOTICE_JOINS } cup && cup.userTie(cup.userLastRound) != null;

    /// <summary>The club came up since its last league season.</summary>
    public static bool WentUp(Game game) =>
        game.seasonManager.seasons.FindLast(season => season != game.currentSeason && !season.isChampionsLeague()) is { } before
        && game.currentSeason.division.divisonNumber < before.division.divisonNumber;

    /// <summary>The user's chance to beat another club, in per cent.</summary>
    public static int Chance(Team user, Team opponent) => MatchPreviewRules.WinPrediction(
        user.getElevenBattingAbility(null), user.getElevenBowlingAbility(null), opponent.getElevenBattingAbility(null), opponent.getElevenBowlingAbility(null));

    public static CoachSpeechOverlay Invite(Game game)
    {
        var cup = game.knockoutCupManager.current!;
        int round = cup.userLastRound;
        // Cleared before the speech is shown: Due looks for this notice and would otherwise ask
        // for the same invitation again.
        cup.notice = KnockoutCup.NOTICE_NONE;
        return CoachSpeechOverlay.ShowIn(GameManager.canvas, KnockoutCupRules.Name, KnockoutCupWords.IntroInvite(round, cup.roundCount, WentUp(game)), null,
            KnockoutCupWords.IntroSee, () => KnockoutCupScene.OpenWelcome(round), null, null,
            slot => new Node("cup", slot).Fill().Add(new Image { Sprite = Prefabs.loadSprite("Cup/knockout-cup"), KeepAspect = true, TakesTaps = false }));
    }
}
