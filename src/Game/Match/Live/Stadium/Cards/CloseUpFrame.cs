using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A framed picture beside the field with a caption below it: a six's landing, or a rare moment. Its inner parts
/// count from the picture's middle, y up.
/// </summary>
public sealed class CloseUpFrame
{
    private static readonly Color CARD = Color.Hex("#333333"), GRASS = Color.Hex("#43AC48");

    /// <summary>The stands' distance from the middle of the ground.</summary>
    private const float STANDS = 188;

    private readonly List<Material> looks = [];
    private readonly StadiumView view;

    public Node Card { get; }

    /// <summary>As large as all that is seen of the card: its picture and the caption.</summary>
    public Node Edge { get; }

    /// <summary>Cuts off what reaches beyond the picture.</summary>
    public Node Window { get; }
    public FadeGroup Fade { get; }
    public Vector2 Size { get; }

    /// <param name="owner">Lives on the field; the card lies over the field, and below what comes after it on the page.</param>
    public CloseUpFrame(string name, Node owner, StadiumView view, SixLandings.Frame frame, string caption)
    {
        this.view = view;
        Size = new(frame.w, frame.h);
        var page = view.Page!;
        Card = new Node(name, page) { Size = Size, Position = new(frame.mid.X - page.Width / 2, page.Height / 2 - frame.mid.Y) };
        for (var above = owner; above != null; above = above.Parent)
            if (above.Parent == page) { Card.MoveAfter(above); break; }
        Fade = Card.Add(new FadeGroup { AsOne = true, TakesTaps = false, Interactable = false });

        Edge = Block("edge", Card, Color.White, Size + new Vector2(2, frame.cap + 2)).Node;
        Edge.Position = new(0, -frame.cap / 2);
        Window = new Node("picture", Card) { Size = Size, Position = default };
        Window.Add<RectClip>();
        Block("under", Window, GRASS, Size);
        // Most pictures leave out their sky.
        if (Resources.Texture(FieldSixLanding.TilePath(IsNight ? "sky-night" : "sky")) is { } sky) new Node("sky", Window) { Size = Size, Position = default }.Add(new TextureView { Texture = sky, TakesTaps = false });
        var strip = Block("caption", Card, CARD, new(frame.w, frame.cap)).Node;
        strip.Position = new(0, -frame.h / 2 - frame.cap / 2);
        new Node("words", strip).Fill().Write(caption, 10, Color.White, Align.MiddleCentre);
        OwnCanvas.Give(Card);
    }

    public static Image Block(string name, Node parent, Color colour, Vector2 size) =>
        new Node(name, parent) { Size = size, Position = default }.Add(new Image { Color = colour, TakesTaps = false });

    public static Image Dot(string name, Node parent, Color colour, Vector2 size = default)
    {
        var dot = Block(name, parent, colour, size);
        dot.Sprite = Sprite.Disc;
        return dot;
    }

    /// <summary>A picture in the window; with masks it wears the colours of the stands.</summary>
    /// <param name="club">In place of the stadium's own tone.</param>
    public TextureView Picture(string name, string path, bool masks, Vector2 size, Color? club = null)
    {
        var picture = new Node(name, Window) { Size = size, Position = default }.Add(new TextureView { Texture = Resources.Texture(path), TakesTaps = false });
        if (picture.Texture == null) picture.Color = Color.Clear;
        if (!masks || picture.Texture == null) return picture;
        picture.Material = new Material("shaders/UIStadiumGround").Set("_Masks", Resources.Texture(path + "-masks", isData: true))
            .Set("_Club", club ?? view.ClubTone).Set("_Seat", view.SeatTone);
        looks.Add(picture.Material);
        return picture;
    }

    /// <summary>The towers burn.</summary>
    public bool IsNight => view.Node.Get<MatchLights>()?.Light == MatchTime.Light.Night;

    /// <summary>Lays the evening's or the floodlights' light over all pictures so far: the light of the stands, for that is what they show.</summary>
    public void Light()
    {
        if (view.Ground is { } ground && ground.LocalPoint(Card.WorldPoint(default)) is { } here && here != default)
            MatchLights.Over(view, Window, ground.WorldPoint(Vector2.Normalize(here) * STANDS));
    }

    /// <summary>Fades the card in, a little smaller at first.</summary>
    public IEnumerator Open() => Routine.Tween(RareCloseUps.OPEN, t =>
    {
        float e = 1 - (1 - t) * (1 - t);
        (Fade.Opacity, Card.Scale) = (e, new(.96f + .04f * e));
    });

    public IEnumerator Close() => Routine.Tween(RareCloseUps.CLOSE, t => Fade.Opacity = 1 - t);

    public void Remove()
    {
        Card.Destroy();
        foreach (var look in looks) look.Dispose();
        looks.Clear();
    }
}
