/*
 * Lays out the page on which a player and one of four skills are chosen for coaching, drawn afresh
 * from a few fields at each build. Edit sets the player, his focus and a clean start, then goes to
 * the page; BuildAssignment measures the texts, shares out the height and places the card, rings,
 * level bar and faces. A tap on a ring or a face only changes selected or focus and calls Rebuild.
 * The choice reaches the career when forward runs Model.Assign, then Save and Go(Home).
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// One player and the skill that he is to be coached in. His card is in TrainingScene.FocusCard.cs.
public sealed partial class TrainingScene
{
    private const float Side = 10, LineTall = 16.3f, FaceWide = 66, FaceTall = 80, FaceGap = 6;
    private static readonly Color SegmentOff = Palette.Quiet, NoticeFill = Color.Hex("#51422E");

    /// <summary>
    /// Null while no such list is built. KeepFocusScroll moves their offsets into the two numbers
    /// below, and the next build sets them again.
    /// </summary>
    private ScrollView? focusScroll, pickScroll;
    private float focusScrolled, pickScrolled;

    /// <summary>What the last picture of this view showed: the next one moves from there.</summary>
    private (Player Player, int Focus)? shown;

    /// <summary>
    /// With shown at null, the first picture neither slides the face nor pops a ring.
    /// </summary>
    private void Edit(Player player)
    {
        (selected, pickScrolled, shown) = (player, 0, null);
        // A player in coaching opens on the focus he already has, another on his default.
        focus = PlaceOf(player)?.trainingIndex ?? DefaultFocus(player);
        Go(Assignment);
    }

    /// <summary>The first skill of his own trade that still can grow.</summary>
    public static int DefaultFocus(Player player)
    {
        // The search starts in his own trade and wraps into the other: a bowler is tried in the
        // order 2, 3, 0, 1, the rest in 0, 1, 2, 3.
        int start = FirstRing(player);
        for (int i = 0; i < 4; i++)
            if ((start + i) % 4 is var skill && Training.Rating(player, skill) < Skill.Highest && Training.Coachable(player, skill)) return skill;
        // No skill can grow, so the result alone does not prove that it can be coached.
        return start;
    }

    /// <summary>
    /// Only BOWLER starts at skill 2; an all-rounder counts as a batter here.
    /// </summary>
    private static int FirstRing(Player player) => player.role == PlayerRole.BOWLER ? 2 : 0;

    /// <summary>
    /// Must run while the lists still stand. Clearing both fields keeps a second call from
    /// overwriting the offsets with those of a dead list.
    /// </summary>
    private void KeepFocusScroll()
    {
        if (focusScroll != null) focusScrolled = focusScroll.Offset;
        if (pickScroll != null) pickScrolled = pickScroll.Offset;
        focusScroll = pickScroll = null;
    }

    private void BuildAssignment(float w, float h)
    {
        // Without a choice the first of the squad is taken; with an empty squad nothing is built.
        selected ??= GameManager.currentGame.playerTeam.players.FirstOrDefault();
        if (selected is not { } player) return;
        var slot = PlaceOf(player);
        // A player who already holds a place can change his focus even when all places are filled.
        bool running = Model.Running() != null, placeable = slot != null || Model.hasEmptyCoachingPlace();
        int rating = Training.Rating(player, focus);
        bool maxed = rating >= Skill.Highest;

        var window = new Node("focus page", root).Fill();
        var page = new Node("focus", window).PlaceFromCorner(0, 0, w, h);
        focusScroll = PageList.Scroll(window, page);

        float cw = w - 2 * Side;
        string message = FocusMessage(player, slot, running, maxed), notice = placeable ? "" : FullNotice(Model.getTrainingLevel());
        // The notice has 8 at either side and 7 above and below its words, hence cw - 16 and 14.
        // These must match the box at the end.
        float messageTall = TallOf(page, message, cw, 6), noticeTall = TallOf(page, notice, cw - 16, 14);
        float noticeRoom = notice.Length > 0 ? noticeTall + 10 : 0;
        var others = slot == null ? CanBeAdded() : [];
        // Room for the faces: none if he has a place, 31 + 16.3 + 10 = 57.3 for the one line that
        // nobody is left, or 31 + 80 + 10 = 121 for the row.
        float faces = slot != null ? 0 : others.Count == 0 ? 57.3f : 31 + FaceTall + 10;
        // Built before the card that will hold it, because its height is needed for the sums
        // below.
        var strip = BuildStrip(page, player, cw);
        float stripTall = strip == null ? 0 : strip.Height + 5;
        // The rings take 90 and the level bar 51 more, so 141 unless the skill is at its highest.
        // The 30 is the card's 10 above and 12 below, plus 8 under it.
        float all = (maxed ? 90 : 141) + messageTall + CardInfoHeight(player, cw, slot != null) + 30 + faces;
        // The portrait takes what is left, within 56 to 104, and the margins share the rest. With
        // h 700, no notice and all 560, hero is 124 cut to 104 and margin (700 - 560 - 104) / 2 =
        // 18. The strip is left out of hero, so opening a badge does not shrink the face.
        float hero = Math.Clamp(h - noticeRoom - all - 16, 56, 104), margin = MathF.Max(8, (h - noticeRoom - all - hero - stripTall) / 2);
        page.Height = MathF.Max(h, stripTall + all + hero + 2 * margin + noticeRoom);
        focusScroll.Offset = focusScrolled;

        float card = BuildCard(page, player, margin, cw, hero, slot != null, running, strip);
        // Glides by the distance from the present offset to the card's lower edge: an edge at 820
        // with h 700 and offset 0 gives 828 - 700 = 128.
        if (strip != null && revealStrip) ScrollLook.GlideOn(focusScroll, MathF.Min(margin + card + 8, page.Height) - h - focusScroll.Offset);
        // Cleared at once, or each later rebuild would glide again.
        revealStrip = false;
        float y = margin + card + 8;
        BuildSkillRings(page, player, y, cw, running);
        y += 90;
        if (!maxed)
        {
            int needed = Training.Required(rating), progress = Training.Progress(player, focus);
            var bar = Place(new Node("skill level", page), Side, y + 10, cw, 20);
            LevelBar.Build(bar, 0, cw, 20, 18, rating, needed, Math.Min(needed, progress), barHeight: 10, gap: 3, SegmentOff);
            // Progress is capped at needed, so the remainder can't be negative: 7 of 10 leaves 3,
            // and 12 of 10 leaves 0.
            int left = needed - Math.Min(needed, progress);
            var points = Line("points line", page, Markup.Colored($"{NumberWords.Capital(NumberWords.Count(left, "more point", "more points"))} to {rating + 1}", Muted)
                + " · up to two after every match", 12, VornColor.TEXT_FAINT, Align.MiddleCentre);
            points.Markup = true;
            if (points.TextWidth > cw) points.Size = 10;
            Place(points.Node, Side, y + 36, cw, 15);
            y += 51;
        }
        if (message.Length > 0) Place(Label("focus message", page, message, 12, Muted, Align.UpperCentre).Node, Side, y + 6, cw, messageTall - 6);
        y += messageTall;
        if (slot == null) BuildFaces(page, player, others, y, w);
        if (notice.Length > 0)
        {
            // Hangs from the page's lower edge and not from y, in the space kept by noticeRoom.
            var box = Fill("places full notice", page, NoticeFill, Side, page.Height - 10 - noticeTall, cw, noticeTall).Node;
            Place(Label("words", box, notice, 12, VornColor.CREAM, Align.UpperLeft).Node, 8, 7, cw - 16, noticeTall - 14);
        }

        forwardLabel = slot != null ? "Save focus" : "Start training";
        forward = () =>
        {
            // A refusal leaves the page as it is, with nothing saved.
            if (!Model.Assign(player, focus)) return;
            Save();
            Go(Home);
        };
        // For a player without a place the last test compares null with focus and so passes; one
        // with a place must pick a different skill.
        forwardEnabled = !running && placeable && !maxed && slot?.trainingIndex != focus;
        // Must stay last: the card and the rings compare themselves with the previous picture
        // while they are built.
        shown = (player, focus);
    }

    /// <summary>Why he can't have this focus now.</summary>
    private string FocusMessage(Player player, PlayerTrainingSlot? slot, bool running, bool maxed) =>
        running ? "Finish this session before changing focus."
        : maxed ? $"{Training.SkillNames[focus]} is at its maximum. Choose another skill."
        : Model.Current(player) is { status: TrainingSession.Done } && slot?.trainingIndex != focus ? "New focus starts after the next match." : "";

    private static string FullNotice(int places) =>
        (places == 1 ? "The only place is filled. Free it" : $"All {NumberWords.Of(places)} places are filled. Free a place") + " or upgrade the centre.";

    /// <summary>
    /// Measures with a throwaway label and rounds to whole lines: a height of 31 is 1.9 lines, so 2
    /// × 16.3 plus around. Empty words give 0 without around, so a missing text takes no room.
    /// </summary>
    private static float TallOf(Node page, string words, float width, float around)
    {
        if (words.Length == 0) return 0;
        var label = Label("measure", page, words, 12, Color.Clear, Align.UpperLeft);
        float lines = MathF.Max(1, MathF.Round(label.HeightAt(width) / LineTall));
        label.Node.Destroy();
        return lines * LineTall + around;
    }

    // ---- the four skills --------------------------------------------------------------------------------

    private void BuildSkillRings(Node page, Player player, float top, float cw, bool running)
    {
        int start = FirstRing(player);
        // Two halves with one gap of 6, four rings with three. With cw 338, rw is 80 and the third
        // ring starts at 182, just left of the second heading at 184.
        float half = (cw - 6) / 2, rw = (cw - 18) / 4;
        for (int i = 0; i < 2; i++)
        {
            // True for the first heading of a bowler and the second of anyone else, in step with
            // the order of the rings below.
            bool bowling = (start == 2) == (i == 0);
            float x = 12 + (half + 6) * i;
            Picture("trade", page, Prefabs.loadSprite(bowling ? "player_icons/bowl" : "player_icons/bat"), x, top + .5f, 14);
            Words("trade name", page, bowling ? "Bowling" : "Batting", 12, Muted, Align.MiddleLeft, x + 19, top, half - 21, 15);
        }
        for (int i = 0; i < 4; i++) SkillRing(page, player, (start + i) % 4, (rw + 6) * i + Side, top + 20, rw, running);
    }

    private void SkillRing(Node page, Player player, int skill, float x, float y, float rw, bool running)
    {
        bool chosen = skill == focus;
        var fill = Fill("skill ring " + Training.SkillNames[skill], page, ChosenLook.Fill(chosen), x, y, rw, 70);
        fill.TakesTaps = true;
        // All rings are locked during a session; otherwise each needs room to grow and a skill
        // that he can be coached in.
        var button = fill.Node.Add(new SButton { Interactable = !running && Training.Rating(player, skill) < Skill.Highest && Training.Coachable(player, skill) });
        button.OnClick(() => { if (focus != skill) { focus = skill; Rebuild(); } });
        Gauge("rating", fill.Node, Training.Rating(player, skill), (rw - 40) / 2, 7, 40);
        var name = Words("skill", fill.Node, Training.SkillNames[skill], 10, Color.White, Align.MiddleCentre, 0, 52, rw, 12);
        YouthAcademyUIFactory.FitLine(name, rw + 2);
        ChosenLook.Paint(fill, chosen, name);
        // Pops only when the same player's focus has changed, not on the first picture or after a
        // change of player.
        if (chosen && shown is { } before && before.Player == player && before.Focus != focus) button.Run(Pop(fill.Node));
    }

    // ---- who else could be coached --------------------------------------------------------------------

    private void BuildFaces(Node page, Player player, List<Player> others, float y, float w)
    {
        Words("pick a player", page, "Pick a player", 12, Muted, Align.MiddleLeft, Side, y + 10, w - 2 * Side, 15);
        if (others.Count == 0)
        {
            Words("nobody", page, "Everyone is already in coaching.", 12, VornColor.TEXT_FAINT, Align.MiddleLeft, Side, y + 31, w - 2 * Side, LineTall);
            return;
        }
        var window = new Node("player faces", page).PlaceFromCorner(Side, y + 31, w - Side, FaceTall);
        // The last face has no gap after it but the side margin: three faces need 72 × 3 - 6 + 10
        // = 220.
        var faces = new Node("faces", window).PlaceFromCorner(0, 0, (FaceWide + FaceGap) * others.Count - FaceGap + Side, FaceTall);
        pickScroll = PageList.Scroll(window, faces, across: true);
        for (int i = 0; i < others.Count; i++) PlayerFace(faces, others[i], (FaceWide + FaceGap) * i, others[i] == player);
        pickScroll.Offset = pickScrolled;
    }

    private void PlayerFace(Node faces, Player player, float x, bool chosen)
    {
        var fill = Fill("player face " + player.name, faces, ChosenLook.Fill(chosen), x, 0, FaceWide, FaceTall);
        fill.TakesTaps = true;
        var window = Place(new Node("face window", fill.Node), 0, 4, FaceWide, 54);
        // The face reaches from -5 to 57 in a window 54 tall, so its top and bottom must be cut.
        window.Add<RectClip>();
        Avatar("face", window, player, player.team, 2, -5, 62, AvatarMood.None);
        Gauge("rating", fill.Node, player.getOVR(), 39, 40, 24);
        var name = Words("name", fill.Node, "", 10, Color.White, Align.MiddleCentre, 2, 63, 62, 13);
        NameFit.Fit(name, player.getShortName(), PlayerMarks.MarkFor(player), 62, 10);
        ChosenLook.Paint(fill, chosen, name);
        fill.Node.Add(new SButton()).OnClick(() =>
        {
            if (selected == player) return;
            (selected, focus) = (player, DefaultFocus(player));
            // The open trait belongs to the player who is being left.
            AttributeStrip.Close();
            Rebuild();
        });
    }
}
