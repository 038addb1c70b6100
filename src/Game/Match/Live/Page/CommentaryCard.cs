/*
 * Shows a CommentaryLog as one newest line plus a list that unfolds above it. Show and SetOpen
 * paint at once and then animate, while changes of width, lift or visibility only set dirty, which
 * LateStep turns into one Paint. The field height says how much of the list is uncovered: Paint
 * sets it directly when no opening tween runs, otherwise the tween drives it. Place turns height
 * and lift into the node's offsets, limited by Room.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The innings in words: the newest line, and above it the older ones once the card is opened. It opens
/// upwards, and the next match's card is as the player left this one. How it is built stands in
/// CommentaryCard.Build.cs.
/// </summary>
public sealed partial class CommentaryCard : ProjectBaseBehavior
{
    public const float FOOT = 230, ROW = 32, OLD_ROW = 20, EDGE = 3, PAD = 10, SPACE = 8, GAP = 8, OLD_PAD = 3, CHEVRON_WIDTH = 7, CHEVRON_HEIGHT = 4.5f, TAP_ABOVE = 12, TAP_RIGHT = 10,
        RISE = 6, RISE_SECONDS = .16f, OPEN_SECONDS = .18f, OLD_WHITE = .72f, RULE = .08f;
    public const string WORD = "COMMENTARY", GLYPH = "icons/chat", OPEN_PREF = "match_commentary_open";

    public static readonly Color GREEN = Color.Bytes(40, 243, 130), RED = Color.Bytes(255, 106, 92), ORANGE = Color.Bytes(255, 180, 84), GOLD = VornColor.GOLD,
        PURPLE = VornColor.LEADER_WICKETS;

    private CommentaryLog? log;
    /// <summary>
    /// The painted width starts at -1, which no real width matches, so the first size change asks
    /// for a paint.
    /// </summary>
    private float height, paintedWidth = -1, lift;
    private Tween? opening, rising, sliding;
    private bool dirty;
    private FadeGroup? seen;

    public bool isOpen { get; private set; }

    /// <summary>There are older lines to show.</summary>
    public bool hasMore { get; private set; }

    public static bool moves => !ReducedMotion.Enabled;

    public string shownLine => line.Text;
    /// <summary>
    /// Counts rows that are switched on, which includes those behind the window of a closed card.
    /// </summary>
    public int olderRows => rows.Count(row => row.Node.On);
    public float openHeight => height;

    /// <summary>How much higher it stands than at rest.</summary>
    public float Lift
    {
        get => lift;
        // The card moves at once, but the refitting of rows waits for LateStep. The comparison has
        // to come before the new value is stored.
        set
        {
            // The higher it stands, the fewer older lines find room.
            dirty |= isOpen && lift != value;
            lift = value;
            Place();
        }
    }

    /// <summary>Hidden, and out of the way of taps, while something else is read in its place.</summary>
    public bool Aside
    {
        get => seen is { Opacity: 0 };
        set
        {
            // Showing a card that was never hidden needs no fade group, so none is made.
            if (!value && seen == null) return;
            seen ??= Node.FindOrAdd<FadeGroup>();
            (seen.Opacity, seen.TakesTaps) = value ? (0, false) : (1, true);
        }
    }

    public static Color EdgeOf(CommentaryLog.Tone tone) => tone switch
    {
        CommentaryLog.Tone.Green => GREEN,
        CommentaryLog.Tone.Red => RED,
        CommentaryLog.Tone.Orange => ORANGE,
        CommentaryLog.Tone.Gold => GOLD,
        CommentaryLog.Tone.Purple => PURPLE,
        _ => Color.Clear,
    };

    /// <param name="arrived">The newest line rises in.</param>
    public void Show(CommentaryLog log, bool arrived)
    {
        this.log = log;
        // Taken before Paint, to learn how much the list grows by the new line.
        float before = list.Height;
        // Ends a rise still under way and puts the line home. Otherwise the shift below would
        // start from a halfway position, and the line would come to rest too low.
        Settle();
        Paint();
        if (!arrived || !moves || !IsRunning) return;
        line.Node.Y -= RISE;
        line.DrawOpacity = 0;
        rising = new Sequence().Append(Tween.MoveY(line.Node, line.Node.Y + RISE, RISE_SECONDS).Ease(Ease.OutQuad))
            .Join(Tween.Number(0f, 1f, RISE_SECONDS, value => line.DrawOpacity = value)).BoundTo(Node);
        if (!isOpen) return;
        // The list starts lower by what it grew, so older lines seem pushed up. Growing from 60 to
        // 84 starts it at -24. If a full card dropped its oldest row and did not grow, it still
        // starts at -20.
        list.Y = -MathF.Max(list.Height - before, OLD_ROW);
        sliding = Tween.MoveY(list, 0, RISE_SECONDS).Ease(Ease.OutQuad);
    }

    public void Toggle() { if (hasMore) SetOpen(!isOpen, true); }

    /// <param name="remember">For the matches to come.</param>
    public void SetOpen(bool open, bool remember)
    {
        isOpen = open;
        if (remember) DeviceSettings.Set(OPEN_PREF, open ? 1 : 0);
        // The old tween must be gone and the field null before Paint, which sets height itself
        // only when no tween is recorded.
        opening?.Kill();
        opening = null;
        float before = height;
        Paint();
        float target = open ? list.Height : 0;
        if (moves && IsRunning)
        {
            // Paint has already jumped to the end value, so the old height is put back for the
            // tween to start from. Opening to a list of 84 runs from 0 to 84, and closing halfway
            // through starts from where it stood.
            height = before;
            opening = Tween.Number(before, target, OPEN_SECONDS, value => { height = value; Place(); }).Ease(Ease.OutQuad).BoundTo(Node).OnComplete(() => opening = null);
        }
        else height = target;
        Place();
    }

    protected override void SizeChanged()
    {
        // The tolerance grows with the width: at 400, changes up to .0004 count as rounding.
        if (MathF.Abs(Node.Width - paintedWidth) > 1e-6f * MathF.Max(Node.Width, paintedWidth)) dirty = true;
    }

    /// <summary>
    /// The flag is cleared first because Paint may set it again.
    /// </summary>
    protected override void LateStep() { if (dirty) { dirty = false; Paint(); } }

    protected override void SwitchedOn() => dirty = true;

    protected override void SwitchedOff()
    {
        // This can leave height halfway. With no tween recorded, the next paint sets it to its end
        // value.
        opening?.Kill();
        opening = null;
        Settle();
        dirty = true;
    }

    private void Settle()
    {
        rising?.Kill();
        sliding?.Kill();
        rising = sliding = null;
        line.Node.Y = 0;
        line.DrawOpacity = 1;
        list.Y = 0;
    }

    private void Paint()
    {
        // Without a log from Show, the current innings supplies one. If there is none either,
        // nothing is painted.
        if (log == null && MatchController.currentMatchController?.currentInning is { } inning) log = CommentaryLog.For(inning);
        if (log == null) return;
        paintedWidth = Node.Width;
        var older = log.Older();
        // A closing card still has height above zero, so its rows stay filled until it is shut.
        if (isOpen || height > 0) FillRows(older);
        // Switches spare rows off and the others on again, including those FitRows hid earlier. It
        // must run before FitRows, which hides from this full set.
        for (int i = 0; i < rows.Count; i++) rows[i].Node.On = i < older.Count;
        if (isOpen || height > 0) FitRows(older.Count);
        SetMore(older.Count > 0);

        var top = log.top;
        edge.Color = EdgeOf(top.tone);
        place.Text = top.place;
        place.Node.On = isOpen;
        rule.Node.On = isOpen && older.Count > 0;
        // Room for the words on one line: a width of 400 with an open place text 30 wide leaves
        // 400 - 3 - 20 - 38 = 339.
        float taken = isOpen && top.place.Length > 0 ? place.TextWidth + SPACE : 0, room = Node.Width - EDGE - 2 * PAD - taken;
        line.Node.Fill(EDGE + PAD, 0, PAD + taken, 0);
        line.Text = top.text;
        line.Bold = top.tone != CommentaryLog.Tone.None;
        // Size 14 is only for a toned line on a wide page that fits on one line at that size. Bold
        // is set first because it affects the measured width.
        line.Size = line.Bold && Node.Width >= FieldFirstPage.NARROW && line.WidthAtSize(14) <= room ? 14 : 12;
        if (opening == null) height = isOpen ? list.Height : 0;
        Place();
        if (!Node.OnInTree) dirty = true;
    }

    private void FillRows(List<CommentaryLog.Line> older)
    {
        for (int i = 0; i < older.Count; i++)
        {
            if (i == rows.Count) rows.Add(OldRow());
            var row = rows[i];
            (row.Line.Text, row.Place.Text, row.Edge.Color) = (older[i].text, older[i].place, EdgeOf(older[i].tone));
        }
    }

    /// <summary>The oldest lines give way before the card reaches the chips above the field.</summary>
    private void FitRows(int count)
    {
        Layout.Settle(list);
        // Row 0 is the oldest and goes first; the row next to the newest line stays even if it is
        // too tall. Three rows of 30 in a room of 70 lose one. Heights change only with a layout,
        // hence the settling each time.
        for (int i = 0; i < count - 1 && list.Height > Room; i++)
        {
            rows[i].Node.On = false;
            Layout.Settle(list);
        }
    }

    private float Room => Node.Parent!.Height - FieldFirstPage.FIELD_TOP - FieldFirstPage.TAB_HEIGHT - ROW - FOOT - lift;

    private void Place()
    {
        Node.OffsetMin = new(FieldFirstPage.SIDE, lift + FOOT);
        // Room can fall below zero on a low page or with a high lift, so it is held at zero and
        // the newest line keeps its 32. At rest, a height of 84 with room for 60 puts the top at
        // 230 + 32 + 60 = 322.
        Node.OffsetMax = new(-FieldFirstPage.SIDE, lift + FOOT + ROW + MathF.Min(height, MathF.Max(0, Room)));
        chevron.Turn = isOpen ? 180 : 0;
    }

    private void SetMore(bool more)
    {
        hasMore = more;
        cardPress.Enabled = tabPress.Enabled = more;
        if (chevron.On == more) return;
        chevron.On = more;
        // The chevron changes the tab's contents, so the tab is laid out again at once.
        Layout.Settle(tab);
    }
}
