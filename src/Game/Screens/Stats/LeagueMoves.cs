using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How clubs moved in the table with the latest round.</summary>
public static class LeagueMoves
{
    private static Scorecard? shown;

    static LeagueMoves() => Leftovers.Forget += () => shown = null;

    /// <summary>True once after each match of the player.</summary>
    public static bool FirstOnMenu(Season season)
    {
        var last = GameManager.currentGame?.currentUserMatchController?.scorecard;
        if (last == null || last == shown || !season.scorecards.Contains(last)) return false;
        shown = last;
        return true;
    }

    /// <summary>Each club's place before the latest league round, from 1; none before the second round and after the league.</summary>
    public static Dictionary<Team, int>? PlacesBefore(Season season)
    {
        if (season.isEndOfSeason() || season.scorecards.Count == 0) return null;
        if (season.scorecards.Exists(card => card.matchDayItem.matchType.isLeaguePlayoffMatch())) return null;
        int aRound = Math.Max(1, season.gamesPerRound), rounds = season.scorecards.Count / aRound;
        if (rounds < 2) return null;
        var sorted = season.getTeamsSortedByPoints((rounds - 1) * aRound);
        return sorted.Select((team, i) => (team, i)).ToDictionary(pair => pair.team, pair => pair.i + 1);
    }

    /// <summary>Places climbed; negative for a drop.</summary>
    public static int Moved(Dictionary<Team, int>? before, Team? team, int placeNow) =>
        before != null && team != null && before.TryGetValue(team, out int was) ? was - placeNow : 0;

    public static Color Colour(int places) => (places >= 1 ? VornColor.TEXT_GOOD : VornColor.TEXT_BAD).color;

    public static Image Arrow(Node parent, int places, float width, float height)
    {
        var node = new Node("move_arrow", parent) { Size = new(width, height), Turn = places >= 1 ? 90 : -90 };
        return node.Add(new Image { Sprite = Prefabs.loadSprite("icons/arrow"), KeepAspect = true, Color = Colour(places), TakesTaps = false });
    }

    /// <summary>Overshoots a little before it settles.</summary>
    public static float RollEase(float p)
    {
        float q = Math.Clamp(p, 0, 1) - 1;
        return 1 + 2.2f * q * q * q + 1.2f * q * q;
    }
}

public static class StandingsStand
{
    public static bool BeforeTheFirstBall(Season season) => season.totals == null && season.scorecards.Count == 0;
}
