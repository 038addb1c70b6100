/*
 * Draws the card of board objectives for a finished season, one row per objective, and works out
 * its own height as it goes. Draw stacks the rows from the top down, adds an opened pack's
 * attribute strip beneath its row, and closes with a note while a reward can still be collected.
 * Row asks Reward for its size first, because the words get the width that is left over, then
 * centres both in a common height. Nothing is kept between calls, so a caller draws again after a
 * claim to show the new state.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The board's three objectives on the page of a finished season, with the rewards that still wait: whatever isn't collected
/// when the year is over is lost. Those kept through the Champions League have a card of their own.
/// </summary>
public static class EndSeasonBoardCard
{
    public const string Title = "Board objectives", KeptTitle = "Kept from the league season";

    private const float Side = 10, RowPad = 7, Disc = 34, Gap = 10, Mark = 14;
    private static readonly Color DiscFill = Color.Hex("#3D3E3E");

    /// <summary>
    /// False without a game or without a board, and also when the board belongs to another season
    /// than the current one.
    /// </summary>
    public static bool Shows(Game? game) => game?.boardObjectives is { } board && board.IsFor(game.currentSeason);

    /// <summary>
    /// Counts by result alone, so a reward that was already collected still counts: three rows with
    /// two met, one of them claimed, read "2 of 3 met".
    /// </summary>
    public static string MetLine(List<BoardObjective> rows) => $"{rows.Count(o => o.result == BoardObjectives.MET)} of {rows.Count} met";

    private static string Note => ChampionsLeague.isChampionsLeagueQualified()
        ? "Anything not collected here waits until the Champions League is over."
        : "Anything not collected here goes when the new season starts.";

    /// <summary>
    /// The one test for a reward that can be claimed now. The note, the button and the struck-out
    /// reward all hang on it, so they can't disagree.
    /// </summary>
    private static bool Waits(BoardObjective o) => o is { result: BoardObjectives.MET, claimed: false };

    /// <summary>Draws the rows and returns their height.</summary>
    /// <param name="changed">Called after a reward was paid.</param>
    /// <param name="openPack">Whose pack shows below its row what it gives.</param>
    /// <param name="onPack">A tap on a pack.</param>
    public static float Draw(Node card, float width, Game game, List<BoardObjective> rows, Action changed, BoardObjective? openPack, Action<BoardObjective> onPack)
    {
        // The running height, which is also where the next piece goes. The rule is left out while
        // it is 0, so none stands above the first row.
        float inner = width - 2 * Side, top = 0;
        foreach (var o in rows)
        {
            if (top > 0) SuperOverDraw.Fill("rule", card, Palette.Rule, Side, top++, inner, 1);
            top += Row(card, width, game, o, top, changed, onPack);
            // The strip moves up into the row's lower padding, 5 of its 7, so that it reads as
            // part of that row. A claimed objective shows none, even if it is still the open one.
            if (o == openPack && !o.claimed)
                top += AttributeStrip.BuildOffered(AttributeStrip.Root(card, Side, top - RowPad + 2), game.boardObjectives.PackFor(o).attribute, inner, inner - BoardObjectivesBoard.RewardLine / 2,
                    AttributeStrip.ThisPack) + 3;
        }
        // Said once, on the last card that has any.
        if (!rows.Exists(Waits) || rows != game.boardObjectives.waiting && game.boardObjectives.waiting.Exists(Waits)) return top;
        // Reached only if a row here waits and no later card will say it. The lists are compared
        // by reference, so the card of kept objectives must be given the board's own waiting list;
        // with a copy the note would be missing from it.
        SuperOverDraw.Fill("rule note", card, Palette.Rule, Side, top, inner, 1);
        var note = SuperOverDraw.Label("note", card, Note, 10, BoardObjectivesBoard.Faint, Align.UpperLeft);
        float tall = SuperOverDraw.Height(note, inner);
        SuperOverDraw.Place(note.Node, Side, top + 7, inner, tall);
        return top + 7 + tall + 8;
    }

    private static float Row(Node card, float width, Game game, BoardObjective o, float y, Action changed, Action<BoardObjective> onPack)
    {
        var status = BoardObjectiveStatus.Of(game, o);
        bool isMissed = !o.claimed && o.result == BoardObjectives.MISSED;
        var row = new Node($"{(o.claimed ? "collected " : "")}{BoardObjectivesBoard.KindLabel(o).ToLowerInvariant()} {o.slot}", card);
        var right = new Node("right", row);
        // Comes before the texts are measured, since a wider reward leaves them less room and may
        // wrap them onto more lines.
        var (rewardWide, rewardTall) = Reward(right, o, changed, onPack);

        // A narrow window has no room for pictures beside the words.
        bool hasPicture = width >= 250;
        // At a width of 300 with a reward 60 wide, the words start at 54 and get 300 - 54 - 10 -
        // 60 - 10 = 166.
        float left = hasPicture ? Side + Disc + Gap : Side, room = width - left - Gap - rewardWide - Side;
        var title = SuperOverDraw.Label("title", row, o.title, 14, o.claimed ? BoardObjectivesBoard.Faint : isMissed ? BoardObjectivesBoard.Muted : Color.White, Align.UpperLeft);
        var words = SuperOverDraw.Label("words", row, status.Line, 12, o.claimed ? BoardObjectivesBoard.Faint : BoardObjectivesBoard.Muted, Align.UpperLeft);
        float titleTall = SuperOverDraw.Height(title, room), wordsTall = SuperOverDraw.Height(words, room), both = titleTall + 2 + wordsTall;
        BoardObjectivesBoard.ToneWord(words, status.tone);
        // The tallest of disc, reward and words decides, plus padding on both sides: words of 30
        // beside a reward of 20 still give 34 + 14 = 48.
        float height = MathF.Max(Disc, MathF.Max(rewardTall, both)) + 2 * RowPad;
        SuperOverDraw.Place(title.Node, left, (height - both) / 2, room, titleTall);
        SuperOverDraw.Place(words.Node, left, (height - both) / 2 + titleTall + 2, room, wordsTall);
        SuperOverDraw.Place(right, width - Side - rewardWide, (height - rewardTall) / 2, rewardWide, rewardTall);

        if (hasPicture) Picture(row, o, isMissed, height);
        SuperOverDraw.Place(row, 0, y, width, height);
        return height;
    }

    private static void Picture(Node row, BoardObjective o, bool isMissed, float height)
    {
        var disc = SuperOverDraw.Disc("disc", row, Side + Disc / 2, height / 2, Disc, DiscFill).Node;
        var art = BoardObjectivesBoard.Art(disc, o, Disc);
        if (o.claimed || isMissed)
        {
            // Multiplies the alpha that the art already has, so a picture that is partly
            // transparent keeps its proportion when it fades.
            art.Color = art.Color.WithAlpha(art.Color.a * .45f);
            BoardObjectivesBoard.Mark(disc, o.claimed, 23, 22, Mark);
        }
    }

    /// <summary>What is to be had, or what became of it; returns the room that it takes.</summary>
    private static (float Wide, float Tall) Reward(Node right, BoardObjective o, Action changed, Action<BoardObjective> onPack)
    {
        if (o.claimed)
        {
            var word = SuperOverDraw.Line("word", right, "Collected", 12, BoardObjectivesBoard.Faint, Align.MiddleRight);
            float across = MathF.Ceiling(word.TextWidth) + 1;
            SuperOverDraw.Place(word.Node, 0, 0, across, 15);
            return (across, 15);
        }
        var reward = new Node("reward", right);
        // With a button below, the column is at least as wide as the smallest button. A reward of
        // 40 over a button of 64 makes it 64 and puts the reward at 24, flush right.
        float drawn = BoardObjectivesBoard.DrawReward(reward, o, () => onPack(o), Waits(o)), wide = Waits(o) ? MathF.Max(drawn, SlabButton.MinWidth(SlabButton.Size.Small)) : drawn;
        SuperOverDraw.Place(reward, wide - drawn, 0, drawn, BoardObjectivesBoard.RewardLine);
        // Not claimed and not met, so it can't be had: the reward is struck through and gets no
        // button.
        if (!Waits(o))
        {
            BoardObjectivesBoard.StrikeReward(reward, drawn);
            return (wide, BoardObjectivesBoard.RewardLine);
        }
        var claim = SlabLayout.Create(right, "claim_button", "Claim", SlabButton.Size.Small, SlabLayout.Role.Go, () =>
        {
            // The fans' reward needs a player to receive it, so the tap goes on to choosing one;
            // the other slots are claimed on the spot.
            if (o.slot == BoardRules.Fans) BoardObjectivesBoard.PickPlayerForPack(right.Root, o); else BoardObjectivesBoard.Claim(right.Root, o, changed);
        });
        float tall = claim.Node.Height;
        SuperOverDraw.Place(claim.Node, 0, BoardObjectivesBoard.RewardLine + 4, wide, tall);
        ChallengeMotion.Add(claim.Node, ChallengeMotion.Kind.Breathe);
        return (wide, BoardObjectivesBoard.RewardLine + 4 + tall);
    }
}
