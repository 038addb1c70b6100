/*
 * Builds the list of players in coaching and carries out what its rows offer. BuildSquad draws a
 * row for each filled place, and ActionLine decides from the rating and the current session what
 * that row offers. The open menu is held in menuPlayer and menuTop: OpenMenu sets the player and
 * rebuilds the page, BuildSquad works out the height, and BuildMenu draws the menu there, so
 * BuildSquad has to run before it. Changes of focus and new trainees go through Edit.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// The players in coaching: what each learns, how far he is, and what can be done with him before the next match.
public sealed partial class TrainingScene
{
    private const float RowSide = 12, RowGap = 8, TraineeRowHeight = 120, AddHeight = 64, TwoLines = 25;

    /// <summary>Whose menu is open.</summary>
    private Player? menuPlayer;
    /// <summary>
    /// Measured in the host's coordinates, and of use just while menuPlayer is set.
    /// </summary>
    private float menuTop;

    private float BuildSquad(Node host, float w)
    {
        // An empty place is a null entry. OfType drops those, so slots.Count is the places filled
        // and the list's own Count is the places there are.
        var slots = Model.playersBeingTrained.OfType<PlayerTrainingSlot>().ToList();
        int open = slots.FindIndex(slot => slot.player == menuPlayer);
        // A player who has left coaching has no row to hang a menu on, so his menu counts as
        // closed.
        if (open < 0) menuPlayer = null;
        bool free = Model.hasEmptyCoachingPlace();
        float cw = w - 2 * RowSide, room = free ? cw - 24 : cw;
        var heading = Words("heading", host, $"Players in coaching ({slots.Count}/{Model.playersBeingTrained.Count})", 18, Color.White, Align.MiddleLeft, RowSide, 0, room, 36);
        YouthAcademyUIFactory.FitLine(heading, room);
        if (free) AcademyRows.Reminder(host, MathF.Min(heading.TextWidth, room) + 18, 9);
        // The empty list is tested first because TrueForAll is true for a list without entries.
        string hint = slots.Count == 0 ? "Choose a player and the skill you want to improve."
            : slots.TrueForAll(slot => Training.Rating(slot.player, slot.trainingIndex) >= Skill.Highest) ? "Choose a new focus for players at their skill limit." : "";
        float top = 38;
        if (hint.Length > 0)
        {
            YouthAcademyUIFactory.FitLine(Words("hint", host, hint, 12, Muted, Align.MiddleLeft, RowSide, 38, cw, 16.3f), cw);
            top = 60.3f;
        }
        // The last row needs no gap after it unless the add row follows: three players take 3 *
        // 128 - 8 = 376, or 384 + 64 = 448 with a place free.
        float step = TraineeRowHeight + RowGap, height = step * slots.Count + (free ? AddHeight : -RowGap);
        menuTop = top + step * open + RowMenu.Below;
        // Makes the list tall enough for the menu of a low row, which would otherwise reach past
        // the height that the page is given.
        if (menuPlayer != null) height = MathF.Max(height, menuTop - top + 146);
        var list = new Node("coaching players", host).PlaceFromCorner(RowSide, top, cw, height);
        for (int i = 0; i < slots.Count; i++) TraineeRow(list, slots[i], step * i, cw);
        if (free) AddRow(list, step * slots.Count, cw, Model.playersBeingTrained.Count - slots.Count);
        // The bottom of the section with a margin of 12, for whatever is placed below it.
        return top + height + 12;
    }

    private void TraineeRow(Node list, PlayerTrainingSlot slot, float y, float rw)
    {
        var player = slot.player;
        var session = Model.Current(player);
        bool active = session is { status: TrainingSession.UnderWay };
        var row = Fill("trainee " + player.name, list, Card, 0, y, rw, TraineeRowHeight).Node;
        Avatar("face", row, player, player.team, 8, 8, 56, AvatarMood.None);
        bool narrow = rw < AcademyRows.NarrowRow;
        if (narrow) Gauge("rating", row, player.getOVR(), 44, 44, AcademyRows.SmallGauge);
        else Gauge("rating", row, player.getOVR(), rw - 72, 18, 36);
        // Starting at 72, the words end 8 before what stands to their right: the dots at rw - 28
        // in a narrow row, the gauge at rw - 72 in a wide one.
        float words = narrow ? rw - 108 : rw - 152;
        if (player.profile is { } profile) Picture("flag", row, profile.nationality.getFlagSprite(), 72, 19.5f, 15);
        NameFit.Fit(Words("name", row, "", 14, Color.White, Align.MiddleLeft, 93, 18.5f, words - 21, 17), player, words - 21, 14);
        YouthAcademyUIFactory.FitLine(Words("role", row, $"{player.age} · {RoleWords.Role(player.role)}", 12, Muted, Align.MiddleLeft, 72, 38.5f, words, 15), words);
        // The dots close the menu if it is this player's and open it otherwise. They are locked
        // while his session is under way, so he can't be taken out of coaching from here in the
        // middle of it.
        RowMenu.Dots(row, rw - 28, 8, menuPlayer == player, () => OpenMenu(menuPlayer == player ? null : player)).Interactable = !active;

        int skill = slot.trainingIndex;
        // Has to come before the focus line and the meter: it tells where the action begins, and
        // it may change skill to the one just trained.
        float left = ActionLine(row, slot, session, active, rw - 8, ref skill), room = left - 16;
        int rating = Training.Rating(player, skill);
        string next = $"{Training.SkillNames[skill]} {rating} → {rating + 1}";
        var focus = Words("focus", row, rating >= Skill.Highest ? $"{Training.SkillNames[skill]} 99 · Maximum" : $"{next} · {Training.Progress(player, skill)} of {Training.Required(rating)}",
            12, Muted, Align.MiddleLeft, 8, 72, room, 26);
        // The meter says the rest, too.
        if (narrow && rating < Skill.Highest) focus.Text = next;
        YouthAcademyUIFactory.FitLine(focus, room);
        int count = Training.Required(rating);
        AcademyRows.Meter(row, 8, 106, rw - 16, count, rating >= Skill.Highest ? count : Training.Progress(player, skill));
    }

    /// <summary>What can be done now, at the right; returns where it begins.</summary>
    private float ActionLine(Node row, PlayerTrainingSlot slot, TrainingSession? session, bool active, float right, ref int skill)
    {
        var player = slot.player;
        // The limit is tested first, so a player whose chosen skill is full is offered a new focus
        // even when his session is done.
        if (Training.Rating(player, skill) >= Skill.Highest)
        {
            var change = RightSlab(row, "Change focus", right, 72, () => Edit(player));
            change.Interactable = !active;
            // X is the middle of the node, so half the width is taken off to get the left edge.
            return change.Node.X - change.Node.Width / 2;
        }
        if (session is { status: TrainingSession.Done })
        {
            // The row then shows the skill that the session trained, which can differ from the
            // focus chosen since. The clamp keeps it a valid index.
            skill = Math.Clamp(session.focus, 0, 3);
            // Drawn from the right: the points end at right, and the word before them ends where
            // they begin.
            float x = Tail("points", session.amount < 1 ? "0" : "+" + session.amount, session.amount < 1 ? Muted : Won, right);
            return Tail("done", "Done · ", Muted, x);
        }
        // And binds tighter than or: it is a session under way, or no session although the place
        // has been used, that leaves nothing to press.
        if (active || session == null && Model.PlaceUsed(player)) return Tail("state", active ? "In progress" : "Next match", Muted, right);
        // A lambda can't capture a ref parameter, so the skill is copied for it.
        int own = skill;
        var train = RightSlab(row, "Train now", right, 72, () => { (selected, focus) = (player, own); Go(Preparation); });
        return train.Node.X - train.Node.Width / 2;

        float Tail(string name, string words, Color color, float end)
        {
            // The label is made first because its width decides where it goes. The returned left
            // edge can serve as the end of the next one.
            var label = Words(name, row, words, 12, color);
            float width = MathF.Ceiling(label.TextWidth) + 1;
            Place(label.Node, end - width, 72, width, 26);
            return end - width;
        }
    }

    private static Button RightSlab(Node parent, string words, float right, float y, Action action)
    {
        var slab = SlabLayout.Create(parent, words.ToLowerInvariant(), words, SlabButton.Size.Small, SlabLayout.Role.Go, action);
        // Placed by its corner, so that the right edge stays at right however long the words are.
        Place(slab.Node, right - slab.Node.Width, y, slab.Node.Width, slab.Node.Height);
        return slab;
    }

    private void AddRow(Node list, float y, float cw, int free)
    {
        var row = Fill("add trainee", list, Card, 0, y, cw, AddHeight);
        row.TakesTaps = true;
        // The whole card does the same as the button on it.
        row.Node.Add(new SButton()).OnClick(AddTrainee);
        var slab = RightSlab(row.Node, "Add", cw - 8, (AddHeight - 26) / 2, AddTrainee);
        float room = cw - slab.Node.Width - 24;
        YouthAcademyUIFactory.FitLine(Words("title", row.Node, "Add trainee", 14, Color.White, Align.MiddleLeft, 8, 12.8f, room, 18), room);
        string places = NumberWords.Capital(NumberWords.Count(free, "coaching place", "coaching places")) + " available";
        Name("places", row.Node, places, 12, Muted, Align.UpperLeft).Node.Place(8, 35, room, TwoLines);
    }

    /// <summary>
    /// Starts with the first player who can be added, and does nothing if there is none.
    /// </summary>
    private void AddTrainee() { if (CanBeAdded().FirstOrDefault() is { } player) Edit(player); }

    private static List<Player> CanBeAdded()
    {
        var coached = Model.getCurrentPlayersBeingTrained();
        // Leaves out retired players and those already in coaching, so nobody can take two places.
        return GameManager.currentGame.playerTeam.players.FindAll(player => !player.isRetired && !coached.Contains(player));
    }

    // ---- the menu of one of them ------------------------------------------------------------------------

    private void OpenMenu(Player? player)
    {
        // Null closes the menu. The rebuild is what makes the change visible, as rows and menu are
        // drawn from this field.
        menuPlayer = player;
        Rebuild();
    }

    private void BuildMenu(Node page, Player player, float w, float list) =>
        RowMenu.Open(page, w - RowSide - 2, list + menuTop, () => OpenMenu(null),
            new("Change focus", "icons/edit", () => Edit(player)),
            new("Training history", "icons/calendar", () => ShowHistory(player)),
            new("Stop training", "Academy/UI/release", () => StopTraining(player)));

    private void StopTraining(Player player)
    {
        // Cleared first, so that the page drawn below has no menu open for a player who is gone.
        menuPlayer = null;
        // Saving and the message depend on the removal having taken place; the page is redrawn
        // either way.
        if (Model.Remove(player))
        {
            Save();
            ShowTrainingToast("Training stopped · progress kept");
        }
        if (view == Home) Rebuild(); else Go(Home);
    }

    private void ShowHistory(Player player)
    {
        OpenMenu(null);
        // An earlier popup is removed first, so two don't lie on top of each other.
        popup?.Node.Destroy();
        // Without a place the history opens for skill 0.
        popup = TrainingPopup.History(Node, player, PlaceOf(player)?.trainingIndex ?? 0, Model.History(player), () => popup = null);
    }

    /// <summary>
    /// Empty places are null, hence the question mark. With a null player such a place would match,
    /// but Find then returns that same null.
    /// </summary>
    private static PlayerTrainingSlot? PlaceOf(Player? player) => Model.playersBeingTrained.Find(slot => slot?.player == player);
}
