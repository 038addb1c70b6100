using System.Collections;
using System.Numerics;
using Kestova.Engine;
using static Kestova.Screens.FieldDots;

namespace Kestova.Screens;

/// <summary>
/// The guard of honour on the field: two lines of people, and the batters who walk between them. At the start of an innings
/// it stands before they come; after a wicket the fielders walk into the lines first. Who is honoured, and how the lines
/// run, is in <see cref="GuardOfHonour"/>.
/// </summary>
/// <param name="walks">The match waits until everybody is back in the field.</param>
public sealed class HonourGuard(Component play, Field field, Middle middle, FieldJoy joy, Jobs walks)
{
    /// <summary>Seconds by which the second batter follows the first.</summary>
    private const float FOLLOWS = .3f;

    private readonly List<Node> who = [];
    private readonly List<(Image batter, Vector2[] way)> walkers = [];
    private Vector2[] from = [], to = [];
    private Jobs.Job? walk;
    private Routine? guarding;

    public bool guardPlays => walk != null;

    /// <summary>The lines stand, and the batters wait inside.</summary>
    public bool guardStands { get; private set; }
    public bool guardWalks { get; private set; }

    public void Stand((Vector2 door, Vector2 gate) wayIn, bool striker, bool both)
    {
        var (door, gate) = wayIn;
        var (first, second) = striker ? (middle.striker, middle.nonStriker) : (middle.nonStriker, middle.striker);
        Vector2 crease = middle.CreaseOf(first), other = middle.CreaseOf(second);
        LineUp(gate, crease);
        Await(first, door, gate, crease);
        if (both) Await(second, door, gate, crease + Vector2.Normalize(gate - crease) * GuardOfHonour.NEAR, other);
        stand(from, to, 1);
        guardStands = true;
    }

    /// <summary>He comes out when the lines stand.</summary>
    private void Await(Image batter, params Vector2[] way)
    {
        walkers.Add((batter, way));
        setAt(batter, way[0]);
        setAlpha(batter, 0);
    }

    /// <summary>The batters of a standing guard set off. Returns the seconds until everybody is back in the field.</summary>
    public float WalkGuard(Action honour)
    {
        if (!guardStands || guarding != null || !play.IsRunning) return 0;
        guarding = play.Run(playGuard(true, honour));
        return guardSeconds(true);
    }

    /// <summary>The guard forms for a batter who comes in. Returns the seconds until everybody is back in the field.</summary>
    public float Form(Image batter, Vector2 door, Vector2 gate, Vector2 crease, Action honour)
    {
        LineUp(gate, crease);
        Await(batter, door, gate, crease);
        guarding = play.Run(playGuard(false, honour));
        return guardSeconds(false);
    }

    /// <summary>Where the guard stands, for whoever shows the field meanwhile: the fielders in order, keeper, bowler.</summary>
    public Vector2[]? GuardPlaces() => guardStands ? to : null;

    /// <summary>The batter at that end waits inside for his guard.</summary>
    public bool guardWaits(bool onStrike) => guardStands && Honours(onStrike ? middle.striker : middle.nonStriker);

    // Apart from the question above, which is asked in every frame: there the search would leave garbage even without a guard.
    private bool Honours(Image batter) => walkers.Exists(walker => walker.batter == batter);

    private void LineUp(Vector2 gate, Vector2 crease)
    {
        walk = walks.Begin();
        for (int i = 0; i < field.fielders.Count; i++) who.Add(field.Hold(i)!);
        middle.StopBowler();
        who.AddRange([middle.keeper.Node, middle.bowler.Node]);
        var spots = GuardOfHonour.Spots(gate, crease, who.Count);
        from = Places();
        to = [.. GuardOfHonour.Places(spots, from).Select((place, i) => place < 0 ? from[i] : spots[place])];
    }

    private Vector2[] Places() => [.. who.Select(man => man.Position)];

    /// <param name="formed">The lines stand already.</param>
    private IEnumerator playGuard(bool formed, Action honour)
    {
        var own = walk!;
        try
        {
            if (formed) yield return hold(to, GuardOfHonour.ARRIVE);
            else
            {
                yield return hold(Places(), GuardOfHonour.FORM_AFTER);
                from = Places();
                yield return tween(GuardOfHonour.FormSeconds(Farthest(from, to)), t => stand(from, to, ease(t)));
                yield return hold(to, GuardOfHonour.WAIT);
            }
            (guardStands, guardWalks) = (false, true);
            honour();
            double start = StageClock.GameTime;
            yield return tween(WalkSeconds, t =>
            {
                stand(to, to, 1);
                for (int k = 0; k < walkers.Count; k++)
                {
                    var (batter, way) = walkers[k];
                    float his = GuardOfHonour.WalkSeconds(GuardOfHonour.Length(way));
                    float p = t >= 1 || his <= 0 ? 1 : Math.Clamp((float)(StageClock.GameTime - start - FOLLOWS * k) / his, 0, 1);
                    setAt(batter, GuardOfHonour.Along(way, GuardOfHonour.Walked(p)));
                    setAlpha(batter, MathF.Min(1, 10 * p));
                }
            });
            yield return hold(to, GuardOfHonour.STAY);
            var back = PlacesAfter();
            yield return tween(GuardOfHonour.BackSeconds(Farthest(to, back)), t => stand(to, back, ease(t)));
        }
        finally
        {
            if (own.IsOn)
            {
                guarding = null;
                PutBack();
                joy.walkedOut(own);
            }
        }
    }

    /// <summary>Nothing else moves them meanwhile.</summary>
    private IEnumerator hold(Vector2[] places, float seconds) => tween(seconds, _ => stand(places, places, 1));

    private void stand(Vector2[] from, Vector2[] to, float share)
    {
        for (int i = 0; i < who.Count; i++)
            if (who[i].Exists) who[i].Position = Vector2.Lerp(from[i], to[i], Math.Clamp(share, 0, 1));
    }

    /// <summary>Another field may have given them other places meanwhile.</summary>
    private Vector2[] PlacesAfter() => [.. who.Select((man, i) => field.PlaceOf(man) ?? middle.PlaceOf(man) ?? to[i])];

    private float guardSeconds(bool formed) =>
        (formed ? GuardOfHonour.ARRIVE : GuardOfHonour.FORM_AFTER + GuardOfHonour.FormSeconds(Farthest(from, to)) + GuardOfHonour.WAIT)
        + WalkSeconds + GuardOfHonour.STAY + GuardOfHonour.BackSeconds(Farthest(to, PlacesAfter()));

    private float WalkSeconds => GuardOfHonour.WalkSeconds(walkers.Max(walker => GuardOfHonour.Length(walker.way))) + (walkers.Count - 1) * FOLLOWS;

    private static float Farthest(Vector2[] from, Vector2[] to) => from.Zip(to, Vector2.Distance).Max();

    public void PutBack()
    {
        var playing = guarding;
        guarding = null;
        playing?.Stop();
        guardStands = guardWalks = false;
        foreach (var man in who) field.Release(man);
        foreach (var walker in walkers) fullSize(walker.batter);
        who.Clear();
        walkers.Clear();
        walk = null;
    }
}
