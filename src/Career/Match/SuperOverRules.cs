/*
 * Ranks a side's eleven for batting or bowling in the next super over and picks from the top.
 * Candidates draws the rest together: it rates each player by ability and traits, adds form for
 * batters, and puts last those whom OutEarlier or BowledEarlier finds. It reads the scorecard as
 * it stands, so ask before startSuperOver adds the new pair; from then on the roles of the sides
 * are those of the super over after it.
 */
namespace Kestova.Career;

/// <summary>Who bats and bowls in a super over, and who has to sit out because of an earlier one.</summary>
public static class SuperOverRules
{
    /// <summary>Batters that each side names.</summary>
    public const int BATTERS = 3;

    /// <summary>Rating points for each trait that counts.</summary>
    public const int ATTRIBUTE_BOOST = 4;

    /// <summary>For each bar above the first by which a batter is settled.</summary>
    public const int FORM_BOOST = 2;

    public const FieldType FIRST_FIELD = FieldType.DEFENSIVE;

    public sealed class Picks(List<Player> batters, Player bowler)
    {
        /// <summary>In batting order.</summary>
        public List<Player> batters = batters;
        public Player bowler = bowler;
    }

    public sealed class Candidate
    {
        public required Player player;
        public int rating;
        public List<PlayerAttribute> counting = [];

        /// <summary>Out, or had his over, in an earlier super over of the match.</summary>
        public bool sitsOut;

        /// <summary>None for a bowler.</summary>
        public PlayerForm? form;
        /// <summary>
        /// What the order goes by: a batter rated 80 with three bars of form is worth 80 + 2 * 2 =
        /// 84. A bowler has no form, so his worth equals his rating.
        /// </summary>
        public int worth;
    }

    public static Picks Suggest(Scorecard scorecard, Team team)
    {
        // Those who sit out are sorted last, not removed, so they are still picked when too few
        // others remain.
        var batters = Candidates(scorecard, team, true).Take(BATTERS);
        var bowlers = Candidates(scorecard, team, false);
        if (bowlers.Count == 0) throw new InvalidOperationException($"{team.name} have nobody to bowl a super over.");
        return new Picks(batters.Select(candidate => candidate.player).ToList(), bowlers[0].player);
    }

    /// <summary>The best first; those who sit out come last.</summary>
    public static List<Candidate> Candidates(Scorecard scorecard, Team team, bool batting)
    {
        bool chasing = team == scorecard.superOverChasing();
        var sitOut = batting ? OutEarlier(scorecard, team) : BowledEarlier(scorecard, team);
        return scorecard.ElevenOf(team)
            .Where(player => batting || BowlingLineup.isEligibleBowler(player))
            .Select(player =>
            {
                var form = batting ? Form(scorecard, player) : null;
                int rating = Rating(player, batting, chasing);
                return new Candidate
                {
                    player = player,
                    rating = rating,
                    counting = CountingAttributes(player, batting, chasing),
                    sitsOut = sitOut.Contains(player),
                    form = form,
                    worth = rating + (form == null ? 0 : FORM_BOOST * (form.bars - 1)),
                };
            })
            .OrderBy(candidate => candidate.sitsOut)
            .ThenByDescending(candidate => candidate.worth)
            .ThenByDescending(candidate => candidate.rating)
            .ThenByDescending(candidate => candidate.player.getOVR())
            .ToList();
    }

    /// <summary>
    /// A batter of 75 with two counting traits rates 75 + 4 * 2 = 83.
    /// </summary>
    public static int Rating(Player player, bool batting, bool chasing) =>
        (batting ? player.getBattingOVR() : player.getBowlingOVR()) + ATTRIBUTE_BOOST * CountingAttributes(player, batting, chasing).Count;

    /// <summary>
    /// Traits are matched by exact type, so a subclass would not count. The chasing flag matters to
    /// batters only. A player without skill or traits gets an empty list.
    /// </summary>
    public static List<PlayerAttribute> CountingAttributes(Player player, bool batting, bool chasing)
    {
        var order = chasing ? typeof(SpecialistChasingAttribute) : typeof(SpecialistBattingFirstAttribute);
        return player.currentSkill?.attributes?.FindAll(attribute =>
        {
            var kind = attribute.GetType();
            return batting ? kind == typeof(FinisherAttribute) || kind == order : kind == typeof(DeathBowlerAttribute);
        }) ?? [];
    }

    public static HashSet<Player> OutEarlier(Scorecard scorecard, Team team) => scorecard.superOvers
        .Where(inning => inning.battingTeam == team)
        .SelectMany(inning => inning.battingEleven.batters)
        .Where(batter => batter.isOut())
        .Select(batter => batter.batsman)
        .ToHashSet<Player>(ReferenceEqualityComparer.Instance);

    /// <summary>
    /// An innings without overs is passed over, so being named to bowl rules nobody out until there
    /// is an over on record.
    /// </summary>
    public static HashSet<Player> BowledEarlier(Scorecard scorecard, Team team) => scorecard.superOvers
        .Where(inning => inning.bowlingTeam == team && inning.overs.Count > 0)
        .Select(inning => inning.bowlingLineup.getBowlerForOver(1))
        .OfType<Player>()
        .ToHashSet<Player>(ReferenceEqualityComparer.Instance);

    /// <summary>Runs and balls that a player has behind him in the match, up to an innings.</summary>
    public static int Today(Scorecard scorecard, Player player, Inning? stop)
    {
        int sum = 0;
        foreach (var inning in new[] { scorecard.firstInning, scorecard.secondInning }.Concat(scorecard.superOvers))
        {
            // Tested before the stop: when no stop is given, a missing innings would equal it and
            // end the loop early.
            if (inning == null) continue;
            if (inning == stop) break;
            // 30 runs off 20 balls add 50.
            if (inning.battingEleven.batters.Find(batter => batter.batsman == player) is { } batter) sum += batter.runsScored + batter.ballsFaced;
        }
        return sum;
    }

    /// <summary>A batter takes what he has made today along into a super over.</summary>
    public static PlayerForm Form(Scorecard scorecard, Batter batter)
    {
        // The innings that holds this batter object becomes the stop, so the sum covers only what
        // came before it. A batter of the two main innings is found in no super over and carries
        // nothing along.
        foreach (var inning in scorecard.superOvers)
            if (inning.battingEleven.batters.Contains(batter)) return batter.getForm(Today(scorecard, batter.batsman, inning));
        return batter.getForm();
    }

    public static PlayerForm Form(Scorecard scorecard, Player player) => Batter.FormOf(player, Today(scorecard, player, null));

    /// <summary>
    /// The rest follow the three in the eleven's own order, so nobody is listed twice.
    /// </summary>
    public static List<Player> BattingOrder(List<Player> eleven, List<Player> three) => [.. three, .. eleven.Where(player => !three.Contains(player))];

    /// <summary>
    /// Changes the field only when the user's team bowls; a missing innings is ignored.
    /// </summary>
    public static void SetUserField(Inning? inning)
    {
        if (inning != null && inning.bowlingTeam.isUserTeam()) inning.setUserFieldStep(FIRST_FIELD);
    }
}
