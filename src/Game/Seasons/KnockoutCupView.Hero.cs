/*
 * Picks the card that fits the user's place in the cup and draws it: the welcome, the group, a
 * trophy or a tie. Hero goes through the cases in order and the first match wins, then adds a
 * scorecard button if the tie can be opened and gives the card its final height. Pieces are filed
 * by role in the shared parts, such as home, away and after, so a new piece has to be filed there
 * too. Faces, When, Middle, Note and Bubble also serve the group cards, which move with any offset
 * changed here.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The card that tells where the user's club stands. Each kind answers how tall it is.</summary>
public sealed partial class KnockoutCupView
{
    /// <summary>
    /// UnderFaces clears the faces: their last line starts at FacesTop + 87 = 119 and is 12 tall,
    /// so it ends at 131, 8 above.
    /// </summary>
    private const float Pad = 12, FacesTop = 32, UnderFaces = 139, LineTall = 15;

    private float Hero(float y)
    {
        int round = cup!.userLastRound, count = cup.roundCount;
        var card = SuperOverDraw.Fill("Tie", content, Palette.Card, Side, y, Inner, 0).Node;
        float height;
        // The order matters: a waiting draw comes before all else, and whether the club went out
        // in its group is asked only after the running group stage has been ruled out.
        if (Welcoming) height = WelcomeHero(card);
        else if (champions && !cup.groupsSettled) height = GroupHero(card);
        else if (cup.isUserOutInGroup) height = GroupOutHero(card);
        else if (cup.didUserWin)
        {
            parts.winners = true;
            height = TrophyHero(card, 84, champions ? "Champions League winners" : "Cup winners", Gold, 18, KnockoutCupWords.RunLine(cup.userRun()));
        }
        else if (cup.userTie(round) is { } tie) height = TieHero(card, tie, round, count);
        else
        {
            // A club that joins in round 2 is told the date of round 1, after which its opponent
            // is drawn. Round 0 has no round before it, so the line is left out there, as it is
            // for a negative entry.
            int entry = cup.userEntryRound;
            // A club that isn't in the cup joins nowhere.
            height = TrophyHero(card, 60, entry >= 0 ? "You join in " + KnockoutCupRules.RoundInWords(entry, count) : champions ? ChampionsLeagueRules.Name : KnockoutCupRules.Name, Color.White, 14,
                entry > 0 ? KnockoutCupWords.DrawnAfter(entry, count, cup.rounds[entry - 1].date) : null);
        }
        // The card's height so far is where the button goes, and CardSlab returns what it adds.
        if (CardTie is { } last && Opens(last)) height += CardSlab(card, last, height);
        card.PlaceFromCorner(Side, y, Inner, height);
        return height;
    }

    /// <summary>
    /// 26 is the 14 above the speech and 12 below it.
    /// </summary>
    private float WelcomeHero(Node card) =>
        SpeechRow.Draw(card, Pad, 14, Inner - 2 * Pad, champions ? ChampionsLeagueWords.IntroSays() : KnockoutCupWords.IntroSays(),
            SpeechRow.Speaker.ForCoach(CoachSpeechOverlay.currentCoach()), said, out _) + 26;

    /// <summary>
    /// With a trophy of 84 and size 18 the title stands at 104 and the line at 130, and the card is
    /// 159 tall, or 144 without a line.
    /// </summary>
    private float TrophyHero(Node card, float trophy, string title, Color colour, int size, string? line)
    {
        parts.trophy = Picture("Trophy", card, Prefabs.loadSprite(champions ? "no_atlas/trophies/cl/cl_trophy" : "Cup/knockout-cup"), (Inner - trophy) / 2, Pad, trophy, trophy);
        float y = trophy + 20;
        parts.title = Middle(card, "Title", title, size, colour, y, size + 4);
        y += size + 8;
        if (line == null) return y + 14;
        parts.after.Add(Middle(card, "Line", line, 12, Muted, y, LineTall));
        return y + 29;
    }

    private Node Middle(Node card, string name, string text, int size, Color colour, float y, float height) =>
        Line(name, card, text, size, colour, Align.MiddleCentre, Pad, y, Inner - 2 * Pad, height).Node;

    private void When(Node card, string text, Color colour)
    {
        const float spacing = 1.2f;
        var label = SuperOverDraw.Line("When", card, text, 10, colour, Align.MiddleCentre);
        // The spacing is given as a percentage of the text size: 1.2 at size 10 is 12.
        label.LetterSpacing = 100 * spacing / 10;
        label.Node.Place(Pad, Pad, Inner - 2 * Pad, 12);
        parts.when = label.Node;
    }

    private float TieHero(Node card, KnockoutCupTie tie, int round, int count)
    {
        // A tie not yet played has no winner either, so isPlayed has to be tested too. A tie that
        // was won keeps the look of one ahead, with its stakes.
        bool lost = tie.isPlayed && tie.winner != user;
        When(card, lost ? (champions ? ChampionsLeagueWords.Outcome(round, false) : "Out in " + KnockoutCupRules.RoundInWords(round, count)).ToUpperInvariant()
            : KnockoutCupWords.HeroWhen(round, count, cup!.rounds[round].date, tie.home == user), lost ? Gold : Muted);
        Faces(card, tie.home, tie.away);
        if (!lost)
        {
            // Of the first opponent in a first cup the coach has something to say.
            if (firstCup && !tie.isPlayed && round == cup!.userEntryRound)
            {
                var opponent = tie.opponentOf(user);
                return Bubble(card, KnockoutCupWords.IntroWord(cup.userDivision, cup.divisionOf(opponent), KnockoutCupIntro.Chance(user, opponent))) + 153;
            }
            parts.after.Add(Middle(card, "Stakes", champions ? ChampionsLeagueWords.HeroStakes(round) : KnockoutCupWords.HeroStakes(round, count), 12, WinText, UnderFaces, LineTall));
            return 168;
        }
        parts.after.Add(Middle(card, "Result", PlayoffQualificationSummary.Margin(false, tie.tied, tie.marginRuns, tie.marginWickets, tie.decidedBySuperOver), 12, Color.White, UnderFaces, LineTall));
        // Counts the rounds before this one, which was lost. Rounds without a tie for the user
        // give null and don't count: a club that joined in round 1 and lost in round 3 has 2 wins.
        int wins = Enumerable.Range(0, round).Count(before => cup!.userTie(before)?.winner == user);
        // Champions League wins include those of the group. The note starts at 155, right under
        // the result, and 169 leaves 14 below it.
        return Note(card, champions ? ChampionsLeagueWords.OutNote(wins + season!.getGamesWonFor(user), cup!.userEarned) : KnockoutCupWords.OutNote(wins, cup!.userEarned), 155) + 169;
    }

    private void Faces(Node card, Team home, Team away)
    {
        const float between = 30;
        // With Inner at 330 each side gets (330 - 24 - 30) / 2 = 138: home from 12 to 150, the v
        // up to 180, away up to 318.
        float wide = (Inner - 2 * Pad - between) / 2;
        Face(card, home, Pad, wide, parts.home);
        parts.versus = Line("v", card, "v", 18, Faint, Align.MiddleCentre, wide + Pad, 54, between, 22).Node;
        Face(card, away, wide + Pad + between, wide, parts.away);
    }

    private void Face(Node card, Team team, float x, float wide, List<Node> side)
    {
        const float crest = 64, y = FacesTop;
        float left = x + (wide - crest) / 2;
        var picture = Picture("Crest", card, team.sprite, left, y, crest, crest);
        if (StandingsScene.CanOpen(team)) Tap(picture, () => ProjectBaseBehavior.loadRoster(team));
        side.Add(picture);
        // It lies over the crest, which must not show through.
        if (team == user) side.AddRange(YouTag(card, Color.Lerp(Palette.Card, Color.White, YourClubMark.TagFill.a), left, y - 4));
        // Rather without its town than cut.
        string name = Typesetter.Width(team.name, TextSize.StepBelow(14)) > wide ? ClubShortName.Of(team) : team.name;
        side.Add(Line("Name", card, name, 14, Color.White, Align.MiddleCentre, x, y + 68, wide, 17).Node);
        if (champions) side.AddRange(CountryLine(card, team, x, y + 87, wide));
        else side.Add(Line("Division", card, $"Division {cup!.divisionOf(team)}", 10, Muted, Align.MiddleCentre, x, y + 87, wide, 12).Node);
    }

    /// <summary>It breaks at its dots where it is too long.</summary>
    private float Note(Node card, string words, float y)
    {
        // Breaking needs both a dot and too little width. A broken note counts as two lines, 30
        // instead of 15, which is what words with one dot come to.
        bool breaks = words.Contains(" · ") && Typesetter.Width(words, 12) > Inner - 2 * Pad;
        float height = breaks ? 2 * LineTall : LineTall;
        parts.after.Add(Middle(card, "Note", breaks ? words.Replace(" · ", "\n") : words, 12, Muted, y, height));
        return height;
    }

    /// <summary>The coach's word under the faces.</summary>
    private float Bubble(Node card, string word)
    {
        const float face = 40, column = 44, name = 12, gap = 12, padX = 10, padY = 8, tail = 10;
        float wide = Inner - 2 * Pad - column - gap, text = wide - 2 * padX;
        var coach = CoachSpeechOverlay.currentCoach();
        var bubble = new Node("Coach bubble", card);
        SuperOverDraw.Fill("Coach bubble tail", bubble, Palette.Paper, 0, 0, tail, tail).Node.Turn = 45;
        new Node("Fill", bubble).Fill().Add(new RoundedBox { Radius = 6, Color = Palette.Paper });
        var words = SuperOverDraw.Speech("Coach word", bubble, word, Palette.Ink);
        // The row is at least 54, the coach's face and name, and the lower of the two is centred
        // beside the other. Words 30 tall make a bubble of 46, set 4 down; words 60 tall make one
        // of 76, and the coach moves 11 down.
        float tall = SuperOverDraw.Height(words, text) + 2 * padY, row = MathF.Max(tall, face + 2 + name), top = UnderFaces + (row - face - 2 - name) / 2;
        words.Node.Place(padX, padY, text, tall - 2 * padY);
        // Can be placed only now that the height is known. It straddles the left edge from -5 to
        // 5, so the outer half of the turned square points at the coach.
        bubble.Child("Coach bubble tail")!.Place(-tail / 2, (tall - tail) / 2, tail, tail);
        bubble.Place(Pad + column + gap, UnderFaces + (row - tall) / 2, wide, tall);
        parts.after.Add(Picture("Coach", card, coach.sprite, Pad + 2, top, face, face));
        parts.after.Add(Line("Coach name", card, coach.firstName, 10, Muted, Align.MiddleCentre, Pad, top + face + 2, column, name).Node);
        parts.word = bubble;
        return row;
    }

    /// <summary>
    /// CardSlab relies on this test when it takes the scorecard for granted. Both innings must be
    /// there, and the user must be one of the two clubs.
    /// </summary>
    private bool Opens(KnockoutCupTie tie) => tie.isPlayed && (tie.home == user || tie.away == user) && tie.scorecard is { firstInning: not null, secondInning: not null };

    private float CardSlab(Node card, KnockoutCupTie tie, float y)
    {
        var slab = SlabLayout.Create(card, "Scorecard", "Scorecard", SlabButton.Size.Regular, SlabLayout.Role.Go, () => onScorecard(tie.scorecard!)).Node;
        // The slab keeps the size it was created with and is centred by it. It starts 4 higher, in
        // the free space the card already has below its last line.
        parts.slab = slab.Place((Inner - slab.Width) / 2, y - 4, slab.Width, slab.Height);
        return 40;
    }
}
