using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The whole ladder of the league: its stairs, the chosen division in a headline, and that division's clubs.</summary>
public sealed partial class ShowDivisionsView : PageView
{
    private const float Side = 12, ListTop = 8, ListBottom = 12, ListHead = 24, Row = 28, RowPad = 12, ZoneWidth = 3, PlaceWidth = 18, Crest = 20, CrestGap = 8, FlagSize = 14,
        FlagGap = 6, PointsWidth = 28, PointsGap = 8, HeadLeft = 12, HeadTop = 12, HeadMax = 200, HeadShare = .6f, HeadBox = 120, RuleWidth = 28, WayIcon = 16, FactGap = 7,
        TagRoom = 22, OpensRoom = 14, HeadRise = .28f, ListRise = .24f;

    private static readonly Color Muted = VornColor.TEXT_FAINT.color, Points = VornColor.TEXT_MUTED.color;

    private readonly Model model;
    private readonly Action<Team>? onClub;
    private Node stage = null!, headline = null!, list = null!;
    private DivisionStaircase staircase = null!;
    private RichLabel count = null!, label = null!, rest = null!, way = null!;
    private Image rule = null!, wayIcon = null!;
    private FadeGroup headlineFade = null!, listFade = null!;
    private Vector2 builtSize;
    private float headWidth, listY;
    private Routine? countRoutine, headRoutine, listRoutine;

    /// <summary>The number of the division shown.</summary>
    public int Chosen { get; private set; }

    private ShowDivisionsView(Model model, Action<Team>? onClub, int chosen) =>
        (this.model, this.onClub, Chosen) = (model, onClub, model.Rung(chosen) != null ? chosen : model.club);

    /// <param name="onClub">None makes the clubs plain rows.</param>
    /// <param name="chosen">A division's number; -1 for the user's.</param>
    public static ShowDivisionsView Build(Node safeArea, Model model, Action<Team>? onClub, int chosen) =>
        Hang("show_divisions", safeArea, 0, new ShowDivisionsView(model, onClub, chosen));

    protected override void Created()
    {
        stage = SuperOverDraw.Rect("stage", Node);
        staircase = DivisionStaircase.Create(stage);
        headline = SuperOverDraw.Rect("headline", stage);
        headlineFade = headline.Add(new FadeGroup { TakesTaps = false });
        count = SuperOverDraw.Line("division", headline, "", 30, Palette.Lit, Align.MiddleCentre);
        label = SuperOverDraw.Line("division word", headline, "", 10, Muted, Align.MiddleLeft);
        label.LetterSpacing = 20;
        rest = SuperOverDraw.Line("standing", headline, "", 18, Color.White, Align.MiddleLeft);
        rule = SuperOverDraw.Picture("rule", headline, null);
        rule.Color = Palette.Lit.WithAlpha(.7f);
        wayIcon = SuperOverDraw.Picture("way up icon", headline, null);
        wayIcon.KeepAspect = true;
        way = SuperOverDraw.Line("way up", headline, "", 12, Muted, Align.UpperLeft);
        (way.Markup, way.Wrap, way.LineSpacing) = (true, true, 8);
        list = SuperOverDraw.Rect("clubs", Node);
        listFade = list.Add<FadeGroup>();
    }

    // ---- layout -----------------------------------------------------------------------------------

    protected override void Layout(float width, float height)
    {
        float listHeight = model.MostClubs * Row + ListHead;
        var stageSize = new Vector2(width, MathF.Max(0, height - ListTop - listHeight - ListBottom));
        SuperOverDraw.Place(stage, 0, 0, width, stageSize.Y);
        headWidth = MathF.Min(HeadShare * width, HeadMax);
        // Room for the longest headline, so that the stairs stand still whichever division is chosen.
        var end = model.rungs.Select(rung => LayoutHeadline(rung.division)).Aggregate(Vector2.Zero, Vector2.Max);
        LayoutHeadline(Chosen);
        listY = stageSize.Y + ListTop;
        SuperOverDraw.Place(list, Side, listY, width - 2 * Side, listHeight);
        if (Vector2.DistanceSquared(stageSize, builtSize) >= 1e-10f)
        {
            builtSize = stageSize;
            var (wide, narrow) = TagWords(model);
            staircase.Build(stageSize, model.divisions, end, model.Index(model.club), TagRoom, wide, narrow, division => Choose(division, animate: true), model.Choosable);
            staircase.Choose(Chosen);
        }
        PaintList();
    }

    /// <summary>Returns the lower right end of the headline.</summary>
    private Vector2 LayoutHeadline(int division)
    {
        const float textLeft = WayIcon + FactGap;
        var words = WordsFor(model, division);
        (count.Text, label.Text, rest.Text) = (words.number, words.word, words.standing);
        way.Text = Markup.Colored(words.lead, Color.White) + words.rest;
        wayIcon.Sprite = Prefabs.loadSprite(words.icon);
        SuperOverDraw.Place(headline, HeadLeft, HeadTop, headWidth, HeadBox);
        count.Enabled = words.number.Length > 0;
        float counted = count.Enabled ? count.TextWidth + 2 : 0, x = count.Enabled ? counted + 8 : 0;
        SuperOverDraw.Place(count.Node, 0, 0, counted, 31);
        SuperOverDraw.Place(label.Node, x, 1, headWidth - x, 12);
        SuperOverDraw.Place(rest.Node, x, 14, headWidth - x, 20);
        SuperOverDraw.Place(rule.Node, 0, 39, RuleWidth, 2);
        SuperOverDraw.Place(wayIcon.Node, 0, 47, WayIcon, WayIcon);
        var text = way.SizeIn(new(headWidth - textLeft, 999));
        SuperOverDraw.Place(way.Node, textLeft, 48, headWidth - textLeft, text.Y + 2);
        float right = MathF.Max(x + MathF.Max(label.TextWidth, rest.TextWidth), text.X + textLeft);
        return new(MathF.Min(headWidth, right) + HeadLeft, MathF.Max(text.Y, WayIcon) + 48 + HeadTop);
    }

    private void PaintList()
    {
        list.Clear();
        if (model.Rung(Chosen) is not { } rung) return;
        float width = list.Width;
        SuperOverDraw.Fill("card", list, Palette.Card, 0, 0, width, rung.clubs.Count * Row + ListHead);
        var title = SuperOverDraw.Line("title", list, rung.division == 0 ? "CHAMPIONS LEAGUE" : "DIVISION " + rung.division, 10, Muted, Align.MiddleLeft);
        title.LetterSpacing = 20;
        SuperOverDraw.Place(title.Node, RowPad, 0, width - 2 * RowPad, ListHead);
        float opensRoom = rung.clubs.Exists(Opens) ? OpensRoom : 0;
        if (rung.table)
        {
            var heading = SuperOverDraw.Line("points heading", list, "PTS", 10, Muted, Align.MiddleRight);
            heading.LetterSpacing = 4;
            SuperOverDraw.Place(heading.Node, RowPad, 0, width - 2 * RowPad - opensRoom, ListHead);
        }
        for (int i = 0; i < rung.clubs.Count; i++) DrawRow(rung, i, width, opensRoom);
    }

    // During the user's own match his squad is opened from the match alone.
    private bool Opens(Club club) => onClub != null && club.team != null && !(club.you && MatchController.isUserMatchLive());

    private void DrawRow(Rung rung, int i, float width, float opensRoom)
    {
        var club = rung.clubs[i];
        float y = ListHead + Row * i, x = RowPad;
        if (club.you || Opens(club))
        {
            var fill = SuperOverDraw.Fill(club.you ? "your row" : "row", list, club.you ? Palette.Chosen : Palette.Card, 0, y, width, Row);
            if (Opens(club)) SuperOverDraw.Pressable(fill, .85f).OnClick(() => onClub!(club.team!));
        }
        SuperOverDraw.Fill("line", list, Palette.DarkRule, 0, y, width, 1);
        if (rung.table)
        {
            var zone = Zone(model, rung.division, i, rung.clubs.Count);
            if (zone != StandingsEnum.NOTHING) SuperOverDraw.Fill("zone", list, StandingsColours.colorForZone(zone), 0, y, ZoneWidth, Row);
            SuperOverDraw.Place(SuperOverDraw.Line("place", list, (i + 1).ToString(), 12, club.you ? Color.White : Muted, Align.MiddleLeft).Node, x, y, PlaceWidth, Row);
            x += PlaceWidth;
        }
        SuperOverDraw.Place(SuperOverDraw.Picture("crest", list, club.crest).Node, x, y + (Row - Crest) / 2, Crest, Crest);
        x += Crest + CrestGap;
        var tag = club.you ? YourClubMark.Tag(list) : null;
        var name = SuperOverDraw.Line("name", list, club.name, 14, Color.White, Align.MiddleLeft);
        name.CutLine = true;
        float room = width - RowPad - opensRoom - (rung.table ? PointsWidth + PointsGap : 0) - x - (club.flag != null ? FlagSize + FlagGap : 0) - (tag != null ? tag.Width + YourClubMark.TagGap : 0);
        float named = MathF.Min(name.TextWidth + 2, room);
        SuperOverDraw.Place(name.Node, x, y, named, Row);
        x += named;
        if (club.flag != null)
        {
            SuperOverDraw.Place(SuperOverDraw.Picture("flag", list, club.flag).Node, x + 4, y + (Row - FlagSize) / 2, FlagSize, FlagSize);
            x += 4 + FlagSize;
        }
        if (tag != null) SuperOverDraw.Place(tag, x + YourClubMark.TagGap, y + (Row - YourClubMark.TagHeight) / 2, tag.Width, YourClubMark.TagHeight);
        if (rung.table)
        {
            var points = SuperOverDraw.Line("points", list, club.points.ToString(), 12, club.you ? Color.White : Points, Align.MiddleRight);
            SuperOverDraw.Place(points.Node, width - RowPad - opensRoom - PointsWidth, y, PointsWidth, Row);
        }
        if (Opens(club)) SuperOverDraw.Place(SuperOverDraw.Line("opens", list, "›", 18, Muted, Align.MiddleCentre).Node, width - 18, y - 1, 12, Row);
    }

    // ---- choosing and moving ----------------------------------------------------------------------------

    public void Choose(int division, bool animate)
    {
        if (division == Chosen || model.Rung(division) == null) return;
        Chosen = division;
        LayoutHeadline(division);
        staircase.Choose(division);
        PaintList();
        if (!animate) return;
        Restart(ref headRoutine, Over(HeadRise, t => Lift(headline, headlineFade, HeadTop, HeadBox, t)));
        if (division > 0) Restart(ref countRoutine, Over(Stamp.Time, t => DivisionStaircase.StampPose(count.Node, count, t)));
        Restart(ref listRoutine, Over(ListRise, t => Lift(list, listFade, listY, list.Height, t)));
    }

    private static void Lift(Node node, FadeGroup fade, float top, float height, float t)
    {
        fade.Opacity = TimingCurve.EaseOut(t);
        node.Y = -(top + height / 2) - 4 * (1 - fade.Opacity);
    }

    public void Arrive() => staircase.Climb();

    public void ShowSettled() => staircase.Show();

    /// <summary>Calls back some seconds after the light has reached the user's step.</summary>
    public void WhenLit(float delay, Action then) => Run(Waiting(delay, then));

    private IEnumerator Waiting(float delay, Action then)
    {
        while (!staircase.Built || MotionClock.Now < staircase.ClimbStart + staircase.LightAt + delay) yield return null;
        then();
    }
}
