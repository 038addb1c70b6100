/*
 * Turns the season's rows into nodes in the scroll list and records them in rows. SeasonRow picks
 * the height, draws the date and the spine, then hands the card to Fixture for matches or to Mark
 * for milestones and intakes; window rows go to WindowLine instead. Text is measured with Wide
 * before Run draws it, so its size and any shortening are settled first. The widths rest on wide,
 * which Rebuild sets before the rows are built, and Fixture also reads namesTowns. A row's
 * vertical place comes later, from Restack.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The dated rows of the year: a date, a line through all rows, and a card.</summary>
public sealed partial class CalendarView
{
    private const float Side = 12, CardLeft = 58, FixtureCard = 49, TaggedCard = 65.2f, NextCard = 54, WindowLineHeight = 28, SpineX = 49, TimeIcon = 11, StarWide = 11.4f, SecondLine = 27.8f,
        ThirdLine = 44, NarrowCard = 200;

    /// <summary>
    /// The row is wide - 24 with Side at both ends, and CardLeft takes 58 more: a width of 400
    /// leaves 318.
    /// </summary>
    private float CardWide => wide - 82;

    /// <summary>The next match's row, whose lower part folds away while the hero shows the same.</summary>
    private (Node Row, FadeGroup More, float Grows)? next;

    /// <summary>Of all league matches or of none.</summary>
    private bool namesTowns;

    /// <summary>
    /// Adds exactly one entry to rows on either path, so its indexes match those of season.Rows;
    /// ScrollToRow and AnchorRow rely on that.
    /// </summary>
    private void SeasonRow(CalendarRow row, bool lands)
    {
        if (row.Kind == CalendarRowKind.Window) { WindowLine(row); return; }
        bool isNext = row.Kind == CalendarRowKind.Next, played = row.Kind == CalendarRowKind.Played;
        // Height of the card alone; the row adds 6. The next match takes 54 without conditions, 80
        // with chips, and 96 when the match number has to go beneath them.
        float tall = row.Kind switch
        {
            CalendarRowKind.Played => row.KeepsTypeLine ? TaggedCard : FixtureCard,
            CalendarRowKind.Next => row.Conditions == null ? NextCard : NumberUnderChips(row) ? 96 : 80,
            CalendarRowKind.Milestone => 50,
            CalendarRowKind.Intake => row.Youngsters is { Count: 0 } ? 50 : 56,
            _ => FixtureCard,
        };
        var node = new Node("row", list.Content).PlaceFromCorner(Side, 0, wide - 2 * Side, tall + 6);
        var dateColour = isNext ? Good : played ? Faint : Color.White;
        // Both date labels hang from the row's middle: the day starts 14.4 above it and is 18
        // high, so it ends 3.6 below, where the month starts.
        var day = FromMiddle(Words("day", node, CalendarWords.Day(row.Date), 18, Align.MiddleCentre, dateColour, 0, 0, 40, 18), -14.4f);
        FromMiddle(Words("month", node, CalendarWords.Month(row.Date), 10, Align.MiddleCentre, isNext ? Good : Faint, 0, 0, 40, 10.8f, .8f), 3.6f);
        Spine(node, row.Done, isNext, isNext, false, false, 10, true);
        bool isLit = played || isNext || row.Youngsters != null || row.Done && CalendarModelBuilder.IsCupDoor(row);
        var card = AddCard(node, isLit ? CardColour : CardDim);
        if (row.Kind is CalendarRowKind.Milestone or CalendarRowKind.Intake) Mark(card.Node, row, tall, card.Color);
        else Fixture(node, card, day, row, tall, lands);
        if (row.OnTap is { } action) Tap(card, action);
        // The card's colour is read here as its resting colour, to which StepFlash fades back.
        rows.Add(new(node, card, card.Color));
    }

    /// <summary>A card as high as its row.</summary>
    private Image AddCard(Node row, Color fill)
    {
        // The insets of 3 use up the 6 that SeasonRow adds. As the card fills the row, it grows
        // along when PoseLanding changes the height.
        var card = new Node("card", row).Fill(left: CardLeft, bottom: 3, top: 3);
        return card.Add(new Image { Color = fill, TakesTaps = false });
    }

    /// <summary>Keeps its distance from the row's middle, however high the row becomes.</summary>
    private static Label FromMiddle(Label label, float y)
    {
        label.Node.Anchor = new(0, .5f);
        label.Node.Position = label.Node.Position with { Y = -y };
        return label;
    }

    /// <param name="split">Above the dot the time is over, below it isn't.</param>
    private static void Spine(Node row, bool done, bool split, bool white, bool trimTop, bool trimBottom, float dot, bool ring)
    {
        // Rows are stacked without gaps, so these halves join into one line. y runs upwards: the
        // box that starts at the middle is the upper half.
        var colour = done ? LineDone : LineAhead;
        new Node("spine", row).Fill().Add(new PenGraphic
        {
            Draws = (pen, rect) =>
            {
                float x = rect.x + SpineX, middle = rect.Centre.Y;
                if (!trimTop) pen.Box(new(x - 1, middle, 2, rect.height / 2), 0, split ? LineDone : colour);
                if (!trimBottom) pen.Box(new(x - 1, rect.y, 2, rect.height / 2), 0, split ? LineAhead : colour);
                // A disc in the page's colour cuts the line around the dot: for a dot of 10 the
                // radii are 8 and 5, for the white one 9 and 6.
                if (ring) pen.Disc(new(x, middle), white ? 9 : dot / 2 + 3, PageColour);
                pen.Disc(new(x, middle), white ? 6 : dot / 2, white ? Color.White : colour);
            },
        });
    }

    // ---- matches ------------------------------------------------------------------------------------

    private void Fixture(Node node, Image card, Label day, CalendarRow row, float tall, bool lands)
    {
        bool isNext = row.Kind == CalendarRowKind.Next, played = row.Kind == CalendarRowKind.Played;
        // left is 10, the crest and 8 more: 56 for the next match, 50 for others. room stops 57
        // before the card's edge for the next match, where the NEXT pill stands, and 24 before it
        // otherwise.
        float crest = isNext ? 38 : 32, left = crest + 18, edge = CardWide - 10, room = CardWide - left - (isNext ? 57 : 24), y = isNext ? 30.9f : SecondLine;
        var badge = Picture("crest", card.Node, row.Crest, 10, isNext ? 8 : 0, crest, crest).Node;
        // Hung from the middle, so the crest stays centred while a landing row grows.
        if (!isNext) (badge.Anchor, badge.Position) = (new(0, .5f), new(10, crest / 2));
        NameFit.FitClub(Words("opponent", card.Node, row.Opponent!.name, 14, Align.MiddleLeft, Color.White, left, isNext ? 9.9f : 8, CardWide - left - 24, isNext ? 18 : 16.8f), row.Opponent, room);

        // A knockout match decides on its town alone; league matches follow namesTowns, so they
        // all look alike.
        string where = Where(row, row.Knockout ? HasRoomForTown(row) : namesTowns);
        int typeSize = LineSize(room, size => TypeWide(row, where, size));
        // Even at the size chosen the line can be wider than room. The pill then moves from 17 up
        // to 8 and ends at 28, so the line at 30.9 can run on beneath it.
        bool runsOn = isNext && TypeWide(row, where, typeSize) > room;
        // A played match without KeepsTypeLine shows only its result here; when it lands, Turning
        // draws the type line that rolls away.
        if (!played || row.KeepsTypeLine) TypeLine(card.Node, row, where, left, y, typeSize);
        if (played)
        {
            float at = row.KeepsTypeLine ? ThirdLine : y;
            var arrow = Words("arrow", card.Node, "›", 16, Align.MiddleCentre, Chevron, CardWide - 14.4f, 0, 6, 16);
            FromMiddle(arrow, -8);
            if (lands) Turning(node, card, day, arrow, row, where, left, at, typeSize);
            else ResultLine(card.Node, row, left, at);
        }
        if (!isNext) return;

        var pill = SuperOverDraw.Fill("next", card.Node, Green, 0, runsOn ? 8 : 17, 0, 20);
        float words = Wide("NEXT", 10, .8f);
        pill.Node.PlaceFromCorner(edge - words - 14, runsOn ? 8 : 17, words + 14, 20);
        Words("words", pill.Node, "NEXT", 10, Align.MiddleLeft, Color.White, 7, 4, words + 2, 12, .8f);
        if (row.Conditions is not { } conditions) return;

        // What lies below the first 54 shares one FadeGroup. The height kept in next is what
        // unfolding adds: 80 - 54 = 26, or 96 - 54 = 42.
        var more = new Node("conditions", card.Node).PlaceFromCorner(0, 0, CardWide, tall);
        var fill = Color.Hex("#2F312F");
        float weather = Chip(more, conditions, true, 10, 52, 20, 4, 6, 2, fill);
        Chip(more, conditions, false, weather + 15, 52, 20, 4, 6, 2, fill);
        if (row.MatchNumber != null) Words("match", more, row.MatchNumber, 12, Align.MiddleRight, Muted, 0, NumberUnderChips(row) ? 76 : 55.4f, edge, 13.2f);
        next = (node, more.Add(new FadeGroup { TakesTaps = false, Interactable = false }), tall - NextCard);
    }

    private static string Where(CalendarRow row, bool town) => (row.Side.Length > 0 ? " · " + row.Side : "") + (town && row.Town.Length > 0 ? " · " + row.Town : "");

    /// <summary>
    /// 74 is the 50 before the text and the 24 after it on an ordinary match card. The next match
    /// has less room, which runsOn deals with.
    /// </summary>
    private bool HasRoomForTown(CalendarRow row) => TypeWide(row, Where(row, town: true), TextSize.Label) <= CardWide - 74;

    private static bool IsTimed(CalendarRow row) => row.Kind != CalendarRowKind.Played && row.Start != null;

    /// <summary>
    /// Has to mirror what TypeLine draws: the label spaced at .8, the rest at .4, and 14 for the
    /// icon of 11 with a gap of 3. If the two drift apart, the text size and the pill's place are
    /// chosen from a wrong width.
    /// </summary>
    private static float TypeWide(CalendarRow row, string where, int size) =>
        Wide(row.TypeLabel, size, .8f) + Wide(where, size) + (IsTimed(row) ? Wide(" · ", size) + 14 + Wide(row.Start, size) : 0);

    private static void TypeLine(Node parent, CalendarRow row, string where, float x, float y, int size)
    {
        var colour = row.Cup ? Gold : row.ChampionsLeague ? Purple : row.Day == ThemedDay.Day.Pink ? ThemedDay.PINK_WORDS : Color.White;
        x += Run(parent, x, y, row.TypeLabel, size, colour, .8f);
        if (where.Length > 0) x += Run(parent, x, y, where, size, Muted);
        if (!IsTimed(row)) return;
        float dot = Wide(" · ", size);
        Run(parent, x, y, " · ", size, Muted);
        Picture("sky", parent, Prefabs.loadSprite(SkySprite(row.StartSky)), x + dot, y + 1.1f, TimeIcon, TimeIcon);
        Run(parent, x + dot + 14, y, row.Start!, size, Muted);
    }

    private void ResultLine(Node parent, CalendarRow row, float x, float y)
    {
        float right = CardWide - 17;
        var colour = row.Tone switch { CalendarTone.Win => Good, CalendarTone.Loss => Bad, CalendarTone.Neutral => NoResult, _ => Gold };
        int size = LineSize(right - x, s => Wide(row.Margin, s) + (row.Motm == null ? 0 : Wide(" · ", s) + StarWide + Wide(" " + row.Motm, s)));
        // The line gives way in steps. The bracketed end goes only if the margin alone is too
        // wide, and not when it starts the text, as nothing would be left; the player is then cut
        // to the last name, and at last dropped with the star.
        string margin = row.Margin;
        // Why the runs don't say it can be read on the scorecard.
        if (Wide(margin, size) > right - x && margin.IndexOf(" (", StringComparison.Ordinal) is > 0 and var aside) margin = margin[..aside];
        x += Run(parent, x, y, margin, size, colour, right: right);
        if (row.Motm is not { } best) return;
        float dot = Wide(" · ", size);
        float room = right - x - dot - StarWide;
        if (Wide(" " + best, size) > room) best = Player.LastName(best);
        if (Wide(" " + best, size) > room) return;
        Run(parent, x, y, " · ", size, Muted);
        Picture("star", parent, Prefabs.loadSprite("sprites/star"), x + dot + 1.2f, y + 2.2f, 9, 8.5f, Gold);
        Run(parent, x + dot + StarWide, y, " " + best, size, Muted, right: right);
    }

    public static string SkySprite(MatchTime.Sky sky) => "no_atlas/weather/" + sky switch { MatchTime.Sky.Moon => "moon", MatchTime.Sky.Sunset => "sunset", _ => "sunny" };

    // ---- weather and pitch --------------------------------------------------------------------------

    private static string ChipWords(CalendarConditions conditions, bool weather) => weather ? conditions.Temperature + "°" : conditions.PitchLabel;

    /// <summary>
    /// Adds up the parts as Chip draws them: with 4 before and 6 after, a weather chip is 30 plus
    /// its words, a pitch chip 23.
    /// </summary>
    private static float ChipWide(CalendarConditions conditions, bool weather, float before, float after) =>
        before + (weather ? 16 : 9) + 4 + Wide(ChipWords(conditions, weather), 12, 0) + after;

    /// <summary>
    /// 18 is the 10 before the chips and 8 clear before the number. Chips of 70 and 80 need 70 + 5
    /// + 80 + 18 = 173; on a card of 260 a number 60 wide starts at 190 and stays beside them. The
    /// 4 and 6 must equal those Fixture passes to Chip.
    /// </summary>
    private bool NumberUnderChips(CalendarRow row) => row is { MatchNumber: not null, Conditions: { } conditions }
        && ChipWide(conditions, true, 4, 6) + 5 + ChipWide(conditions, false, 4, 6) + 18 > CardWide - 10 - Wide(row.MatchNumber, 12, 0);

    private static float Chip(Node parent, CalendarConditions conditions, bool weather, float x, float y, float tall, float before, float after, float iconY, Color fill)
    {
        float across = ChipWide(conditions, weather, before, after), icon = weather ? 16 : 9;
        var chip = SuperOverDraw.Fill(weather ? "weather" : "pitch", parent, fill, 0, 0, 0, 0).Node.PlaceFromCorner(x, y, across, tall);
        Words("words", chip, ChipWords(conditions, weather), 12, Align.MiddleLeft, Color.White, before + icon + 4, 0, across, tall);
        if (weather)
        {
            // The order decides: showers outrank the rest, and the moon counts only under a clear
            // sky.
            var sky = conditions.Showers ? RainRules.Sky.Rain : !conditions.Sunny ? RainRules.Sky.Cloud : conditions.Moon ? RainRules.Sky.Moon : RainRules.Sky.Sunny;
            SkyIcon.Still(chip, sky, 16, before, iconY);
        }
        else if (Resources.Texture("Stadium/UI/pitch-" + conditions.Pitch) is { } texture)
        {
            // The middle of the picture, in the shape of its place.
            float shape = 9f / 16 * texture.Height / texture.Width, w = MathF.Min(1, shape), h = MathF.Min(1, 1 / shape);
            // w and h are shares of the texture. A square one gives a shape of .5625, so w is
            // .5625 and h is 1, with both sides cut equally; a shape above 1 cuts top and bottom
            // instead.
            new Node("art", chip).PlaceFromCorner(before, iconY, 9, 16).Add(new TextureView { Texture = texture, Window = new((1 - w) / 2, (1 - h) / 2, w, h), TakesTaps = false });
        }
        return across;
    }

    // ---- everything else ----------------------------------------------------------------------------

    private void Mark(Node card, CalendarRow row, float tall, Color fill)
    {
        // Null and empty differ: null still gets a photo, drawn by Mysteries, while an empty list
        // gets the small icon, as does a card narrower than 200.
        bool isIntake = row.Kind == CalendarRowKind.Intake, photo = isIntake && row.Youngsters is not { Count: 0 } && CardWide >= NarrowCard;
        if (!isIntake) Trophy(card, 8, row.TrophyKey);
        else if (!photo) Picture("youth", card, Resources.Sprite("icons/youth"), 10, 15.5f, 32, 19);
        else if (row.Youngsters is { } faces) IntakeTeamPhoto.Arrived(card, IntakeTeamPhoto.Calendar, tall, fill, faces, row.Shirt ?? VornColor.JERSEY_UNASSIGNED);
        else IntakeTeamPhoto.Mysteries(card, IntakeTeamPhoto.Calendar, tall, fill);

        float x = photo ? 100 : 50, y = photo ? 11.5f : 8.5f, right = CardWide - (row.OnTap != null ? 24 : 10);
        Words("title", card, row.Title, 14, Align.MiddleLeft, Color.White, x, y, right - x, 16.8f).FitTo(right - x);
        string rule = row.Standing != null ? row.Rule + " · " : row.Rule;
        int least = TextSize.Label;
        // When both don't fit at this size, the rule gives way to the standing.
        if (row.Standing != null && Wide(rule, least) + Wide(row.Standing, least) > right - x) rule = "";
        // A rule alone may wrap within a height of 25. It is emptied afterwards, or Run below
        // would draw it a second time.
        if (row.Standing == null && Wide(rule, least) > right - x)
        {
            SuperOverDraw.Name("rule", card, rule.Replace("quarter-final", "quarter"), least, Muted, Align.UpperLeft).Node.PlaceFromCorner(x, y + 18, right - x, 25);
            rule = "";
        }
        int size = LineSize(right - x, s => Wide(rule, s) + Wide(row.Standing, s));
        float end = x + Run(card, x, y + 19.8f, rule, size, Muted, right: right);
        // end already includes the separator after the rule. With less than 14 left the standing
        // is dropped, not cut to a stub.
        if (row.Standing != null && end < right - 14) Run(card, end, y + 19.8f, row.Standing, size, row.StandingIn ? Good : Gold, right: right);
        if (row.OnTap != null) Arrow(card, CardWide - 14.4f, 17);
    }

    private static void Trophy(Node card, float y, string key) => Picture("trophy", card, Resources.Sprite("Calendar/Trophies/" + key), 10, y, 32, 34);

    private void WindowLine(CalendarRow row)
    {
        float across = wide - 2 * Side, right = across - (row.OnTap != null ? 24 : 10);
        var line = new Node("window line", list.Content).PlaceFromCorner(Side, 0, across, WindowLineHeight);
        Spine(line, row.Done, false, false, false, false, 16, true);
        // 16 wide from 41, the icon is centred on the spine at 49; from 6 to 22 it is also centred
        // in the line of 28.
        TransferMarketView.Mark("hourglass", line, "hourglass", VornColor.ALERT_YELLOW, Palette.SignInk, SpineX - 8, 6, 16);
        string deals = row.Deals != null ? " · " + row.Deals : "";
        int size = LineSize(right - 68, s => Wide(row.Title, s, 0) + Wide(deals, s, 0));
        float end = 68 + Run(line, 68, 7.4f, row.Title, size, row.WindowLast ? Gold : Muted, 0, right);
        // The title may be cut by Run; the deals appear whole or not at all.
        if (deals.Length > 0 && end + Wide(deals, size, 0) <= right) Run(line, end, 7.4f, deals, size, Faint, 0, right);
        if (row.OnTap is { } action)
        {
            Arrow(line, across - 14.4f, 6);
            // There is no card to tap, so a clear image in a card's place takes the taps.
            Tap(SuperOverDraw.Fill("tap", line, Color.Clear, CardLeft, 0, CardWide, WindowLineHeight), action);
        }
        rows.Add(new(line, null, Color.Clear));
    }
}
