using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The plane and its shadow, each of two wings that tip as it banks.</summary>
public sealed partial class FieldPaperPlane
{
    private static readonly Color SHADOW = Color.Bytes(29, 26, 20), FAR = Color.Bytes(213, 221, 228), EDGE = Color.Bytes(47, 59, 70, 128), FOLD = Color.Bytes(127, 140, 152),
        CREASE = Color.Bytes(170, 181, 191);

    // Widths in units of the field; how much shorter a steep plane looks; how much its shadow shrinks and fades up there.
    private const float FOLD_WIDE = .78f, EDGE_WIDE = .32f, CREASE_HALF = .23f, NOSE_SHORT = .3f, SHADOW_SHRINK = .3f, SHADOW_FADE = .5f;

    private static readonly Sprite?[] wings = new Sprite?[4];

    private Node ground = null!, sky = null!, shadowRoot = null!, shadowTurned = null!, bodyRoot = null!, turned = null!;
    private Image shadeLeft = null!, shadeRight = null!, wingLeft = null!, wingRight = null!;
    private FadeGroup bodyFade = null!, shadowFade = null!;

    public Node Body => bodyRoot;
    public Node Shadow => shadowRoot;
    public Node Turned => turned;
    public float Alpha => bodyFade.Opacity;
    public float ShadowAlpha => shadowFade.Opacity;

    /// <param name="mono">All white, for shadows.</param>
    public static Sprite Wing(bool left, bool mono)
    {
        int index = (mono ? 2 : 0) + (left ? 0 : 1);
        if (wings[index] is { } known) return FieldGulls.finished(known);
        int s = left ? 1 : -1;
        var paper = FieldGulls.polygon(new(2.4f, 0), new(-2.4f, 1.72f * s), new(-1.44f, 0));
        Vector2 from = new(1.32f, 0), to = new(-1.92f, .7224f * s);
        FieldGulls.Layer[] layers = mono ? [new(paper, Color.White)] :
        [
            new(p => paper(p) - EDGE_WIDE / FieldGulls.K, EDGE), new(paper, left ? Color.White : FAR),
            new(p => MathF.Max(paper(p), Gulls.ToSegment(p, from, to) - CREASE_HALF / FieldGulls.K), CREASE),
        ];
        return wings[index] = FieldGulls.draw($"plane_wing_{(left ? "left" : "right")}{(mono ? "_mono" : "")}", new Rect(-2.6f, left ? -.2f : -1.92f, 5.2f, 2.12f), layers);
    }

    public static Image Wear(Node parent, string name, bool left, bool mono) => FieldGulls.Figure(name, parent, Wing(left, mono), mono ? SHADOW : Color.White);

    /// <summary>The fold in its middle.</summary>
    public static void Fold(Node parent) => CloseUpFrame.Block("fold", parent, FOLD, new(9.6f, FOLD_WIDE)).Node.Position = new(1.2f, 0);

    private void Build(Node ground, Node sky)
    {
        (this.ground, this.sky) = (ground, sky);
        (shadowRoot, shadowTurned, shadowFade) = Root("plane_shadow", ground);
        (shadeRight, shadeLeft) = (Wear(shadowTurned, "wing_right", false, true), Wear(shadowTurned, "wing_left", true, true));
        (bodyRoot, turned, bodyFade) = Root("plane", sky);
        (wingRight, wingLeft) = (Wear(turned, "wing_right", false, false), Wear(turned, "wing_left", true, false));
        Fold(turned);

        static (Node, Node, FadeGroup) Root(string name, Node layer)
        {
            var root = new Node(name, layer) { Size = default, Position = default, On = false };
            return (root, new Node("turned", root) { Size = default, Position = default }, root.Add(new FadeGroup { TakesTaps = false, Interactable = false }));
        }
    }

    private void HideFigure() { if (bodyRoot != null) bodyRoot.On = shadowRoot.On = false; }

    private void Paint(double t, float show)
    {
        if (!PaperPlane.PlaneAt(flight, t, out var p)) return;
        pose = p;
        // Whoever lies on the grass lies below the players.
        bodyRoot.SetParent(p.down ? ground : sky, keepPlace: false);
        bodyRoot.On = shadowRoot.On = true;
        bodyRoot.Position = p.at + new Vector2(0, p.h);
        if (p.down && thrown && !touched)
        {
            touched = true;
            landed?.Invoke(p.at, bodyRoot.WorldPoint(default));
        }
        float b = Math.Clamp(p.h / (float)PaperPlane.HIGH, 0, 1), n = 1 - MathF.Abs(p.nose) * NOSE_SHORT, g = 1 + (float)PaperPlane.GROW * b, shrunk = 1 - SHADOW_SHRINK * b;
        (bodyFade.Opacity, turned.Turn, turned.Scale) = (p.alpha * show, p.facing, new(n * g, g));
        shadowRoot.Position = p.at + (b + 1) * new Vector2((float)PaperPlane.SHADOW_DX, -(float)PaperPlane.SHADOW_DY);
        (shadowFade.Opacity, shadowTurned.Turn, shadowTurned.Scale) = ((1 - SHADOW_FADE * b) * p.alpha * (float)PaperPlane.SHADOW_ALPHA * show, p.facing, new(n * shrunk, shrunk));

        float left = 1, right = 1;
        if (!p.down) PaperPlane.Spans(p.bank, out left, out right);
        else if (flight!.tip < 0) left = 1 + ((float)PaperPlane.TIPPED - 1) * p.tipped;
        else right = 1 + ((float)PaperPlane.TIPPED - 1) * p.tipped;
        wingLeft.Node.Scale = shadeLeft.Node.Scale = new(1, left);
        wingRight.Node.Scale = shadeRight.Node.Scale = new(1, right);
    }
}
