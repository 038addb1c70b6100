/*
 * Seats photographers around a field and plays their flashes. On builds the layers, and Seat
 * decides who sits there. Wicket and Moment get a plan of shots and hand it to pop, which either
 * shows a still picture or starts a volley. Step then works out from game time which flashes are
 * burning, writes them to lit and refreshes the glows. Rest ends either kind and darkens all.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The photographers behind the boards with their long lenses; they flash at wickets and milestones.</summary>
public sealed partial class PressView : Component
{
    /// <param name="cap">Else a hat with a brim all round.</param>
    public readonly record struct Hat(bool cap, Color brim, Color crown);

    private ShapeGraphic men = null!;
    private PenGraphic glints = null!;
    private MeshGraphic glows = null!;
    /// <summary>
    /// One entry for each seat, in the order of Who; size 0 means no flash.
    /// </summary>
    private PressPhotographers.Glint[] lit = [];
    private double volleyAt = -1;
    /// <summary>
    /// Moments played so far, handed to the planner before it counts up. Reseating doesn't reset
    /// it.
    /// </summary>
    private int moments;

    public int Level { get; private set; }
    public IReadOnlyList<PressPhotographers.Place> Who { get; private set; } = [];
    public int Count => Who.Count;
    public bool isHeld { get; private set; }
    public PressPhotographers.Volley? Volley { get; private set; }

    /// <summary>Seats them on a field, just below its players.</summary>
    public static PressView On(Node field)
    {
        var node = new Node("press", field) { Size = new(360), Position = default };
        if (field.Child("players") is { } players)
        {
            node.MoveBefore(players);
            // Moves the node's middle onto the middle of the players' area, measured from the
            // field's own centre.
            node.Position = players.PointIn(field, players.Rect.Centre) - field.Rect.Centre;
        }
        // Made before its layers, because their drawing callbacks hold on to it.
        var view = new PressView();
        view.men = Layer("men", new ShapeGraphic { Draws = (sketch, _) => view.DrawMen(sketch) });
        view.men.Node.Add<Flattened>();
        view.glows = Layer("glows", new MeshGraphic { Texture = GlowPicture });
        view.glints = Layer("glints", new PenGraphic { Draws = (pen, _) => view.DrawGlints(pen) });
        OwnCanvas.Give(node);
        return node.Add(view);

        T Layer<T>(string name, T graphic) where T : Graphic => new Node(name, node) { Size = node.Size, Position = default }.Add(graphic);
    }

    public void Seat(int level)
    {
        if (level == Level) return;
        // Must come before the new seats: a volley still running could name a seat that the new
        // lit no longer has.
        Rest();
        Level = level;
        Who = PressPhotographers.Places(level);
        lit = new PressPhotographers.Glint[Count];
        men.Redraw();
    }

    /// <summary>
    /// With nobody seated there is no plan, and moments stays as it was.
    /// </summary>
    public PressPhotographers.Volley? Wicket(bool held) => Count == 0 ? null : pop(PressPhotographers.Wicket(Count, moments), held);

    public PressPhotographers.Volley? Moment(MilestoneMoment.Kind kind, SimulationSpeed speed, bool theirs, bool held) =>
        Count == 0 ? null : pop(PressPhotographers.Moment(kind, speed, theirs, Count, moments), held);

    /// <summary>
    /// The plan is returned even when reduced motion or a view that isn't running keeps it from
    /// being played.
    /// </summary>
    private PressPhotographers.Volley pop(PressPhotographers.Volley plan, bool held)
    {
        Rest();
        moments++;
        if (held)
        {
            // Volley stays null here, so Step leaves the picture alone until Rest. Lights the
            // first of each run of neighbours in one corner: seats in corners A, A, B, B light up
            // 0 and 2.
            isHeld = true;
            // One flash in each corner tells enough.
            for (int i = 0; i < Count; i++)
                if (i == 0 || Who[i].corner != Who[i - 1].corner) lit[i] = PressPhotographers.STILL;
            ShowGlows();
        }
        else if (!ReducedMotion.Enabled && IsRunning) (Volley, volleyAt) = (plan, StageClock.GameTime);
        return plan;
    }

    public void Rest()
    {
        // Read before the reset, so the glows are rebuilt only if something may have been showing.
        bool showed = isHeld || Volley != null;
        (Volley, volleyAt, isHeld) = (null, -1, false);
        Array.Clear(lit);
        if (showed) ShowGlows();
    }

    protected override void SwitchedOff() => Rest();

    protected override void Step()
    {
        if (Volley == null) return;
        double since = StageClock.GameTime - volleyAt;
        if (since >= Volley.ends) { Rest(); return; }
        // Starts from darkness in each step, so a flash that has burnt out vanishes without being
        // tracked.
        Array.Clear(lit);
        foreach (var shot in Volley.shots)
        {
            // How far the flash has burnt, from 0 to 1. Shots still to come are at or below 0,
            // finished ones at or above 1.
            float u = (float)(since - shot.at) / PressPhotographers.FLASH;
            if (u is > 0 and < 1) lit[shot.who] = PressPhotographers.GlintAt(u);
        }
        ShowGlows();
    }
}
