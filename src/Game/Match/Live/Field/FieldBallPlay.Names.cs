#pragma warning disable CS0169, CS0414, CS0649 // some topics are still to be played
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Names, families and facts.</summary>
public sealed partial class FieldBallPlay
{
    public const string DEBUT_TURN = "debut_close_up_turn";

    private static MatchController? familiesOf;
    private static readonly HashSet<Player> families = [];
    private static int? debutTurn;
    private static RareCloseUps.Moment? forceDebut;

    public bool NameNewBowler(Inning? inning) => false;

    public bool CaughtByFan(Ball delivery) => delivery == fanBall;

    public string? HowFarLine(Ball delivery) => null;

    public void OfferSixToShare(Ball delivery, Inning inning, Batter striker) { }

    private void nameBatter(Inning? inning, Image image, Player? player, float delay) { }

    private bool nameCatcher(CommentaryShot.Shot shot, Ball delivery) => false;

    private void dogStopped(FieldDog dog) { }

    private void planeLanded(Vector2 at, Vector2 world) { }
}
