/*
 * Picks the words spoken at each step of a review: Lines finds the candidates that fit the
 * speaker, his word and his reason, Line takes one by the caller's roll, and Replay and GivenOut
 * choose from their own tables.
 */
namespace Kestova.Career;

public static partial class DrsWords
{
    /// <summary>What the reviewing player may say, by his word and the reason he names.</summary>
    public static string[] Lines(bool fielding, DrsAnswer.Word word, DrsAnswer.Answer answer, DrsAnswer.Answer claim, DrsAnswer.Style? bowler)
    {
        // A null bowler does not match, so the lines without turn need a bowler known not to spin.
        if (claim == DrsAnswer.Answer.PastOff && bowler is { spin: false })
        {
            if (!fielding && word == DrsAnswer.Word.Sure) return SeamBatterSurePastOff;
            if (fielding && word == DrsAnswer.Word.Agrees) return SeamKeeperAgreesPastOff;
        }
        // KeeperSure is keyed by the answer through SureOf, the other dictionaries by the claim,
        // which must be one of their five keys or the lookup throws.
        return word switch
        {
            DrsAnswer.Word.Sure => fielding ? KeeperSure[DrsAnswer.SureOf(answer)] : BatterSure[claim],
            DrsAnswer.Word.Unsure => fielding ? KeeperUnsure[claim] : BatterUnsure[claim],
            _ => fielding ? KeeperAgrees[claim] : BatterAgrees,
        };
    }

    /// <param name="roll">In [0, 1).</param>
    public static string Line(
        double roll, bool fielding, DrsAnswer.Word word, DrsAnswer.Answer answer, DrsAnswer.Answer claim, DrsAnswer.Style? bowler)
    {
        string[] lines = Lines(fielding, word, answer, claim, bowler);
        // The cast drops the fraction: 4 lines and a roll of 0.8 give 3.2, so index 3. A roll of 1
        // would run past the end.
        return lines[(int)(lines.Length * roll)];
    }

    /// <summary>
    /// The 3 is fixed, so each entry in Replays has to keep three lines.
    /// </summary>
    public static string Replay(DrsAnswer.Random random, DrsAnswer.Answer answer) => Replays[answer][random.Index(3)];

    public static string GivenOut(string key) => GivenOutLines[DrsAnswer.Hash(key) % GivenOutLines.Length];
}
