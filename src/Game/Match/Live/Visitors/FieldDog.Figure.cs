/*
 * Builds the dog as a small tree of nodes and poses it from the route. Build runs once, from Init,
 * and leaves the dog switched off; ComeOn and Tick then call Paint with the two clocks. The root
 * carries place and fade, body adds the height of a jump, and turned holds the parts that rotate
 * with the dog, while the shadow hangs from the root and so stays on the ground. Paint also stores
 * pose and at, which Tick, Pet and OfferTaps rely on.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The dog from above, put together from a few parts; it runs to the right of its own frame.</summary>
public sealed partial class FieldDog
{
    /// <summary>Units of the field to a unit of its shapes.</summary>
    public const float K = 3.25f;

    /// <summary>
    /// The lengths here are in shape units and are multiplied by K where they are used: HEAD_AT
    /// puts the head 1.55 * 3.25, about 5 field units, ahead of the middle.
    /// </summary>
    private const float SHADOW_ALPHA = .34f, PAW_IN = .2f, PAW_OUT = .95f, PAW_SPLAY = 1.3f, LEG_WIDE = .42f, TAIL_AT = -1.3f, TAIL_LONG = .8f, TAIL_WIDE = .24f, HEAD_AT = 1.55f, SHOULDERS = .9f;

    private static readonly Color SHADOW = FieldGulls.SHADOW, TAN = Color.Bytes(201, 136, 72), EAR = Color.Bytes(138, 90, 43), NOSE = Color.Bytes(43, 45, 48);

    /// <summary>Each hip, and whether the leg reaches forward or back.</summary>
    private static readonly Vector3[] LEGS = [new(.9f, .52f, 1), new(.9f, -.52f, 1), new(-.9f, .52f, -1), new(-.9f, -.52f, -1)];

    /// <summary>
    /// Drawn once and then shared by every dog.
    /// </summary>
    private static Sprite? trunk, face;

    private readonly Node[] legs = new Node[4], paws = new Node[4];
    private Node? root;
    private Node body = null!, turned = null!, head = null!, tail = null!, shadow = null!;
    private FadeGroup group = null!;

    private void Build(Node layer)
    {
        root = Part("dog", layer, default);
        group = root.Add(new FadeGroup { TakesTaps = false });
        shadow = CloseUpFrame.Dot("shadow", root, SHADOW.WithAlpha(SHADOW_ALPHA), new Vector2(3.6f, 1.72f) * K).Node;
        body = Part("body", root, default);
        turned = Part("turned", body, default);
        for (int i = 0; i < LEGS.Length; i++)
        {
            legs[i] = CloseUpFrame.Block("leg", turned, Color.White, default).Node;
            // With the pivot at its near end, a leg can sit on the hip, turn there and reach the
            // paw by its length alone.
            legs[i].Pivot = new(0, .5f);
            paws[i] = CloseUpFrame.Dot("paw", turned, Color.White, new(LEG_WIDE * K)).Node;
        }
        tail = Part("tail", turned, new(TAIL_AT * K, 0));
        // The bar runs backwards from the tail's node, so turning that node swings it from where
        // it joins the trunk.
        CloseUpFrame.Block("bar", tail, Color.White, new Vector2(TAIL_LONG, TAIL_WIDE) * K).Node.Pivot = new(1, .5f);
        CloseUpFrame.Dot("tip", tail, Color.White, new(TAIL_WIDE * K)).Node.Position = new(-TAIL_LONG * K, 0);
        Worn("trunk", Trunk());
        head = Worn("head", Face());
        head.Position = new(HEAD_AT * K, 0);
        root.On = false;

        static Node Part(string name, Node parent, Vector2 at) => new(name, parent) { Size = default, Position = at };
        // The drawing helpers are shared with the gulls, whose scale is FieldGulls.K; the factor
        // brings the picture to the dog's K.
        Node Worn(string name, Sprite sprite) => FieldGulls.Figure(name, turned, sprite, Color.White, K / FieldGulls.K).Node;
    }

    private static Sprite Trunk() => trunk ??= FieldGulls.draw("dog_body", new Rect(-1.7f, -.95f, 3.4f, 1.9f),
        new(FieldGulls.ellipse(default, 1.5f, .76f), Color.White), new(FieldGulls.ellipse(new(-.35f, 0), .7f, .6f), TAN));

    private static Sprite Face() => face ??= FieldGulls.draw("dog_head", new Rect(-.75f, -1.05f, 1.95f, 2.1f),
        new(Ear(1), EAR), new(Ear(-1), EAR), new(FieldGulls.circle(0, 0, .68f), TAN), new(FieldGulls.ellipse(new(.52f, 0), .46f, .33f), Color.White),
        new(FieldGulls.circle(.88f, 0, .17f), NOSE));

    private static FieldGulls.Distance Ear(int side)
    {
        var ear = FieldGulls.ellipse(default, .38f, .24f);
        var back = Matrix3x2.CreateRotation(-28 * side * MathF.PI / 180);
        // The point is moved into the ear's own frame instead of turning the ear. Turning the
        // point by -28 degrees leaves the ear itself at +28, and side mirrors both place and turn.
        return p => ear(Vector2.Transform(p - new Vector2(-.12f, .6f * side), back));
    }

    /// <param name="visit">The time on its way.</param>
    /// <param name="wall">The time since it came on.</param>
    private void Paint(double visit, double wall)
    {
        if (!DogStopsPlay.DogAt(route, visit, out var now)) return;
        (pose, at, root!.Position, group.Opacity) = (now, now.at, now.at, now.alpha);
        var pet = new DogStopsPlay.Pet(1, 0, 0, 0, 0);
        // The pets are stored as seconds since started, so they are compared with wall and not
        // with visit, which VisitClock derives from both.
        bool petting = pets.Count > 0 && DogStopsPlay.PetAt(wall - pets[^1], out pet);
        // PetAt has overwritten pet even when it returns false, so the neutral values are put
        // back.
        if (!petting) pet = new(1, 0, 0, 0, 0);
        float reach = now.reach * (float)pet.rate, hop = (float)pet.hop, n = hop / (float)DogStopsPlay.PET_HOP, wiggle = (float)pet.wiggle;

        (shadow.Turn, shadow.Scale) = (now.facing, new(1 - .2f * n));
        // Standing still, the shadow lies at (.3, -.4) * K. A full pet hop moves it to (.55, -.7)
        // * K, which makes the body look higher.
        shadow.Position = new Vector2(.1f * reach + .3f + .25f * n, -(.25f * reach + .4f + .3f * n)) * K;
        body.Position = new(0, hop + (petting ? (float)DogStopsPlay.BOUND * reach : now.h));
        body.Scale = new(1 + (float)DogStopsPlay.PET_GROW * n);

        // It wags from the shoulders back.
        var shoulders = Bearing.At(now.facing, SHOULDERS * K);
        turned.Turn = now.facing + wiggle;
        // Shifting by the difference of the two shoulder points makes the wiggle turn about the
        // shoulders instead of the middle; with no wiggle the shift is zero.
        turned.Position = shoulders - Bearing.At(now.facing + wiggle, SHOULDERS * K);
        turned.Scale = new(1 + (float)DogStopsPlay.STRETCH * reach, 1);
        for (int i = 0; i < LEGS.Length; i++)
        {
            // Front paws go forward and hind paws back by the same amount. At reach 1 the hip at
            // (.9, .52) has its paw at (2.05, .676); at reach 0 the paw is at x = 1.1.
            Vector2 hip = new Vector2(LEGS[i].X, LEGS[i].Y) * K, paw = new Vector2(LEGS[i].X + (PAW_OUT * reach + PAW_IN) * LEGS[i].Z, LEGS[i].Y * PAW_SPLAY) * K;
            (legs[i].Position, legs[i].Size, legs[i].Turn) = (hip, new(Vector2.Distance(hip, paw), LEG_WIDE * K), (float)Bearing.Of(paw - hip));
            paws[i].Position = paw;
        }
        (tail.Turn, head.Turn) = (petting ? (float)pet.wag : now.wag, now.head);
    }
}
