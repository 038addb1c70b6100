/*
 * Makes the drawings for a season's posters. Each public method reads what it can beforehand and
 * returns a function that draws on a card when called, which may be later and more than once, and
 * which returns the fixed height Stage. All three put Light down first and everything else over
 * it. UpTheStairs and TwoWhoWonIt share Shout for the words at the top and PlateOf for the club's
 * band at the bottom, while Colour places its own words.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

public static partial class SeasonPosters
{
    /// <summary>
    /// The sizes fit a card 360 wide. The big trophy's box, centred at 262, runs to 366, past the
    /// edge; HandlesKeepOff moves the champions cup to 254, so that it ends at 358. Its left edge
    /// is then 150, just clear of the told words, which end at 16 + 132 = 148.
    /// </summary>
    private const float Stage = SharePictures.Stage, Side = 16, Width = ResultShareCard.Width, Inner = Width - 2 * Side, Plate = 52, PlateTop = Stage - Plate, PlateCrest = 36,
        PlateKeeps = .72f, StageKeeps = .66f, TagKeeps = .78f, BigTrophy = 208, BigTrophyAt = 262, HandlesKeepOff = 8, Told = 132, Stairs = 244, TagBox = 32, TagCrest = 24, TagPoint = 6,
        Star = 116, StarIn = 2, MidTrophy = 132;
    private const int Word = 56, LowestTrophy = 6;
    /// <summary>
    /// DivisionTrophy is only the beginning of a name: Trophy adds a number held between 1 and
    /// LowestTrophy, so division 9 shows the sixth. Division 0 gets the cup.
    /// </summary>
    private const string ChampionsCup = "no_atlas/trophies/large/champions-cup", DivisionTrophy = "no_atlas/trophies/large/league-d";

    private static readonly Color Purple = Color.Bytes(58, 47, 102), PurpleLight = Color.Bytes(104, 84, 176), OnColour = Color.White.WithAlpha(.82f), Chip = Color.Grey(26);

    /// <summary>
    /// This method hides the imported one of the same name inside the class, so the call has to
    /// name SuperOverDraw.
    /// </summary>
    private static void Crest(Node card, Team club, float x, float y, float size) => SuperOverDraw.Crest("crest", card, club, x, y, size, onColour: true);

    /// <summary>Stands on a line.</summary>
    private static void Trophy(Node card, int division, float centre, float foot, float tall) => SuperOverDraw.PlaceBottom(
        SuperOverDraw.Picture("trophy", card, Prefabs.loadSprite(division == 0 ? ChampionsCup : DivisionTrophy + Math.Clamp(division, 1, LowestTrophy))).Node, centre - tall / 2, foot, tall, tall);

    /// <summary>Light behind what was won: the club's colour, or the purple of a champions night.</summary>
    private static void Light(Node card, Words words, Team club, float x, float y, float height, float keeps)
    {
        // On a champions night the club's colour and the keeps value play no part.
        if (words.champions) ShareBackdrop.Draw(card, Purple, PurpleLight, new(x, y), height);
        else ShareBackdrop.Draw(card, club, keeps, new(x, y), height);
    }

    /// <summary>The trophy on the club's colour.</summary>
    public static ResultShareCard.Stage Colour(Words words, Team club)
    {
        // Taken now and not in the function below, so a poster drawn again later still bears the
        // name it was made with.
        string name = club.name;
        return card =>
        {
            float centre = words.trophy == 0 ? BigTrophyAt - HandlesKeepOff : BigTrophyAt;
            // The trophy stands on 382, so its middle, where the light goes, is 382 - 104 = 278.
            Light(card, words, club, centre, 382 - BigTrophy / 2, Stage, StageKeeps);
            Trophy(card, words.trophy, centre, 382, BigTrophy);
            Crest(card, club, Side, 14, 40);
            SharePictures.Name("club", card, name, 14, Color.White, 66, 25, 198, 18).Bold = true;
            Words("year", card, words.year, 12, OnColour, Align.MiddleRight, Side, 27, Inner, 14);
            Words("first", card, words.first, 18, Color.White, Align.MiddleLeft, Side, 76, Inner, 21).Bold = true;
            Words("last", card, words.last, Word, words.champions ? VornColor.GOLD : Color.White, Align.MiddleLeft, Side, 97, Inner, 56).Bold = true;
            SharePictures.Chip("next", card, Chip, words.next, 14, Color.White, Side, 351, 27);
            var told = SuperOverDraw.Label("told", card, words.line, 12, OnColour, Align.LowerLeft);
            // The words grow upwards: their height is measured first and their foot stays at 341,
            // 10 above the chip's place. Three lines that took 42 would start at 299.
            float tall = SuperOverDraw.Height(told, Told);
            SuperOverDraw.Place(told.Node, Side, 341 - tall, Told, tall);
            return Stage;
        };
    }

    /// <summary>The divisions as stairs, with the club on its new step.</summary>
    public static ResultShareCard.Stage UpTheStairs(Words words, Team club, SeasonCelebration.Finish finish)
    {
        string name = club.name;
        // The move and the number of divisions are also settled now, so that the function doesn't
        // need to go back to the finish.
        var move = SeasonCelebration.MoveFor(finish);
        int divisions = finish.divisions;
        return card =>
        {
            Light(card, words, club, Width * .8f, 130, PlateTop, .2f);
            var box = SuperOverDraw.Place(new("stairs", card), 0, 98, Width, Stairs);
            var stairs = DivisionStaircase.Create(box);
            stairs.Build(new(Width, Stairs), divisions, null, move.to, 22, "", "");
            stairs.Celebrate(move.from, 0, move.won, -1, -1);
            // The step can be asked for only once the stairs are built, and the club's tag is
            // placed by it.
            var step = stairs.StepAt(move.to);
            // The tag's point is a square on its corner. A side of 8.4 has a diagonal of about
            // 11.9, so it reaches some 6 below its centre, just the TagPoint by which the tag was
            // raised.
            float foot = DivisionStaircase.TagFoot(step) - TagPoint, side = TagPoint * 1.4f;
            Color tag = ShareBackdrop.Plate(club, TagKeeps);
            SuperOverDraw.Fill("point", box, tag, step.centre - side / 2, foot - side / 2, side, side).Node.Turn = 45;
            // The tag is kept 2 from either edge, between 2 and 326, while its point stays at the
            // step's centre. With a centre of 10 the tag would start at -6 and is moved to 2.
            var ours = SuperOverDraw.Fill("tag", box, tag, Math.Clamp(step.centre - TagBox / 2, 2, Width - TagBox - 2), foot - TagBox, TagBox, TagBox).Node;
            Crest(ours, club, (TagBox - TagCrest) / 2, (TagBox - TagCrest) / 2, TagCrest);
            Shout(card, words, Side, 280, Align.UpperLeft);
            PlateOf(card, club, name, words.next);
            return Stage;
        };
    }

    /// <summary>The trophy between the best batter and the best bowler.</summary>
    public static ResultShareCard.Stage TwoWhoWonIt(Words words, Team club, Player batter, string runs, Player bowler, string wickets)
    {
        string name = club.name, batterName = batter.name, bowlerName = bowler.name;
        return card =>
        {
            Light(card, words, club, Width / 2, PlateTop - MidTrophy / 2, PlateTop, .3f);
            Trophy(card, words.trophy, Width / 2, PlateTop - 4, MidTrophy);
            // The players stand at 2 to 118 and 242 to 358, and the trophy's box at 114 to 246, so
            // each overlaps it by 4.
            StarOf(card, batter, batterName, club, runs, StarIn);
            StarOf(card, bowler, bowlerName, club, wickets, Width - StarIn - Star);
            Shout(card, words, Side, Inner, Align.UpperCentre);
            PlateOf(card, club, name, words.next);
            return Stage;
        };
    }

    /// <summary>
    /// Stacks year, headline and line, each placed below the one before. A headline that wraps to a
    /// height of 68 puts the line at 36 + 68 = 104.
    /// </summary>
    private static void Shout(Node card, Words words, float x, float width, Align align)
    {
        SuperOverDraw.Place(SuperOverDraw.Label("year", card, words.year, 12, VornColor.TEXT_MUTED, align).Node, x, 16, width, 14);
        var headline = SuperOverDraw.Label("headline", card, words.headline, 30, VornColor.GOLD, align);
        headline.Bold = true;
        // Measured after Bold is set, since bold letters are wider and may wrap sooner.
        float high = MathF.Max(30, SuperOverDraw.Height(headline, width));
        SuperOverDraw.Place(headline.Node, x, 33, width, high);
        var line = SuperOverDraw.Label("line", card, words.line, 12, VornColor.TEXT_MUTED, align);
        // Centred words keep the full width so that they share an axis with the headline; only
        // words set to the left are evened out.
        SuperOverDraw.Place(line.Node, x, 36 + high, align == Align.UpperCentre ? width : line.EvenWidth(width), SuperOverDraw.Height(line, width));
    }

    /// <summary>
    /// The places are counted from the band, not the card. The crest has 8 above and below it, 8 +
    /// 36 + 8 = 52, and the words run from 62 to 344, which leaves Side free at the right. Their
    /// ink is chosen for the fill, as that changes with the club.
    /// </summary>
    private static void PlateOf(Node card, Team club, string title, string line)
    {
        Color fill = ShareBackdrop.Plate(club, PlateKeeps), ink = UnderWhite.Words(fill);
        var band = SuperOverDraw.Fill("plate", card, fill, 0, PlateTop, Width, Plate).Node;
        Crest(band, club, Side, 8, PlateCrest);
        SharePictures.Name("club", band, title, 14, ink, 62, 9, 282, 18).Bold = true;
        Words("next", band, line, 12, ink.WithAlpha(OnColour.a), Align.MiddleLeft, 62, 29, 282, 14);
    }

    private static void StarOf(Node card, Player player, string name, Team club, string figure, float x)
    {
        MatchResultContent.Portrait(card, player, club, AvatarLook.Of(AvatarMood.Happy), x, PlateTop - Star, Star);
        // The label is made empty because NameFit puts the name in, fitted to the portrait's
        // width.
        NameFit.Fit(Words("name", card, "", 14, Color.White, Align.MiddleCentre, x, PlateTop - 140, Star, 16), name, "", Star, 14);
        // The figure has 10 more room than the portrait on each side, so its centre is still the
        // portrait's: x - 10 + 68 = x + 58.
        Words("figure", card, figure, 18, VornColor.GOLD, Align.MiddleCentre, x - 10, PlateTop - 163, 136, 21).Bold = true;
    }
}
