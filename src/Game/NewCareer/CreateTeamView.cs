/*
 * Builds and lays out the page on which a new club gets its crest, colour, name and manager.
 * Created makes the nodes once, and Layout measures and places them again for each size it is
 * given. Taps on a crest or colour go to the scene; ShowCrest and Dress are what mark the choice
 * and change the picture. Layout, the nudge and the scroll bar share fields such as crestIndex,
 * playerSize, peek and hops, so a layout can come in the middle of a motion. The strip and its bar
 * drive each other through scroll.
 */
using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A photo of the new club, with its crest, name and manager, above the crests and colours to pick from. The motion
/// stands in CreateTeamView.Motion.cs, what other pages borrow in CreateTeamView.Drawing.cs.
/// </summary>
public sealed partial class CreateTeamView : PageView
{
    /// <summary>
    /// PickersHeight adds up the rows in the order LayoutPickers walks down them, 177 in all; a row
    /// changed there must change here too. Tuck is the share of a player's width hidden behind his
    /// neighbour.
    /// </summary>
    private const float CardSide = 8, CardTop = 8, CardGap = 10, CardBottom = 10, CardRadius = 14, CardPad = 10,
        CrestTop = 12, CrestMax = 120, PlayerMax = 116, Tuck = 1 / 6f, NameInset = 12, NameGap = 4, NameRow = 42, ManagerRow = 20,
        FieldTop = 2, FieldBox = 38, FieldPad = 12, FieldRadius = 8, FieldHeight = 32, Pencil = 15, PencilGap = 7,
        ManagerHeight = 16, ManagerGap = 4, ManagerPencil = 12, ManagerPencilGap = 5, Caption = 14, CaptionGap = 6, CaptionInset = 2, CaptionRow = 24,
        PillLeft = 9, PillRight = 11, PillGap = 7, Glyph = 10, GlyphSquare = 4, PillReachX = 8, PillReachY = 6,
        Strip = 56, TileGap = 6, StripGap = 10, TileArt = .8f, BarGap = 8, Bar = 3, ThumbMin = 24, Swatch = 30, SwatchGap = 5, SwatchMax = 34,
        PickersHeight = CardPad + CaptionRow + CaptionGap + Strip + BarGap + Bar + BarGap + 2 + Caption + CaptionGap + Swatch + CardPad;
    private const int NameSize = 24, NameMin = 12;
    private const string CrestCaption = "Pick a crest", ColourCaption = "Pick a colour", ManagerLabel = "Manager ·", ManagerPlaceholder = "Your name", ClubPlaceholder = "Club name";

    private static readonly Color CardFill = Color.Hex("#303030"), PillFill = Color.Hex("#3D3E40"), TextMuted = VornColor.TEXT_MUTED.color, TextFaint = VornColor.TEXT_FAINT.color;

    /// <summary>
    /// A soft white disc that fades with the square of the distance, painted once on first use.
    /// Halfway out near is .5 and the alpha .45 * .25, about .11. Being white, it takes on whatever
    /// colour Wear gives the glow.
    /// </summary>
    private static readonly Lazy<Sprite> light = new(() => new(Pixels.Paint(64, 64, (x, y) =>
    {
        float near = MathF.Max(0, 1 - new Vector2(x - 31.5f, y - 31.5f).Length() / 32);
        return Color.White.WithAlpha(.45f * near * near);
    })));

    private readonly BuildTeamQovScene scene;
    private readonly List<TeamName> crests = TeamName.getAllTeamNames();
    /// <summary>
    /// Slot i shows Players[i] and stands i-th from the left.
    /// </summary>
    private readonly Node[] slots = new Node[3];
    /// <summary>
    /// tiles runs parallel to crests and swatches to ClubColours.Row; both are looked up by the
    /// same index.
    /// </summary>
    private readonly List<Image> tiles = [], swatches = [];
    private readonly float[] hops = new float[ClubColours.Row.Length];
    private Node photoCard = null!, pickersCard = null!, nameRow = null!, managerRow = null!, seeAll = null!, seeAllGlyph = null!, strip = null!, stripContent = null!,
        bar = null!, barTrack = null!, barThumb = null!, colours = null!;
    private Image glow = null!, crest = null!, pencil = null!, managerPencil = null!;
    private RichLabel managerLabel = null!, crestCaption = null!, colourCaption = null!, seeAllText = null!;
    private ScrollView scroll = null!;
    /// <summary>
    /// -1 means no crest is chosen yet, and Reveal does nothing then.
    /// </summary>
    private int crestIndex = -1;
    private VornColor? colour;
    /// <summary>
    /// A negative playerSize marks the time before the first layout. peek shifts the tiles to the
    /// left, and swatchWidth must be set before PlaceSwatches runs.
    /// </summary>
    private float playerSize = -1, peek, swatchWidth;

    /// <summary>The two texts that the player types.</summary>
    public TextField teamField = null!, managerField = null!;

    private CreateTeamView(BuildTeamQovScene scene) => this.scene = scene;

    public static CreateTeamView Build(BuildTeamQovScene scene, Node safeArea) => Hang("create_team", safeArea, 0, new CreateTeamView(scene));

    // ---- building ----------------------------------------------------------------------------------

    protected override void Created()
    {
        photoCard = Card("photo");
        // The glow is laid out wider than the card, and the mask cuts it to the card's shape.
        photoCard.Add(new PictureMask { ShowsPicture = true });
        photoCard.Add(new SButton { ShowsStates = false }).OnClick(Nudge);
        // The club's colour lights the wall behind the players.
        glow = Picture("glow", photoCard, light.Value);
        for (int i = 0; i < slots.Length; i++) slots[i] = Rect("player " + i, photoCard);
        // Later siblings are drawn on top, so the middle player stands in front of both others.
        slots[1].MoveLast();
        // The crest hangs on the page and not on the photo card, so the card's mask does not cut
        // it while it is stamped.
        crest = Picture("crest", Node, null);
        crest.KeepAspect = true;
        BuildName();
        BuildManager();
        pickersCard = Card("pickers");
        crestCaption = CaptionText("crest caption", pickersCard, CrestCaption, TextFaint);
        colourCaption = CaptionText("colour caption", pickersCard, ColourCaption, TextFaint);
        BuildPill();
        BuildStrip();
        BuildSwatches();
        Pointer.Pressing += Pressed;
    }

    /// <summary>
    /// The event belongs to Pointer and outlives the page; a handler left on it would keep this
    /// view reachable and go on being called.
    /// </summary>
    protected override void Destroyed() => Pointer.Pressing -= Pressed;

    private Node Card(string name)
    {
        var card = Rect(name, Node);
        card.Add(new RoundedBox { Radius = CardRadius, Color = CardFill, TakesTaps = true });
        return card;
    }

    private static RichLabel CaptionText(string name, Node parent, string words, Color color) => SuperOverDraw.Line(name, parent, words, 12, color, Align.MiddleLeft);

    private void BuildName()
    {
        nameRow = Rect("name", Node);
        nameRow.Add(new RoundedBox { Radius = FieldRadius, Color = Palette.Page, TakesTaps = true });
        teamField = Field(nameRow, "team_name", ClubPlaceholder, NameSize, Color.White);
        // The whole row opens the field, not just the width of its text.
        nameRow.Add(new SButton { ShowsStates = false }).OnClick(teamField.Activate);
        teamField.Selected += () => { touched = true; FinishName(); };
        pencil = Picture("pencil", nameRow, Prefabs.loadSprite("icons/edit"));
    }

    private void BuildManager()
    {
        managerRow = Rect("manager", Node);
        // The clear image draws nothing but gives the row a surface that taps can hit.
        managerRow.Add(new Image { Color = Color.Clear });
        managerLabel = CaptionText("label", managerRow, ManagerLabel, TextFaint);
        managerField = Field(managerRow, "field", ManagerPlaceholder, 12, TextMuted);
        managerRow.Add(new SButton { ShowsStates = false }).OnClick(managerField.Activate);
        managerField.Selected += () => touched = true;
        managerPencil = Picture("pencil", managerRow, Prefabs.loadSprite("icons/edit"));
        managerPencil.Color = TextFaint;
    }

    private static TextField Field(Node row, string name, string placeholder, int size, Color color)
    {
        var node = Rect(name, row);
        node.Add(new Image { Color = Color.Clear });
        // Label and placeholder share size and alignment, so the text does not jump when the first
        // letter replaces the placeholder.
        return node.Add(new TextField { Limit = Names.Longest, Label = Text("text", "", color), Placeholder = Text("placeholder", placeholder, TextFaint) });

        Label Text(string part, string words, Color ink) =>
            Rect(part, node).Fill().Write(words, size, ink, Align.MiddleCentre);
    }

    private void BuildPill()
    {
        seeAll = Rect("see all", pickersCard);
        // The pill is only 24 high, so taps are accepted 6 above and below it and 8 to either
        // side.
        seeAll.Add(new RoundedBox { Radius = CaptionRow / 2, Color = PillFill, TakesTaps = true, TapReach = new(PillReachX, PillReachY, PillReachX, PillReachY) });
        seeAllGlyph = Rect("glyph", seeAll);
        // Four squares in two columns: square 3 lies at 6, 6 and ends at 10, which is the Glyph
        // size.
        for (int i = 0; i < 4; i++)
        {
            var square = Picture("square " + i, seeAllGlyph, null);
            square.Color = TextMuted;
            Place(square.Node, 6 * (i % 2), 6 * (i / 2), GlyphSquare, GlyphSquare);
        }
        seeAllText = CaptionText("words", seeAll, "See all " + crests.Count, TextMuted);
        seeAll.Add(new SButton { FadeSeconds = .05f, Tints = [Color.White, new(.85f, .85f, .85f), Color.White] }).OnClick(OpenAll);
    }

    private void BuildStrip()
    {
        strip = Rect("strip", pickersCard);
        // Turning the wheel is no press, so Pressed does not see it; this makes it count as
        // touching the page.
        strip.Add(new WheelWatch { turned = () => touched = true });
        stripContent = Rect("crests", strip);
        scroll = PageList.Scroll(strip, stripContent, across: true);
        scroll.Sensitivity = 25;
        // Any change of the scroll view repaints the thumb, whether it comes from a swipe, the
        // wheel or a reveal.
        scroll.Changed += PaintBar;
        for (int i = 0; i < crests.Count; i++)
        {
            // A copy for each round. The handler would otherwise share i and report crests.Count
            // for any tile.
            int index = i;
            var tile = Picture("tile " + crests[i].postfix, stripContent, null);
            tile.Color = ChosenLook.Fill(false);
            Pressable(tile, .83f).OnClick(() => scene.onCrestTapped(index));
            // The art takes .8 of the tile: 44.8 wide with 5.6 left free on each side.
            Place(Picture("crest", tile.Node, Prefabs.loadSprite(crests[i].spriteName)).Node, Strip * (1 - TileArt) / 2, Strip * (1 - TileArt) / 2, Strip * TileArt, Strip * TileArt);
            tiles.Add(tile);
        }
        bar = Rect("scroll bar", pickersCard);
        // The clear surface is 19 high around a bar of 3, which makes the bar easier to grab.
        bar.Add(new Image { Color = Color.Clear });
        bar.Add(new BarDrag { view = this });
        barTrack = Rect("track", bar);
        barTrack.Add(new RoundedBox { Radius = Bar / 2, Color = Palette.Track });
        barThumb = Rect("thumb", barTrack);
        barThumb.Add(new RoundedBox { Radius = Bar / 2, Color = Palette.Lit });
    }

    private void BuildSwatches()
    {
        colours = Rect("colours", pickersCard);
        for (int i = 0; i < ClubColours.Row.Length; i++)
        {
            var its = ClubColours.Row[i];
            var swatch = Picture("colour " + i, colours, null);
            swatch.Color = its.color;
            Pressable(swatch, .85f).OnClick(() => scene.onColourTapped(its));
            // The gaps between two swatches belong to them, too.
            var reach = Rect("reach", swatch.Node);
            // Each reach goes 2.5 to the sides and 5 up and down, so neighbours meet in the middle
            // of their gap without overlapping.
            reach.Fill();
            (reach.OffsetMin, reach.OffsetMax) = (new(-SwatchGap / 2, -SwatchGap), new(SwatchGap / 2, SwatchGap));
            reach.Add(new Image { Color = Color.Clear });
            swatches.Add(swatch);
        }
    }

    // ---- layout --------------------------------------------------------------------------------------

    protected override void Layout(float fullWidth, float height)
    {
        // Read before anything is placed, because the new strip width would change the answer.
        bool first = playerSize < 0, seesCrest = first || SeesCrest;
        float width = fullWidth - 2 * CardSide, fixedRows = CrestTop + NameRow + ManagerRow + NameGap;
        // Three players who overlap twice by a sixth take 2.67 widths together. A page width of
        // 304 leaves 288 and gives 108; from about 326 on the cap of 116 holds.
        float player = MathF.Min(width / (3 - 2 * Tuck), PlayerMax);
        // The crest is the part that gives way. With players of 116 the rest needs 399: a height
        // of 579 leaves 180, of which the crest takes 120, and the other 60 is split into 20
        // above, between and below the cards. With 399 or less the crest shrinks to 0.
        float free = height - (player + fixedRows + CardTop + CardGap + PickersHeight + CardBottom);
        float crestSize = Math.Clamp(free, 0, CrestMax), spare = MathF.Max(free - crestSize, 0) / 3;
        float cardTop = spare + CardTop, cardHeight = player + crestSize + fixedRows, nameTop = cardTop + CrestTop + crestSize;
        Place(photoCard, CardSide, cardTop, width, cardHeight);
        // A circle 1.24 card widths across, centred behind the players a little above half their
        // height.
        Place(glow.Node, width / 2 - width * .62f, cardHeight - player * .55f - width * .62f, width * 1.24f, width * 1.24f);
        // Scale and turn are carried over the placing, so a stamp under way keeps its pose.
        var (scale, turn) = (crest.Node.Scale, crest.Node.Turn);
        Place(crest.Node, CardSide + width / 2 - crestSize / 2, cardTop + CrestTop, crestSize, crestSize);
        (crest.Node.Scale, crest.Node.Turn) = (scale, turn);
        Place(nameRow, CardSide + NameInset, nameTop + FieldTop, width - 2 * NameInset, FieldBox);
        FitName();
        Place(managerRow, CardSide + NameInset, nameTop + NameRow, width - 2 * NameInset, ManagerRow);
        FitManager();
        // The outer two stand half behind the one in the middle.
        for (int i = 0; i < slots.Length; i++) Place(slots[i], width / 2 - player / 2 + (i - 1) * player * (1 - Tuck), cardHeight - player, player, player);
        // Portraits are built for one size, so a real change means dressing again, without the
        // rise. The first layout passes this test because playerSize is still -1.
        if (MathF.Abs(player - playerSize) > .5f)
        {
            playerSize = player;
            if (colour != null) Wear(colour, animate: false);
        }
        Place(pickersCard, CardSide, cardTop + cardHeight + CardGap + spare, width, PickersHeight);
        LayoutPickers(width);
        // Whoever looks at other crests goes on there.
        if (seesCrest) Reveal(animate: false, centre: first);
        PaintBar();
    }

    private void LayoutPickers(float width)
    {
        const float left = CardPad + CaptionInset;
        // The pill grows with its measured words: 9 + 10 + 7 before them and 11 after, 37 in all.
        float y = CardPad, words = seeAllText.TextWidth, pill = PillLeft + Glyph + PillGap + words + PillRight;
        Place(crestCaption.Node, left, y + (CaptionRow - Caption) / 2, width - 2 * left, Caption);
        Place(seeAll, width - left - pill, y, pill, CaptionRow);
        Place(seeAllGlyph, PillLeft, (CaptionRow - Glyph) / 2, Glyph, Glyph);
        Place(seeAllText.Node, PillLeft + Glyph + PillGap, (CaptionRow - Caption) / 2, words, Caption);
        y += CaptionRow + CaptionGap;
        Place(strip, 0, y, width, Strip);
        // The offset is put back after the content is resized, so the strip stays where the player
        // left it.
        float offset = scroll.Offset;
        // Ten tiles take 10 * 62 - 6 + 20 = 634: the gap after the last tile is dropped and the
        // margin added at both ends.
        stripContent.PlaceFromCorner(0, 0, tiles.Count * (Strip + TileGap) - TileGap + 2 * StripGap, Strip);
        scroll.Offset = offset;
        PlaceTiles();
        y += Strip;
        Place(bar, left, y, width - 2 * left, 2 * BarGap + Bar);
        Place(barTrack, 0, BarGap, width - 2 * left, Bar);
        y += 2 * BarGap + Bar + 2;
        Place(colourCaption.Node, left, y, width - 2 * left, Caption);
        y += Caption + CaptionGap;
        int n = swatches.Count;
        // Swatches share what the gaps leave, up to 34 each. Ten of them in a width of 374 get
        // (374 - 20 - 45) / 10 = 30.9; when the cap holds, the row is centred.
        swatchWidth = MathF.Min((width - 2 * CardPad - SwatchGap * (n - 1)) / n, SwatchMax);
        float row = swatchWidth * n + SwatchGap * (n - 1);
        Place(colours, (width - row) / 2, y, row, Swatch);
        PlaceSwatches();
    }

    private void PlaceTiles() { for (int i = 0; i < tiles.Count; i++) Place(tiles[i].Node, StripGap + (Strip + TileGap) * i - peek, 0, Strip, Strip); }

    /// <summary>
    /// y runs downwards, so a positive hop lifts the swatch.
    /// </summary>
    private void PlaceSwatches() { for (int i = 0; i < swatches.Count; i++) Place(swatches[i].Node, (swatchWidth + SwatchGap) * i, -hops[i], swatchWidth, Swatch); }

    /// <summary>Keeps the name and its pencil together in the middle; a long name is set smaller.</summary>
    public void FitName()
    {
        // The pencil, its gap, the padding and 4 of slack for the field are set aside: a row of
        // 350 leaves 300 for the text.
        float row = nameRow.Width, room = row - 2 * FieldPad - Pencil - PencilGap - 4;
        var measured = Measured(teamField);
        // Steps down from 24 until the text fits or 12 is reached. Without the check on room, a
        // row not yet laid out would force the smallest size.
        int size = NameSize;
        while (room > 0 && size > NameMin && measured.WidthAtSize(size) > room) size = TextSize.StepBelow(size);
        teamField.Label!.Size = size;
        ((Label)teamField.Placeholder!).Size = size;
        float field = MathF.Min(measured.TextWidth, room) + 4, x = (row - field - PencilGap - Pencil) / 2;
        Place(teamField.Node, x, (FieldBox - FieldHeight) / 2, field, FieldHeight);
        // The nudge may be wiggling the pencil while typing refits the name, so its pose is
        // carried over.
        var (grown, turn) = (pencil.Node.Scale, pencil.Node.Turn);
        Place(pencil.Node, x + field + PencilGap, (FieldBox - Pencil) / 2, Pencil, Pencil);
        (pencil.Node.Scale, pencil.Node.Turn) = (grown, turn);
    }

    public void FitManager()
    {
        float row = managerRow.Width, label = MathF.Ceiling(managerLabel.TextWidth);
        // Unlike the club's name this text keeps its size; only its field is capped at the room
        // left, which is held at 0 or more.
        float room = MathF.Max(row - label - ManagerGap - ManagerPencilGap - ManagerPencil - 4, 0), field = MathF.Min(Measured(managerField).TextWidth, room) + 4;
        float x = (row - label - ManagerGap - field - ManagerPencilGap - ManagerPencil) / 2;
        Place(managerLabel.Node, x, 2, label, ManagerHeight);
        Place(managerField.Node, x + label + ManagerGap, 2, field, ManagerHeight);
        Place(managerPencil.Node, x + label + ManagerGap + field + ManagerPencilGap, (ManagerRow - ManagerPencil) / 2, ManagerPencil, ManagerPencil);
    }

    /// <summary>
    /// An empty field is measured by its placeholder, so the pencil stands beside whatever is
    /// visible.
    /// </summary>
    private static TextGraphic Measured(TextField field) => field.Text.Length > 0 ? field.Label! : (Label)field.Placeholder!;

    // ---- the scroll bar --------------------------------------------------------------------------------

    private void PaintBar()
    {
        float track = barTrack.Width, window = strip.Width, row = stripContent.Width;
        // Nothing to show before the first layout, and a row of 0 would divide by zero.
        if (track <= 0 || row <= 0) return;
        // The thumb is to the track as the window is to the row: a track of 350, a window of 374
        // and a row of 634 give 206. It stays between 24 and the full track.
        float thumb = MathF.Min(track, MathF.Max(ThumbMin, track * window / row));
        // Position 1 is the left end of the strip, hence the reversal.
        Place(barThumb, (track - thumb) * (1 - scroll.Position), 0, thumb, Bar);
    }

    private void Seek(PointerEvent e)
    {
        if (e.PointIn(barTrack) is not { } point) return;
        // A reveal still running would pull the strip back from under the finger.
        reveal?.Stop();
        float free = MathF.Max(barTrack.Width - barThumb.Width, 1);
        // The inverse of PaintBar: the thumb's middle goes to the pointer. free is at least 1, so
        // a thumb that fills its track does not divide by zero.
        scroll.Position = 1 - (point.X - barTrack.Rect.x - barThumb.Width / 2) / free;
        PaintBar();
    }

    /// <summary>
    /// Pressing already seeks, so a tap on the bar jumps there and the start and end of a drag have
    /// nothing to add.
    /// </summary>
    private sealed class BarDrag : Component, IPressed, IMayDrag, IDragged
    {
        public CreateTeamView view = null!;

        public void PointerDown(PointerEvent e) => view.Seek(e);
        /// <summary>
        /// No threshold, so the thumb follows from the first movement.
        /// </summary>
        public void DragMayFollow(PointerEvent e) => e.DragThreshold = 0;
        public void DragBegan(PointerEvent e) { }
        public void Dragged(PointerEvent e) => view.Seek(e);
        public void DragEnded(PointerEvent e) { }
    }

    private sealed class WheelWatch : Component, IWheelTurned
    {
        public Action turned = () => { };

        public void WheelTurned(PointerEvent e) => turned();
    }
}
