/*
 * Keeps a staircase, a headline and a list of clubs on one chosen division. Layout gives the list
 * room for the fullest division and the stairs the rest, and rebuilds the stairs only when their
 * room changes. A tap on a step returns through Choose, which rewrites all three and then plays
 * their movements. The words, zones and clubs come from the model, while the choice lives in an
 * object held through Scene.Kept.
 */
using System.Collections;
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The whole ladder of the league: its stairs, the chosen division in a headline, and that division's clubs.</summary>
public sealed partial class ShowDivisionsView : PageView
{
    private const float Side = 12, ListTop = 8, ListBottom = 12, ListHead = 24, Row = 28, RowPad = 12, ZoneWidth = 3, PlaceWidth = 18, Crest = 20, CrestGap = 8, FlagSize = 14,
        FlagGap = 6, PointsWidth = 28, PointsGap = 8, HeadMax = 200, HeadShare = .6f,
        TagRoom = 22, OpensRoom = 14, HeadRise = .28f, ListRise = .24f;

    private static readonly Color Muted = VornColor.TEXT_FAINT.color, Points = VornColor.TEXT_MUTED.color;

    private readonly Model model;
    private readonly Action<Team>? onClub;
    private Node stage = null!, list = null!;
    private DivisionStaircase staircase = null!;
    private StairsHeadline headline = null!;
    private (Image Icon, RichLabel Words) way;
    private FadeGroup listFade = null!;
    /// <summary>
    /// The room the stairs were last built for; it starts at zero, so a first layout without any
    /// room builds nothing.
    /// </summary>
    private Vector2 builtSize;
    private float headWidth, listY;
    private Routine? countRoutine, headRoutine, listRoutine;

    /// <summary>
    /// A class, so that a new choice is written into the very object that is kept.
    /// </summary>
    private sealed class Choices { public int division; }

    private readonly Choices chosen;

    /// <summary>The number of the division shown.</summary>
    public int Chosen => chosen.division;

    private ShowDivisionsView(Model model, Action<Team>? onClub) =>
        (this.model, this.onClub, chosen) = (model, onClub, Scene.Kept(() => new Choices { division = model.club }));

    /// <param name="onClub">None makes the clubs plain rows.</param>
    public static ShowDivisionsView Build(Node safeArea, Model model, Action<Team>? onClub) => Hang("show_divisions", safeArea, 0, new ShowDivisionsView(model, onClub));

    protected override void Created()
    {
        stage = SuperOverDraw.Rect("stage", Node);
        staircase = DivisionStaircase.Create(stage);
        headline = new(stage);
        way = headline.AddFact("way up", 16);
        list = SuperOverDraw.Rect("clubs", Node);
        listFade = list.Add<FadeGroup>();
    }

    // ---- layout -----------------------------------------------------------------------------------

    protected override void Layout(float width, float height)
    {
        // Taken from the fullest division, so the stairs do not change size with the choice. Ten
        // clubs need 10 * 28 + 24 = 304, which leaves the stairs 376 of a height of 700.
        float listHeight = model.MostClubs * Row + ListHead;
        var stageSize = new Vector2(width, MathF.Max(0, height - ListTop - listHeight - ListBottom));
        SuperOverDraw.Place(stage, 0, 0, width, stageSize.Y);
        headWidth = MathF.Min(HeadShare * width, HeadMax);
        // Room for the longest headline, so that the stairs stand still whichever division is chosen.
        var end = model.rungs.Select(rung => LayoutHeadline(rung.division)).Aggregate(Vector2.Zero, Vector2.Max);
        // Measuring wrote each division's words into the real headline, so the chosen one's have
        // to be put back.
        LayoutHeadline(Chosen);
        listY = stageSize.Y + ListTop;
        SuperOverDraw.Place(list, Side, listY, width - 2 * Side, listHeight);
        // Comparing squares, this ignores differences below a hundred-thousandth of a unit.
        if (Vector2.DistanceSquared(stageSize, builtSize) >= 1e-10f)
        {
            builtSize = stageSize;
            var (wide, narrow) = TagWords(model);
            staircase.Build(stageSize, model.divisions, end, model.Index(model.club), TagRoom, wide, narrow, division => Choose(division, animate: true), model.Choosable);
            // New stairs know nothing of a choice kept from before, so it is passed on after they
            // are built.
            staircase.Choose(Chosen);
        }
        PaintList();
    }

    /// <summary>Returns the lower right end of the headline.</summary>
    private Vector2 LayoutHeadline(int division)
    {
        var words = WordsFor(model, division);
        (headline.Number.Text, headline.Word.Text, headline.Rest.Text) = (words.number, words.word, words.standing);
        way.Words.Text = Markup.Colored(words.lead, Color.White) + words.rest;
        way.Icon.Sprite = Prefabs.loadSprite(words.icon);
        return headline.Place(headWidth);
    }

    private void PaintList()
    {
        list.Clear();
        // A division without clubs in the model leaves the list empty.
        if (model.Rung(Chosen) is not { } rung) return;
        float width = list.Width;
        SuperOverDraw.Fill("card", list, Palette.Card, 0, 0, width, rung.clubs.Count * Row + ListHead);
        var title = SuperOverDraw.Line("title", list, rung.division == 0 ? "CHAMPIONS LEAGUE" : "DIVISION " + rung.division, 10, Muted, Align.MiddleLeft);
        title.LetterSpacing = 20;
        SuperOverDraw.Place(title.Node, RowPad, 0, width - 2 * RowPad, ListHead);
        // If any club can be opened, all rows give up this room, so the points stay in one column
        // under their heading.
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
        // Drawn after the row's fill, which would otherwise cover it.
        SuperOverDraw.Fill("line", list, Palette.DarkRule, 0, y, width, 1);
        if (rung.table)
        {
            // Zones and places have a meaning only where the clubs stand in table order; i counts
            // from 0, the place shown from 1.
            var zone = Zone(model, rung.division, i, rung.clubs.Count);
            if (zone != StandingsEnum.NOTHING) SuperOverDraw.Fill("zone", list, StandingsColours.colorForZone(zone), 0, y, ZoneWidth, Row);
            SuperOverDraw.Place(SuperOverDraw.Line("place", list, (i + 1).ToString(), 12, club.you ? Color.White : Muted, Align.MiddleLeft).Node, x, y, PlaceWidth, Row);
            x += PlaceWidth;
        }
        SuperOverDraw.Place(SuperOverDraw.Picture("crest", list, club.crest).Node, x, y + (Row - Crest) / 2, Crest, Crest);
        x += Crest + CrestGap;
        // Made before the name, whose room depends on the tag's width.
        var tag = club.you ? YourClubMark.Tag(list) : null;
        var name = SuperOverDraw.Line("name", list, club.name, 14, Color.White, Align.MiddleLeft);
        name.CutLine = true;
        // What is left between x and everything to the right of the name. In a table row 336 wide
        // with room for the arrow but neither flag nor tag, x is 58 and the name gets 336 - 12 -
        // 14 - 36 - 58 = 216.
        float room = width - RowPad - opensRoom - (rung.table ? PointsWidth + PointsGap : 0) - x - (club.flag != null ? FlagSize + FlagGap : 0) - (tag != null ? tag.Width + YourClubMark.TagGap : 0);
        if (club.team is { } team) NameFit.FitClub(name, team, room - 2);
        // A short name takes only its own width plus 2, so flag and tag follow it closely; a long
        // one stops at the room and they still fit.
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
        // Choosing the shown division again replays nothing, and one without clubs is ignored.
        if (division == Chosen || model.Rung(division) == null) return;
        // Has to be set first, since PaintList reads the choice from here.
        chosen.division = division;
        LayoutHeadline(division);
        staircase.Choose(division);
        PaintList();
        if (!animate) return;
        // Each movement has its own handle, so a quick second choice restarts each separately.
        Restart(ref headRoutine, Over(HeadRise, headline.Rise));
        // The Champions League has no number to stamp.
        if (division > 0) Restart(ref countRoutine, Over(Stamp.Time, t => DivisionStaircase.StampPose(headline.Number.Node, headline.Number, t)));
        Restart(ref listRoutine, Over(ListRise, t => StairsHeadline.Lift(list, listFade, listY, list.Height, t)));
    }

    public void Arrive() => staircase.Climb();

    public void ShowSettled() => staircase.Show();

    /// <summary>Calls back some seconds after the light has reached the user's step.</summary>
    public void WhenLit(float delay, Action then) => Run(Waiting(delay, then));

    /// <summary>
    /// Looks once a frame. Built is tested first, because the times count only once there are
    /// stairs. With a climb begun at 10, light at 1.5 and a delay of .4, the call comes in the
    /// first frame from 11.9 on.
    /// </summary>
    private IEnumerator Waiting(float delay, Action then)
    {
        while (!staircase.Built || MotionClock.Now < staircase.ClimbStart + staircase.LightAt + delay) yield return null;
        then();
    }
}
