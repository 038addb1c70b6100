/*
 * Ranks the fielding side's bowlers for the coming over and returns the top one with the numbers
 * behind the choice. compute names the situation, builds a shortlist, sets aside overs for the
 * death and lets evaluateCandidates filter and score the list. If nobody passes, it scores again
 * without the reservations, and then with a wider list. A total is the sum of ability, matchup,
 * conditions and figures so far. The helpers share no stored state: what one works out reaches the
 * next as an argument.
 */
using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// getSituation picks one by a fixed order of tests, and the choice moves a bowler's score only
/// through the weights in getAbilityWeights.
/// </summary>
public enum AIBowlingSituation
{
    NEW_BALL_ATTACK,
    BREAK_PARTNERSHIP,
    CONTROL_MIDDLE,
    WICKET_NEEDED,
    PROTECT_REQUIRED_RATE,
    DEATH_DEFENCE,
    NEUTRAL,
}

/// <summary>A bowler as the computer's captain weighs him for one over.</summary>
public sealed class AIBowlingCandidateEvaluation
{
    public required Bowler bowler;
    public float totalScore;
    public float abilityScore;
    public float matchupScore;
    public float conditionsScore;
    /// <summary>
    /// Held between -3 and 3 by getCurrentFiguresScore, so a good or bad spell shifts the ranking
    /// but seldom outweighs a clear gap in ability.
    /// </summary>
    public float currentFiguresScore;
    /// <summary>
    /// Rating for the planned over after pitch help, captain and traits, clamped to 0..99.
    /// </summary>
    public int effectiveEconomy;
    public int effectiveIncisiveness;
    public int oversBowled;
    /// <summary>
    /// The full reservation, before an over released to the pitch is taken off; 0 for a man without
    /// one.
    /// </summary>
    public int deathOversReserved;

    public string getShortDebugDescription() => string.Create(CultureInfo.InvariantCulture, $"{bowler.player.name} {totalScore:F1}");
}

/// <summary>
/// Whom the computer's captain throws the ball. He keeps his two best men for the death overs in reserve,
/// unless nobody else is left or the pitch helps them more now.
/// </summary>
public sealed class AIBowlingDecision
{
    /// <summary>How far below the fifth bowler a sixth may be rated to be used at all.</summary>
    public const int SIXTH_BOWLER_MARGIN = 5;
    /// <summary>
    /// Score points for each point of pitch help. Help also goes into both ratings, whose weights
    /// add up to 1, so below the clamp a point of home boost is worth 1 + 1.5 = 2.5 in the total.
    /// </summary>
    public const float CONDITIONS_PULL = 1.5f;

    /// <summary>None when nobody can bowl.</summary>
    public Bowler? selectedBowler;
    public AIBowlingSituation situation;
    public int overNumber;
    public int maxOversPerBowler;
    /// <summary>
    /// True as soon as the pass that honours the reservations finds nobody, even if the later
    /// passes find nobody either.
    /// </summary>
    public bool deathReservationRelaxed;

    /// <summary>The best first.</summary>
    public List<AIBowlingCandidateEvaluation> candidates = [];

    /// <summary>
    /// Works in up to three passes, each looser than the one before. The over limit, the ban on
    /// consecutive overs and the check on the remaining overs hold in all three, so the result can
    /// still be without a bowler.
    /// </summary>
    public static AIBowlingDecision compute(Inning inning, Scorecard scorecard)
    {
        // Overs are numbered from 1: with 6 completed, the planned over is 7.
        int overNumber = inning.getOversCompleted() + 1;
        int maxOvers = inning.bowlingLineup.getNumOversPerBowler();
        var situation = getSituation(inning, overNumber);
        var options = getBowlingOptions(inning, false);
        // Built from the shortlist and reused by the last pass, so a bowler who only joins there
        // has no reservation.
        var reservations = getDeathReservations(inning, scorecard, options, maxOvers);

        var candidates = evaluateCandidates(inning, scorecard, options, reservations, overNumber, maxOvers, situation, true);
        bool relaxed = candidates.Count == 0;
        if (relaxed) candidates = evaluateCandidates(inning, scorecard, options, reservations, overNumber, maxOvers, situation, false);
        // The wider list does more than add names: canCompleteRemainingOvers now counts their
        // overs too, so a man refused for lack of cover may pass.
        if (candidates.Count == 0)
            candidates = evaluateCandidates(inning, scorecard, getBowlingOptions(inning, true), reservations, overNumber, maxOvers, situation, false);

        return new AIBowlingDecision
        {
            selectedBowler = candidates.Count == 0 ? null : candidates[0].bowler,
            situation = situation,
            overNumber = overNumber,
            maxOversPerBowler = maxOvers,
            deathReservationRelaxed = relaxed,
            candidates = candidates,
        };
    }

    /// <summary>
    /// The first test that holds wins, so the order is the priority. At the death neither the
    /// required rate nor the partnership is looked at.
    /// </summary>
    public static AIBowlingSituation getSituation(Inning inning, int overNumber)
    {
        if (overNumber >= inning.getDeathOversStart()) return AIBowlingSituation.DEATH_DEFENCE;
        // A chase with a rate between 5.5 and 9.5 and at most six wickets down falls through to
        // the tests that a first innings gets.
        if (inning is SecondInning chase)
        {
            double rate = chase.getRequiredRunRate();
            // Stands before the high-rate test: with seven down and 10 an over required, the
            // answer is WICKET_NEEDED, not PROTECT_REQUIRED_RATE.
            if (inning.wickets > 6 || rate <= 5.5) return AIBowlingSituation.WICKET_NEEDED;
            if (rate >= 9.5) return AIBowlingSituation.PROTECT_REQUIRED_RATE;
        }
        if (overNumber <= inning.getNumPowerPlayOvers()) return AIBowlingSituation.NEW_BALL_ATTACK;
        // Reads the latest partnership, so the list must hold at least one by now.
        if (inning.getPartnerships()[^1].runs >= 20) return AIBowlingSituation.BREAK_PARTNERSHIP;
        // One batter with 12 balls behind him is enough. At two wickets down that gives
        // CONTROL_MIDDLE, at three down NEUTRAL.
        bool set = inning.battingState.onStrike.ballsFaced >= 12 || inning.battingState.offStrike.ballsFaced >= 12;
        return inning.wickets < 3 && set ? AIBowlingSituation.CONTROL_MIDDLE : AIBowlingSituation.NEUTRAL;
    }

    /// <summary>
    /// Returns a new list, ordered by bowling rating, of those with a real bowling style who don't
    /// keep wicket. everyBowler turns off only the cut on rating.
    /// </summary>
    public static List<Bowler> getBowlingOptions(Inning inning, bool everyBowler)
    {
        var options = new List<Bowler>(inning.bowlingEleven.bowlers.Count);
        foreach (var bowler in inning.bowlingEleven)
            if (bowler.player.bowlerType?.style is { } style && !style.isNA() && !bowler.player.keepsWicket())
                Insert(options, bowler, static other => other.player.getBowlingOVR());
        if (options.Count > 5 && !everyBowler)
        {
            // The list is in order, so index 4 is the fifth bowler and the first five survive the
            // cut. If he is rated 70, a sixth with 65 stays and one with 64 goes.
            int least = options[4].player.getBowlingOVR() - SIXTH_BOWLER_MARGIN;
            options.RemoveAll(bowler => bowler.player.getBowlingOVR() < least);
        }
        // One man can't bowl two overs in a row, so with fewer than two options the whole eleven
        // but the keeper is used, in its own order and whatever the style.
        return options.Count > 1 ? options : inning.bowlingEleven.bowlers.FindAll(bowler => !bowler.player.keepsWicket());
    }

    /// <summary>Keeps a short list ordered, the highest first; of equals the earlier one stays ahead.</summary>
    private static void Insert<T>(List<T> list, T item, Func<T, float> worth)
    {
        // The list must already be in order. The search climbs from the end and stops at the first
        // entry that isn't lower: a new 7 put into 9, 7, 7, 4 lands just before the 4.
        int place = list.Count;
        float own = worth(item);
        while (place > 0 && worth(list[place - 1]) < own) place--;
        list.Insert(place, item);
    }

    /// <summary>
    /// Finds the two best death bowlers in one pass. Men who have used up their overs are skipped,
    /// so each entry in the result is at least 1; with no one left the result is empty.
    /// </summary>
    public static Dictionary<Player, int> getDeathReservations(Inning inning, Scorecard scorecard, List<Bowler> bowlingOptions, int maxOvers)
    {
        Bowler? first = null, second = null;
        // These count only once their bowler is set. The null checks below let a first score of 0
        // or less through.
        float most = 0, next = 0;
        foreach (var bowler in bowlingOptions)
        {
            if (bowler.overs.Count >= maxOvers) continue;
            float score = getDeathPlanningScore(bowler.player, scorecard, inning);
            // The right side is read in full before anything is assigned, so the old first moves
            // down to second. With scores 50, 60, 55 the 60 pushes the 50 down, and the 55 then
            // replaces it.
            if (first == null || score > most) (second, next, first, most) = (first, most, bowler, score);
            else if (second == null || score > next) (second, next) = (bowler, score);
        }
        var reserved = new Dictionary<Player, int>(2);
        // Never more than he has left: with one over to go he reserves one, not two.
        if (first != null) reserved[first.player] = Math.Min(2, maxOvers - first.overs.Count);
        // In a ten-over match the second man keeps only one over back.
        if (second != null) reserved[second.player] = Math.Min(inning.getNumOversInMatch() == 10 ? 1 : 2, maxOvers - second.overs.Count);
        return reserved;
    }

    /// <summary>Worth at the death, by everything but the traits that belong to other situations.</summary>
    public static float getDeathPlanningScore(Player player, Scorecard scorecard, Inning inning)
    {
        var style = player.bowlerType?.style;
        // Takes the pitch at the first death over, not as it is now.
        int help = PitchPhase.LiftForOver(scorecard, inning, inning.getDeathOversStart(), style) + getHomePitchBoost(scorecard, style);
        int economy = player.currentSkill.economy + player.getCaptainEconomyAttributeModifier(scorecard);
        int incisiveness = player.currentSkill.incisiveness + player.getCaptainIncisivenessAttributeModifier(scorecard);
        if (player.currentSkill.attributes is { } traits)
            foreach (var trait in traits)
            {
                // Death traits are not on this list, so they count here even when the death is far
                // off.
                if (trait is PowerplaySpecialistAttribute or PoorPowerPlayBowler or MiddleOversSqueezeAttribute
                    or PartnershipBreakerAttribute or UnconventionalActionBowler) continue;
                economy += trait.getRawEconomyModifier_ONLY_USE_FOR_DISPLAY();
                incisiveness += trait.getRawIncisivenessModifier_ONLY_USE_FOR_DISPLAY();
            }
        // Uses the DEATH_DEFENCE weights, with help at the 2.5 it is worth in a total. Help 2,
        // incisiveness 60 and economy 70 give 5 + 18 + 49 = 72. Nothing is clamped here.
        return 2.5f * help + 0.3f * incisiveness + 0.7f * economy;
    }

    /// <summary>
    /// Drops those who may not or should not bowl this over, scores the rest and returns them best
    /// first. An empty list is a normal answer, which compute takes as the sign to loosen the
    /// rules.
    /// </summary>
    public static List<AIBowlingCandidateEvaluation> evaluateCandidates(Inning inning, Scorecard scorecard, List<Bowler> bowlingOptions,
        Dictionary<Player, int> deathReservations, int overNumber, int maxOvers, AIBowlingSituation situation, bool honourDeathReservations)
    {
        var previous = inning.bowlingLineup.getBowlerForOver(overNumber - 1);
        getAbilityWeights(situation, out float economyWeight, out float incisivenessWeight);
        // Worked out once here, since it is the same for every bowler in the loop.
        var pitchByOver = getPitchByOver(inning, scorecard, overNumber);

        var candidates = new List<AIBowlingCandidateEvaluation>(bowlingOptions.Count);
        foreach (var bowler in bowlingOptions)
        {
            var player = bowler.player;
            if (bowler.overs.Count >= maxOvers || player == previous) continue;
            if (!canCompleteRemainingOvers(bowlingOptions, bowler, overNumber, inning.getNumOversInMatch(), maxOvers)) continue;

            // The last-resort list of getBowlingOptions can hold players without a bowling type;
            // they are scored as NA.
            var style = player.bowlerType?.style ?? BowlingStyle.NA;
            int reserved = deathReservations.GetValueOrDefault(player);
            if (honourDeathReservations)
            {
                int released = getDeathOverReleasedToThePitch(inning, style, pitchByOver, overNumber, reserved);
                // A released over lowers the reservation only for this test; the evaluation still
                // reports the full number.
                if (wouldSpendReservedDeathOver(inning, bowler, overNumber, maxOvers, reserved - released)) continue;
            }

            getEffectiveRatingsForOver(player, scorecard, inning, overNumber, out int economy, out int incisiveness);
            var evaluation = new AIBowlingCandidateEvaluation
            {
                bowler = bowler,
                abilityScore = economyWeight * economy + incisivenessWeight * incisiveness,
                matchupScore = getMatchupScore(inning, style),
                conditionsScore = getConditionsScore(bowler, style, scorecard, pitchByOver, maxOvers),
                currentFiguresScore = getCurrentFiguresScore(bowler),
                effectiveEconomy = economy,
                effectiveIncisiveness = incisiveness,
                oversBowled = bowler.overs.Count,
                deathOversReserved = reserved,
            };
            // Must be set before Insert, which orders by it.
            evaluation.totalScore = evaluation.abilityScore + evaluation.matchupScore + evaluation.conditionsScore + evaluation.currentFiguresScore;
            Insert(candidates, evaluation, static other => other.totalScore);
        }
        return candidates;
    }

    /// <summary>
    /// Each pair adds up to 1, so the ability score stays on the 0..99 scale of the ratings
    /// whatever the situation.
    /// </summary>
    public static void getAbilityWeights(AIBowlingSituation situation, out float economyWeight, out float incisivenessWeight)
    {
        (economyWeight, incisivenessWeight) = situation switch
        {
            AIBowlingSituation.NEW_BALL_ATTACK => (0.45f, 0.55f),
            AIBowlingSituation.BREAK_PARTNERSHIP => (0.40f, 0.60f),
            AIBowlingSituation.CONTROL_MIDDLE => (0.65f, 0.35f),
            AIBowlingSituation.WICKET_NEEDED => (0.35f, 0.65f),
            AIBowlingSituation.PROTECT_REQUIRED_RATE or AIBowlingSituation.DEATH_DEFENCE => (0.70f, 0.30f),
            _ => (0.55f, 0.45f),
        };
    }

    /// <summary>The pitch at the first ball of each over from this one to the last.</summary>
    public static PitchPhase.Now[] getPitchByOver(Inning inning, Scorecard scorecard, int overNumber)
    {
        // Index 0 is the planned over: over 18 of 20 gives three entries. Past the last over the
        // array is empty instead of the size being negative.
        var pitch = new PitchPhase.Now[Math.Max(0, inning.getNumOversInMatch() - overNumber + 1)];
        // Balls are counted from 0 over the innings, so over 18 starts at (18 - 1) * 6 = 102.
        for (int i = 0; i < pitch.Length; i++) pitch[i] = PitchPhase.Of(scorecard, inning, (overNumber + i - 1) * 6);
        return pitch;
    }

    /// <summary>Whether the others can cover the overs after this one, nobody bowling two in a row.</summary>
    public static bool canCompleteRemainingOvers(List<Bowler> bowlingOptions, Bowler selected, int overNumber, int totalOvers, int maxOvers)
    {
        // Adds up what each man can still bowl and compares it with the overs to come; the
        // selected bowler counts as well, for later overs.
        int remaining = totalOvers - overNumber;
        if (remaining < 1) return true;
        int possible = 0;
        foreach (var bowler in bowlingOptions)
        {
            int own = bowler == selected ? 1 : 0;
            // Limited by his own quota and by the rest he needs between overs. With three to come,
            // another man can bowl the first and third, (3 + 1) / 2 = 2, but the selected one must
            // sit out the first, 3 / 2 = 1.
            possible += Math.Min(Math.Max(0, maxOvers - bowler.overs.Count - own), (remaining + 1 - own) / 2);
        }
        return possible >= remaining;
    }

    /// <summary>1 when the pitch helps him more now than it will at the death.</summary>
    public static int getDeathOverReleasedToThePitch(Inning inning, BowlingStyle style, PitchPhase.Now[] pitchByOver, int overNumber, int deathOversReserved)
    {
        // The place of the first death over in pitchByOver: planning over 12 with the death from
        // 17 gives 5. Once the death has begun, or if it lies beyond the array, nothing is
        // released. Equal lift releases nothing either.
        int death = inning.getDeathOversStart() - overNumber;
        return deathOversReserved > 0 && death > 0 && death < pitchByOver.Length
            && PitchPhase.LiftOf(pitchByOver[death], style) < PitchPhase.LiftOf(pitchByOver[0], style) ? 1 : 0;
    }

    /// <summary>
    /// True if bowling now would leave him unable to bowl his reserved overs. The second test is
    /// about rest: if the death began at over 18 of 20, bowling the 17th would leave him only the
    /// 19th, (20 - 18 + 1) / 2 = 1, too few for a reservation of 2.
    /// </summary>
    public static bool wouldSpendReservedDeathOver(Inning inning, Bowler bowler, int overNumber, int maxOvers, int reservedDeathOvers)
    {
        int death = inning.getDeathOversStart();
        if (reservedDeathOvers <= 0 || overNumber >= death) return false;
        // With a limit of 4, two bowled and two reserved, this over would leave 4 - 2 - 1 = 1, so
        // he is held back.
        if (maxOvers - bowler.overs.Count - 1 < reservedDeathOvers) return true;
        // Bowling the over before the death overs shuts him out of the first of them.
        return overNumber == death - 1 && (inning.getNumOversInMatch() - death + 1) / 2 < reservedDeathOvers;
    }

    public static void getEffectiveRatingsForOver(Player player, Scorecard scorecard, Inning inning, int overNumber, out int economy, out int incisiveness)
    {
        var style = player.bowlerType?.style;
        // Goes into both ratings in full, so a helpful pitch makes him tighter and more dangerous
        // at once.
        int help = PitchPhase.LiftForOver(scorecard, inning, overNumber, style) + getHomePitchBoost(scorecard, style);
        economy = player.currentSkill.economy + help + player.getCaptainEconomyAttributeModifier(scorecard);
        incisiveness = player.currentSkill.incisiveness + help + player.getCaptainIncisivenessAttributeModifier(scorecard);
        if (player.currentSkill.attributes is { } traits)
            foreach (var trait in traits)
            {
                // Traits of a phase count by the over that is planned, not by the one that is on.
                bool? inPhase = trait switch
                {
                    DeathBowlerAttribute or PoorDeathBowlerAttribute => overNumber >= inning.getDeathOversStart(),
                    PowerplaySpecialistAttribute or PoorPowerPlayBowler => overNumber <= inning.getNumPowerPlayOvers(),
                    MiddleOversSqueezeAttribute => inning.isMiddleOver(overNumber),
                    _ => null,
                };
                // Null marks a trait not tied to a phase, which works out its own effect from the
                // scorecard. A phase trait outside its phase is false and adds nothing.
                if (inPhase == null)
                {
                    economy += trait.getEconomyModifier(scorecard);
                    incisiveness += trait.getIncisivennessModifier(scorecard);
                }
                else if (inPhase == true)
                {
                    economy += trait.getRawEconomyModifier_ONLY_USE_FOR_DISPLAY();
                    incisiveness += trait.getRawIncisivenessModifier_ONLY_USE_FOR_DISPLAY();
                }
            }
        // Clamped only after everything is added: 96 with +7 and then -5 ends at 98, not 94.
        economy = Math.Clamp(economy, 0, 99);
        incisiveness = Math.Clamp(incisiveness, 0, 99);
    }

    /// <summary>
    /// The striker counts for more, but both batters are weighed, as the strike changes during an
    /// over.
    /// </summary>
    public static float getMatchupScore(Inning inning, BowlingStyle style) =>
        0.6f * getBatterMatchupScore(inning.battingState.onStrike, style) + 0.4f * getBatterMatchupScore(inning.battingState.offStrike, style);

    /// <summary>Above 0 when the batter dislikes this kind of bowling.</summary>
    public static float getBatterMatchupScore(Batter? batter, BowlingStyle style)
    {
        // Subtracting turns the sign round: a trait that costs the batter 5 consistency gives the
        // bowler 5. A missing batter or one without traits leaves 0.
        int score = 0;
        if (batter?.batsman?.currentSkill?.attributes is { } traits)
            foreach (var trait in traits)
                if (style.isSpin() && trait is PoorAgainstSpinAttribute or ThrivesAgainstSpinAttribute
                    || style.isSeam() && trait is PoorAgainstSeamAttribute or ThrivesAgainstSeamAttribute)
                    score -= trait.getRawConsistencyModifier_ONLY_USE_FOR_DISPLAY();
        return score;
    }

    /// <summary>
    /// Rewards help from the pitch now and marks a man down when later overs suit him better and he
    /// has too few left for them.
    /// </summary>
    public static float getConditionsScore(Bowler bowler, BowlingStyle? style, Scorecard? scorecard, PitchPhase.Now[] pitchByOver, int maxOvers)
    {
        if (style == null || pitchByOver.Length == 0) return 0;
        int boost = getHomePitchBoost(scorecard, style);
        int now = boost + PitchPhase.LiftOf(pitchByOver[0], style);
        int better = 0, best = 0;
        for (int i = 1; i < pitchByOver.Length; i++)
        {
            int later = boost + PitchPhase.LiftOf(pitchByOver[i], style);
            if (later <= now) continue;
            // The first better over sets best outright, because lifts can be below 0: against -4
            // now, a later -2 must give -2, not the starting 0.
            best = better++ == 0 ? later : Math.Max(best, later);
        }
        // Say now is 1 and three later overs are better, the best at 3. Resting between overs he
        // could use (3 + 1) / 2 = 2 of them. With two left after this one he scores 1.5, with only
        // one left 1.5 - 7.5 = -6.
        float score = CONDITIONS_PULL * now;
        // With few overs left he is better saved for those that suit him more.
        if (better >= 1 && maxOvers - bowler.overs.Count - 1 < (better + 1) / 2) score -= 2.5f * best;
        return score;
    }

    public static float getCurrentFiguresScore(Bowler bowler)
    {
        int balls = bowler.getBallsBowled();
        // Less than an over says too little, and leaving here also avoids dividing by 0.
        if (balls < 6) return 0;
        float runsAnOver = 6f * bowler.getRunsConceded() / balls;
        // Counts in full from 12 balls on, half at 6. Eight an over is neutral and wickets beyond
        // two add nothing: 12 balls, 10 runs and one wicket give 1.25 + 0.45 * 3 = 2.6.
        float score = Math.Min(balls / 12f, 1) * (1.25f * Math.Min(bowler.getWicketsTaken(), 2) + 0.45f * (8 - runsAnOver));
        return Math.Clamp(score, -3, 3);
    }

    /// <summary>
    /// Accepts null because callers pass on the style of a player who may have no bowling type.
    /// </summary>
    public static int getHomePitchBoost(Scorecard? scorecard, BowlingStyle? style) =>
        scorecard == null || style == null ? 0 : scorecard.PitchBowlingBoost(style);

    public static string getSituationDescription(AIBowlingSituation situation) => situation switch
    {
        AIBowlingSituation.NEW_BALL_ATTACK => "new-ball attack",
        AIBowlingSituation.BREAK_PARTNERSHIP => "break partnership",
        AIBowlingSituation.CONTROL_MIDDLE => "control middle overs",
        AIBowlingSituation.WICKET_NEEDED => "wicket needed",
        AIBowlingSituation.PROTECT_REQUIRED_RATE => "protect required-rate pressure",
        AIBowlingSituation.DEATH_DEFENCE => "death defence",
        _ => "neutral",
    };

    /// <summary>
    /// Puts the decision on one line: the pick with the parts of his score, then up to three
    /// runners-up. The inning only supplies the innings number.
    /// </summary>
    public string getDebugDescription(Inning inning)
    {
        int number = inning.isFirstInning() ? 1 : 2;
        string why = getSituationDescription(situation);
        if (candidates.Count == 0) return $"[AI Bowling] innings={number} over={overNumber} no legal bowler (situation={why})";
        // Separate patterns for above, below and at 0, so that a gain shows its plus sign.
        const string signed = "+0.0;-0.0;0.0";
        var best = candidates[0];
        string reserve = best.deathOversReserved == 0 ? "no death reservation" : $"death reservation={best.deathOversReserved} over(s)";
        string others = candidates.Count == 1 ? "none"
            : string.Join(", ", candidates.Skip(1).Take(3).Select(candidate => candidate.getShortDebugDescription()));
        string Signed(float score) => score.ToString(signed, CultureInfo.InvariantCulture);
        return string.Create(CultureInfo.InvariantCulture,
            $"[AI Bowling] innings={number} over={overNumber} picked={best.bowler.player.name}; situation={why}; score={best.totalScore:F1} (ability={best.abilityScore:F1}, "
                + $"matchup={Signed(best.matchupScore)}, conditions={Signed(best.conditionsScore)}, figures={Signed(best.currentFiguresScore)}); effective=econ {best.effectiveEconomy}/inc "
                + $"{best.effectiveIncisiveness}; used={best.oversBowled}/{maxOversPerBowler}; {reserve}; reservationRelaxed={deathReservationRelaxed}; alternatives={others}");
    }
}
