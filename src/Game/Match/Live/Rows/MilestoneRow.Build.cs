/*
 * Builds the nodes of a milestone in one of two layouts. Build grows the hero out of his own
 * avatar on one row, with a badge for the number, and has Aside note the texts that make way.
 * BuildStage covers two rows with a larger figure and three lines of text. Both set size and stage
 * before they call Him, which puts the portrait and the arms into a clipped window on that stage.
 * The fields set here are what the rest of the class has to work with.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class MilestoneRow
{
    private const float HERO_LINE = 32, NAME_LINE = 16, BODY_LINE = 14, LINE_GAP = 1;

    private Node stage = null!, body = null!;
    /// <summary>
    /// The band is missing on one row when the hero is theirs or the row has no fill. The words
    /// belong to the staged layout.
    /// </summary>
    private Node? band, words;
    private CustomAvatarPrefab face = null!;
    private SwayingFace swaying = null!;
    private MilestoneArms arms = null!;
    private Image? badge, ring;
    private Label? hero, nameText, took;
    private FadeGroup? himGroup;
    /// <summary>
    /// Where the words rest, kept so that they can be moved from there.
    /// </summary>
    private Vector2 wordsAt;
    /// <summary>
    /// The edge of the hero's square in the layer's units, at his full size.
    /// </summary>
    private float size;

    public Node Stage => stage;
    public MilestoneArms Arms => arms;
    public CustomAvatarPrefab Face => face;
    public Image? Badge => badge;

    /// <summary>The lines of a staged hundred.</summary>
    public Node? Words => words;
    public Label? Hero => hero;
    public Label? Took => took;

    /// <summary>On one row: the names slide aside, and the hero grows out of his own face.</summary>
    private void Build(int k, FieldFirstPage.RowParts parts, MilestoneArt.PoseArt pose, string number)
    {
        (band, words, himGroup) = (null, null, null);
        var own = parts.card.customAvatar!.Node;
        // Counted from the layer's lower left corner, as Place expects it.
        var middle = own.PointIn(layer, own.Rect.Centre) - layer.Rect.Min;
        // The avatar's width in the layer's units, taking its node as 100 wide. The lower bound
        // keeps a layer scaled to 0 from dividing by zero.
        float across = own.WorldScale.X * 100 / MathF.Max(layer.WorldScale.X, 1e-6f);
        size = (float)MilestoneMoment.GROW * across;
        if (!theirs && parts.fill is { } fill)
        {
            Warm(fill);
            band = Sweeping(InLayer(fill.Node));
        }
        // The lower left corner is that of the avatar, and the extra size goes up and to the
        // right.
        stage = Place("stage", layer, new(middle.X - across / 2, middle.Y - across / 2, size, size));
        TapEnds(stage);
        Him(pose);

        var colour = theirs ? Color.White : GOLD;
        // The ring is made before the badge and so lies beneath it.
        ring = OnCorner("ring", MilestoneShapes.Ring, colour);
        badge = OnCorner("badge", MilestoneShapes.Disc, colour);
        // Three digits are drawn at .8 to fit the disc: "100" shrinks, "50" doesn't.
        new Node("number", badge.Node) { Scale = new(number.Length >= 3 ? .8f : 1) }.Fill()
            .Write(number, 10, INK, Align.MiddleCentre, bold: true);
        Give(own);
        Give(parts.ring);
        // The top row has a tab above it in place of another row.
        if (page.RowAbove(k) < 0) GiveTab(k == 2 ? page.bowlingTab : page.battingTab);
        Aside(k, parts, own: true);
        if (page.RowAbove(k) is >= 0 and var above && page.Parts(above) is { } upper) Aside(above, upper, own: false);
        runs = parts.runs;
        if (runs != null) runsWas = runs.Color;
    }

    /// <summary>
    /// Notes in moved where the name, form and line stand and how they are scaled, before anything
    /// shifts them. With a card 300 wide and a line at 40 that needs 200, room is 300 - 4 - 40 -
    /// 200 = 56; if that is less than SHIFT, the form is given up. Row 2, or a row without a line,
    /// counts as having endless room.
    /// </summary>
    private void Aside(int k, FieldFirstPage.RowParts parts, bool own)
    {
        // Where the runs have no room to move into, they stay, and the form gives way to the name.
        float room = k == 2 || parts.line == null ? float.MaxValue : MathF.Max(0, parts.card.Node.Width - 4 - parts.line.X - Layout.PreferredWidth(parts.line));
        if (room < MilestoneMoment.SHIFT) Give(parts.form);
        foreach (var part in new[] { parts.name, parts.form, parts.line })
            if (part != null) moved.Add(new(part, part.Position, part.Scale, own && part == parts.line, part == parts.line ? room : float.MaxValue));
        page.NameRoom(k, (float)MilestoneMoment.SHIFT);
        narrowed.Add(k);
    }

    private Image OnCorner(string name, Sprite sprite, Color colour) =>
        new Node(name, stage) { Anchor = new(0, 1), Growth = new((float)MilestoneMoment.BADGE), Position = new(3, -11) }
            .Add(new Image { Sprite = sprite, Color = colour, TakesTaps = false });

    private Node Sweeping(Rect over)
    {
        var window = Place("light", layer, over);
        window.Add<RectClip>();
        // Returns the light, which moves, and not the window that clips it to the row.
        return Light(window, over);
    }

    private void Him(MilestoneArt.PoseArt pose)
    {
        // What sinks below the row isn't seen; above it there is room for his arms.
        var window = new Node("window", stage).Fill(-size, 0, -size, -2 * size);
        window.Add<RectClip>();
        // Stands on the window's foot at its middle. The window reaches equally far to both sides,
        // so the body covers the stage exactly.
        body = new("player", window) { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Growth = new(size), Position = default };
        happy = false;
        face = Portrait(body, player, size, AvatarMood.Focused);
        swaying = SwayingFace.Of(face, size);
        // Made after the face so that the arms lie over it. It needs the art to be loaded.
        arms = MilestoneArms.Build(body, size, art!, pose, KitOf(player), SkinOf(player));
    }

    /// <summary>A hundred over both rows: the hero, his number, his name, and how long he took.</summary>
    private void BuildStage(FieldFirstPage.RowParts parts, FieldFirstPage.RowParts other, int[] taken, MilestoneArt.PoseArt pose, string number, int balls)
    {
        // Both rows must have a fill.
        Rect over = Both(InLayer(parts.fill!.Node), InLayer(other.fill!.Node));
        Warm(parts.fill);
        Warm(other.fill);
        band = Sweeping(over);
        Give(parts.card.Node);
        Give(other.card.Node);
        foreach (int row in taken) Give(page.RowRect(row)?.Child(FieldFirstPage.DIVIDER_NAME));
        GiveTab(page.battingTab);

        float right = MathF.Min(InLayer(parts.card.Node).Right, InLayer(other.card.Node).Right);
        // Judged by the full measures. If they leave the words less than STAGE_ROOM, then face,
        // inset and gap all take their tight values.
        bool tight = right - (over.x + (float)(MilestoneMoment.STAGE_INSET + MilestoneMoment.STAGE_FACE + MilestoneMoment.STAGE_GAP)) < MilestoneMoment.STAGE_ROOM;
        size = (float)(tight ? MilestoneMoment.TIGHT_FACE : MilestoneMoment.STAGE_FACE);
        TapEnds(Place("card", layer, over with { width = right - over.x }));
        stage = Place("stage", layer, new(over.x + (float)(tight ? MilestoneMoment.TIGHT_INSET : MilestoneMoment.STAGE_INSET), over.y, size, size));
        // Fades face and arms as one.
        himGroup = stage.Add(new FadeGroup { TakesTaps = false });
        Him(pose);

        float from = stage.X + size + (float)(tight ? MilestoneMoment.TIGHT_GAP : MilestoneMoment.STAGE_GAP), room = right - from;
        words = Place("words", layer, new(from, over.y, room, over.height));
        wordsAt = words.Position;
        // Centres the block of lines. With balls it is 32 + 1 + 16 + 1 + 14 = 64 tall, so in 100
        // its top is at 82, the lines stand at 50, 33 and 18, and 18 stays free above and below.
        float tall = HERO_LINE + LINE_GAP + NAME_LINE + (balls >= 1 ? LINE_GAP + BODY_LINE : 0), top = (over.height + tall) / 2;
        hero = Line("number", top - HERO_LINE, HERO_LINE, 30, GOLD, room);
        (hero.Bold, hero.Text) = (true, number);
        // Bold and text are set before this, as both change the width. At size 30, a text 75 wide
        // in a room of 60 goes down to 24.
        if (!NameFit.Fits(hero, room)) hero.Size = MathF.Floor(hero.Size * room / hero.TextWidth);
        nameText = Line("name", top - HERO_LINE - LINE_GAP - NAME_LINE, NAME_LINE, 14, Color.White, room);
        NameFit.Fit(nameText, player, room, 14);
        // Made even without a count of balls, then empty and 0 tall.
        took = Line("took", top - tall, balls >= 1 ? BODY_LINE : 0, 12, VornColor.TEXT_MUTED, room);
        if (balls < 1) return;
        took.Text = $"off {balls} balls";
        // Drops the "off" when the longer text has no room.
        if (!NameFit.Fits(took, room)) took.Text = $"{balls} balls";
    }

    /// <summary>
    /// The pivot is at .3 of the height and the position is raised by as much, so the box still
    /// stands on bottom. The words node must exist before this is called.
    /// </summary>
    private Label Line(string name, float bottom, float tall, float size, Color colour, float room) =>
        new Node(name, words) { Anchor = default, Pivot = new(0, .3f), Growth = new(room, tall), Position = new(0, bottom + tall * .3f) }
            .Write("", size, colour);
}
