/*
 * Defines eight fixed opponents for legends matches, each a LegendaryTeam subclass with a static
 * eleven, a factory method and a descriptive text. Legend makes the players when a class's static
 * field is initialised, and generateNewPlayingTeam passes that array to Side, which puts the
 * players into a new Team. Successive teams of one class therefore share their Player objects,
 * though not the Team. MatchCenterLegendsGameManager lists the classes in the same order as here
 * and picks one by index, so the order of that list decides who comes next.
 */
namespace Kestova.Career;

// The eight historic sides. Their matches live on in old careers under these class names.
// Every player in them is invented.

public class India2007Legends : LegendaryTeam
{
    /// <summary>
    /// The array order is the playing order, because Side copies it unchanged and switches on the
    /// default lineup. Position is not derived from the batsman type: the second entry is
    /// LOWER_ORDER_RIGHT_HAND yet stands second. The last two arguments are age and rating, the
    /// ratings here running from 50 to 90. The runtime fills this static field once, so a change
    /// made to one of these players stays visible in later teams built by this class.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Devansh Kolwadkar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.LEG_SPIN, 26, 70),
        Legend("Ritvik Sahasrabudhe", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 25, 62),
        Legend("Omprakash Thengdi", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 22, 64),
        Legend("Lakshit Barodawala", Country.INDIA, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.SLOW_LEFT_ARM, 26, 88),
        Legend("Kunal Dharadhar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 26, 90),
        Legend("Nimish Pattewar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 20, 65),
        Legend("Arjunveer Rathode", Country.INDIA, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, 23, 72),
        Legend("Tejas Vaidyaraj", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 27, 82),
        Legend("Madhukar Sonpethe", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 24, 50),
        Legend("Faiyaz Quraishwala", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 24, 62),
        Legend("Hemant Jogdande", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, 22, 72),
    ];

    /// <summary>
    /// Each call returns a new Team holding the same eleven Player references. Name, logo, town and
    /// colour equal those of the 2002 and 2011 Indian sides, so only the players tell which of the
    /// three classes built a team.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("India", "countries/team_india", Location.DELHI, VornColor.INDIA_BLUE, Eleven);

    /// <summary>
    /// The year appears only in this text and in the class name, since the team itself is called
    /// just India.
    /// </summary>
    public override string getTeamSpecialDescription() =>
        "Play against the historic Indian team that won the very first T20 World Cup in 2007!";
}

/// <summary>
/// Stands at index 1 of the rotation and is the only South African side.
/// </summary>
public class SouthAfrica438Legends : LegendaryTeam
{
    /// <summary>
    /// Five batsmen, four all-rounders and two bowlers. The roles do not come in blocks: a bowler
    /// stands ninth and an all-rounder tenth, so sorting by role would change the playing order.
    /// Ratings fall from 94 at fifth to 48 at ninth and sum to 758, an average near 69, the lowest
    /// of the eight sides.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Renier Vosbergh", Country.SOUTH_AFRICA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.OFF_SPIN, 25, 90),
        Legend("Thabiso Mokwenani", Country.SOUTH_AFRICA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 29, 50),
        Legend("Hannes Klipdrift", Country.SOUTH_AFRICA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 32, 88),
        Legend("Dewald Oosterveld", Country.SOUTH_AFRICA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 22, 66),
        Legend("Sipho Ndlangisa", Country.SOUTH_AFRICA, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 31, 94),
        Legend("Marnus Terblanshoek", Country.SOUTH_AFRICA, PlayerRole.BATSMAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 30, 80),
        Legend("Craig Hollowdale", Country.SOUTH_AFRICA, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 29, 60),
        Legend("Lwazi Mthembeka", Country.SOUTH_AFRICA, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 28, 55),
        Legend("Pieter Swartrand", Country.SOUTH_AFRICA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 33, 48),
        Legend("Jacobus Rietvallei", Country.SOUTH_AFRICA, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 31, 52),
        Legend("Anele Qwabeni", Country.SOUTH_AFRICA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 29, 75),
    ];

    /// <summary>
    /// The logo path travels inside the TeamName, while name, town and colour are passed to the
    /// Team directly; all four values are unique to this class among the eight.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("South Africa", "countries/team_south_africa", Location.JOBURG, VornColor.SA_GREEN, Eleven);

    public override string getTeamSpecialDescription() =>
        "Play against the historic South African team that successfully chased 438 runs against Australia in 2006!";
}

/// <summary>
/// Stands at index 2, so it is the third match scheduled in a career and also the eleventh, as 10 %
/// 8 is 2.
/// </summary>
public class India2002NatwestLegends : LegendaryTeam
{
    /// <summary>
    /// Six batsmen, one all-rounder and four bowlers. The sixth batsman stands seventh, behind the
    /// all-rounder. Ratings run from 54 to 92. No name recurs in the other two Indian elevens, so
    /// the three sides have separate players although their teams look alike from outside.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Vikrant Malhargad", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 24, 80),
        Legend("Shashank Upadhyekar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 30, 86),
        Legend("Girish Nandurkar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.SLOW_LEFT_ARM, 25, 54),
        Legend("Prabhat Chaturbhuj", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 29, 92),
        Legend("Anirvan Ghoshtagir", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 29, 86),
        Legend("Sandesh Kulthe", Country.INDIA, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.SLOW_LEFT_ARM, 21, 66),
        Legend("Ratan Bhimavaram", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 22, 58),
        Legend("Jaswant Kalsipur", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 22, 74),
        Legend("Murari Deshwalkar", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 32, 84),
        Legend("Imtiaz Rampurwala", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, 24, 75),
        Legend("Bhaskar Tondapur", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, 23, 58),
    ];

    /// <summary>
    /// Apart from Eleven the arguments equal those of India2007Legends. Eleven resolves to this
    /// class's own private field; a static field cannot be overridden, so a shared base method
    /// would have to be given the array.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("India", "countries/team_india", Location.DELHI, VornColor.INDIA_BLUE, Eleven);

    public override string getTeamSpecialDescription() =>
        "Play against the historic Indian team that chased 325 to win the 2002 Natwest series against England!";
}

/// <summary>
/// Stands at index 3, one match before the 2021 Australian side.
/// </summary>
public class England2022Legends : LegendaryTeam
{
    /// <summary>
    /// Four batsmen, four all-rounders and three bowlers, so eight players come in before the first
    /// BOWLER. Batsmen carry a BowlerType too, because Legend takes one for every role. Ratings run
    /// from 60 to 91 and sum to 822, an average near 75.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Toby Hartswell", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 32, 91),
        Legend("Callum Wetherden", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 33, 66),
        Legend("Jasper Pinkwood", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 26, 60),
        Legend("Oliver Thornbeck", Country.ENGLAND, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 31, 86),
        Legend("Fraser Millington-Hay", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 23, 75),
        Legend("Lewis Oakenshaw", Country.ENGLAND, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.OFF_SPIN, 35, 79),
        Legend("Rory Castlebourne", Country.ENGLAND, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 29, 84),
        Legend("Dominic Fairhollow", Country.ENGLAND, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, 24, 75),
        Legend("Haroon Bashiruddin", Country.ENGLAND, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 33, 66),
        Legend("Elliot Marshgate", Country.ENGLAND, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 34, 62),
        Legend("Nathaniel Crowhurst-Dean", Country.ENGLAND, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 34, 78),
    ];

    /// <summary>
    /// Name, logo, town and colour are the same as for the 2019 English side, so a change to the
    /// look of England has to be made in both classes.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("England", "countries/team_england", Location.MIDDLESEX, VornColor.ENGLAND_RED, Eleven);

    public override string getTeamSpecialDescription() =>
        "Play against the historic 2022 T20 World Cup winning English team";
}

/// <summary>
/// Stands at index 4, the middle of the rotation, and is the first of two Australian sides.
/// </summary>
public class Australia2021Legends : LegendaryTeam
{
    /// <summary>
    /// Four batsmen, three all-rounders and four bowlers. The strength reaches down the order: no
    /// bowler is rated below 78, while the lowest figure, 64, belongs to the third batsman. The
    /// ratings sum to 863, an average near 78, second only to the 868 of the 2019 English side.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Blake Warragul", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.LEG_SPIN, 35, 88),
        Legend("Damien Kirrawood", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 35, 74),
        Legend("Lachlan Thorsby", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 30, 64),
        Legend("Mason Coolabarra", Country.AUSTRALIA, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 33, 88),
        Legend("Riley Pennyweather", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 32, 80),
        Legend("Jarrod Swanbourne", Country.AUSTRALIA, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 32, 70),
        Legend("Toby Illawong", Country.AUSTRALIA, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 33, 76),
        Legend("Brett Hallorand", Country.AUSTRALIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 28, 78),
        Legend("Cameron Duckbridge", Country.AUSTRALIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_LEFT_HAND, 31, 80),
        Legend("Zane Marracoota", Country.AUSTRALIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 29, 80),
        Legend("Angus Fernleigh", Country.AUSTRALIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 30, 85),
    ];

    /// <summary>
    /// Name, logo, town and colour recur in Australia2015ODIWorldCupLegends; keep the two in step
    /// when changing them.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("Australia", "countries/team_australia", Location.SYDNEY, VornColor.AUS_YELLOW, Eleven);

    public override string getTeamSpecialDescription() =>
        "Play against the historic 2021 T20 World Cup winning Australian team";
}

/// <summary>
/// Stands at index 5, the last of the three Indian sides to come up in a round of eight.
/// </summary>
public class India2011ODIWorldCupLegends : LegendaryTeam
{
    /// <summary>
    /// Six batsmen, one all-rounder and four bowlers, with a batsman at seventh behind the
    /// all-rounder. Age and rating are separate arguments and neither limits the other here: the
    /// second entry has both the highest age, 38, and the highest rating, 95, of the eight elevens.
    /// The tail is weaker, with 56 and 60 in the last two places.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Yashpreet Mangalgiri", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 33, 85),
        Legend("Narendu Vallabhkar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 38, 95),
        Legend("Kshitij Aurangekar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 30, 80),
        Legend("Pranjal Hazarwala", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 23, 60),
        Legend("Sukhdeep Ranawat Gill", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 30, 90),
        Legend("Akshat Morbikar", Country.INDIA, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.SLOW_LEFT_ARM, 30, 86),
        Legend("Tanmay Dindorkar", Country.INDIA, PlayerRole.BATSMAN, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.OFF_SPIN, 25, 84),
        Legend("Rudra Pratapgadh", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 31, 74),
        Legend("Chirag Velankanni", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, 33, 84),
        Legend("Zubin Daruvalekar", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 28, 56),
        Legend("Mohit Surajkund", Country.INDIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 28, 60),
    ];

    /// <summary>
    /// The new Team gets its own players list, so adding or removing someone there leaves Eleven as
    /// it is; altering a Player object does reach the next team.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("India", "countries/team_india", Location.DELHI, VornColor.INDIA_BLUE, Eleven);

    /// <summary>
    /// The ODI format named here does not reach the fixture: initPlayers passes
    /// MatchType.LEGENDS_MATCH whichever side is the opponent.
    /// </summary>
    public override string getTeamSpecialDescription() =>
        "Play against the historic Indian team that won the ODI World Cup in 2011!";
}

/// <summary>
/// Stands at index 6, so it is the seventh match scheduled.
/// </summary>
public class England2019ODIWorldCupLegends : LegendaryTeam
{
    /// <summary>
    /// Four batsmen, three all-rounders and four bowlers, with the fourth batsman at sixth between
    /// two all-rounders. The ratings sum to 868, an average near 79, the highest of the eight
    /// sides. The spread is still wide: 94 at third, 58 at eighth and 88 at ninth, where the
    /// youngest player, 24, stands.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Alistair Brackenridge", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 29, 70),
        Legend("Henry Dunmowe", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 30, 80),
        Legend("Theo Langstrother", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 28, 94),
        Legend("Gareth Pellowby", Country.ENGLAND, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.MEDIUM_RIGHT_HAND, 33, 86),
        Legend("Marcus Ravensthorne", Country.ENGLAND, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 28, 90),
        Legend("Joel Whitcombe-Ley", Country.ENGLAND, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 29, 86),
        Legend("Stuart Hazelgrove", Country.ENGLAND, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 30, 68),
        Legend("Adrian Coldbrook", Country.ENGLAND, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 34, 58),
        Legend("Kieran Stavely-Moor", Country.ENGLAND, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 24, 88),
        Legend("Imran Choudhrywala", Country.ENGLAND, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 31, 78),
        Legend("Russell Penhaligan", Country.ENGLAND, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 29, 70),
    ];

    /// <summary>
    /// Eleven is first needed here, so the players exist by this call at the latest; creating the
    /// class's instance for the rotation list does not itself require them.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("England", "countries/team_england", Location.MIDDLESEX, VornColor.ENGLAND_RED, Eleven);

    public override string getTeamSpecialDescription() =>
        "Play against the historic 2019 ODI World Cup winning English team";
}

/// <summary>
/// Stands last, at index 7; the next index gives 8 % 8 = 0 and returns to India2007Legends.
/// Appending a ninth side to the list would make index 8 mean that side instead, so a stored index
/// of 8 or more can change its opponent when the list grows.
/// </summary>
public class Australia2015ODIWorldCupLegends : LegendaryTeam
{
    /// <summary>
    /// Six batsmen, two all-rounders and three bowlers. A batsman stands eighth, behind the
    /// all-rounder at seventh, so the order is again set by hand. Side adds whatever this array
    /// holds without checking its length, so an edit must keep eleven entries.
    /// </summary>
    private static readonly Player[] Eleven =
    [
        Legend("Corey Burrawang", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.LEG_SPIN, 28, 88),
        Legend("Dylan Strathmere", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.SLOW_LEFT_ARM, 28, 86),
        Legend("Heath Kurrajonga", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 25, 82),
        Legend("Joshua Wattlebury", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.SLOW_LEFT_ARM, 33, 80),
        Legend("Aaron Greycliffe", Country.AUSTRALIA, PlayerRole.ALL_ROUNDER, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 33, 88),
        Legend("Tristan Bellbrae", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 28, 70),
        Legend("Grant Moorabinda", Country.AUSTRALIA, PlayerRole.ALL_ROUNDER, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_LET_HAND, 24, 64),
        Legend("Wade Pettingrove", Country.AUSTRALIA, PlayerRole.BATSMAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 37, 60),
        Legend("Liam Tamworthy", Country.AUSTRALIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_LEFT_HAND, 33, 86),
        Legend("Scott Yarrabee", Country.AUSTRALIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_LEFT_HAND, 24, 68),
        Legend("Nicholas Eucumbene", Country.AUSTRALIA, PlayerRole.BOWLER, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 23, 74),
    ];

    /// <summary>
    /// Side is inherited from LegendaryTeam and switches on the default lineup, which is why the
    /// array order matters here as well.
    /// </summary>
    public override Team generateNewPlayingTeam() => Side("Australia", "countries/team_australia", Location.SYDNEY, VornColor.AUS_YELLOW, Eleven);

    public override string getTeamSpecialDescription() =>
        "Play against the historic 2015 ODI World Cup winning Australian team";
}
