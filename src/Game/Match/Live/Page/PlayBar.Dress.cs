/*
 * Builds the dock of three keys that PlayBar works with, and draws the glow round its play key. On
 * calls Dress once, after oldWord is set and before the bar joins its node, and Dress stores the
 * nodes that Show, Fill, Breathe and PaintSpeed write to later. When Dress returns early those
 * fields stay null, which these methods check for. PlayBarGlow is a mesh of its own: the clock or
 * a set strength goes through Draw, which marks the mesh stale, and Rebuild then makes its rings
 * anew.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class PlayBar
{
    /// <summary>
    /// Beyond carries the tap areas past the dock's foot and outer sides; Between is how far the
    /// play key's area reaches past its pill on either side.
    /// </summary>
    private const float Beyond = 6, Between = 2.5f;

    private Node face = null!;
    private Node? fill, lit;
    private Label? speedName;

    public Node? Card { get; private set; }
    public SButton? settingsKey { get; private set; }
    public SButton? playKey { get; private set; }
    public SButton? speedKey { get; private set; }
    public Label? Word { get; private set; }
    public BarGlyph? wordGlyph { get; private set; }
    public BarGlyph? speedChevrons { get; private set; }
    public PlayBarGlow? Glow { get; private set; }

    /// <summary>Lays three keys over the old buttons, which stay in place, unseen. Without their "stretch" nothing is dressed.</summary>
    private void Dress(DefaultLowerDualButton buttons)
    {
        var bar = buttons.Node;
        // The lookups come before the first change, so a return here leaves the old pair as it
        // was, and Show goes on writing to the old word.
        if (bar.Child("next_button") is not { } next || bar.Child("back_button") is not { } back || next.Child("stretch") is not { } stretch) return;
        Layout.Settle(bar);
        // The lower edge of the old button in the bar's own frame, read only after the layout has
        // settled; the dock stands on it.
        float foot = stretch.PointIn(bar, new(0, stretch.Rect.y)).Y;
        var tints = next.Get<Button>();
        // Graphics that are off are included too, so that none of them appears when its node is
        // switched on later.
        foreach (var graphic in next.FindAll<Graphic>(withOff: true).Concat(back.FindAll<Graphic>(withOff: true)))
            (graphic.Enabled, graphic.TakesTaps) = (false, false);

        var dock = new Node("dock", bar) { AnchorMin = new(0, bar.Pivot.Y), AnchorMax = new(1, bar.Pivot.Y), Pivot = new(.5f, 0) };
        // Subtracting the bar's own side offsets makes the inset count from the bar's anchors, not
        // from its edges.
        dock.OffsetMin = new(PlayBarRules.DOCK_INSET - bar.OffsetMin.X, foot + PlayBarRules.DOCK_INSET);
        dock.OffsetMax = new(-PlayBarRules.DOCK_INSET - bar.OffsetMax.X, foot + PlayBarRules.DOCK_INSET + PlayBarRules.DOCK_HEIGHT);
        Card = new Node("card", dock).Fill();
        Card.Add(new Image { Color = MatchHeaderClubs.CardColour, TakesTaps = false });

        const float pad = PlayBarRules.DOCK_PAD, key = PlayBarRules.DOCK_KEY, speed = PlayBarRules.SPEED_WIDTH;
        // From the left edge to the play pill: pad, settings pill, pad. From the right edge it is
        // the same with the speed pill.
        const float playFrom = 2 * pad + key, playTo = 2 * pad + speed;
        // Has the same frame as the play pill and is added before the keys, so that it lies
        // beneath them. It stays off until Breathe switches it on.
        var glow = new Node("glow", dock) { AnchorMin = new(0), AnchorMax = new(1, 0), OffsetMin = new(playFrom, pad), OffsetMax = new(-playTo, pad + key), On = false };
        Glow = glow.Add(new PlayBarGlow { Color = PlayBarRules.GLOW });
        OwnCanvas.Give(glow);

        // Tap areas meet without gap or overlap: this one ends at playFrom - Between, just where
        // the play key's begins.
        settingsKey = Key("settings", 0, 0, -Beyond, playFrom - Between, buttons.onClickBack);
        // The key's node starts Beyond outside the dock, so Beyond is added here to bring the pill
        // back to pad from the dock's edge.
        var cogFace = Face(settingsKey.Node, new(0), new(pad + Beyond, pad + Beyond), new(key));
        var cog = Centred("cog", cogFace, 0, 0, PlayBarRules.COG, PlayBarRules.COG);
        cog.Add(new Image { Sprite = Prefabs.loadSprite("sprites/settings"), KeepAspect = true, TakesTaps = false });
        Dips(settingsKey, cog);

        speedKey = Key("speed", 1, 1, -playTo + Between, Beyond, StepSpeed);
        var speedFace = Face(speedKey.Node, new(1, 0), new(-pad - Beyond, pad + Beyond), new(speed, key));
        var content = new Node("content", speedFace).Fill();
        speedChevrons = Centred("chevrons", content, 0, 6, PlayBarRules.CHEVRONS_WIDTH, PlayBarRules.CHEVRONS_HEIGHT)
            .Add(new BarGlyph { Shape = PlayBarRules.Glyph.Chevrons, Color = oldWord.Color });
        speedName = Words(Centred("name", content, 0, -6, speed, 12), PlayBarRules.SPEED_SIZE, false);
        Dips(speedKey, content);

        playKey = Key("play", 0, 1, playFrom - Between, -playTo + Between, () =>
        {
            // A second click would stop what the first one has begun.
            Pointer.EndDoubleClick();
            buttons.onClickNext();
        });
        // Between and Beyond undo the wider tap area, so the pill runs from playFrom to playTo as
        // the glow does. It is kept because Fill measures shares by its width.
        face = new Node("face", playKey.Node) { AnchorMin = new(0), AnchorMax = new(1, 0), OffsetMin = new(Between, pad + Beyond), OffsetMax = new(-Between, pad + Beyond + key) };
        face.Add(StadiumPillGraphic.Plain(PlayBarRules.KEY));
        // A clipping window that grows from the left edge; its width is the share of the countdown
        // that is done.
        fill = new("fill", face) { AnchorMin = new(0), AnchorMax = new(0, 1), Pivot = new(0, .5f), Growth = default, Position = default, On = false };
        fill.Add<RectClip>();
        OwnCanvas.Give(fill);
        // Fill gives this pill the full width of the face, so its round ends keep their shape and
        // the window only cuts it off: at a share of .25 on a face 200 wide, the window is 50 and
        // the pill 200.
        lit = new("lit", fill) { AnchorMin = new(0), AnchorMax = new(0, 1), Pivot = new(0, .5f), Growth = default, Position = default };
        lit.Add(StadiumPillGraphic.Plain(PlayBarRules.FILL));
        Word = Words(Centred("word", face, 0, 0, oldWord.Node.Width, oldWord.Node.Height), oldWord.Size, oldWord.Bold);
        // Show writes the same text to the old word, though it is unseen, and the new word takes
        // over its width.
        FollowsWidth.Later(oldWord.Node, width => Word.Node.Width = width);
        // A child of the word, so its position counts from the word's middle and it moves along
        // when Show shifts the word.
        wordGlyph = Centred("glyph", Word.Node, 0, 0, PlayBarRules.GLYPH_WIDTH, PlayBarRules.GLYPH_HEIGHT).Add(new BarGlyph { Color = oldWord.Color });
        wordGlyph.Node.On = false;
        Dips(playKey, Word.Node);

        SButton Key(string name, float from, float to, float left, float right, Action click)
        {
            var node = new Node(name, dock) { AnchorMin = new(from, 0), AnchorMax = new(to, 1), OffsetMin = new(left, -Beyond), OffsetMax = new(right, 0) };
            // Fully transparent: it gives the key a tap area larger than the pill.
            var area = node.Add(new Image { Color = Color.White.WithAlpha(0) });
            var button = node.Add(new MultiImageButton { Target = area });
            if (tints != null) (button.Tints, button.FadeSeconds) = (tints.Tints, tints.FadeSeconds);
            button.OnClick(click);
            return button;
        }
    }

    private static Node Face(Node key, Vector2 corner, Vector2 at, Vector2 size)
    {
        var face = new Node("face", key) { Anchor = corner, Pivot = corner, Growth = size, Position = at };
        face.Add(StadiumPillGraphic.Plain(PlayBarRules.KEY));
        return face;
    }

    private static Node Centred(string name, Node parent, float x, float y, float width, float height) =>
        new(name, parent) { Growth = new(width, height), Position = new(x, y) };

    private Label Words(Node node, float size, bool bold) =>
        node.Write("", size, oldWord.Color, Align.MiddleCentre, bold: bold);

    private static void Dips(SButton key, Node content)
    {
        key.Node.Add(new PressDip { labels = [content] });
        key.ForgetPress();
    }
}

/// <summary>A soft glow round a pill that breathes in real time.</summary>
public sealed class PlayBarGlow : MeshGraphic
{
    private const int SEGMENTS = 64;

    private double from;
    /// <summary>
    /// Once held is set, Step and SwitchedOn leave the strength alone; nothing here clears it. A
    /// new glow starts stale, so its first Rebuild does not return early.
    /// </summary>
    private bool held, stale = true;
    private float breath;

    /// <summary>Its strength; a strength that is set stays.</summary>
    public float Breath { get => breath; set { held = true; Draw(value); } }

    protected override void SwitchedOn()
    {
        // The breath starts over each time the glow is switched on.
        from = StageClock.RealTime;
        if (!held) Draw(0);
    }

    protected override void Step() { if (!held) Draw(PlayBarRules.Breath((float)(StageClock.RealTime - from))); }

    protected override void SizeChanged() => stale = true;

    private void Draw(float strength)
    {
        // A change too small to see costs no new mesh.
        if (MathF.Abs(strength - breath) < 1e-5f) return;
        breath = strength;
        stale = true;
        Stage.PictureChanged();
    }

    protected override void Rebuild()
    {
        if (!stale) return;
        stale = false;
        Clear();
        var rect = Node.Rect;
        if (breath <= 0 || rect.width <= 0 || rect.height <= 0) return;
        int rings = PlayBarRules.GLOW_RINGS.Length + 1;
        // The pill is two half circles of radius r, their centres straight to either side of the
        // middle: for 200 by 40, r is 20 and straight 80.
        float r = rect.height / 2, straight = rect.width / 2 - r;
        // The last column repeats the first, which closes the ring.
        for (int i = 0; i <= SEGMENTS; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / SEGMENTS);
            // Columns on the right turn about the right centre, the others about the left, so the
            // strip between two columns of different sides spans the straight edge.
            var end = rect.Centre + new Vector2(cos >= 0 ? straight : -straight, 0);
            for (int ring = 0; ring < rings; ring++)
            {
                float beyond = PlayBarRules.GlowRing(ring, breath);
                Points.Add(end + new Vector2(cos, sin) * MathF.Max(0, r + beyond));
                // The outermost ring is clear, so the glow ends without an edge.
                Colors.Add(Color.White.WithAlpha(ring == rings - 1 ? 0 : PlayBarRules.GlowAt(beyond, breath)));
                TexturePoints.Add(default);
                if (i == 0 || ring == 0) continue;
                // Points lie column by column, so the same ring one column back is rings earlier.
                // With 3 rings, point 4 joins 0, 1 and 3 in two triangles.
                int n = Points.Count - 1, before = n - rings;
                Triangles.AddRange([before - 1, before, n, before - 1, n, n - 1]);
            }
        }
        Changed();
    }
}
