using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

// What every ground has beside its stands: boards, sightscreens, the scoreboard, floodlights.
public sealed partial class GroundBuilder
{
    private bool Above => scale == Scale.Above;

    /// <summary>Whether the ring of boards stands before the stands.</summary>
    public bool Boarded { get; init; } = true;

    /// <summary>For a picture as small as a stamp.</summary>
    public bool Small { get; init; }

    private void Screens()
    {
        var (foot, top) = (GroundModel.BoardFoot, GroundModel.BoardTop);
        if (!Above && Boarded)
            foreach (var (from, to) in GroundModel.Strips)
            {
                // Close by no sponsor's name is laid over them: they wear the club's colour.
                Mesh.Sweep(scale == Scale.Close ? Palette.Tinted : Palette.White, scale == Scale.Close ? Part.Club : Part.Plain, from, to, foot.R, foot.H, top.R, top.H);
                // ... and one sees where a panel ends.
                for (double a = from; scale == Scale.Close && a < to; a += 2.1) Mesh.Sweep(Palette.White, Part.Thin, a, a + .1, foot.R - .03, foot.H, top.R - .03, top.H);
                Mesh.Sweep(Palette.Steel, Part.Thin, from, to, 70.36, .1, 70.36, 1.86);
                Mesh.Sweep(Palette.Paper, Part.Thin, from, to, 70.1, 1.88, 70.42, 1.88);
            }
        foreach (double bearing in (double[])[90, 270])
        {
            double half = ground.ScreenWidth / 2, high = ground.ScreenHigh;
            var at = ScreenFrame(bearing);
            // From above it leans back, so that its white face is seen.
            var board = Above ? at.Moved(0, 0, .7).Tilted(0, -52) : at.Moved(0, 0, .7);
            int panels = ground.HasBigScreens ? 6 : 4;
            for (int i = 0; i < panels; i++)
            {
                double x0 = -half + 2 * half * i / panels, x1 = -half + 2 * half * (i + 1) / panels - (scale == Scale.Side ? 0 : .12);
                Mesh.Box(board, x0, x1, -.25, 0, 0, high, Palette.White, i % 2 == 0 ? Palette.White : Brush.Hex("#EEF2F2"), Part.Apart);
            }
            foreach (int side in (int[])[-1, 1])
            {
                Mesh.Rod(Palette.Steel, board.At(side * half * .8, -.3, high * .8), at.At(side * half * .8, -3, .2), .12, sides: 4, part: Part.Apart);
                Mesh.Rod(Palette.DarkSteel, at.At(side * half * .8 - .3, -.2, .4), at.At(side * half * .8 + .3, -.2, .4), .42, sides: 9, part: Part.Apart);
            }
        }
    }

    /// <summary>On the ground before the middle of a sightscreen.</summary>
    public Frame ScreenFrame(double bearing)
    {
        // From the side one would see nothing but its edge: there it is turned a little to the viewer.
        // It stands behind the ends of the boards, or the sponsors' would be laid over its corner.
        double turn = scale != Scale.Side ? 0 : bearing < 180 ? 22 : -22;
        return Frame.Facing(Mesh.Polar(Above ? 72.4 : scale == Scale.Side ? 72.9 : 71.5, bearing), bearing + 180 + turn);
    }

    /// <summary>No match is on: the old boards show the hooks for their figures, the later ones lamps that don't burn.</summary>
    public SKColor BoardInk => Brush.Light(ground.Board == Scoreboard.Manual ? Palette.BoardGreen : Palette.Screen, .11);

    public double BoardWide => ground.Board switch { Scoreboard.Manual => 14, Scoreboard.Digital => 17, _ => 23 };

    /// <summary>The lower edge of the scoreboard as it hangs from above: its figures stand upright on the page.</summary>
    public Frame BoardAbove => Frame.Facing(Mesh.Polar(ground.ScoreboardAbove.R, GroundModel.SCOREBOARD), 284).Moved(0, 0, ground.ScoreboardAbove.H).Tilted(0, -56);

    public Vector3 BoardMiddle => BoardAbove.At(0, 0, BoardWide * .25);

    /// <summary>The end of the replay on a large screen as it is seen from above, as a share of the screen's width, and where the score may begin.</summary>
    private const double REPLAY_END = -.12, SCORE_FROM = -.1;

    /// <summary>Where the game writes the score onto the board as it hangs from above: its corners, from the lower left one on.</summary>
    public Vector3[] ScoreFace
    {
        get
        {
            double left = BoardWide * (ground.Board == Scoreboard.Video ? SCORE_FROM : -.48), right = BoardWide * .48, high = BoardWide * .5;
            // Looking at the board, its right is on the left.
            Vector3 Corner(double x, double z) => BoardAbove.At(-x, .1, z);
            return [Corner(left, 0), Corner(right, 0), Corner(right, high), Corner(left, high)];
        }
    }

    private void ScoreBoard()
    {
        double r = ground.ScoreboardR, wide = BoardWide, tall = wide * .5;
        // Clear of all that stands before it, as it is seen from the side: a metre to the front lies lower there, a metre up higher.
        double lift = 2.2;
        if (!Above)
        {
            double highest = double.MaxValue;
            for (double b = GroundModel.SCOREBOARD - 12; b <= GroundModel.SCOREBOARD + 12; b += 2)
                if (ground.StandAt(b) is { Kind: not Stand.Bank } stand)
                {
                    double FromTop(double standR, double h) => GroundPictures.DEPTH * standR * Math.Cos(b * Math.PI / 180) - GroundPictures.RISE * h;
                    highest = Math.Min(highest, stand.HasRoof
                        ? Math.Min(FromTop(stand.RoofR, stand.RoofH + 1.1), FromTop(stand.OuterR + 1, stand.RoofH - .8))
                        : FromTop(stand.OuterR, stand.Top + 1.5));
                }
            if (highest < double.MaxValue) lift = Math.Max(lift, (GroundPictures.DEPTH * r * Math.Cos(GroundModel.SCOREBOARD * Math.PI / 180) - highest) / GroundPictures.RISE + 1);
        }
        var foot = Frame.Facing(Mesh.Polar(r, GroundModel.SCOREBOARD), 24);
        var board = Above ? BoardAbove : foot.Moved(0, 0, lift);
        bool manual = ground.Board == Scoreboard.Manual;
        foreach (double x in Above ? [] : (double[])[-wide * .34, wide * .34])
            Mesh.Rod(manual ? Palette.DarkWood : Palette.Steel, foot.At(x, -.6, 0), board.At(x, -.6, 1), .4, sides: 6);
        var frame = manual ? Palette.White : Palette.DarkSteel;
        // The roof of an old one sits high enough that its eaves don't hide the figures.
        double head = manual && !Above ? 1.9 : .5;
        Mesh.Box(board, -wide / 2 - .5, wide / 2 + .5, -1.2, 0, -.5, tall + head, frame);
        Mesh.Upright(manual ? Palette.BoardGreen : Palette.Screen, Part.Thin, board, -wide / 2, wide / 2, .06, 0, tall);
        if (manual && !Above) Mesh.Gable(board.Moved(0, .3, 0), wide + 1, 2.2, tall + head, 1.5, Palette.Tiles, Palette.White, .5);
        var ink = BoardInk;
        if (ground.Board == Scoreboard.Video)
        {
            if (Above)
            {
                Replay(board.Moved(0, .09, tall * .2), wide * .46, -wide * REPLAY_END, tall * .6, Part.Thin | Part.Bright);
                return;
            }
            Replay(board.Moved(0, .09, tall * .34), wide * .46, -wide * .1, tall * .59, Part.Thin | Part.Bright);
            Figures(board, "888", wide * .15, tall * .6, tall * .3, ink);
            Figures(board, "8", wide * .15, tall * .18, tall * .3, ink);
            Figures(board, "88 8", -wide * .44, tall * .07, tall * .2, ink);
            return;
        }
        if (Above) return;
        Figures(board, "888", -wide * .2, tall * .56, tall * .34, ink);
        Figures(board, "88", -wide * .44, tall * .1, tall * .28, ink);
        Figures(board, "8", -wide * .06, tall * .1, tall * .28, ink);
        Figures(board, "88", wide * .17, tall * .1, tall * .28, ink);
    }

    /// <summary>The last stroke once more on the large screen: a batter in the club's shirt, his bat high.</summary>
    private void Replay(Frame screen, double left, double right, double high, Part part)
    {
        Mesh.Upright(Brush.Hex("#4FA35A"), part, screen, left, right, 0, 0, high);
        for (int i = 0; i < 4; i += 2) Mesh.Upright(Brush.Hex("#62B768"), part, screen, left + (right - left) * i / 4, left + (right - left) * (i + 1) / 4, .02, 0, high * .8);
        Mesh.Upright(Brush.Hex("#3C5A78"), part, screen, left, right, .03, high * .8, high);
        // He is ten parts high. Looking at the board, its right is on the left.
        double tenth = high * .093, middle = (left + right) / 2;
        void Shape(SKColor colour, Part worn, double near, params (double X, double Z)[] outline) =>
            Mesh.Face(colour, part | worn, [.. outline.Select(point => screen.At(middle - (point.X - .6) * tenth, near, point.Z * tenth + .2))]);
        Shape(Palette.White, Part.Plain, .05, (-2.1, 0), (-.7, 0), (.5, 4.2), (-.9, 4.4));
        Shape(Palette.White, Part.Plain, .05, (1, 0), (2.4, 0), (1, 4.4), (-.4, 4.2));
        Shape(Brush.Hex("#F0CE92"), Part.Plain, .06, (3, 6.3), (3.9, 5.8), (5.6, 9.4), (4.6, 9.9));
        Shape(Palette.Tinted, Part.Club, .07, (-1, 4), (1.1, 4), (1.4, 7.4), (-1.2, 7.4));
        Shape(Palette.Tinted, Part.Club, .08, (.2, 7.3), (.6, 6), (3.3, 5.7), (3.4, 6.7));
        Shape(Palette.Skins[1], Part.Plain, .09, [.. Enumerable.Range(0, 10).Select(i => (.3 + 1.15 * Math.Cos(i * Math.PI / 5), 8.5 + 1.2 * Math.Sin(i * Math.PI / 5)))]);
        Shape(Palette.Ink, Part.Plain, .1, (-1, 8.6), (2, 8.6), (1.2, 9.7), (.2, 10), (-.7, 9.6));
    }

    /// <summary>Places for figures of three by five dots, as scoreboards have them; a space is half as wide.</summary>
    private void Figures(Frame board, string places, double x, double z, double high, SKColor ink)
    {
        double dot = high / 5;
        foreach (char place in places)
        {
            for (int i = 0; i < 15 && place != ' '; i++)
            {
                // The two holes of an 8.
                if (i is 4 or 10) continue;
                // Looking at the board, its right is on the left.
                double at = -(x + i % 3 * dot), low = z + (4 - i / 3) * dot;
                Mesh.Upright(ink, Part.Thin, board, at, at - dot * .96, .1, low, low + dot * .96);
            }
            x += dot * (place == ' ' ? 2 : 3.7);
        }
    }

    private void Towers(IEnumerable<double> bearings)
    {
        // From above a lattice throws no shadow that one could read: it would lie on the lawn like a dropped rake.
        var part = Above ? Part.Thin : Part.Plain;
        foreach (double bearing in bearings)
        {
            // As small as a stamp, the backs of the near ones are specks on the grass.
            if (Small && Math.Cos(bearing * Math.PI / 180) > 0) continue;
            double r = ground.TowerR(bearing), high = TOWER_HIGH;
            Vector3 foot = Mesh.Polar(r, bearing), top = Mesh.Polar(r, bearing, high);
            Mesh.Rod(Palette.Slab, foot, foot + new Vector3(0, 0, .8f), 1.9, sides: 8);
            // From afar the lattice alone would leave the lamps floating.
            if (scale == Scale.Side) Mesh.Rod(Brush.Dark(Palette.Steel, .15), foot, top, .5, .38, 6);
            // Four legs that meet below the head, with braces.
            for (int i = 0; i < 4; i++)
            {
                var leg = Mesh.Polar(1.5, bearing + 45 + i * 90);
                Mesh.Rod(Palette.Steel, foot + leg, top + leg * .3f, .24, .15, 5, part);
                for (int k = 0; k < 6; k++)
                {
                    Vector3 next = Mesh.Polar(1.5, bearing + 135 + i * 90), up = new(0, 0, (float)high);
                    float s = k / 6f, t = (k + 1) / 6f;
                    Mesh.Rod(Brush.Light(Palette.Steel, .2), foot + leg * (1 - .7f * s) + up * s, foot + next * (1 - .7f * t) + up * t, .09, sides: 3, part: part);
                }
            }
            if (Above) LampHead(LampsAbove(bearing));
            else if (Math.Cos(bearing * Math.PI / 180) > 0) LampsFromBehind(Lamps(bearing, 8));
            else LampHead(Lamps(bearing, 8));
        }
    }

    private Frame Lamps(double tower, double tilt) => Frame.Facing(Mesh.Polar(ground.TowerR(tower), tower, TOWER_HIGH), tower + 180).Moved(0, .6, 0).Tilted(0, tilt);

    /// <summary>A tower's head as it is seen from above, and how far it reaches to both sides, down and up.</summary>
    public Frame LampsAbove(double tower) => Lamps(tower, -48);
    public const double LAMPS_HALF = 4.4, LAMPS_LOW = -2.4, LAMPS_TOP = 3;

    public const double TOWER_HIGH = 36;

    /// <summary>The near towers turn their backs to the viewer of the side view: cans on rails, and the lawn between them.</summary>
    private void LampsFromBehind(Frame at)
    {
        SKColor can = Brush.Hex("#C3CDD3");
        foreach (int side in (int[])[-1, 0, 1]) Mesh.Box(at, side * 3.6 - .14, side * 3.6 + .14, -.5, -.25, -2.6, 3.2, Palette.Steel);
        for (int row = 0; row < 3; row++)
        {
            double z = -1.5 + row * 1.8;
            Mesh.Box(at, -4.3, 4.3, -.3, -.05, z - .13, z + .13, Palette.Steel);
            for (int i = 0; i < 5; i++) Mesh.Rod(can, at.At(-3.3 + i * 1.65, .3, z), at.At(-3.3 + i * 1.65, -.75, z), .68, .42, 9, Part.Thin);
        }
    }

    private void LampHead(Frame at)
    {
        Mesh.Box(at, -LAMPS_HALF, LAMPS_HALF, -.7, 0, LAMPS_LOW, LAMPS_TOP, Palette.DarkSteel, part: Above ? Part.Thin : Part.Plain);
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 5; i++)
                Mesh.Ball(at, -3.3 + i * 1.65, .05, -1.5 + row * 1.8, .66, .3, .72, Palette.Lamp, Part.Bright | Part.Thin, 1);
    }
}
