using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A day is taken: its tile is ticked, and coins or notes fly from it into the purse, which counts them.</summary>
public sealed partial class DailyBonusView
{
    private const float FlyTime = .82f, FirstAfter = .12f, EachAfter = .075f, PopTime = .32f, Launch = .15f;
    private const int Coins = 6, Notes = 5;

    /// <summary>The purse as it counts, over the dimmed page.</summary>
    private sealed class Counter
    {
        public long Amount;
        public FadeGroup Purse = null!;
        public Node Target = null!;
        public int Landed;
    }

    /// <summary>A reward can fly only where the purse is on the page.</summary>
    public bool HasCounterFor(DailyBonusReward reward) => !ReducedMotion.Enabled && Live(reward) != null;

    private static PurseBlob? Live(DailyBonusReward reward) =>
        reward.cash > 0 ? PurseBlob.OnPage(PurseBlob.OfCash) : reward.coins > 0 ? PurseBlob.OnPage(PurseBlob.OfCoins) : null;

    public IEnumerator PlayClaim(DailyBonusReward reward, long before, long gain, Action done)
    {
        playing = true;
        if (action != null) action.Interactable = false;
        var tile = tiles[model.Day];
        TakeTile(tile);
        var counter = HasCounterFor(reward) ? Lift(reward, before) : null;
        if (counter == null)
        {
            yield return Wait.RealSeconds(reward.spins > 0 ? .7 : .5);
            done();
            yield break;
        }
        int count = reward.cash > 0 ? Notes : Coins;
        Vector2 from = Centre(tile.Art.Node), to = fx.LocalPoint(counter.Target.WorldPoint(default))!.Value;
        for (int i = 0; i < count; i++) Run(Fly(reward.cash > 0, i, from, to, () => Land(counter, before, gain, count)));
        while (counter.Landed < count) yield return null;
        yield return Wait.RealSeconds(.35);
        done();
        yield return Wait.RealSeconds(.3);
        Tween.Fade(counter.Purse, 0, .22).RealTime().OnComplete(counter.Purse.Node.Destroy);
    }

    private static void TakeTile(Tile tile)
    {
        tile.Art.Node.Get<DailyBonusBreathe>()?.Enabled = false;
        tile.Fill.Color = TileFill;
        if (tile.Figure != null) tile.Figure.Node.On = false;
        tile.Tick.On = true;
        if (ReducedMotion.Enabled) { tile.Art.Opacity = TakenArt; return; }
        tile.Tick.Scale = new(.4f);
        tile.Tick.Add<Motion>().Play(.35f, t => tile.Tick.Scale = new(.4f + .6f * TimingCurve.At(t, .3f, 1.6f, .5f, 1)));
        Tween.Fade(tile.Art, TakenArt, .3, .25).RealTime();
        Pop(tile.Art.Node, 1.16f);
    }

    private static void Land(Counter counter, long before, long gain, int count)
    {
        if (counter.Landed++ == 0) MoneyFlickSound.InstantiateAndPlay();
        counter.Amount = before + (long)Math.Round((double)gain * counter.Landed / count, MidpointRounding.ToEven);
        Pop(counter.Target, 1.18f);
    }

    /// <summary>Copies the pills of the purse to above the popup, each to its own place.</summary>
    private Counter Lift(DailyBonusReward reward, long before)
    {
        var layer = new Node("Purse", fx).Fill();
        var counter = new Counter { Amount = before, Purse = layer.Add<FadeGroup>() };
        foreach (var kind in new[] { PurseBlob.OfCash, PurseBlob.OfCoins })
        {
            if (PurseBlob.OnPage(kind) is not { } live) continue;
            bool counts = kind == (reward.cash > 0 ? PurseBlob.OfCash : PurseBlob.OfCoins);
            var copy = PurseBlob.Create(layer, kind, null);
            if (counts) (copy.amount, counter.Target) = (() => counter.Amount, copy.label.Node);
            copy.Node.name = "Lifted " + kind.Name;
            copy.Node.Size = live.Node.Size;
            copy.Node.Scale = live.Node.WorldScale / layer.WorldScale;
            copy.Node.Position = Centre(live.Node);
            if (!counts) continue;
            // The coins land on the number and it grows from its middle, however wide its box.
            copy.Show(before);
            copy.label.Node.MovePivot(new(copy.label.TextWidth / 2 / copy.label.Node.Width, .5f));
        }
        return counter;
    }

    /// <summary>In the frame of the effects, from their middle.</summary>
    private Vector2 Centre(Node node) => fx.LocalPoint(node.WorldPoint(node.Rect.Centre))!.Value;

    private IEnumerator Fly(bool note, int i, Vector2 from, Vector2 to, Action landed)
    {
        yield return Wait.RealSeconds(FirstAfter + EachAfter * i);
        var sprite = new Node(note ? "Note" : "Coin", fx) { Size = note ? new(24, 20) : new(18), Position = from };
        sprite.Add(new Image { Sprite = Prefabs.loadSprite(note ? "icons/coins/cash_2" : "icons/coins/coin"), KeepAspect = true, TakesTaps = false });
        var fade = sprite.Add(new FadeGroup { Opacity = 0 });
        Vector2 first = from + new Vector2(4 * i - 8, 14), over = new(MathF.Max(from.X, to.X) + 40 - 6 * i, (from.Y + to.Y) / 2 - 40);
        double start = MotionClock.Now;
        for (float u = 0; u < 1; u = (float)((MotionClock.Now - start) / FlyTime))
        {
            float e = TimingCurve.At(u, .4f, 0, .3f, 1), k = MathF.Min(1, e / Launch), b = MathF.Max(0, (e - Launch) / (1 - Launch));
            sprite.Position = k < 1 ? Vector2.Lerp(from, first, k) : Vector2.Lerp(Vector2.Lerp(first, over, b), Vector2.Lerp(over, to, b), b);
            sprite.Scale = new(k < 1 ? .5f + .6f * k : 1.1f - .35f * b);
            fade.Opacity = k;
            yield return null;
        }
        sprite.Destroy();
        landed();
    }

    private static void Pop(Node target, float peak) => target.FindOrAdd<Motion>().Play(PopTime, t =>
    {
        float e = t < .4f ? Soft(t / .4f) : Soft(1 - (t - .4f) / .6f);
        target.Scale = new(t >= 1 ? 1 : 1 + (peak - 1) * Math.Clamp(e, 0, 1));
    });

    private static float Soft(float u) => 1 - (1 - u) * (1 - u);

    /// <summary>One pose after another; a new motion takes the place of the one that runs.</summary>
    private sealed class Motion : Component
    {
        private Routine? running;

        public void Play(float seconds, Action<float> pose)
        {
            running?.Stop();
            running = Run(MotionClock.Over(seconds, pose));
        }
    }
}
