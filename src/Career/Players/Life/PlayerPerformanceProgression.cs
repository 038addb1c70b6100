namespace Kestova.Career;

/// <summary>
/// Lets what a player of the user's club does in matches move his skills: good and bad performances build up until
/// they earn him a point, or cost him one.
/// </summary>
public static class PlayerPerformanceProgression
{
    /// <summary>How the last user match changed the ratings of the user's players.</summary>
    public static readonly List<PlayerOvrMatchChange> lastMatchOvrChanges = [];

    // In the order noted.
    private static readonly OrderedDictionary<Player, int> matchStartOvr = [];
    private static Scorecard? matchStartOvrFor;

    static PlayerPerformanceProgression() => Leftovers.Forget += () =>
    {
        lastMatchOvrChanges.Clear();
        matchStartOvr.Clear();
        matchStartOvrFor = null;
    };

    private const int SKILL_DROPS_A_SEASON = 1;

    /// <summary>Balls from which a spell is judged.</summary>
    private const int JUDGED_SPELL = 12;

    public static void beginUserMatch(Scorecard match)
    {
        lastMatchOvrChanges.Clear();
        matchStartOvr.Clear();
        matchStartOvrFor = match;
        if (GameManager.currentGame?.playerTeam is not { } club) return;
        foreach (Player player in club.players)
            if (!player.isRetired) matchStartOvr[player] = player.getOVR();
    }

    /// <summary>A career reloaded in the middle of a match is followed from there.</summary>
    public static void resumeUserMatch(Scorecard? match)
    {
        if (match != null && match != matchStartOvrFor && match.SCORECARD_STATE != Scorecard.State.MATCH_ENDED) beginUserMatch(match);
    }

    /// <summary>Compares every rating with the one noted at the match's start, once all has been booked.</summary>
    public static void completeUserMatch()
    {
        matchStartOvrFor = null;
        if (GameManager.currentGame?.currentSeason is { } season)
            foreach (var (player, before) in matchStartOvr)
                if (player.isUserTeamPlayer()) close(player, before, season.year);
        matchStartOvr.Clear();
    }

    private static void close(Player player, int before, int year)
    {
        int now = player.getOVR();
        PlayerOvrMatchChange? change = lastMatchOvrChanges.Find(change => change.player == player);
        if (now == before)
        {
            if (change != null) lastMatchOvrChanges.Remove(change);
        }
        else if (change != null)
        {
            change.newOvr = now;
            player.recordOvrProgressionPoint(year, before, "FORM");
        }
        else
        {
            bool rose = now > before;
            player.recordOvrProgressionPoint(year, before, rose ? "TRAINING" : "AGE");
            lastMatchOvrChanges.Add(new(player, before, now, rose ? "TRAINING PROGRESS" : "AGE DECLINE"));
        }
    }

    public static void processMatch(Player? player, Scorecard? scorecard)
    {
        if (player == null || scorecard == null || player.isRetired || player is IconPlayer || !player.isUserTeamPlayer()) return;
        applyMatchGrades(player, getBattingMatchGrade(player, scorecard), getBowlingMatchGrade(player, scorecard));
    }

    /// <summary>-2 to 2.</summary>
    public static int getBattingMatchGrade(Player player, Scorecard scorecard)
    {
        if (scorecard.getBatterObjectForPlayer(player) is not { ballsFaced: > 0 } batter || batter.hasNotBatted()) return 0;
        int runs = batter.runsScored;
        float strikeRate = runs * 100f / batter.ballsFaced;
        return runs switch
        {
            >= 50 => 2,
            >= 25 => strikeRate >= 160 ? 2 : 1,
            >= 15 when strikeRate >= 140 => 1,
            _ when !batter.isOut() => 0,
            < 6 => -2,
            < 15 => -1,
            _ => 0,
        };
    }

    /// <summary>-2 to 2.</summary>
    public static int getBowlingMatchGrade(Player player, Scorecard scorecard)
    {
        if (scorecard.getBowlerObjectForPlayer(player) is not { } bowler || bowler.getBallsBowled() < JUDGED_SPELL) return 0;
        float economy = bowler.getRunsConceded() / (bowler.getBallsBowled() / 6f);
        return bowler.getWicketsTaken() switch
        {
            >= 3 => 2,
            2 => economy <= 9 ? 2 : 1,
            1 => economy <= 8 ? 1 : 0,
            _ => economy switch { <= 6.5f => 1, >= 11 => -2, >= 9.5f => -1, _ => 0 },
        };
    }

    public static void applyMatchGrades(Player? player, int battingGrade, int bowlingGrade)
    {
        if (player is null or IconPlayer or { isRetired: true }) return;
        int before = player.getOVR();
        bool batting = applyDisciplineMomentum(player, true, battingGrade) != 0;
        bool bowling = applyDisciplineMomentum(player, false, bowlingGrade) != 0;
        int after = player.getOVR();
        if (after == before) return;
        string reason = (batting, bowling) switch
        {
            (true, true) => player.isAllRounder() ? "ALLROUNDER SKILL" : "BATTING SKILL & BOWLING SKILL",
            (true, false) => "BATTING SKILL",
            (false, true) => "BOWLING SKILL",
            _ => "MATCH PERFORMANCE",
        };
        lastMatchOvrChanges.Add(new(player, before, after, reason));
    }

    /// <summary>Adds a grade to what has built up; +1 or -1 when that moved his skills.</summary>
    public static int applyDisciplineMomentum(Player player, bool batting, int grade)
    {
        if (grade == 0) return 0;
        int growth = getGrowthThreshold(player), decline = getDeclineThreshold(player), change = 0;
        int momentum = (batting ? player.battingPerformanceMomentum : player.bowlingPerformanceMomentum) + Math.Clamp(grade, -2, 2);
        if (momentum >= growth && player.performanceGrowthEventsThisSeason < getGrowthCap(player))
        {
            change = applyDisciplineSkillChange(player, batting, 1);
            if (change != 0)
            {
                player.performanceGrowthEventsThisSeason++;
                momentum -= growth;
            }
        }
        else if (momentum <= -decline && player.performanceDeclineEventsThisSeason < SKILL_DROPS_A_SEASON)
        {
            change = applyDisciplineSkillChange(player, batting, -1);
            if (change != 0)
            {
                player.performanceDeclineEventsThisSeason++;
                momentum += decline;
            }
        }
        momentum = Math.Clamp(momentum, 1 - decline, growth - 1);
        if (batting) player.battingPerformanceMomentum = momentum;
        else player.bowlingPerformanceMomentum = momentum;
        return change;
    }

    /// <summary>Moves both skills of a discipline; 0 when neither could move.</summary>
    public static int applyDisciplineSkillChange(Player player, bool batting, int amount)
    {
        Skill skill = player.currentSkill;
        int before = sum();
        if (batting) (skill.consistency, skill.aggression) = (moved(skill.consistency), moved(skill.aggression));
        else (skill.economy, skill.incisiveness) = (moved(skill.economy), moved(skill.incisiveness));
        return sum() == before ? 0 : amount;

        int sum() => batting ? skill.consistency + skill.aggression : skill.economy + skill.incisiveness;
        int moved(int value) => Math.Clamp(value + amount, 0, Skill.Highest);
    }

    /// <summary>The better he is already, the more it takes to get better.</summary>
    public static int getGrowthThreshold(Player player) =>
        player.age switch { < 24 => 6, < 28 => 8, < 33 => 12, _ => 16 } + player.getOVR() switch { >= 90 => 8, >= 80 => 4, _ => 0 };

    public static int getDeclineThreshold(Player player) => player.age switch { < 24 => 12, < 28 => 10, _ => 8 };

    /// <summary>How often in a season performances can raise him.</summary>
    public static int getGrowthCap(Player player) => player.age switch { < 24 => 3, < 28 => 2, _ => 1 };
}
