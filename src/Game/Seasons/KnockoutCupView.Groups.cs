/*
 * Adds the group stage to the cup's view: the group and round it opens on, the user's card during
 * the groups or after going out in them, and the panel below. That panel shows the clubs by
 * country while the draw waits, and otherwise the chosen group's table, with the user's matches
 * under his own group. The drawing methods work downwards and return the height they used, by
 * which their caller places what follows. A tap on a group's letter goes through SelectGroup,
 * which changes the shared choice and rebuilds.
 */
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The Champions League's group stage.</summary>
public sealed partial class KnockoutCupView
{
    private const float GroupRow = 24, CrestSize = 20, NameLeft = 34;

    /// <summary>In a Champions League year the user's group is the season's division.</summary>
    private Season? season;

    /// <summary>The player has just drawn the groups.</summary>
    private bool justDrawn;

    /// <summary>
    /// Opens on the user's own group, or on the first one if the index is negative. The group stage
    /// stays in front until the groups are settled, and also after that if the user went out in
    /// them; otherwise RoundToOpen decides.
    /// </summary>
    private Choices OpenChampions(int round, bool beforeTheDraw)
    {
        // The welcome needs a season in which no game has been played: a page asked to open before
        // the draw shows the table once nextGame has moved on, and a missing season compares as
        // false.
        bool welcoming = beforeTheDraw && season?.nextGame == 0;
        return new()
        {
            group = Math.Max(0, cup!.groupIndexOf(user)), welcoming = welcoming,
            round = !cup.groupsSettled || welcoming || cup.isUserOutInGroup ? GroupStage : RoundToOpen(round),
        };
    }

    public void SelectGroup(int group)
    {
        // The group already shown and an index out of range change nothing, so they cause neither
        // a rebuild nor a motion.
        if (group == chosen.group || group < 0 || group >= cup!.groups.Count) return;
        (chosen.group, justDrawn) = (group, false);
        // Comes after justDrawn is cleared, since GroupHero reads it: from now on the card tells
        // the standing instead of the coach's word on the draw.
        Rebuild();
        Play(CupPageMotion.Kind.Select);
    }

    // ---- the card above ---------------------------------------------------------------------------------------------------

    private float GroupHero(Node card)
    {
        // Between the club's last match and the end of its group nothing is ahead.
        var next = season!.getPlayerNextGame() ?? season.getPlayerCalendar(user)[^1];
        var group = cup!.userGroup!;
        // 48 games at 8 a round make 6 rounds, taken as the club's number of matches. The check
        // for 0 keeps the division from failing.
        int matches = season.gamesPerRound == 0 ? 0 : season.numGames / season.gamesPerRound;
        // Counts the match ahead, so one more than were played. After the last one that would be 7
        // of 6, hence the Min.
        When(card, ChampionsLeagueWords.GroupWhen(group.name, Math.Min(season.getGamesPlayedBy(user) + 1, matches), matches, next.homeTeam == user), Muted);
        Faces(card, next.homeTeam, next.awayTeam);
        if (justDrawn)
        {
            // Strongest first, so the user's index is his rank counted from 0. The coach names the
            // strongest other club: the second if the user leads, else the first. The group
            // therefore needs at least two clubs.
            var strongest = group.teams.OrderByDescending(team => team.getTeamAbility()).ToList();
            int rank = strongest.IndexOf(user);
            // 153 is UnderFaces plus 14 of free space below the bubble, whose own height depends
            // on its words.
            return Bubble(card, ChampionsLeagueWords.GroupWord(ClubShortName.Of(strongest[rank == 0 ? 1 : 0]), rank + 1)) + 153;
        }
        var standing = cup.userStanding(season);
        parts.after.Add(Middle(card, "Stakes", ChampionsLeagueWords.GroupLine(standing), 12, standing == ChampionsLeagueRules.Standing.Out ? Muted : WinText, UnderFaces, LineTall));
        // UnderFaces 139 + LineTall 15 + 14 of free space.
        return 168;
    }

    private float GroupOutHero(Node card)
    {
        When(card, ChampionsLeagueWords.OutInGroup.ToUpperInvariant(), Gold);
        // Without a scorecard that knows its fixture there are no faces and no result, and the
        // note moves up to where the faces would begin.
        float y = FacesTop;
        if (season!.getLastGameScorecardForTeam(user) is { matchDayItem: { } fixture } last)
        {
            Faces(card, fixture.homeTeam, fixture.awayTeam);
            parts.after.Add(Middle(card, "Result", ResultWords(last), 12, Color.White, UnderFaces, LineTall));
            y = UnderFaces + LineTall + 1;
        }
        return y + Note(card, ChampionsLeagueWords.OutInGroupNote(cup!.groupPlace(user, season), cup.userGroup!.name, cup.userEarned), y) + 14;
    }

    /// <summary>
    /// A tie has no winner and so goes in as not won; the margin is passed along to tell the rest.
    /// </summary>
    private string ResultWords(Scorecard card) => CalendarWords.Margin(card.getResultWinnerOrNullIfTie() == user, card.getMargin());

    /// <summary>
    /// Returns its nodes so that Face can file them with the club's side. Without a flag the name
    /// is centred alone, and a team without a location gets an empty name.
    /// </summary>
    private static List<Node> CountryLine(Node card, Team team, float x, float y, float wide)
    {
        const float flag = 12, gap = 4;
        string name = team.location?.country.name ?? "";
        if (team.location?.country.getFlagSprite() is not { } sprite) return [Line("Country", card, name, 10, Muted, Align.MiddleCentre, x, y, wide, 12).Node];
        // Flag and name are centred as one piece: in 140 with a name of 60 they start at (140 - 60
        // - 12 - 4) / 2 = 32. A long name is held to the width the flag leaves.
        float words = MathF.Min(MathF.Ceiling(Typesetter.Width(name, 10)), wide - flag - gap), left = x + (wide - words - flag - gap) / 2;
        return [Picture("Flag", card, sprite, left, y, flag, flag), Line("Country", card, name, 10, Muted, Align.MiddleLeft, left + flag + gap, y, words, 12).Node];
    }

    // ---- the panel --------------------------------------------------------------------------------------------------------

    private float GroupStagePanel(float y)
    {
        var card = Panel(y);
        float height = Welcoming ? LeaguesHat(card) : GroupTable(card);
        // The size comes last because the contents decide the height.
        card.PlaceFromCorner(Side, y, Inner, height);
        return height;
    }

    /// <summary>The clubs by country, packed into rows of eight cells, the user's league first.</summary>
    private float LeaguesHat(Node card)
    {
        const int across = 8;
        const float gap = 3, top = 34, block = 42, rowTall = 48, crestTall = 22, flag = 11;
        Head(card, ChampionsLeagueWords.GroupStage, $"{cup!.clubs.Count} clubs");
        var own = GameManager.currentGame.league.teams;
        // Clubs of the user's own league count under his country, whatever their own, so that they
        // stay together in one box.
        var left = cup.clubs.Select(club => club.team).GroupBy(team => (own.Contains(team) ? user : team).location?.country.name).Select(league => league.ToList())
            .OrderByDescending(league => league.Contains(user)).ThenByDescending(league => league.Count).ToList();
        // A cell is an eighth of the inner width after seven gaps. Crests stay a little narrower
        // than their cell and stop growing at 22.
        float cell = (Inner - 2 * PanelPad - (across - 1) * gap) / across, crest = MathF.Min(cell - 1, 22);
        int row = 0, used = 0;
        while (left.Count > 0)
        {
            // Takes the first league in order that fits the cells left. With leagues of 5, 4 and
            // 3, the 5 and the 3 fill row 0 and the 4 goes to row 1. The Min lets a league of more
            // than eight clubs into an empty row; without it the loop would never end.
            var league = left.Find(next => across - used >= Math.Min(next.Count, across));
            if (league == null)
            {
                (row, used) = (row + 1, 0);
                continue;
            }
            left.Remove(league);
            int cells = Math.Min(league.Count, across);
            // The box also spans the gaps between its cells, and the crests, 2 apart, are centred
            // in it as one group.
            float wide = cell * cells + gap * (cells - 1), crests = (wide - crest * league.Count - 2 * (league.Count - 1)) / 2;
            bool yours = league.Contains(user);
            var box = SuperOverDraw.Fill("League", card, yours ? Palette.Chosen : HatFill, PanelPad + (cell + gap) * used, top + rowTall * row, wide, block).Node;
            Picture("Flag", box, league[0].location?.country.getFlagSprite(), (wide - flag) / 2, 4, flag, flag);
            for (int j = 0; j < league.Count; j++) Picture("Crest", box, league[j].sprite, crests + (crest + 2) * j, 18, crest, crestTall);
            if (yours) YouTag(box, Palette.Action, wide / 2, 33);
            used += cells;
        }
        // row is the index of the last row in use, so this is 10 below its boxes: 34 + 42 + 10 =
        // 86 for row 0, 134 for row 1.
        float button = rowTall * row + 86;
        DrawButton(card, button);
        return button + 46;
    }

    private float GroupTable(Node card)
    {
        const float head = 30, headTall = 14, gap = 5;
        var group = cup!.groups[chosen.group];
        parts.head.Add(Line("Name", card, "Group " + group.name, 14, Color.White, Align.MiddleLeft, PanelPad, 8, 120, 18).Node);
        Pills(card);

        var rows = cup.groupTable(group, season);
        // As long as no club in the group has played, the mark for the places that go through is
        // left out.
        bool started = rows.Exists(row => row.played > 0);
        List<(string Name, float Wide, Func<ChampionsLeagueRow, string> Value)> columns = [("W", 16, row => $"{row.won}"), ("L", 16, row => $"{row.lost}")];
        // Ties and matches without a result get a column only if some club has one, which leaves
        // the names 21 more for each column saved.
        if (rows.Exists(row => row.tied > 0)) columns.Add(("T", 16, row => $"{row.tied}"));
        if (rows.Exists(row => row.noResults > 0)) columns.Add(("NR", 16, row => $"{row.noResults}"));
        columns.Add(("NRR", 40, row => row.played > 0 ? NetRunRate(row.netRunRate) : "–"));
        columns.Add(("Pts", 24, row => $"{row.points}"));
        // The columns are set from the right edge. With W, L, NRR and Pts they take 96 and three
        // gaps 15, so they start at Inner - 119 and the names get Inner - 158.
        float numbers = Inner - 8 - columns.Sum(column => column.Wide) - gap * (columns.Count - 1), names = numbers - gap - NameLeft;
        Numbers(card, column => column.Name, 10, _ => Muted, head, headTall);

        float y = head + headTall;
        for (int place = 0; place < rows.Count; place++)
        {
            var entry = rows[place];
            bool yours = entry.team == user;
            var row = SuperOverDraw.Fill("Row", card, yours ? Palette.Chosen : Palette.Card, 0, y, Inner, GroupRow).Node;
            parts.notes.Add(row);
            SuperOverDraw.Fill("Rule", row, Palette.DarkRule, 0, 0, Inner, 1);
            if (started && place < ChampionsLeagueRules.Through) SuperOverDraw.Fill("Through", row, Done, 0, 1, 3, GroupRow - 1);
            Picture("Crest", row, entry.team.sprite, 8, 2, CrestSize, CrestSize);
            ClubName(row, entry.team, false, NameLeft, names, GroupRow);
            Numbers(row, column => column.Value(entry), 12, column => column.Name == "NRR" ? Muted : Color.White, 0, GroupRow);
            y += GroupRow;
        }
        // YourMatches returns its height without the 6 above it, so that is added here. Other
        // groups end with their table.
        if (group == cup.userGroup) y += YourMatches(card, y + 6) + 6;
        return y + 4;

        // Draws the header as well as the rows, so both walk the same columns and stay aligned
        // even when T or NR is added.
        void Numbers(Node parent, Func<(string Name, float Wide, Func<ChampionsLeagueRow, string> Value), string> text, int size,
            Func<(string Name, float, Func<ChampionsLeagueRow, string>), Color> colour,
            float top, float tall)
        {
            float x = numbers;
            foreach (var column in columns)
            {
                SuperOverDraw.Line("Number", parent, text(column), size, colour(column), Align.MiddleRight).Node.Place(x, top, column.Wide, tall);
                x += column.Wide + gap;
            }
        }
    }

    /// <summary>A letter for each group.</summary>
    private void Pills(Node card)
    {
        const float wide = 24, tall = 18, gap = 4;
        int count = cup!.groups.Count;
        for (int i = 0; i < count; i++)
        {
            // A tap comes after the loop has ended, when i equals count, so each pill needs a copy
            // of its own.
            int index = i;
            var group = cup.groups[i];
            // Counted from the right: the last pill ends exactly at Inner - PanelPad, and the
            // others stand 28 apart to its left.
            var pill = SuperOverDraw.Fill("Group " + group.name, card, i == chosen.group ? Palette.Cell : Color.Clear, Inner - PanelPad - (wide + gap) * (count - i) + gap, 8, wide, tall).Node;
            Line("Letter", pill, group.name, 10, i == chosen.group || group == cup.userGroup ? Color.White : Faint, Align.MiddleCentre, 0, 0, wide, tall);
            parts.head.Add(pill);
            Tap(pill, () => SelectGroup(index));
        }
    }

    /// <summary>
    /// Three decimals with a sign in front, zero included: 1.5 becomes +1.500. Abs drops the
    /// number's own minus so that the sign isn't written twice.
    /// </summary>
    public static string NetRunRate(float value) => (value < 0 ? "−" : "+") + MathF.Abs(value).ToString("0.000", CultureInfo.InvariantCulture);

    private float YourMatches(Node card, float y)
    {
        const float head = 15;
        parts.notes.Add(Line("Your matches", card, ChampionsLeagueWords.YourMatches, 10, Muted, Align.MiddleLeft, 8, y, Inner - 16, 12).Node);
        // Null once the league matches are over, so that no row is picked out as the next.
        var next = season!.isEndOfLeagueMatches() ? null : season.getPlayerNextGame();
        var fixtures = season.getPlayerCalendar(user);
        for (int i = 0; i < fixtures.Count; i++)
        {
            var fixture = fixtures[i];
            bool home = fixture.homeTeam == user;
            var opponent = home ? fixture.awayTeam : fixture.homeTeam;
            var played = season.getScorecardForMatchDay(fixture.matchNumber);
            var row = new Node("Match", card).Place(0, y + head + GroupRow * i, Inner, GroupRow);
            parts.notes.Add(row);
            SuperOverDraw.Fill("Rule", row, Palette.DarkRule, 0, 0, Inner, 1);
            Picture("Crest", row, opponent.sprite, 8, 2, CrestSize, CrestSize);
            // White marks the next match among those to come. noResult is tested before the
            // winner, else a match that nobody won would get the colour of a defeat.
            var colour = played == null ? fixture == next ? Color.White : Muted : played.getMargin().noResult ? Muted : played.getResultWinnerOrNullIfTie() == user ? WinText : Lost;
            var result = Line("Result", row, played == null ? fixture.dateTime.ToString("d MMM", CultureInfo.InvariantCulture) : ResultWords(played), 12, colour, Align.MiddleRight, Inner - 138, 0,
                130, GroupRow);
            // The result is made first because its text width decides how much is left for the
            // name: with a result of 60 that is Inner - 110.
            Line("Name", row, ChampionsLeagueWords.MatchRow(ClubShortName.Of(opponent), home), 12, Color.White, Align.MiddleLeft, NameLeft, 0,
                Inner - 8 - NameLeft - MathF.Ceiling(result.TextWidth) - 8, GroupRow);
            if (played != null) Tap(row, () => onScorecard(played));
        }
        // Six fixtures take 15 + 24 * 6 = 159.
        return head + GroupRow * fixtures.Count;
    }
}
