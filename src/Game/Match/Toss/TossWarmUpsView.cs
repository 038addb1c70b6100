using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The squads at their drills before the toss, as dots over the field.</summary>
public sealed class TossWarmUpsView
{
    private const float Dot = 11.2f, Inside = 8.71111f, BallSize = 5, BallEdge = .9f, Lift = 13, Rise = .9f, BatRest = -60;
    private static readonly Vector2 strip = new(10, 55), shadeBy = new(1.2f, -1.8f);
    private static readonly Color cut = Color.Bytes(222, 205, 138, 158), crease = Color.White.WithAlpha(.75f), willow = Color.Bytes(233, 211, 161), willowEdge = Color.Bytes(74, 53, 32);

    /// <summary>Something that is put on screen anew each frame.</summary>
    private sealed class Piece(string name, Node layer)
    {
        public readonly Node node = new(name, layer) { Size = default, Position = default };
        private FadeGroup? fade;

        public void Put(Vector2 at, float scale, float alpha)
        {
            fade ??= node.Add(new FadeGroup { TakesTaps = false });
            fade.Opacity = alpha;
            node.On = alpha > 0;
            if (alpha <= 0) return;
            node.Position = at;
            node.Scale = new(scale);
        }

        public Piece Disc(float size, Color color) { Part(size, size).Add(new SmoothDiscGraphic { Color = color }); return this; }

        public Piece Box(float width, float height, Color color, float x = 0, float y = 0)
        {
            var box = Part(width, height);
            box.Position = new(x, y);
            box.Add(new Image { Color = color, TakesTaps = false });
            return this;
        }

        private Node Part(float width, float height) => new("part", node) { Size = new(width, height), Position = default };
    }

    private readonly WarmUpSquad[] squads = TossWarmUps.Squads();
    private readonly Piece[][] men, shades, balls;
    private readonly Piece mown, stumps, bat;

    /// <param name="clubs">The colours of the user's club and its rival.</param>
    public TossWarmUpsView(Node layer, params Color[] clubs)
    {
        mown = new Piece("strip", layer).Box(strip.X, strip.Y, cut).Box(strip.X, .9f, crease, y: -.402f * strip.Y).Box(strip.X, .9f, crease, y: .402f * strip.Y);
        stumps = new("wicket", layer);
        float size = 1.4f * (MatchPitch.Load()?.wicket ?? 12);
        new Node("stumps", stumps.node) { Size = new(size), Position = default }.Add(new Image { Sprite = Resources.Sprite(MatchPitch.ROOT + "wicket"), TakesTaps = false });
        men = Each(squad => squad.men.Length, (_, side) => new Piece("man", layer).Disc(Dot, Color.White).Disc(Inside, clubs[side]));
        // It turns about the hand.
        bat = new Piece("bat", layer).Box(13.5f, 4.3f, willowEdge, x: 9.5f).Box(12, 2.8f, willow, x: 9.5f);
        shades = Each(squad => squad.balls.Length, (_, _) => new Piece("ball_shadow", layer).Disc(BallSize, FieldBallPlay.SHADOW));
        balls = Each(squad => squad.balls.Length, (_, _) => new Piece("ball", layer).Disc(BallSize + 2 * BallEdge, FieldBallPlay.EDGE).Disc(BallSize, FieldBallPlay.GOLD));

        Piece[][] Each(Func<WarmUpSquad, int> count, Func<int, int, Piece> make) =>
            [.. squads.Select((squad, side) => Enumerable.Range(0, count(squad)).Select(i => make(i, side)).ToArray())];
    }

    /// <summary>Everybody has gone in.</summary>
    public bool Gone => Array.TrueForAll(squads, squad => squad.Gone);

    /// <param name="onScreen">From the field to the layer.</param>
    public void Draw(float drill, float since, int level, Func<Vector2, Vector2> onScreen, float scale)
    {
        for (int side = 0; side < squads.Length; side++)
        {
            var squad = squads[side];
            squad.At(drill, since, level);
            for (int i = 0; i < squad.men.Length; i++) men[side][i].Put(onScreen(squad.men[i].at), scale, squad.men[i].alpha);
            for (int i = 0; i < squad.balls.Length; i++)
            {
                var ball = squad.balls[i];
                var at = onScreen(ball.at);
                balls[side][i].Put(at + new Vector2(0, Lift * ball.height * scale), (1 + Rise * ball.height) * scale, ball.alpha);
                shades[side][i].Put(at + shadeBy * scale, (1 + Rise / 2 * ball.height) * scale, ball.alpha * (.42f - .2f * ball.height));
            }
            if (squad is CatchingPractice practice)
            {
                bat.Put(onScreen(squad.men[0].at), scale, squad.men[0].alpha);
                bat.node.Turn = since >= 0 ? BatRest : practice.batTurn;
            }
            else
            {
                stumps.Put(onScreen(PracticeStrip.STUMPS), scale, squad.stumpsAlpha);
                mown.Put(onScreen(PracticeStrip.MIDDLE), scale, squad.stripAlpha);
            }
        }
    }
}
