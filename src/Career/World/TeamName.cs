namespace Kestova.Career;

/// <summary>A club's nickname and the crest that goes with it.</summary>
public class TeamName
{
    public static readonly TeamName BEES = new("Bees", "bee");
    public static readonly TeamName BULLS = new("Bulls", "bull");
    public static readonly TeamName BULL_DOGS = new("Bull Dogs", "bulldog");
    public static readonly TeamName JOKERS = new("Jokers", "clown");
    public static readonly TeamName CROCS = new("Crocodiles", "croc");
    public static readonly TeamName DRAGONS = new("Dragons", "dragon");
    public static readonly TeamName DUCKS = new("Ducks", "duck");
    public static readonly TeamName DYNOS = new("Dynos", "dyno");
    public static readonly TeamName EAGLES = new("Eagles", "eagle");
    public static readonly TeamName ELEPHANTS = new("Elephants", "elephant");
    public static readonly TeamName FIRE = new("Fire", "fire");
    public static readonly TeamName FOXES = new("Foxes", "fox");
    public static readonly TeamName FROGS = new("Frogs", "frog");
    public static readonly TeamName HYENAS = new("Hyenas", "hyena");
    public static readonly TeamName KNIGHTS = new("Knights", "knight");
    public static readonly TeamName LIONS = new("Lions", "lion");
    public static readonly TeamName TENTACLES = new("Tentacles", "octopus");
    public static readonly TeamName OWLS = new("Owls", "owl");
    public static readonly TeamName PIRANHAS = new("Piranhas", "piranha");
    public static readonly TeamName RABBITS = new("Rabbits", "rabbit");
    public static readonly TeamName RATS = new("Rats", "rat");
    public static readonly TeamName REAPERS = new("Reapers", "reaper");
    public static readonly TeamName RHINOS = new("Rhinos", "rhino");
    public static readonly TeamName SHARKS = new("Sharks", "shark");
    public static readonly TeamName SNAKES = new("Snakes", "snake");
    public static readonly TeamName TIGERS = new("Tigers", "tiger");
    public static readonly TeamName TOXIC = new("Toxic", "toxic");
    public static readonly TeamName VIKINGS = new("Vikings", "viking");
    public static readonly TeamName WEREWOLVES = new("Werewolves", "werewolf");
    public static readonly TeamName WOLVES = new("Wolves", "wolf");
    public static readonly TeamName ZEUS = new("Gods", "zeus");
    public static readonly TeamName SCORPIONS = new("Scorpions", "scorpion");
    public static readonly TeamName APES = new("Apes", "ape");
    public static readonly TeamName CHAMELEONS = new("Chameleons", "chameleon");
    public static readonly TeamName PANDAS = new("Pandas", "panda");
    public static readonly TeamName RACOONS = new("Racoons", "racoon");
    public static readonly TeamName RAMS = new("Rams", "ram");
    public static readonly TeamName SPIDERS = new("Spiders", "spider");

    private static readonly TeamName[] all =
    [
        BEES, BULLS, BULL_DOGS, JOKERS, CROCS, DRAGONS, DUCKS, DYNOS, EAGLES, ELEPHANTS, FIRE, FOXES, FROGS, HYENAS, KNIGHTS, LIONS,
        TENTACLES, OWLS, PIRANHAS, RABBITS, RATS, REAPERS, RHINOS, SHARKS, SNAKES, TIGERS, TOXIC, VIKINGS, WEREWOLVES, WOLVES, ZEUS,
        SCORPIONS, APES, CHAMELEONS, PANDAS, RACOONS, RAMS, SPIDERS,
    ];

    public string postfix;

    /// <summary>Where the crest's picture lies.</summary>
    public string spriteName;

    public TeamName(string postfix, string logo)
    {
        this.postfix = postfix;
        spriteName = "team_logos/" + logo;
    }

    /// <summary>As shown: saved careers keep one nickname's old spelling.</summary>
    public string displayPostfix => Equals(RACOONS) ? "Raccoons" : postfix;

    /// <summary>A new list: callers use it as a pool and take from it.</summary>
    public static List<TeamName> getAllTeamNames() => [.. all];

    public override bool Equals(object? other) => other is TeamName name && name.postfix == postfix && name.spriteName == spriteName;
    public override int GetHashCode() => postfix.GetHashCode() ^ spriteName.GetHashCode();
    public override string ToString() => $"{postfix} {spriteName}";
}
