/*
 * Takes the youngsters of the academy through matches and seasons. After a match of the user,
 * advanceAcademyMatch sends each one in an unlocked place through advanceYoungster, which looks at
 * his phase, lets him be assessed or trained, and returns a line for lastMatchReport. While his
 * ability isn't known, the user sees a range that must keep the true ability inside; assessing
 * narrows it and training moves it along. Chance comes from rolls fed with his seed name and the
 * match number. At the end of a season onSeasonEnded makes them older.
 */
using System.Globalization;

namespace Kestova.Career;

// After each match of the user every youngster in a place takes one step: first his ability is assessed, then he trains.
public partial class YouthAcademyManager
{
    private const string Dot = " \u00B7 ", GaveUp = "Gave up waiting for a contract";

    public void onUserMatchCompleted()
    {
        normalizeAcademyState();
        advanceAcademyMatch();
    }

    public void advanceAcademyMatch()
    {
        ensureIntakeMigrated();
        // Year and round in one number: round 7 of 2031 gives 2031007. It stays different for each
        // round as long as a season has fewer than 1000.
        int match = roundsPlayedThisSeason() + currentSeasonYear() * 1000;
        // The players are listed before the first one takes his step, so a change to the places
        // can't disturb the loop.
        lastMatchReport = [.. youthAcademySlots.Where(slot => !slot.isLocked).Select(slot => slot.player).OfType<YouthPlayer>().ToList()
            .Select(youngster => advanceYoungster(youngster, match))];
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    /// <summary>Returns the line about him for the match report.</summary>
    public string advanceYoungster(YouthPlayer youngster, int matchId)
    {
        string name = lastName(youngster.profile.playerFullName);
        switch (youngster.phase())
        {
            // Nothing is assessed or trained any more; the line only says why.
            case "none":
                return name + Dot + (youngster.hasGivenUp() ? GaveUp.ToLowerInvariant() : $"academy over{Dot}sign or release");
            case "assess":
                // This may reveal his ability, so the line is chosen afterwards.
                slot_assessOneMatch(youngster, matchId);
                return youngster.abilityKnown
                    ? $"{name}{Dot}assessed{Dot}ability {Digits(youngster.currentAbility())}"
                    : $"{name}{Dot}assessing{Dot}{Digits(youngster.shownLow())}\u2013{Digits(youngster.shownHigh())}{Dot}exact in {matches(youngster.matchesToReveal())}";
        }
        if (youngster.isMaxedOut())
        {
            // The mark speaks of the last match, and in this one he didn't train.
            youngster.trainingBoostedLastMatch = false;
            return $"{name}{Dot}maxed out";
        }
        // Both are taken before training, which changes the ability and the text shown for it.
        int before = youngster.currentAbility();
        string shown = youngster.abilityText();
        bool boosted = trainOneMatch(youngster, matchId);
        return youngster.currentAbility() > before
            ? $"{name}{Dot}trained{Dot}{(boosted ? "boost! " : "")}+1 ability{Dot}{shown} \u2192 {youngster.abilityText()}"
            : $"{name}{Dot}trained{Dot}{(boosted ? "boost! two steps" + Dot : "")}next +1 in {matches(trainingStepsLeft(youngster))}";
    }

    /// <summary>Narrows the shown range around his ability, or reveals it when the range is narrow enough.</summary>
    public void slot_assessOneMatch(YouthPlayer youngster, int matchId)
    {
        if (!youngster.hasRange()) placeRange(youngster);
        int ability = youngster.currentAbility();
        // Each match takes a fixed amount off the width; when nothing is left, the ability is
        // revealed.
        int width = youngster.abilityHigh - youngster.abilityLow - YouthAcademyRules.Narrowing;
        if (width <= 0)
        {
            Reveal(youngster);
            return;
        }
        // These bounds keep the new range inside the old one and around his ability. With 40 to
        // 60, ability 52 and a new width of 12, the low end may lie from 40 to 48; a roll of .5
        // gives 44 to 56.
        int lowest = Math.Max(youngster.abilityLow, ability - width), highest = Math.Min(ability, youngster.abilityHigh - width);
        float roll = YouthAcademyRules.Roll(youngster.profile.seedFullName + "-narrow", matchId);
        youngster.abilityLow = lowest + (int)MathF.Round(roll * Math.Max(0, highest - lowest), MidpointRounding.ToEven);
        youngster.abilityHigh = youngster.abilityLow + width;
    }

    /// <summary>True when the match counted double.</summary>
    public bool trainOneMatch(YouthPlayer youngster, int matchId)
    {
        // The chance is in percent: at 20, a roll of .15 is a boost and .25 isn't. The ending of
        // the name keeps this roll apart from the one for narrowing.
        bool boosted = YouthAcademyRules.Roll(youngster.profile.seedFullName + "-boost", matchId) * 100 < getTrainingBoostChance();
        youngster.trainingBoostedLastMatch = boosted;
        int before = youngster.currentAbility(), steps = trainingStepsPerAbility(youngster);
        // The steps needed depend on age and season, so saved progress may be more than is now
        // needed. Of 5 steps, a saved 7 counts as 4; one more makes 5 and brings a point, and a
        // boost makes 6 and leaves 1 over.
        youngster.trainingProgress = Math.Min(youngster.trainingProgress, steps - 1) + (boosted ? 2 : 1);

        var skill = youngster.getPlayerOrGenerateIfNecessary().currentSkill;
        while (youngster.trainingProgress >= steps && !youngster.isMaxedOut())
        {
            youngster.trainingProgress -= steps;
            // One point of ability raises all skills of his role by one, except those already at
            // the highest.
            foreach (string key in youngster.roleSkillKeys())
                if (YouthPlayer.skillValue(skill, key) < Skill.Highest) YouthPlayer.raiseSkill(skill, key);
        }
        // Steps left over would lead nowhere now.
        if (youngster.isMaxedOut()) youngster.trainingProgress = 0;

        int after = youngster.currentAbility();
        // Once the ability is known, both ends of the range are the ability itself and have to
        // follow it.
        if (youngster.abilityKnown) youngster.abilityLow = youngster.abilityHigh = after;
        else if (youngster.hasRange())
        {
            // The range moves by what he gained, or his ability could grow out of it: 40 to 52
            // becomes 41 to 53 after one point. Neither end goes above 99.
            youngster.abilityLow = Math.Min(99, youngster.abilityLow + after - before);
            youngster.abilityHigh = Math.Min(99, youngster.abilityHigh + after - before);
        }
        return boosted;
    }

    public int trainingStepsPerAbility(YouthPlayer youngster) => YouthAcademyRules.TrainingStepsFor(seasonMatchCount(), youngster.age);
    /// <summary>
    /// At least 1, even when the saved progress is already beyond what is needed now.
    /// </summary>
    public int trainingStepsLeft(YouthPlayer youngster) => Math.Max(1, trainingStepsPerAbility(youngster) - youngster.trainingProgress);

    /// <summary>The user's choice between finding out and getting on. True when it changed.</summary>
    public bool setDevelopmentMode(YouthAcademySlot? slot, string mode)
    {
        // Refused for an empty place, a known ability, a finished academy time, an unknown mode or
        // the mode he already has; then nothing is saved either.
        if (slot?.player is not { abilityKnown: false } youngster || youngster.isAcademyOver()
            || mode is not ("assess" or "train") || youngster.developmentMode == mode) return false;
        youngster.developmentMode = mode;
        SaveGameCheckpoint.saveSoon();
        return true;
    }

    public string developmentHint(YouthPlayer? youngster)
    {
        if (youngster == null) return "";
        // Asked before the age limit, so that someone who gave up is told apart from one who grew
        // too old.
        if (youngster.hasGivenUp()) return GaveUp;
        if (youngster.isAcademyOver()) return $"Turned {Digits(YouthAcademyRules.AgeLimit)}{Dot}academy over";
        if (youngster.phase() == "assess") return "Exact in " + matches(youngster.matchesToReveal());
        if (youngster.isMaxedOut()) return "Maxed out";
        string left = matches(trainingStepsLeft(youngster));
        return youngster.trainingBoostedLastMatch ? $"Boost{Dot}+1 in {left}" : $"+1 ability in {left}";
    }

    /// <summary>A report line without the name it starts with.</summary>
    public static string reportRowText(string? line) =>
        string.IsNullOrEmpty(line) ? "" : line.IndexOf(Dot, StringComparison.Ordinal) is var at and >= 0 ? line[(at + Dot.Length)..] : line;

    /// <summary>
    /// The last word; a name of one word is returned whole.
    /// </summary>
    public static string lastName(string? fullName) => string.IsNullOrEmpty(fullName) ? "" : fullName.Split(' ')[^1];

    /// <summary>Everybody grows a year older, once for a league season and the champions league that may follow it, until he gives up.</summary>
    public void onSeasonEnded()
    {
        // When the champions league still follows, the year is counted after that and not here, or
        // they would age twice.
        if (currentSeason()?.isChampionsLeague() != true && ChampionsLeague.isChampionsLeagueQualified()) return;
        normalizeAcademyState();
        // Those still waiting as candidates grow older too, not just those with a place.
        foreach (var youngster in potentialYouthCandidates.Concat(youthAcademySlots.Select(slot => slot.player).OfType<YouthPlayer>()))
        {
            if (!youngster.hasGivenUp()) youngster.age++;
            youngster.syncPlayerAge();
        }
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
