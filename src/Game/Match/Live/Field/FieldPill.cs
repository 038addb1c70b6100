using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A dark pill beside somebody on the field, with a small tail that points at him.</summary>
public abstract class FieldPill : Component
{
    protected const float TALL = 20, TAIL_WIDE = 8, TAIL_TALL = 4;

    protected static readonly Color PILL = FieldTaps.PILL;

    protected FieldTaps taps = null!;
    protected Node pill = null!;

    private Node tail = null!;
    private Polygon tailFill = null!;
    private FadeGroup pillFade = null!;
    private double playedFrom = -1;

    /// <summary>The pill went below its man.</summary>
    public bool below { get; protected set; }
    public bool isPlaying => playedFrom >= 0;
    public float alpha => pillFade.Opacity;
    public float shown { get; protected set; }

    /// <summary>Posed, not moving.</summary>
    protected bool still { get; private set; } = true;

    protected abstract float Length { get; }

    /// <summary>Starts it; it goes by itself.</summary>
    public void Play() => Play(StageClock.GameTime);

    public void Play(double now)
    {
        (playedFrom, still) = (now, ReducedMotion.Enabled);
        Tick(now);
    }

    public void Gone() => Node.Destroy();

    /// <summary>The pose at a time of its course.</summary>
    public abstract void Apply(float t);

    /// <summary>The time of the course to show after some seconds of play.</summary>
    protected virtual float TimeAt(float seconds) => seconds;

    protected override void LateStep() { if (isPlaying) Tick(StageClock.GameTime); else Apply(shown); }

    private void Tick(double now)
    {
        float seconds = (float)(now - playedFrom);
        if (seconds >= Length) Gone(); else Apply(TimeAt(seconds));
    }

    protected void Build(FieldTaps taps)
    {
        this.taps = taps;
        pill = Corner("pill", Node, new(.5f, 1));
        pill.Add(StadiumPillGraphic.Plain(PILL));
        pillFade = pill.Add(new FadeGroup { TakesTaps = false, Interactable = false });
        tail = Corner("tail", Node, new(.5f));
        tail.Growth = new(TAIL_WIDE, TAIL_TALL);
        tailFill = tail.Add(new Polygon());
        OwnCanvas.Give(Node);
    }

    protected static Node Corner(string name, Node parent, Vector2 pivot) => new(name, parent) { Anchor = new(0, 1), Pivot = pivot, Growth = default, Position = default };

    /// <summary>Sets the pill beside a man and lets the tail point at him.</summary>
    /// <returns>His middle on the layer (y down), the radius of his dot, and how large the layer's tags are.</returns>
    protected (Vector2 Middle, float Radius, float Scale) PlaceBy(Node man, float wide)
    {
        pill.Size = new(wide, TALL);
        taps.PlaceBy(pill, man, out var middle, out float radius, out bool under, false, TALL);
        below = under;
        float s = pill.Scale.X, reach = MathF.Max(0, s * (wide - TALL) / 2);
        tail.Scale = new(s, below ? s : -s);
        tail.Position = new(Math.Clamp(middle.X, pill.X - reach, pill.X + reach), pill.Y + (below ? 2 : -TALL - 2) * s);
        return (middle, radius, s);
    }

    protected void Fade(float opacity)
    {
        pillFade.Opacity = opacity;
        tailFill.Color = PILL.WithAlpha(PILL.a * opacity);
    }
}
