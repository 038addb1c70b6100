/*
 * Builds one mesh for a van and the people queuing at it, each drawn as squares cut from a single
 * sheet. Set picks the cells and the queue's places and Club the tint, and both end in Fill, which
 * clears the mesh and lays it out again for the time that Clock gives. Step repeats Fill only
 * while the van is shown, the clock is not held and motion is not reduced. No customer is stored:
 * Fill works each one out from the clock.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The ice-cream van at the edge of a small ground on a hot day, with its queue.</summary>
public sealed class StadiumIceCreamVan : MeshGraphic
{
    private IceCreamVan.Look? look;
    private int van = -1, queue;
    private string? vanCell, tintCell;
    private IceCreamVan.Place[] places = [];
    private Color club = Color.White;
    private bool still;
    private double? held;

    public bool Shown => vanCell != null && queue > 0;
    public int Van => Shown ? van : -1;
    public int Queue => vanCell != null ? Math.Max(0, queue) : 0;

    /// <summary>Runs on while the game stands still: people want their ice cream.</summary>
    public double Clock => held ?? (look == null ? 0 : look.held + (still ? look.serve * 4 : StageClock.RealTime));

    public void Set(IceCreamVan.Look? look, int van, int queue)
    {
        // Reduced motion is read only past this check, so a changed setting takes effect once
        // look, van or queue differs.
        if (this.look == look && this.van == van && this.queue == queue) return;
        (this.look, this.van, this.queue, still) = (look, van, queue, ReducedMotion.Enabled);
        places = look == null ? [] : IceCreamVan.Places(look, queue);
        // A van outside look.order, such as -1, leaves the cell null, and that hides the queue
        // too.
        vanCell = look != null && van >= 0 && van < look.order.Count ? look.order[van] : null;
        tintCell = vanCell != null && look!.cells.ContainsKey(vanCell + "-tint") ? vanCell + "-tint" : null;
        Fill();
    }

    public void Club(Color muted)
    {
        if (club == muted) return;
        club = muted;
        Fill();
    }

    /// <summary>Stops the clock at a moment, or lets it run.</summary>
    public void Hold(double? t) { held = t; Fill(); }

    protected override void Step() { if (Shown && !still && held == null) Fill(); }

    private void Fill()
    {
        if (!Shown && Triangles.Count == 0) return;
        Clear();
        if (!Shown || look == null) return;
        double t = Clock;
        var at = IceCreamVan.At(look.a, look.r);
        float turn = (float)((look.a - 90) * Math.PI / 180);
        Quad(vanCell!, at, look.vanCell, turn, Color.White);
        if (tintCell != null) Quad(tintCell, at, look.vanCell, turn, club);
        long served = (long)Math.Floor(t / look.serve);
        // One customer more is tried at each end of the queue: with 4 served and a queue of 3, k
        // runs from 3 to 7. FanAt turns down those who are not to be drawn.
        for (long k = served - 1; k <= served + queue; k++)
            if (IceCreamVan.FanAt(look, k, t, places, out var pose)) Customer(IceCreamVan.FanOf(look, k), pose);
        Changed();
    }

    private void Customer(IceCreamVan.Fan fan, IceCreamVan.Pose pose)
    {
        var at = new Vector2((float)pose.x, (float)pose.y);
        float turn = (float)(pose.face - IceCreamVan.Swing(look!, pose.step));
        foreach (var piece in IceCreamVan.PIECES)
        {
            var colour = piece switch
            {
                "shirt" => fan.club ? club : look!.shirts[fan.shirt],
                "wafer" => look!.wafer,
                "scoop" => look!.cones[fan.cone],
                "head" => look!.skins[fan.skin],
                "hair" when fan.hair >= 0 => look!.hair[fan.hair],
                _ => Color.White,
            };
            // Runs after the colour is chosen, so a fan with negative hair gets white there
            // instead of a bad index, and is skipped here.
            if (piece is "wafer" or "scoop" && !pose.cone || piece == "hair" && fan.hair < 0) continue;
            Quad(piece, piece == "shadow" ? at + new Vector2(look!.shadow.X, -look.shadow.Y) : at, look!.fanCell, turn, colour.WithAlpha(colour.a * (float)pose.alpha));
        }
    }

    private void Quad(string cell, Vector2 at, float size, float turn, Color colour)
    {
        var on = look!.cells[cell];
        var (sin, cos) = MathF.SinCos(turn);
        Vector2 along = new Vector2(cos, sin) * (size / 2), up = new Vector2(-sin, cos) * (size / 2);
        AddQuad(at - along - up, at - along + up, at + along + up, at + along - up, colour);
        // AddQuad has just appended four texture points; they are overwritten in its corner order.
        int n = TexturePoints.Count - 4;
        // The sheet is measured from its top but texture points from the bottom: in a sheet 256
        // high, a cell from 0 to 64 gets top 1 and bottom .75.
        float left = on.x / look.sheetWidth, right = on.Right / look.sheetWidth, top = 1 - on.y / look.sheetHeight, bottom = 1 - on.Top / look.sheetHeight;
        (TexturePoints[n], TexturePoints[n + 1], TexturePoints[n + 2], TexturePoints[n + 3]) = (new(left, bottom), new(left, top), new(right, top), new(right, bottom));
    }
}
