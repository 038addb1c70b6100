/*
 * Lays out a panel over the page in one of two forms: the result of one session, or the list of
 * earlier ones. Result and History open the popup and hand MakePanel a callback, Tell or List,
 * that stacks the blocks from top to bottom. The blocks share the cursor y: Begin sets it, each
 * block moves it on, and Finish uses it to place the button and size the panel. Begin must
 * therefore come first and Finish last. LevelBar draws the segmented bar between two ratings and
 * keeps no state.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>What a session brought, or what the last ones did: blocks below each other on one panel, with one button.</summary>
public sealed class TrainingPopup : Overlay
{
    private const float PanelInset = 14, Pad = 14, Gap = 10, Face = 64, Ball = 22, BallGap = 6, LevelHeight = 32, RowHeight = 36;
    public static readonly Color BallDark = Color.Hex("#323232");
    private static readonly Color Rule = Palette.Cell;

    private Node panel = null!;
    private Button wayOut = null!;
    /// <summary>
    /// The panel's width, what is left of it between the pads, and the y at which the next block
    /// begins. Begin sets all three.
    /// </summary>
    private float width, inner, y;

    /// <summary>
    /// Finish sets this button, so a layout has to run to its end before the way out can be used.
    /// </summary>
    public override Button AndroidBackWayOut() => wayOut;

    public static string Grade(int amount) => amount switch { 2 => "Great training", 1 => "Good training", _ => "Poor training" };

    public static string Points(int amount) => utils.countOf(amount, "point");

    public static TrainingPopup Result(Node host, TrainingSession session, Team team, Action onDone)
    {
        var popup = Open(host, "training_result");
        popup.MakePanel(() => popup.Tell(session, team, onDone));
        return popup;
    }

    private void Tell(TrainingSession session, Team team, Action onDone)
    {
        Begin();
        string skill = Training.SkillNames[session.focus], points = "+" + Points(session.amount);
        // A risen rating takes precedence over the grade in both the heading and the line below.
        bool rose = session.before < session.after;
        Avatar("face", panel, session.player, team, (width - Face) / 2, Take(Face), Face, session.amount > 0 ? AvatarMood.Happy : AvatarMood.None);
        Heading(rose ? $"{skill} {session.after}!" : session.amount == 2 ? "Great training!" : Grade(session.amount), session.amount >= 1 ? Won : Lost);
        Balls(session.deliveries);
        Line(rose ? $"{points} · {skill} {session.before} → {session.after}" : session.amount < 1 ? "No points this time" : $"{points} for {skill}");
        Level(session.after, session.progress, skill);
        Finish("done_button", onDone);
    }

    /// <param name="history">Oldest first.</param>
    public static TrainingPopup History(Node host, Player player, int focus, List<TrainingSessionRecord> history, Action onClose)
    {
        var popup = Open(host, "training_history");
        popup.MakePanel(() => popup.List(player, focus, history, onClose));
        return popup;
    }

    private void List(Player player, int focus, List<TrainingSessionRecord> history, Action onClose)
    {
        Begin();
        Heading("Training history", Won);
        // Takes back 4 of the 10 that the heading left, so that the name stands closer to it.
        y -= 4;
        Line($"{player.name} · {Training.SkillNames[focus]}");
        // The card is placed at the present y before Take moves the cursor, because the argument
        // is worked out first.
        if (history.Count == 0)
            Take(EmptyListCard.ShowAt(panel, Pad, y, inner, "main_menu_training", "No sessions yet", "The coach trains him after the next match.").Height);
        // The history comes oldest first and is shown newest first.
        foreach (var entry in Enumerable.Reverse(history)) Session(entry, focus);
        // Rows move y by their bare height. This adds the gap before the button, which Take has
        // already added for the empty card.
        if (history.Count > 0) y += Gap;
        Finish("close_button", onClose);
    }

    private static TrainingPopup Open(Node host, string name)
    {
        // The dimming image and the popup sit on one node that fills the host, so both go when
        // that node is destroyed.
        var node = new Node(name, host).Fill();
        node.Add(new Image { Color = Dim });
        return node.Add(new TrainingPopup());
    }

    private void Begin()
    {
        // The width has to be set before the next line, which derives inner from it: a node 360
        // wide, if the design width allows it, gives 332 and then 304.
        width = MathF.Min(Node.Width, YouthAcademyUIFactory.DesignWidth) - 2 * PanelInset;
        (inner, y, panel) = (width - 2 * Pad, 16, PopupTemplates.Framed(Node));
    }

    /// <summary>Moves on by a block's height; returns where the block begins.</summary>
    private float Take(float height)
    {
        // With y at 16, the face's Take(64) returns 16 and leaves y at 90, where the heading then
        // begins.
        float top = y;
        y += height + Gap;
        return top;
    }

    private void Heading(string words, Color color) =>
        title = Words("title", panel, words, 18, color, Align.MiddleCentre, Pad, Take(26), inner, 26);

    private void Line(string words)
    {
        // The label is measured at the inner width before it is placed, so words that wrap push
        // the later blocks down instead of running into them.
        var line = Label("line", panel, words, 12, Muted, Align.MiddleCentre);
        float height = Height(line, inner);
        Place(line.Node, Pad, Take(height), inner, height);
    }

    private void Balls(List<int> deliveries)
    {
        // Three discs and two gaps take 3 * 22 + 2 * 6 = 78, so on a panel 332 wide the first
        // begins at 127.
        float x = (width - 3 * Ball - 2 * BallGap) / 2, top = Take(Ball);
        // Balls that have no result yet are passed as -1, which the name and colour switches treat
        // as still to come.
        for (int i = 0; i < 3; i++) BallDisc(panel, x + (Ball + BallGap) * i, top, i < deliveries.Count ? deliveries[i] : -1);
    }

    private static void BallDisc(Node parent, float x, float y, int result)
    {
        // Disc takes the centre, hence the half ball added to the corner.
        var disc = Disc(OutcomeName(result), parent, x + Ball / 2, y + Ball / 2, Ball, BallColour(result, BallDark)).Node;
        // A miss has the same colour here as a ball to come, so the cross is what tells them
        // apart.
        if (result == 0) Words("miss", disc, "×", 12, VornColor.TEXT_FAINT, Align.MiddleCentre, 0, 0, Ball, Ball);
    }

    private static string OutcomeName(int result) => result switch { 2 => "perfect", 1 => "good", 0 => "miss", _ => "to bowl" };

    /// <param name="unbowled">For a ball that is still to come.</param>
    public static Color BallColour(int result, Color unbowled) => result switch { 2 => Gold, 1 => VornColor.GREEN, 0 => BallDark, _ => unbowled };

    private void Level(int rating, int progress, string skill)
    {
        bool full = rating >= Skill.Highest;
        // At the highest rating there is no next point, so the bar is one filled segment. Below
        // it, progress is capped at what is required: 7 earned of 5 shows as 5 of 5.
        int segments = full ? 1 : Training.Required(rating), earned = full ? 1 : Math.Min(segments, progress);
        var strip = Fill("level", panel, Card, Pad, y, inner, LevelHeight).Node;
        LevelBar.Build(strip, 10, inner - 20, LevelHeight, 14, rating, segments, earned, barHeight: 8, gap: 2, AcademyRows.Rail);
        // Steps on by 6 instead of the usual gap, since the caption belongs to the bar; the
        // caption's own Take adds the full gap after it.
        y += LevelHeight + 6;
        Words("points", panel, full ? $"{skill} is fully trained" : $"{earned} of {segments} points to {skill} {rating + 1}", 10, VornColor.TEXT_FAINT, Align.MiddleCentre, Pad, Take(12), inner, 12);
    }

    private void Session(TrainingSessionRecord entry, int focus)
    {
        // Matches are stored from 0 and shown from 1.
        var row = Place(new Node("session " + (entry.match + 1), panel), Pad, y, inner, RowHeight);
        Fill("rule", row, Rule, 0, RowHeight - 1, inner, 1);
        Words("match", row, $"Match {entry.match + 1}", 12, Muted, Align.MiddleLeft, 4, 0, 60, RowHeight);
        // The words end at inner - 42, which is 2 short of the points column.
        Words("grade", row, Grade(entry.amount), 12, Color.White, Align.MiddleLeft, 68, 3, inner - 110, 16);
        string who = entry.manual ? "You" : "Coach";
        // The skill is named just where it differs from the focus this history was opened for.
        Words("who", row, entry.focus == focus ? who : $"{who} · {Training.SkillNames[entry.focus]}", 10, VornColor.TEXT_FAINT, Align.MiddleLeft, 68, 19, inner - 110, 13);
        Words("points", row, entry.amount < 1 ? "0" : "+" + entry.amount, 14, entry.amount < 1 ? Muted : Won, Align.MiddleRight, inner - 40, 0, 36, RowHeight);
        y += RowHeight;
    }

    private void Finish(string name, Action then)
    {
        var slab = Slab(panel, name, "OK", SlabButton.Size.Large, SlabLayout.Role.Go, () => Leave(then));
        float wide = MathF.Min(slab.Width, inner);
        // The button ends at y + 42, and the panel's height of y + 56 leaves one Pad below it.
        Place(slab, (width - wide) / 2, y + 2, wide, 40);
        wayOut = slab.Get<Button>()!;
        panel.Size = new Vector2(width, y + 56);
    }
}

/// <summary>A skill on its way to the next point: the rating, what was earned for it, and the rating to come.</summary>
public static class LevelBar
{
    /// <param name="x">The bar and its two numbers stand between here and <paramref name="width"/> further.</param>
    public static void Build(Node parent, float x, float width, float height, int size, int rating, int segments, int earned, float barHeight, float gap, Color toEarn)
    {
        // At the highest rating the right-hand label says Max, so no rating beyond the limit is
        // shown.
        bool full = rating >= Skill.Highest;
        var now = Words("rating", parent, rating.ToString(), size, VornColor.RatingColour(rating));
        var next = Words("next", parent, full ? "Max" : (rating + 1).ToString(), size, full ? Gold : VornColor.RatingColour(rating + 1), Align.MiddleRight);
        // Both numbers get at least size + 2, so short ratings don't shift the bar; at size 14
        // that is 16.
        float left = MathF.Max(MathF.Ceiling(now.TextWidth) + 1, size + 2), right = MathF.Max(MathF.Ceiling(next.TextWidth) + 1, size + 2);
        Place(now.Node, x, 0, left, height);
        Place(next.Node, x + width - right, 0, right, height);
        // The 16 is a space of 8 on either side of the bar. With a width of 200, numbers of 17
        // each, 5 segments and a gap of 2, room is 150 and a part is (150 - 8) / 5 = 28.4. There
        // must be at least one segment.
        float room = width - left - right - 16, part = (room - gap * (segments - 1)) / segments;
        for (int i = 0; i < segments; i++)
            Fill(i < earned ? "earned point" : "point to earn", parent, i < earned ? VornColor.GREEN : toEarn, x + left + 8 + (part + gap) * i, (height - barHeight) / 2, part, barHeight);
    }
}
