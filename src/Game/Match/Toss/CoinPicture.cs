/*
 * Shows a coin from any side with flat shapes alone: a face, a rim and a shadow on nested nodes
 * that are turned and squashed. On builds the nodes once under the coin's node; after that Draw
 * and Shadow only set their values. CoinToss calls both for each frame with one pose, so that coin
 * and shadow lean alike.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A coin seen from any side, with its rim and its shadow, drawn into a node.</summary>
public sealed class CoinPicture
{
    public static readonly Color EDGE = Color.Bytes(141, 145, 150);

    private readonly Node coin, orient, squash, unturn, edgeBand, edgeDisc, shadowOrient, shadowSquash;
    private readonly Image face;
    private readonly SmoothDiscGraphic shadow;
    private readonly Sprite? heads = Heads, tails = Tails;

    public static Sprite? Heads => Prefabs.loadSprite("no_atlas/coin_toss/coin_heads");
    public static Sprite? Tails => Prefabs.loadSprite("no_atlas/coin_toss/coin_tails");

    private CoinPicture(Node coin)
    {
        this.coin = coin;
        shadowOrient = new Node("shadow", coin).Fill();
        shadowSquash = new Node("squash", shadowOrient).Fill();
        shadow = new Node("disc", shadowSquash).Fill().Add(new SmoothDiscGraphic());
        orient = new Node("orient", coin).Fill();
        squash = new Node("squash", orient).Fill();
        edgeBand = new Node("edge", squash) { AnchorMin = new(0, .5f), AnchorMax = new(1, .5f), Pivot = new(.5f, 1), Growth = default, Position = default };
        edgeBand.Add(new Image { Color = EDGE, TakesTaps = false });
        edgeDisc = new Node("rim", squash).Fill();
        edgeDisc.Add(new SmoothDiscGraphic { Color = EDGE });
        unturn = new Node("face", squash).Fill();
        face = unturn.Add(new Image { KeepAspect = true, TakesTaps = false });
    }

    public static CoinPicture On(Node coin) => new(coin);

    /// <param name="twist">Degrees by which the face is turned in the picture.</param>
    public void Draw(CoinFlipMotion.Pose pose, float twist, bool heads)
    {
        // The squash works along the node's own upright axis, so the outer node is turned first to
        // point that axis the right way. The face then takes the same angle back and is left with
        // the twist alone.
        orient.Turn = pose.angle;
        squash.Scale = new(1, pose.squash);
        unturn.Turn = twist - pose.angle;
        // The rim lies inside the squashed node, so its depth is divided by the squash to come out
        // right: 60 wide, edge .06 and squash .5 give 7.2 here and 3.6 as seen. PoseOf keeps
        // squash at .02 or more, so this never divides by zero.
        float edge = coin.Width * pose.edge / pose.squash;
        edgeBand.Height = edge;
        edgeDisc.Position = new(0, -edge);
        face.Sprite = heads ? this.heads : tails;
        face.Color = new(pose.light, pose.light, pose.light);
    }

    public void Shadow(Vector2 offset, float scale, CoinFlipMotion.Pose pose, float alpha)
    {
        // The offset is in the coin's own scaled space, which is why CoinToss divides it by the
        // frame's scale before it calls.
        shadowOrient.Position = offset;
        shadowOrient.Scale = new(scale);
        shadowOrient.Turn = pose.angle;
        shadowSquash.Scale = new(1, pose.squash);
        shadow.Color = Color.Black.WithAlpha(alpha);
    }
}
