using System.Collections;
using System.Numerics;
using Kestova.Engine;
using static Kestova.Screens.FieldDots;

namespace Kestova.Screens;

/// <summary>What slip and keeper do when a ball comes off the edge. The ways themselves are in <see cref="EdgeLooks"/>.</summary>
public sealed class EdgeMoves(Field field, Middle middle, FieldJoy joy)
{
    /// <summary>A new move drops the one before.</summary>
    private readonly Jobs moves = new();
    private Node? slip;

    /// <summary>From where the keeper has dived.</summary>
    private Vector2? keeperAt;

    /// <param name="from">Where the keeper stands.</param>
    public IEnumerator edgeMoves(EdgeLooks.Plan plan, Vector2 from)
    {
        moves.Drop();
        using var move = moves.Begin();
        slip = plan.slip.moves ? field.Hold(plan.slip.fielder) : null;
        keeperAt = plan.keeper.moves ? from : null;
        double start = StageClock.GameTime;
        var apart = slip == null ? default : slip.Position - EdgeLooks.At(plan.slip, 0);
        float t;
        do
        {
            t = (float)(StageClock.GameTime - start);
            if (slip != null)
            {
                slip.Position = EdgeLooks.At(plan.slip, t) + apart * StillAway(t);
                slip.Scale = new(ReducedMotion.Enabled ? 1 : EdgeLooks.Size(plan.slip, t));
            }
            if (keeperAt != null) setAt(middle.keeper, EdgeLooks.At(plan.keeper, t));
            yield return null;
        }
        while (move.IsOn && t < plan.doneAt);
        if (!move.IsOn) yield break;
        bool dived = keeperAt != null;
        PutBack();
        // A new over's bowler may want him elsewhere.
        if (dived && !joy.isOn) middle.KeeperBack();
    }

    /// <summary>The field may just have been changed: whoever is still on his way there moves on from where he stands.</summary>
    private static float StillAway(float seconds) => MathF.Max(0, 1 - seconds / .4f);

    public void PutBack()
    {
        moves.Drop();
        if (slip != null)
        {
            slip.Scale = Vector2.One;
            joy.GiveBack(slip);
        }
        if (keeperAt is { } at && !joy.HasRunIn(middle.keeper.Node)) setAt(middle.keeper, at);
        (slip, keeperAt) = (null, null);
    }
}
