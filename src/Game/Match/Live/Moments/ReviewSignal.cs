using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How a player signals for a review: a pill and a ring at his dot. Times are seconds since it began.</summary>
public static partial class ReviewSignal
{
    public const float AWAY = .15f, OPEN = .2f, HOLD = .9f, LEAVE = .15f, LENGTH = AWAY + OPEN + HOLD + LEAVE, MADE = .6f, CLEAR = .6f, RING_IN = .45f, RING_FROM = .4f, RING_GROW = 7,
        RING_WIDE = 1.5f, DISC = 14, PAD = 3, GAP = 5, END = 9, TAIL_WIDE = 8, TAIL_TALL = 4, GLYPH_BOX = 16, GLYPH_SHOW = 11;
    public const string WORD = "Review";

    /// <summary>The two bars of the sign, in a box of 16 units, y down.</summary>
    public static readonly Rect ACROSS = new(2.2f, 3, 11.6f, 4), UP = new(6, 7.6f, 4, 6.6f);

    /// <summary>How much is left of the question that it replaces.</summary>
    public static float PopUp(float t) => 1 - Math.Clamp(t / AWAY, 0, 1);

    public static float Opened(float t) => EaseOut(Math.Clamp((t - AWAY) / OPEN, 0, 1));

    public static float Ring(float t) => EaseOut(Math.Clamp((t - AWAY) / RING_IN, 0, 1));

    public static float Left(float t) => 1 - Math.Clamp((t - (LENGTH - LEAVE)) / LEAVE, 0, 1);

    /// <summary>A rival asks without a question on the page, so his signal starts at once and holds longer.</summary>
    public static float RivalAt(float u) => u <= LENGTH - LEAVE ? MathF.Min(LENGTH - LEAVE, MathF.Max(u, 0) + AWAY) : MathF.Min(u, LENGTH);

    public static float EaseOut(float p) => 1 - (1 - p) * (1 - p);

    /// <summary>The fielding captain, or the batter on strike.</summary>
    public static Player? By(Inning? inning, bool fielding) =>
        inning == null ? null : fielding ? TossView.CaptainOf(inning.bowlingTeam, inning.bowlingEleven.players) : inning.battingState.onStrike.batsman;

    public static string Line(Team? club) => RivalReviewWords.Call(RivalReviewWords.ClubWord(club), 0);

    /// <summary>The fielder at whom the captain's signal shows: the one nearest the bowler's stumps, yet not on the pitch; -1 without one.</summary>
    public static int CaptainPlace(IReadOnlyList<Vector2> fielders)
    {
        var stumps = CommentaryShot.NON_STRIKER;
        float least = .6f * Vector2.Distance(stumps, CommentaryShot.STRIKER), nearest = float.MaxValue;
        int place = -1;
        for (int i = 0; i < fielders.Count; i++)
            if (Vector2.Distance(fielders[i], stumps) is var distance && distance >= least && distance < nearest) (place, nearest) = (i, distance);
        return place;
    }
}
