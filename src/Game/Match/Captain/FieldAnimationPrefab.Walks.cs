/*
 * Decides who walks where and moves the dots over the live field. DressWalkers sets the colours,
 * then PlanWalks pairs each dot with a walk, once the page is there. From then on Retarget, until
 * the handover, gives the walks new ends, and ShowWalkers places the dots by the clock. The walks
 * are tied to their places by index, so Places must list fielders, keeper and bowler in the same
 * order at each call.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class FieldAnimationPrefab
{
    private readonly List<IntroFieldAnimationFielder> fielders = [];
    private readonly List<(IntroFieldAnimationFielder Dot, InningsWalkout.Walk Walk)> walks = [];
    private IntroFieldAnimationFielder bat1 = null!, bat2 = null!, keeper = null!, bowler = null!;
    private Node fieldLayer = null!;
    private FadeGroup fieldFade = null!;
    private Color batting, fielding;
    /// <summary>
    /// The number of fielders' places when the walks were planned, without keeper and bowler.
    /// </summary>
    private int fieldPlaces;

    private void DressWalkers(Color batting, Color fielding)
    {
        (this.batting, this.fielding) = (batting, fielding);
        bat1.Initialise(batting);
        bat2.Initialise(batting);
        foreach (var dot in fielders.Append(keeper).Append(bowler)) dot.Initialise(fielding);
    }

    private void PlanWalks(StadiumView? stadium)
    {
        var places = Places();
        fieldPlaces = places.Count - 2;
        int level = StadiumView.GroundLevel(match.calendarItem.homeTeam);
        // With nine fielders there are eleven places: indices 0 to 8 are fielders, 9 is the keeper
        // and 10 the bowler. A dot without a place gets no walk and stays unseen.
        foreach (var walk in InningsWalkout.Fielders(places, level))
            walks.Add((walk.index < fieldPlaces ? fielders[walk.index] : walk.index == fieldPlaces ? keeper : bowler, walk));
        bool dugout = stadium?.dugout != null;
        walks.Add((bat2, InningsWalkout.NonStriker(CommentaryShot.NON_STRIKER, level, dugout)));
        walks.Add((bat1, InningsWalkout.Striker(CommentaryShot.STRIKER, level, dugout)));
    }

    /// <summary>The fielders' places, then the keeper's and the bowler's. A guard of honour has its own.</summary>
    private List<(string Name, Vector2 Place)> Places()
    {
        var setup = pageField!.fieldSetup ?? fieldSetup;
        // The smaller count rules, so neither the dots nor the positions are read past their end.
        int count = Math.Min(fielders.Count, setup.positions.Length);
        // The guard's places are used only if there is one for each fielder, the keeper and the
        // bowler; otherwise the normal field stands.
        var guard = page!.ballPlay?.guard.GuardPlaces() is { } stands && stands.Length == count + 2 ? stands : null;
        List<(string, Vector2)> places = [];
        for (int i = 0; i < count; i++) places.Add((setup.positions[i].name, guard?[i] ?? PointOf(setup.positions[i])));
        var look = BowlerLooks.For(match.currentInning.getCurrentBowler()?.player);
        places.Add(("Keeper", guard?[count] ?? look.keeper));
        places.Add(("Bowler", guard?[count + 1] ?? look.mark));
        return places;
    }

    private static Vector2 PointOf(FieldingPosition position) => new(position.position.x, position.position.y);

    /// <summary>A field or bowler changed meanwhile: the walkers head for the new places.</summary>
    private void Retarget()
    {
        var places = Places();
        // With another number of places the indices would point at the wrong men, so the walkers
        // keep their old ends.
        if (places.Count != fieldPlaces + 2) return;
        // The batters' walks don't end at one of these places, so they are passed over.
        foreach (var (dot, walk) in walks)
            if (dot != bat1 && dot != bat2) walk.to = places[walk.index].Place;
    }

    private void ShowWalkers(float morph)
    {
        foreach (var (dot, walk) in walks)
        {
            // A batter whom the guard of honour holds back stands unseen at his door; without ball
            // play nobody waits.
            bool bats = dot == bat1 || dot == bat2, waits = bats && page!.ballPlay?.guard.guardWaits(dot == bat1) == true;
            dot.Place(waits ? walk.door : walk.At(t), waits ? 0 : walk.Alpha(t));
            // The page draws a batter's edge outside his dot and a fielder's inside it, hence the
            // different sizes to blend to.
            if (bats) dot.Settle(morph, InningsWalkout.PAGE_DOT + 2 * InningsWalkout.PAGE_EDGE, InningsWalkout.PAGE_DOT, batting);
            else dot.Settle(morph, InningsWalkout.PAGE_DOT, InningsWalkout.PAGE_INSIDE, fielding);
        }
    }

    /// <summary>Keeps the walkers over the live field, whatever its place and size.</summary>
    private void FollowField()
    {
        // Also called by LateStep before the page is found, when there is no field to follow.
        if (pageField is not { Exists: true } || fieldLayer.Parent is not { } parent) return;
        // Dividing by the parent's scale leaves the field's own size on screen: 1.5 in a parent of
        // .5 gives 3. The floor keeps a parent scaled to 0 from dividing by zero.
        fieldLayer.Scale = pageField.Node.WorldScale / Vector2.Max(parent.WorldScale, new(1e-4f));
        fieldLayer.Position = pageField.Node.PointIn(parent, default) - parent.Rect.Centre;
    }
}
