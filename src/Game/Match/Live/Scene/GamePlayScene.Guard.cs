using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The guard of honour for a player who comes out to bat in his last league match.</summary>
public partial class GamePlayScene
{
    private const int SecondInningsRoll = 7, OverRoll = 186, BallRoll = 31;

    /// <summary>One guard an innings, also when the page is opened again.</summary>
    private static Inning? guardGiven;

    private bool honours(Player player, Inning? inning) =>
        inning is { isSuperOver: false } && inning.battingTeam.isUserTeam() && GuardOfHonour.Honours(player, match?.calendarItem);

    /// <summary>Lines the guard up before the first ball; true while it stands.</summary>
    public bool standGuardIfDue()
    {
        if (match is not { currentInning: { } inning } played || mainPage()?.ballPlay is not { fieldIsSet: true } field) return false;
        if (guardGiven == inning || raining || inning.isEndOfInning() || CommentaryLog.LastBall(inning) != null || inning.battingState is not { onStrike: { } striker })
            return field.guard.guardStands;
        var partner = inning.bat1 == striker ? inning.bat2 : inning.bat1;
        bool first = honours(striker.batsman, inning), second = honours(partner.batsman, inning);
        if (!first && !second) return false;
        guardGiven = inning;
        var honoured = (first ? striker : partner).batsman;
        if (ReducedMotion.Enabled)
        {
            sayGuard(honoured, inning);
            return false;
        }
        if (!field.StandGuard(inning, rainDoor(played), first, first && second)) return false;
        Run(walkGuard(field, honoured, inning));
        return true;
    }

    private IEnumerator guardAtTheStart()
    {
        for (int frame = 0; frame < FieldComesWithin && mainPage()?.ballPlay is not { fieldIsSet: true }; frame++) yield return null;
        standGuardIfDue();
    }

    /// <summary>He sets off once the field belongs to the page.</summary>
    private IEnumerator walkGuard(FieldBallPlay field, Player honoured, Inning inning)
    {
        while (intro is { Exists: true, handedOver: false } || TossView.Current != null) yield return null;
        if (field is { Exists: true, guard.guardStands: true }) field.guard.WalkGuard(() => sayGuard(honoured, inning));
    }

    private void sayGuard(Player player, Inning inning)
    {
        if (!Exists || viewSwitcher == null || match?.currentInning != inning) return;
        int roll = (inning.isFirstInning() ? 0 : SecondInningsRoll) + inning.getOversCompleted() * OverRoll + (inning.currentOver?.balls.Count ?? 0) * BallRoll;
        said.guardLine = GuardOfHonour.Line(roll, player.getShortName());
        sayCommentary();
        if (ReducedMotion.Enabled) return;
        if (ClubColours.InMatch(inning.battingTeam) is { } colour) livePage?.stadium?.Wave(colour, false);
        ApplauseSound.Play();
    }
}
