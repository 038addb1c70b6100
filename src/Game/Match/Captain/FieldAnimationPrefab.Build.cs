/*
 * Builds the template of the walk and drives what it shows: a field layer with a dot for each
 * walker, three cards of words and a skip button, under one root. Cards and dots start at opacity
 * 0, and the walk's clock brings them in through ShowWords and through Place on each dot. A dot is
 * given its own colour by Initialise before Settle is called, because Settle blends from that
 * colour to the page's marker.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class FieldAnimationPrefab
{
    private const string TITLE = "FIRST INNINGS", READY = "The umpires are out", PLAY = "Play!";
    private const int Fielders = 9;

    private FadeGroup title = null!, readyCard = null!, playCard = null!, skipButton = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("intro_field_animation").Fill();
        var animation = new FieldAnimationPrefab { fieldLayer = new Node("field", root) { Growth = new(2 * FieldPicture.GRASS), Position = default } };
        animation.fieldFade = animation.fieldLayer.Add<FadeGroup>();
        // The list's order counts: PlanWalks picks a dot by the index of its place, so keeper,
        // bowler and batters are kept out of this list and in fields of their own.
        for (int i = 0; i < Fielders; i++) animation.fielders.Add(IntroFieldAnimationFielder.Create(animation.fieldLayer, $"fielder {i + 1}"));
        animation.keeper = IntroFieldAnimationFielder.Create(animation.fieldLayer, "keeper");
        animation.bowler = IntroFieldAnimationFielder.Create(animation.fieldLayer, "bowler");
        animation.bat2 = IntroFieldAnimationFielder.Create(animation.fieldLayer, "non-striker");
        animation.bat1 = IntroFieldAnimationFielder.Create(animation.fieldLayer, "striker");
        animation.title = Card(root, "title", TITLE, 24, 1, -44);
        animation.readyCard = Card(root, "ready", READY, 18, 0, 118);
        animation.playCard = Card(root, "play", PLAY, 18, 0, 82);

        var skip = SlabLayout.Create(root, "skip_button", "Skip", SlabButton.Size.Small, SlabLayout.Role.Back, null);
        // The button is made with no action; the tap is bound to the component, which joins the
        // root further down.
        skip.Click.Bind(animation, nameof(onClickSkip));
        skip.Node.Anchor = skip.Node.Pivot = new(.5f, 0);
        skip.Node.Position = new(0, 20);
        animation.skipButton = skip.Node.Add<FadeGroup>();
        root.Add(animation);
        return root;
    });

    /// <summary>Words on a card of the match's colour, from the page's upper (1) or lower (0) edge.</summary>
    private static FadeGroup Card(Node root, string name, string words, int size, float edge, float y)
    {
        // The anchor lies on the upper or lower edge, so y counts from there: the title at -44
        // hangs below the top, the ready card at 118 stands above the bottom.
        var card = new Node(name + "_card", root) { Anchor = new(.5f, edge), Position = new(0, y) };
        card.Add(new Image { Color = MatchHeaderClubs.CardColour, TakesTaps = false });
        var label = new Node("words", card).Fill().Write(words, size, Color.White, Align.MiddleCentre);
        // The size comes last, since it is taken from the written words plus the padding on both
        // sides; other words need no other numbers.
        card.Size = new(label.TextWidth + 2 * InningsWalkout.CARD_X, label.TextHeight + 2 * InningsWalkout.CARD_Y);
        return card.Add(new FadeGroup { Opacity = 0, TakesTaps = false });
    }

    private void ShowWords(InningsWalkout.Frame frame)
    {
        (title.Opacity, readyCard.Opacity, playCard.Opacity, skipButton.Opacity) = (frame.title, frame.ready, frame.play, frame.skip);
        // A button that is still less than half seen takes no tap, so that fading in or out it
        // can't be hit by accident.
        skipButton.TakesTaps = skipButton.Interactable = frame.skip > .5f;
    }
}

/// <summary>A player on his way to his place: a dot with a rim.</summary>
public sealed class IntroFieldAnimationFielder : Component
{
    /// <summary>
    /// The sizes before the blend: the rim that shows is (15 - 11.6) / 2 = 1.7 wide.
    /// </summary>
    private const float Ring = 15, Dot = 11.6f;

    private Image background = null!, foreground = null!;
    private FadeGroup canvasGroup = null!;
    /// <summary>
    /// His own colour, kept apart from the image's, which Settle overwrites; blending from the
    /// image would drift further with each call.
    /// </summary>
    private Color colour;

    public static IntroFieldAnimationFielder Create(Node field, string name)
    {
        var node = new Node(name, field) { Growth = new(Ring), Position = default };
        // The ring is made before the dot, so the smaller dot comes after it among the node's
        // children.
        return node.Add(new IntroFieldAnimationFielder
        {
            canvasGroup = node.Add(new FadeGroup { Opacity = 0 }), background = Part("ring", Ring, Color.White), foreground = Part("dot", Dot, Color.White),
        });

        Image Part(string part, float size, Color fill) => new Node(part, node) { Growth = new(size), Position = default }.Add(new Image { Sprite = Sprite.Disc, Color = fill, TakesTaps = false });
    }

    public void Initialise(Color colour) => foreground.Color = this.colour = colour;

    public void Place(System.Numerics.Vector2 at, float alpha) => (Node.Position, canvasGroup.Opacity) = (at, alpha);

    /// <summary>Takes the size and colour of the page's own marker.</summary>
    /// <param name="m">0 keeps his own.</param>
    public void Settle(float m, float pageRing, float pageDot, Color pageColour)
    {
        // A straight blend from the fixed sizes, so the same m gives the same result however often
        // it is called. With a page ring of 11 and m = .5 the ring is 15 + (11 - 15) * .5 = 13.
        background.Node.Size = new(Ring + (pageRing - Ring) * m);
        foreground.Node.Size = new(Dot + (pageDot - Dot) * m);
        foreground.Color = Color.Lerp(colour, pageColour, m);
    }
}
