using System.Collections;
using System.Numerics;
using Kestova.Engine;
using static Kestova.Screens.FieldDots;

namespace Kestova.Screens;

/// <summary>Rain sends everybody off the field, and back on when it is over.</summary>
public sealed class InsideForRain(Component play, Field field, Middle middle, Jobs busy, StadiumView stadium)
{
    /// <summary>Field units a second, running off and walking on.</summary>
    private const float RUN = 210, WALK = 150;
    private const float RUN_MIN = .45f, RUN_MAX = 1.5f, WALK_MAX = 1.8f;

    /// <summary>Seconds between one man's start and the next, and by how much the batters are later.</summary>
    private const float STAGGER = .035f, BATTERS = .25f;

    private readonly List<Node> offFielders = [];
    private Jobs.Job? inside;

    public bool isOff => inside is { IsOn: true };

    /// <summary>Returns the seconds until the last one is inside.</summary>
    public float RunOff(Vector2 door, bool instant)
    {
        inside = busy.Begin();
        for (int i = 0; i < field.fielders.Count; i++) offFielders.Add(field.Hold(i)!);
        float longest = 0;
        var ways = Ways(door, who => who.Position, RUN, RUN_MAX, BATTERS);
        if (instant) foreach (var way in ways) way.Show(door, 0);
        else longest = Send(ways.Select(way => way with { from = way.to, to = door }), on: false);
        stadium.dugout?.Away(longest);
        return longest;
    }

    /// <summary>Returns the seconds until the last one is at his place.</summary>
    public float WalkOn(Vector2 door)
    {
        float longest = Send(Ways(door, who => field.PlaceOf(who) ?? middle.PlaceOf(who) ?? who.Position, WALK, WALK_MAX, 2 * BATTERS), on: true);
        stadium.dugout?.Back(longest);
        play.Run(backOn(longest));
        return longest;
    }

    /// <summary>From the door to their places: the fielders in order, then keeper, bowler, striker and partner.</summary>
    private BentWay[] Ways(Vector2 door, Func<Node, Vector2> place, float pace, float most, float batters)
    {
        Node[] everyone = [.. offFielders, middle.keeper.Node, middle.bowler.Node, middle.striker.Node, middle.nonStriker.Node];
        return [.. everyone.Select((who, i) =>
        {
            var fade = i >= offFielders.Count ? null : who.Get<FadeGroup>() ?? who.Add(new FadeGroup { TakesTaps = false, Interactable = false });
            var (gate, at) = (BentWay.openGate, place(who));
            float seconds = Math.Clamp((Vector2.Distance(door, gate) + Vector2.Distance(gate, at)) / pace, RUN_MIN, most);
            return new BentWay(who, fade, door, gate, at, i * STAGGER + (i < everyone.Length - 2 ? 0 : batters), seconds);
        })];
    }

    private float Send(IEnumerable<BentWay> ways, bool on) => ways.Max(way =>
    {
        play.Run(way.Walk(on));
        return way.delay + way.seconds;
    });

    private IEnumerator backOn(float after)
    {
        yield return Wait.Seconds(after);
        PutBack();
    }

    public void PutBack()
    {
        if (!isOff) return;
        inside!.Dispose();
        foreach (var fielder in offFielders)
        {
            if (fielder.Get<FadeGroup>() is { } fade) fade.Opacity = 1;
            field.Release(fielder);
        }
        offFielders.Clear();
    }
}
