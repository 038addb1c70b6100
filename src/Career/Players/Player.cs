using System.Diagnostics.CodeAnalysis;

namespace Kestova.Career;

/// <summary>One cricketer. His club passes the season's and the matches' events on to him.</summary>
public partial class Player : GameStateProcessor
{
    /// <summary>A player of the eleven is hurt in one user match out of this many.</summary>
    public const int INJURY_ODDS = 40;
    public const int INJURY_PRONE_ODDS = 20;
    public const int INJURY_FREE_FIRST_MATCHES = 3;
    public static int AGE_TO_START_THINKING_ABOUT_RETIREMENT = 33;
    public static int HARD_CAP_RETIREMENT_AGE = 40;

    /// <summary>The last club but the user's in which a player was found: the next one asked for is often of the same club.</summary>
    public static Team? lastNonUserTeamFeteched;

    static Player() => Leftovers.Forget += () => lastNonUserTeamFeteched = null;

    public const int LOWEST_FORM = -3;
    public const int HIGHEST_FORM = 5;

    /// <summary>From this form up a player wears the in-form trait.</summary>
    public const int IN_FORM = 3;

    /// <summary>Balls a bowler needs before an expensive spell costs him form.</summary>
    public const int FORM_SPELL_BALLS = 12;

    /// <summary>Runs an over that a bowler may concede and keep his form.</summary>
    public const int FORM_HOLDS_WITH_A_WICKET = 8;
    public const int FORM_HOLDS_WITHOUT = 6;

    public int marketTax;
    public PlayerProfile profile;
    [AllowNull] public BatsmanType batsmanType;
    [AllowNull] public BowlerType bowlerType;
    public Skill currentSkill;

    /// <summary>The year he first joined the user's club.</summary>
    public int originalSigningYear = Game.NEXT_STARTING_YEAR;
    public int trainingSetup = 50;

    /// <summary>None for a player without a contract.</summary>
    [AllowNull] public PlayerContract currentContract = null!;
    public int age;

    /// <summary>The skills as they stood when the season started.</summary>
    public Skill seasonStartSkill;
    public bool hasBeenBribedToSign;
    public bool isRetired;

    /// <summary>0 while he plays.</summary>
    public int retirementYear;

    /// <summary>His details were wiped to keep the save small.</summary>
    public bool scrubbed;

    /// <summary>Money the club got back from his contract when he retired.</summary>
    public int retirementContractSettlement;
    public bool hasRetirementContractSettlement;

    /// <summary>The year of his announced last season; 0 for none.</summary>
    public int farewellSeasonYear;
    public bool ageDeclineAnnounced;
    public List<PlayerOvrSnapshot> ovrHistory = [];
    public List<ClubSpell> clubHistory = [];
    public int battingPerformanceMomentum;
    public int bowlingPerformanceMomentum;
    public int performanceGrowthEventsThisSeason;
    public int performanceDeclineEventsThisSeason;
    public FitnessManager fitnessManager = new();

    /// <summary>Found from the skills when it is missing.</summary>
    [AllowNull] public PlayerRole role;

    /// <summary>What he gives his side as captain.</summary>
    public LeadershipAttribute leadershipAttribute;

    /// <summary>Another club's pending interest in buying him.</summary>
    public TransferInterest? transferInterest;
    public PlayerInjuryStatus injuryStatus = new();

    // Both in matches of the user's club.
    public int unhappinessTimeLeft;
    public int unavailableTimeLeft;

    public int currentBattingForm;
    public int currentBowlingForm;

    public Player(PlayerProfile profile, int age, PlayerRole? role, BatsmanType batsmanType, BowlerType? bowlerType, Skill currentSkill,
        LeadershipAttribute leadershipAttribute)
    {
        this.profile = profile;
        this.age = age;
        this.role = role;
        this.batsmanType = batsmanType;
        this.bowlerType = bowlerType;
        this.currentSkill = currentSkill;
        this.leadershipAttribute = leadershipAttribute;
        seasonStartSkill = new Skill(currentSkill.consistency, currentSkill.aggression, currentSkill.economy, currentSkill.incisiveness,
            currentSkill.attributes);
    }

    /// <summary>Reads the name as shown; writes the full name.</summary>
    public string name
    {
        get => isRetired ? profile.playerName + " (retd)" : profile.playerName;
        set => profile.playerFullName = value;
    }

    public string getShortName() => ShortName(profile.playerName);

    /// <summary>"Arun Dev Rao" becomes "A. Dev Rao".</summary>
    [return: NotNullIfNotNull(nameof(fullName))]
    public static string? ShortName(string? fullName)
    {
        if (string.IsNullOrEmpty(fullName)) return fullName;
        string name = fullName.Trim();
        int blank = name.IndexOf(' ');
        if (blank < 0) return name;
        // The first letter may take more than one character.
        string first = System.Globalization.StringInfo.GetNextTextElement(name);
        return $"{first}. {name[(blank + 1)..].Trim()}";
    }

    public string getLastName() => LastName(profile.playerName);

    /// <summary>All but the first word.</summary>
    public static string LastName(string name) => name.IndexOf(' ') is >= 0 and var blank ? name[blank..].Trim() : name;

    public virtual string getAgeString() => $"{age} years old";

    public bool isBatsman() => Equals(role, PlayerRole.BATSMAN);
    public bool isBowler() => Equals(role, PlayerRole.BOWLER);
    public bool isAllRounder() => Equals(role, PlayerRole.ALL_ROUNDER);
    public bool isWicketKeeper() => Equals(role, PlayerRole.WICKET_KEEPER);

    /// <summary>A wicket-keeper, or the man who stands in for one in the user's eleven.</summary>
    public bool keepsWicket()
    {
        if (isWicketKeeper()) return true;
        Team? club = GameManager.currentGame?.league?.playerTeam;
        return club?.standInKeeper == this && club.isStandInKeeping();
    }

    public bool isBetterBatsman() => getBattingOVR() > getBowlingOVR();

    public bool isAllRounderONLY_USE_TO_ASSIGN_INITIAL_ROLE()
    {
        const int secondSkillsFrom = 76;
        return (isBetterBatsman()
            ? currentSkill.economy + currentSkill.incisiveness
            : currentSkill.consistency + currentSkill.aggression) >= secondSkillsFrom;
    }

    public void assignPlayerRoleIfEmpty()
    {
        if (role != null) return;
        role = isAllRounderONLY_USE_TO_ASSIGN_INITIAL_ROLE() ? PlayerRole.ALL_ROUNDER
            : isBetterBatsman() ? PlayerRole.BATSMAN : PlayerRole.BOWLER;
    }

    public string getPlayerTypeDescription()
    {
        assignPlayerRoleIfEmpty();
        return RoleWords.Of(this);
    }

    public void incrementConsistency() => currentSkill.consistency++;
    public void incrementAggression() => currentSkill.aggression++;
    public void incrementEconomy() => currentSkill.economy++;
    public void incrementIncisiveness() => currentSkill.incisiveness++;

    public int injuryOdds() => InjuryProneAttribute.On(this) ? INJURY_PRONE_ODDS : INJURY_ODDS;

    /// <summary>A new career's first matches hurt nobody.</summary>
    public static bool InjuryFreeStart(Game? game)
    {
        if (game?.currentSeason is not { } season || season.year > game.startingYear || season.isChampionsLeague()) return false;
        return season.getGamesPlayedBy(game.playerTeam) + season.getCupScorecards().Count <= INJURY_FREE_FIRST_MATCHES;
    }

    /// <summary>After the save has filled a player: what an older save lacks or should no longer hold.</summary>
    public void OnDeserialized()
    {
        fitnessManager ??= new FitnessManager();
        leadershipAttribute ??= LeadershipAttribute.NONE;
        ovrHistory ??= [];
        clubHistory ??= [];
        currentSkill.attributes?.Remove(MentalAttribute.TIRED);
        currentSkill.attributes?.Remove(MentalAttribute.VERY_TIRED);
        assignPlayerRoleIfEmpty();
    }

    public override string ToString() =>
        $"name: {name}\nage: {age}\nbatsman type: {batsmanType}\nbowler type: {bowlerType}\nposition in team: {positionInTeam}\n"
        + $"current skill: {currentSkill}\nseason start skill: {seasonStartSkill}\novr: {getOVR()}\nseason start ovr: {getSeasonStartOVR()}\n"
        + $"bowling ovr: {getBowlingOVR()}\nseason start bowling ovr: {getSeasonStartBowlingOVR()}\n"
        + $"batting ovr: {getBattingOVR()}\nseason start batting ovr: {getSeasonStartBattingOVR()}\n";
}
