using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How clubs moved in the table with the latest round.</summary>
public static class LeagueMoves
{
    /// <summary>The table page holds the old places so long, then the clubs slide, then the arrows come.</summary>
    public const float Hold = .6f, Slide = .8f, ArrowsFade = .3f;

    /// <summary>The menu's tile holds the old place so long, rolls to the new one, and wears the move's colour before that fades.</summary>
    public const float MenuDelay = .5f, MenuRoll = .5f, MenuTint = .9f, MenuFade = .3f;

    /// <summary>The match for which each page has shown the move.</summary>
    private static Scorecard? menuShownFor, standingsShownFor;

    static LeagueMoves() => Leftovers.Forget += () => (menuShownFor, standingsShownFor) = (null, null);

    /// <summary>True once after each match of the player.</summary>
    public static bool FirstOnMenu(Season season) => First(season, ref menuShownFor);

    public static bool FirstOnStandings(Season season) => First(season, ref standingsShownFor);

    private static bool First(Season season, ref Scorecard? shownFor)
    {
        var last = GameManager.currentGame?.currentUserMatchController?.scorecard;
        if (last == null || last == shownFor || !season.scorecards.Contains(last)) return false;
        shownFor = last;
        return true;
    }

    /// <summary>Each club's place before the latest whole round, from 1; none before the second one, and once the user's play-offs or the season's end came.</summary>
    public static Dictionary<Team, int>? PlacesBefore(Season season)
    {
        if (season.totals != null || season.isEndOfSeason()) return null;
        if (season.scorecards.Exists(card => card.matchDayItem.matchType.isLeaguePlayoffMatch() && card.matchDayItem.isUserTeamGame())) return null;
        // Play-offs are filed after all league matches.
        int league = season.scorecards.Count(card => !card.matchDayItem.matchType.isLeaguePlayoffMatch());
        if (season.gamesPerRound < 1 || season.numGames < league || league / season.gamesPerRound < 2) return null;
        var sorted = season.getTeamsSortedByPoints((league / season.gamesPerRound - 1) * season.gamesPerRound);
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

    /// <summary>Slow at both ends.</summary>
    public static float SlideEase(float p)
    {
        p = Math.Clamp(p, 0, 1);
        return p < .5f ? 4 * p * p * p : 1 - MathF.Pow(2 - 2 * p, 3) / 2;
    }

    /// <summary>Overshoots a little before it settles.</summary>
    public static float RollEase(float p)
    {
        float q = Math.Clamp(p, 0, 1) - 1;
        return 1 + 2.2f * q * q * q + 1.2f * q * q;
    }
}
