using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What a close-up beside the field shows: a debutant's family in the stands, the dog, a paper plane.</summary>
public sealed class FieldCloseUps(FieldCloseUp card, FieldSixLanding sixLanding, InsideForRain rain, StadiumView stadium)
{
    private const string DEBUT_TURN = "debut_close_up_turn";

    /// <summary>Where the families sit.</summary>
    private static readonly Vector2 familySeats = InningsWalkout.Point(RareCloseUps.FAMILY_OUT, RareCloseUps.FAMILY_ANGLE);

    // One card for each player and match, also when the page is opened again.
    private static MatchController? familiesOf;
    private static readonly HashSet<Player> families = new(ReferenceEqualityComparer.Instance);

    static FieldCloseUps() => Leftovers.Forget += ForgetFamilies;

    private LiveChipCard? sheet;

    private bool closeUpMay => !rain.isOff && !sixLanding.isShowing;

    /// <summary>The sheet of a chip covers the page.</summary>
    public bool sheetOpen => (sheet ??= Pages.Root?.Find<LiveChipCard>(withOff: true)) is { isOpen: true };

    public static void ForgetFamilies()
    {
        familiesOf = null;
        families.Clear();
    }

    /// <summary>A debutant's family, seen once a match.</summary>
    public void Family(Player player, float delay, Team? team)
    {
        if (!closeUpMay) return;
        if (familiesOf != FieldBallPlay.match)
        {
            ForgetFamilies();
            familiesOf = FieldBallPlay.match;
        }
        if (families.Contains(player)) return;
        string name = player.getShortName();
        var moment = RareCloseUps.DebutCard(DeviceSettings.GetInt(DEBUT_TURN, RareCloseUps.FIRST_TURN), name, out int next);
        if (!card.Open(stadium, moment, stadium.OnPage(familySeats), familySeats, name, delay, null, player, team, FamilyColour(team))) return;
        families.Add(player);
        DeviceSettings.Set(DEBUT_TURN, next);
    }

    /// <summary>Guests bring their colours; at home everybody wears them.</summary>
    private static Color? FamilyColour(Team? team) =>
        team != null && FieldBallPlay.match?.calendarItem is { } fixture && fixture.homeTeam != team ? ClubColours.InMatch(team)?.color : null;

    public void dogStopped(FieldDog dog)
    {
        if (closeUpMay && !sheetOpen && card.Open(stadium, RareCloseUps.Moment.Dog, stadium.Page!.LocalPoint(dog.worldAt)!.Value, dog.at, null, 0, dog.Release, null, null, null)) dog.Hold();
    }

    public void planeLanded(Vector2 at, Vector2 world)
    {
        if (closeUpMay && GamePlayScene.live is not { isPlaying: true }) card.Open(stadium, RareCloseUps.Moment.Plane, stadium.Page!.LocalPoint(world)!.Value, at, null, 0, null, null, null, null);
    }
}
