using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>The picture of a drill. It is built once; <see cref="Show"/> says at which moment it stands.</summary>
public sealed class DrillGround
{
    /// <summary>Units of the pitch that have to be seen from left to right; u for the words.</summary>
    private const float Needed = 272, WordsRoom = 52;

    private readonly DrillPlay play;
    private readonly Node grass;
    private readonly Vector2 corner;
    private readonly float unit;
    private readonly Action<DrillMoment>? mark;

    /// <summary>The whole green; it takes the presses.</summary>
    public Node Stage { get; }

    /// <summary>320 by 220 units in its middle.</summary>
    public Node Pitch { get; }

    public DrillGround(Node page, float x, float y, float w, float h, TrainingSession session)
    {
        // The nets may leave the picture, the words at its top need room above the sightscreen.
        unit = MathF.Min(w / Needed, h / DrillBall.Height);
        float below = h - DrillBall.Height * unit;
        corner = new((w - DrillBall.Width * unit) / 2, MathF.Min(below, MathF.Max(below / 2, WordsRoom + DrillLand.ScreenHigh * unit)));
        Stage = new Node("practice ground", page).PlaceFromCorner(x, y, w, h);
        Stage.Add<RectClip>();
        var kind = DrillKind.Of(session);
        var club = GameManager.currentGame.playerTeam.color.color;
        new Node("land", Stage).Fill().Add(new DrillLand { Corner = corner, Unit = unit, Club = club, HasNets = !kind.IsPlaced });
        // Marks end at the hedge.
        float hedge = MathF.Max(0, corner.Y + DrillLand.GrassFrom * unit);
        var lawn = new Node("lawn", Stage).PlaceFromCorner(0, hedge, w, h - hedge);
        lawn.Add<RectClip>();
        grass = Units("marks", lawn, hedge);
        mark = kind.Mark(this);
        Pitch = Units("pitch", Stage, 0);
        play = Pitch.Add(new DrillPlay(DrillLook.Of(session.player, club)));
        Show(new(session));
    }

    private Node Units(string name, Node parent, float above)
    {
        var units = new Node(name, parent).PlaceFromCorner(corner.X, corner.Y - above, DrillBall.Width, DrillBall.Height);
        units.Scale = new(unit);
        return units;
    }

    /// <summary>A square about a place of the pitch, under everybody's feet.</summary>
    public Node OnGrass(string name, float x, float y, float size) => Place(new Node(name, grass), x - size / 2, y - size / 2, size, size);

    /// <summary>A small board with a word, about a place of the pitch.</summary>
    public DrillSign Sign(Vector2 at) => new(Stage, corner + at * unit);

    /// <summary>Without a ball once all is over.</summary>
    public void HideBall() => play.HidesBall = true;

    public void Show(DrillMoment now)
    {
        mark?.Invoke(now);
        play.Now = now;
        Engine.Stage.PictureChanged();
    }
}
