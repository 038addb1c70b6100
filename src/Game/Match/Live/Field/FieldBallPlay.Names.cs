using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Name tags with a fact, a debutant's family in the stands, and what there is to say of a six.</summary>
public sealed partial class FieldBallPlay
{
    public const string DEBUT_TURN = "debut_close_up_turn";

    /// <summary>Where the families sit.</summary>
    private static readonly Vector2 familySeats = InningsWalkout.Point(RareCloseUps.FAMILY_OUT, RareCloseUps.FAMILY_ANGLE);

    // One card for each player and match, also when the page is opened again.
    private static MatchController? familiesOf;
    private static readonly HashSet<Player> families = new(ReferenceEqualityComparer.Instance);

    /// <summary>Set by whoever wants to see one card: the turn of the cards, and a card that always comes.</summary>
    public static int? debutTurn;
    public static RareCloseUps.Moment? forceDebut;

    static FieldBallPlay() => Leftovers.Forget += () =>
    {
        ForgetFamilies();
        ForgetRelays();
    };

    public static void ForgetFamilies()
    {
        familiesOf = null;
        families.Clear();
    }

    // ---- name tags ------------------------------------------------------------------------------

    /// <summary>Before his first ball. True when his tag shows.</summary>
    public bool NameNewBowler(Inning? inning)
    {
        if (taps == null || isOff || !IsRunning || inning is not { needsToRunCleanup: false } || inning.isEndOfInning()) return false;
        if (inning.getCurrentBowler() is not { } next || !TapAnswers.NewBowler(next) || !shows(bowler)) return false;
        var fact = factOf(TapAnswers.Moment.Bowler, next.player, inning.bowlingTeam);
        if (!taps.Show(bowler.Node, TapAnswers.Moment.Bowler, TapAnswers.Role.Bowler, next.player.getShortName(), Now, 0, fact)) return false;
        if (fact.kind == TapAnswers.FactKind.Debut) Family(next.player, 0, inning.bowlingTeam);
        return true;
    }

    private void nameBatter(Inning? inning, Image image, Player? player, float delay)
    {
        if (taps == null || isOff || player == null) return;
        var fact = factOf(TapAnswers.Moment.Batter, player, inning?.battingTeam);
        taps.Show(image.Node, TapAnswers.Moment.Batter, TapAnswers.Role.Striker, player.getShortName(), Now, delay, fact);
        if (fact.kind == TapAnswers.FactKind.Debut) Family(player, delay, inning?.battingTeam);
    }

    private bool nameCatcher(CommentaryShot.Shot shot, Ball? delivery)
    {
        if (taps == null || isOff || delivery?.wicket is not { reason: WicketReason.CAUGHT, otherPlayerInvolved: { } catcher }) return false;
        var (dot, role) = shot switch
        {
            { fielder: >= 0 } => (shot.fielder < field.fielders.Count ? field.fielders[shot.fielder] : null, TapAnswers.Role.Fielder),
            { kind: CommentaryShot.Kind.BOWLER } => (bowler.Node, TapAnswers.Role.Bowler),
            { kind: CommentaryShot.Kind.KEEPER } => (keeper.Node, TapAnswers.Role.Keeper),
            _ => (null, TapAnswers.Role.Fielder),
        };
        calls?.Hush(Now);
        return taps.Show(dot, TapAnswers.Moment.Catcher, role, catcher.getShortName(), Now, 0, default);
    }

    /// <summary>A career whose past can't be read has no facts for the rest of the match.</summary>
    private TapAnswers.Fact factOf(TapAnswers.Moment moment, Player player, Team? team)
    {
        if (match is not { scorecard: not null } played || played == factsFailed || team == null) return default;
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

    // ---- close-ups ------------------------------------------------------------------------------

    /// <summary>A debutant's family, seen once a match.</summary>
    private bool Family(Player player, float delay, Team? team)
    {
        if (!closeUpMay) return false;
        if (familiesOf != match)
        {
            familiesOf = match;
            families.Clear();
        }
        if (families.Contains(player)) return false;
        int turn = debutTurn ?? DeviceSettings.GetInt(DEBUT_TURN, RareCloseUps.FIRST_TURN);
        string name = player.getShortName();
        var card = RareCloseUps.DebutCard(turn, name, out int next);
        if (!closeUp!.Open(stadium, forceDebut ?? card, stadium!.OnPage(familySeats), familySeats, name, delay, null, player, team, FamilyColour(team))) return false;
        families.Add(player);
        if (forceDebut != null) return true;
        if (debutTurn != null) debutTurn = next; else DeviceSettings.Set(DEBUT_TURN, next);
        return true;
    }

    /// <summary>Guests bring their colours; at home everybody wears them.</summary>
    private static Color? FamilyColour(Team? team) =>
        team != null && match?.calendarItem is { } fixture && fixture.homeTeam != team ? ClubColours.InMatch(team)?.color : null;

    private void dogStopped(FieldDog dog)
    {
        if (!closeUpMay || sheetOpen) return;
        if (closeUp!.Open(stadium, RareCloseUps.Moment.Dog, stadium!.Page!.LocalPoint(dog.worldAt)!.Value, dog.at, null, 0, dog.Release, null, null, null)) dog.Hold();
    }

    private void planeLanded(Vector2 at, Vector2 world)
    {
        if (closeUpMay && !matchPlays) closeUp!.Open(stadium, RareCloseUps.Moment.Plane, stadium!.Page!.LocalPoint(world)!.Value, at, null, 0, null, null, null, null);
    }

    // ---- after a six ----------------------------------------------------------------------------

    public bool CaughtByFan(Ball delivery) => delivery == fanBall;

    public string? HowFarLine(Ball delivery) => delivery == farBall && delivery != fanBall && farMetres > 0 ? LiveMatchLines.HowFar(farMetres, farLongest) : null;

    /// <summary>Keeps the picture of a six that landed somewhere special.</summary>
    public void OfferSixToShare(Ball delivery, Inning? inning, Batter? striker)
    {
        if (delivery != farBall || delivery == fanBall || landing is not { tile: { } tile } plan || stadium is not { } ground || match == null || striker == null) return;
        if (inning?.battingTeam.isUserTeam() != true || !SixToShare.Shows(plan.landing.place, plan.landing.key)) return;
        SixToShare.Offer(match.scorecard, new()
        {
            place = plan.landing.place, tile = tile.id, masks = tile.masks, turn = float.IsNaN(tile.angle) ? 0 : (float)plan.landing.angle - tile.angle,
            clubTone = ground.ClubTone, seatTone = ground.SeatTone, metres = farMetres, batter = striker.batsman, team = inning.battingTeam,
            figures = plan.score is { } score ? SixLandings.PlateWords(score.runs, score.wickets, plan.number) : "",
        });
    }
}
