using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A moment over rows of the live page. It draws in a layer of its own above the page, washes rows and fades
/// what they hold, and gives all of it back exactly when it ends, however it ends.
/// </summary>
public abstract class RowMoment : ProjectBaseBehavior
{
    private const float LightLean = -10, LightTall = 1.6f;

    private readonly List<(Image Fill, Color Was)> fills = [];
    private readonly List<(FadeGroup Group, float Was)> gives = [], tabs = [];

    protected FieldFirstPage page = null!;
    protected MilestoneArt.Art? art;

    /// <summary>Game time at which it began, and the time of the moment at which it is held.</summary>
    protected double start;
    protected double? held;

    /// <summary>Called once when it has ended, however it ends.</summary>
    protected Action? ended;

    protected Node layer { get; private set; } = null!;

    /// <summary>The light band's width, by which it also moves.</summary>
    protected float bandWide { get; private set; }

    public abstract bool isPlaying { get; }

    /// <summary>Seconds of the moment; 0 while nothing plays.</summary>
    public double Elapsed => !isPlaying ? 0 : held ?? StageClock.GameTime - start;

    /// <summary>Seconds until it ends by itself.</summary>
    protected virtual double Length => double.PositiveInfinity;

    /// <summary>Draws it as it is at a time of its own.</summary>
    protected abstract void Apply(double t);

    /// <summary>Forgets what it played, and puts right what it moved itself.</summary>
    protected abstract void Close();

    public void End()
    {
        if (!isPlaying) return;
        held = null;
        Close();
        GiveBack();
        var tell = ended;
        ended = null;
        tell?.Invoke();
    }

    protected override void SwitchedOff() => End();

    protected override void Step()
    {
        if (!isPlaying) return;
        double elapsed = StageClock.GameTime - start;
        if (elapsed >= Length) End(); else Apply(held ?? elapsed);
    }

    protected static T On<T>(FieldFirstPage page) where T : RowMoment, new()
    {
        if (page.Node.Get<T>() is { } there) return there;
        return page.Node.Add(new T { page = page });
    }

    protected void Open(string name)
    {
        if (layer is not { Exists: true })
        {
            layer = new Node(name, page.page).Fill();
            OwnCanvas.GiveForLater(layer);
        }
        layer.MoveLast();
        layer.On = true;
    }

    /// <summary>A node's rectangle, from the layer's lower left corner.</summary>
    protected Rect InLayer(Node node)
    {
        var rect = node.Rect;
        return Rect.Between(node.PointIn(layer, rect.Min) - layer.Rect.Min, node.PointIn(layer, rect.Max) - layer.Rect.Min);
    }

    protected static Rect Both(Rect a, Rect b) => Rect.Between(Vector2.Min(a.Min, b.Min), Vector2.Max(a.Max, b.Max));

    protected static Node Place(string name, Node parent, Rect at) =>
        new(name, parent) { Anchor = default, Pivot = default, Growth = at.Size, Position = at.Min };

    // ---- what it borrows ----------------------------------------------------------------------

    protected void Warm(Image? fill) { if (fill != null) fills.Add((fill, fill.Color)); }

    protected void Give(Node? part)
    {
        if (part == null) return;
        var group = part.FindOrAdd<FadeGroup>();
        gives.Add((group, group.Opacity));
    }

    /// <summary>A row's tab, whose word a raised bat would cross: it fades while the row turns golden.</summary>
    protected void GiveTab(Node? tab)
    {
        if (tab == null) return;
        var group = tab.FindOrAdd<FadeGroup>();
        tabs.Add((group, group.Opacity));
    }

    /// <param name="wash">How golden the rows are.</param>
    /// <param name="left">How much of what they hold still shows.</param>
    protected void KeepPage(double wash, double left)
    {
        foreach (var (fill, was) in fills) Paint(fill, was, MilestoneRow.WASH, wash);
        foreach (var (group, was) in gives) group.Opacity = was * (float)Math.Clamp(left, 0, 1);
        foreach (var (group, was) in tabs) group.Opacity = was * (float)Math.Clamp(1 - wash, 0, 1);
    }

    protected static void Paint(Graphic graphic, Color was, Color towards, double share) =>
        graphic.Color = was + (towards - was) * (float)Math.Clamp(share, 0, 1);

    protected void GiveBack()
    {
        foreach (var (fill, was) in fills) if (fill.Exists) fill.Color = was;
        foreach (var (group, was) in gives.Concat(tabs)) if (group.Exists) group.Opacity = was;
        fills.Clear();
        gives.Clear();
        tabs.Clear();
        layer.Clear();
        layer.On = false;
    }

    // ---- what it draws ------------------------------------------------------------------------

    /// <summary>Who hops stretches: lifted off his row, his shirt would end in the air.</summary>
    /// <param name="up">As a share of his height.</param>
    public static Vector2 Stretched(Vector2 scale, float up) => scale with { Y = scale.Y * (1 + up) };

    protected Node Light(Node parent, Rect over)
    {
        bandWide = (float)MilestoneMoment.SWEEP_WIDE * over.width;
        var band = new Node("light", parent)
        {
            Anchor = new(0, .5f), Pivot = new(0, .5f), Growth = new(bandWide, LightTall * over.height), Position = default, Turn = LightLean,
        };
        band.Add(new Image { Sprite = MilestoneShapes.Light, Color = MilestoneRow.LIGHT, TakesTaps = false });
        return band;
    }

    protected void TapEnds(Node over)
    {
        var tap = new Node("tap", over).Fill();
        tap.Add(new Image { Color = Color.Clear });
        tap.Add(new SButton { ShowsStates = false }).OnClick(End);
    }

    protected static Color KitOf(Player player) => JerseyOf(player);

    protected static Color SkinOf(Player player) => AvatarArt.Tone(player.profile.getCustomAvatar().skinColor);

    protected static VornColor JerseyOf(Player player) => ClubColours.Shown(player.team) ?? VornColor.JERSEY_UNASSIGNED;

    /// <summary>A portrait that fills a square.</summary>
    protected static CustomAvatarPrefab Portrait(Node parent, Player player, float size, AvatarMood mood)
    {
        var portrait = PortraitTemplate.Build();
        portrait.name = "face";
        portrait.SetParent(parent, keepPlace: false);
        (portrait.Anchor, portrait.Position, portrait.Scale) = (new(.5f), default, new(size / 100));
        var face = portrait.Get<CustomAvatarPrefab>()!;
        face.Initialise(player.profile.getCustomAvatar(), JerseyOf(player), player.age, AvatarLook.Of(mood));
        return face;
    }

    /// <summary>A man who stands on the foot of a card.</summary>
    protected static (Node Node, FadeGroup Group) Bust(string name, Node card, Player player, float size, Vector2 at)
    {
        var node = new Node(name, card) { Anchor = default, Pivot = new(.5f, 0), Growth = new(size), Position = at };
        var group = node.Add(new FadeGroup { TakesTaps = false });
        SwayingFace.Of(Portrait(node, player, size, AvatarMood.Happy), size);
        return (node, group);
    }

    protected static Label Say(string name, Node parent, float size, Color colour, string says, bool bold = false) =>
        new Node(name, parent) { Anchor = default, Growth = default }.Write(says, size, colour, Align.UpperLeft, bold: bold);

    /// <summary>A big number with a word behind it, centred on a line below a card's top.</summary>
    protected static void LineUp(Label number, Label word, float middle, float top, float gap, float room)
    {
        float wide = number.TextWidth + gap + word.TextWidth;
        if (wide > room) { word.Size = 12; wide = number.TextWidth + gap + word.TextWidth; }
        float left = middle - wide / 2, n = number.TextWidth;
        const float tall = 28, wordTall = 16;
        (number.Node.Pivot, number.Node.Growth, number.Node.Position) = (new(.5f, .3f), new(n, tall), new(left + n / 2, top - tall * .7f));
        (word.Node.Pivot, word.Node.Growth, word.Node.Position) = (new(0, 1), new(word.TextWidth, wordTall), new(left + n + gap, top - FieldFirstPage.PACE_DROP * (number.Size - word.Size)));
    }
}
