using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class DrsTracking
{
    private const int Samples = 25;

    // The drawn pitch, in its pixels: the turf, and where its creases lie.
    private const float ArtWidth = 197, ArtLeft = 27, ArtTop = 27, ArtRight = 170, ArtBottom = 260, PoppingRow0 = 74.5f, PoppingRow1 = 404.5f, ReturnCol0 = 42, ReturnCol1 = 153.5f;

    private static readonly Color Grass = Color.Bytes(47, 91, 53), Lane = Color.White.WithAlpha(.18f), Crease = Color.White.WithAlpha(.85f), StumpFill = VornColor.CREAM,
        StumpEdge = Color.Bytes(138, 106, 44), Track = Color.Bytes(229, 50, 45), Puff = Color.Bytes(246, 236, 208), BallFill = Color.Bytes(200, 35, 31), Shadow = Color.Bytes(16, 22, 12),
        ZoneFill = Color.White.WithAlpha(.12f), ZoneEdge = Color.White.WithAlpha(.75f), FrameColour = Color.White.WithAlpha(.15f);

    /// <summary>Adds the picture, framed and at rest on its last moment.</summary>
    public static DrsTracking Draw(Node parent, float x, float y, float width, DrsAnswer answer, string? pitchArt, bool leftHanded, out float height)
    {
        height = width * H / W;
        SuperOverDraw.Fill("tracking_frame", parent, FrameColour, x - 1, y - 1, width + 2, height + 2);
        var picture = new Node("tracking", parent).PlaceFromCorner(x, y, width, height);
        picture.Add<RectClip>();
        var tracking = new DrsTracking();
        tracking.Build(picture, width / W, answer.path!, pitchArt ?? "mixed", Projector.For(leftHanded));
        return picture.Add(tracking);
    }

    /// <summary>The metres at which a pixel of the drawn pitch lies.</summary>
    public static Vector2 ArtToWorld(float column, float row)
    {
        const float across = 2 * (float)DrsAnswer.ReturnHalf, popping = (float)DrsAnswer.Popping, between = (float)DrsAnswer.PitchLength - 2 * popping;
        return new((column - (ReturnCol0 + ReturnCol1) / 2) * across / (ReturnCol1 - ReturnCol0), (row - PoppingRow0) * between / (PoppingRow1 - PoppingRow0) + popping);
    }

    private void Build(Node picture, float scale, DrsAnswer.Path path, string art, Projector projector)
    {
        var scene = new Node("scene", picture).PlaceFromCorner(0, 0, W, H);
        scene.Scale = new(scale);
        camera = new Node("camera", scene).PlaceFromCorner(0, 0, W, H);
        new Node("grass", camera).Fill().Add(new Image { Color = Grass, TakesTaps = false });
        new Node("pitch", camera).Fill().Add(PitchArt(art, projector));
        DrawStumps(projector);
        DrawBall(path, projector);

        closeOffset = new Vector2(CX, .47f * H) - Zoom * projector.Point(0, 0, DrsAnswer.StumpsHeight / 2);
        Apply(Done);
    }

    private static DrsPitchArtGraphic PitchArt(string art, Projector projector)
    {
        float rows = art == "green" ? 481 : 480;
        return new(Resources.Texture("Stadium/UI/pitch-" + art), new(ArtLeft / ArtWidth, ArtTop / rows, (ArtRight - ArtLeft) / ArtWidth, (ArtBottom - ArtTop) / rows), at =>
        {
            var ground = ArtToWorld(at.X * ArtWidth, at.Y * rows);
            return projector.Point(ground.X, ground.Y, 0);
        });
    }

    private void DrawStumps(Projector projector)
    {
        const double half = DrsAnswer.StumpsHalf, top = .699;
        Polygon("lane", camera, Lane, [At(-half, 0, 0), At(half, 0, 0), At(half, 16, 0), At(-half, 16, 0)]);
        Line("bowling_crease", camera, Crease, [At(-DrsAnswer.ReturnHalf, 0, 0), At(DrsAnswer.ReturnHalf, 0, 0)], 1.1f);
        foreach (double x in new[] { -.0963, 0, .0963 }) Wood("stump", x - .018, x + .018, 0, top);
        Wood("bail", -half, -.004, top, .717);
        Wood("bail", .004, half, top, .717);

        var zoneNode = new Node("zone", camera).Fill();
        zone = zoneNode.Add(new FadeGroup { TakesTaps = false });
        var outline = Upright(-half, half, 0, DrsAnswer.StumpsHeight);
        Polygon("zone_fill", zoneNode, ZoneFill, outline);
        Line("zone_edge", zoneNode, ZoneEdge, outline, .5f, closed: true, dash: new(1.6f, 1.2f));

        Vector2 At(double x, double y, double z) => projector.Point(x, y, z);

        Vector2[] Upright(double left, double right, double low, double high) => [At(left, 0, low), At(left, 0, high), At(right, 0, high), At(right, 0, low)];

        void Wood(string name, double left, double right, double low, double high)
        {
            var sides = Upright(left, right, low, high);
            Polygon(name, camera, StumpFill, sides);
            Line(name + "_edge", camera, StumpEdge, sides, .5f, closed: true);
        }
    }

    private void DrawBall(DrsAnswer.Path path, Projector projector)
    {
        const float ballRadius = (float)DrsAnswer.Ball;
        s0 = projector.At(0, 0, 0).Z;
        float radius = s0 * ballRadius * Grow, wide = 2 * radius;
        // Where the ball comes into the picture.
        double from = path.bounceY + .2;
        while (from < 14 && projector.At(path.AcrossAt(from), from, path.HeightAt(from)).Y < H + wide) from += .05;
        runs[0] = AddRun(from, path.bounceY, Release, Bounce);
        runs[1] = AddRun(path.bounceY, path.padY, Bounce, Pad);
        runs[2] = AddRun(path.padY, 0, Project, Stumps, guess: true);

        var bounce = projector.At(path.bounceX, path.bounceY, 0);
        float size = bounce.Z * ballRadius;
        puff = Ring("puff", bounce, new(3 * size, 1.3f * size), Puff, 1.6f);
        bounceMark = Mark("bounce_mark", bounce, new(2.6f * size, 1.1f * size), Fill(DrsAnswer.ToneOf(path.pitching)), 1);
        var pad = projector.At(path.padX, path.padY, path.padZ);
        var round = new Vector2(pad.Z * ballRadius * Grow);
        ring = Ring("pad_ring", pad, round, Color.White, 1.4f);
        padMark = Mark("pad_mark", pad, round, Fill(DrsAnswer.ToneOf(path.impact)), 1);
        var stumps = projector.At(path.stumpsX, 0, path.stumpsZ);
        stumpsMark = Mark("stumps_mark", stumps, new(stumps.Z * ballRadius * Grow), Fill(DrsAnswer.ToneOf(path.wickets)), 1.2f);

        shadowDisc = SuperOverDraw.Disc("shadow", camera, 0, 0, 2.4f * radius, Shadow);
        shadow = shadowDisc.Node;
        shadow.Height = radius;
        ball = new Node("ball", camera).Place(0, 0, wide + 1.6f, wide + 1.6f);
        ballGroup = ball.Add(new FadeGroup { TakesTaps = false });
        float middle = radius + .8f;
        SuperOverDraw.Disc("rim", ball, middle, middle, wide + 1.6f, Color.White);
        SuperOverDraw.Disc("body", ball, middle, middle, wide, BallFill);
        SuperOverDraw.Disc("shine", ball, middle - .3f * radius, middle - .35f * radius, .7f * radius, Color.White.WithAlpha(.45f));

        Stretch AddRun(double start, double end, float t0, float t1, bool guess = false)
        {
            var (points, ground) = (new Vector3[Samples], new Vector3[Samples]);
            var (heights, along) = (new float[Samples], new float[Samples]);
            for (int i = 0; i < Samples; i++)
            {
                double y = start + (end - start) * i / (Samples - 1), across = path.AcrossAt(y), height = path.HeightAt(y);
                (points[i], ground[i], heights[i]) = (projector.At(across, y, height), projector.At(across, y, 0), (float)height);
                if (i > 0) along[i] = along[i - 1] + Vector2.Distance(Flat(points[i]), Flat(points[i - 1]));
            }
            float length = along[^1];
            for (int i = 0; i < Samples; i++) along[i] = length > 0 ? along[i] / length : 1;
            var track = Line("track", camera, Track.WithAlpha(guess ? .5f : 1), [.. points.Select(Flat)], wide);
            return new(t0, t1, guess, points, ground, heights, along, track);
        }

        FadeGroup Ring(string name, Vector3 at, Vector2 radii, Color colour, float thickness)
        {
            var node = Around(name, at, radii);
            node.Add(new DrsShapeGraphic(DrsShapeGraphic.Kind.Ring, [], thickness) { Color = colour });
            return node.Add(new FadeGroup { TakesTaps = false });
        }

        FadeGroup Mark(string name, Vector3 at, Vector2 radii, Color fill, float rim)
        {
            var node = Around(name, at, radii + new Vector2(rim));
            new Node("rim", node).Fill().Add(new SmoothDiscGraphic());
            new Node("fill", node).Fill(rim, rim, rim, rim).Add(new SmoothDiscGraphic { Color = fill });
            return node.Add(new FadeGroup { TakesTaps = false });
        }

        Node Around(string name, Vector3 at, Vector2 radii) => new Node(name, camera).Place(at.X - radii.X, at.Y - radii.Y, 2 * radii.X, 2 * radii.Y);
    }

    private static void Polygon(string name, Node parent, Color colour, Vector2[] points) =>
        new Node(name, parent).Fill().Add(new DrsShapeGraphic(DrsShapeGraphic.Kind.Polygon, points) { Color = colour });

    private static DrsShapeGraphic Line(string name, Node parent, Color colour, Vector2[] points, float thickness, bool closed = false, Vector2 dash = default) =>
        new Node(name, parent).Fill().Add(new DrsShapeGraphic(DrsShapeGraphic.Kind.Line, points, thickness, closed, dash) { Color = colour });
}
