/*
 * Builds a fixed set of star cricketers and gathers them in one list. Each static field calls the
 * private factory, which wraps a name and country in a profile, four ratings in a skill, and joins
 * both with a batting and a bowling type. The list then picks up the finished objects, so a field
 * and its list entry are the same instance. All of this runs once, in the order the fields are
 * written, when the class is initialised. An exception from any one entry would surface as a
 * TypeInitializationException and make the whole class unusable.
 */
namespace Kestova.Career;

/// <summary>The great players of old. They were never real, and they never age.</summary>
public class PlayerIcons
{
    /// <summary>
    /// The four numbers are consistency, aggression, economy and incisiveness, in that order, so
    /// here 97 and 76 come first and 11 and 7 last. They are all plain ints, so two of them swapped
    /// still compile and only show up as a changed player. The values in this table run from 0 to
    /// 99.
    /// </summary>
    public static readonly IconPlayer DEVRAJ_MANKOTIA = icon("Devraj Mankotia", Country.INDIA, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 97, 76, 11, 7);
    public static readonly IconPlayer ISHVAR_TALWANDI = icon("Ishvar Talwandi", Country.INDIA, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 89, 91, 30, 35);
    public static readonly IconPlayer TEJAS_ONDHIYA = icon("Tejas Ondhiya", Country.INDIA, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 98, 92, 30, 35);
    public static readonly IconPlayer BHANU_KESARWAL = icon("Bhanu Kesarwal", Country.INDIA, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 82, 97, 35, 49);
    public static readonly IconPlayer SAMAR_THEKKADAN = icon("Samar Thekkadan", Country.INDIA, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 98, 98, 17, 15);
    public static readonly IconPlayer GIRVAN_SODHIWALA = icon("Girvan Sodhiwala", Country.INDIA, BatsmanType.MIDDLE_ORDER_LEFT_HAND, BowlerType.SLOW_LEFT_ARM, 83, 97, 45, 68);
    public static readonly IconPlayer NAKUL_BAROTRIA = icon("Nakul Barotria", Country.INDIA, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 95, 97, 8, 12);
    public static readonly IconPlayer OMKAR_JHILMANI = icon("Omkar Jhilmani", Country.INDIA, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 82, 94, 93, 92);
    /// <summary>
    /// A player with the weight on the last two ratings: consistency 2 and aggression 3 against
    /// economy 91 and incisiveness 84.
    /// </summary>
    public static readonly IconPlayer PAVAK_RENTALA = icon("Pavak Rentala", Country.INDIA, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 2, 3, 91, 84);
    public static readonly IconPlayer FLETCHER_HARROWGATE = icon("Fletcher Harrowgate", Country.AUSTRALIA, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 99, 95, 2, 0);
    public static readonly IconPlayer RIDLEY_CASTLEMOOR = icon("Ridley Castlemoor", Country.AUSTRALIA, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 98, 91, 4, 8);
    /// <summary>
    /// The zeros for economy and incisiveness are passed on as they stand; the factory neither
    /// raises them to a minimum nor skips them. A bowling type is still needed, since the factory
    /// has no default for it.
    /// </summary>
    public static readonly IconPlayer ANGAS_WINTERMOOR = icon("Angas Wintermoor", Country.AUSTRALIA, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 91, 94, 0, 0);
    public static readonly IconPlayer MONTY_QUARRYBANK = icon("Monty Quarrybank", Country.AUSTRALIA, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 90, 81, 0, 0);
    public static readonly IconPlayer LACHIE_THORNBANK = icon("Lachie Thornbank", Country.AUSTRALIA, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 0, 2, 98, 96);
    public static readonly IconPlayer SHELBY_WANDERCOTT = icon("Shelby Wandercott", Country.AUSTRALIA, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.LEG_SPIN, 34, 45, 96, 98);
    public static readonly IconPlayer MINURA_WELAGAMA = icon("Minura Welagama", Country.SRI_LANKA, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.SLOW_LEFT_ARM, 81, 96, 58, 65);
    public static readonly IconPlayer THARUKA_PALLEWELA = icon("Tharuka Pallewela", Country.SRI_LANKA, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.OFF_SPIN, 3, 6, 95, 99);
    public static readonly IconPlayer ZARRAR_KOHMARI = icon("Zarrar Kohmari", Country.PAKISTAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 91, 94, 92, 98);
    public static readonly IconPlayer WALEED_AKHUNDPUR = icon("Waleed Akhundpur", Country.PAKISTAN, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_LEFT_HAND, 46, 52, 95, 99);
    public static readonly IconPlayer SHEHRYAR_DOSTANI = icon("Shehryar Dostani", Country.PAKISTAN, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 12, 17, 92, 99);
    public static readonly IconPlayer LEANDER_CORBINWOOD = icon("Leander Corbinwood", Country.WEST_INDIES, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.LEG_SPIN, 93, 90, 4, 0);
    public static readonly IconPlayer OSBERT_TAMARIND = icon("Osbert Tamarind", Country.WEST_INDIES, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 4, 8, 95, 99);
    public static readonly IconPlayer KOBUS_POLDERMAN = icon("Kobus Polderman", Country.SOUTH_AFRICA, BatsmanType.MIDDLE_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 98, 99, 20, 23);
    public static readonly IconPlayer SCHALK_VINKELROOD = icon("Schalk Vinkelrood", Country.SOUTH_AFRICA, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 61, 70, 92, 97);
    public static readonly IconPlayer BARNABY_CRAKEHALL = icon("Barnaby Crakehall", Country.ENGLAND, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_RIGHT_HAND, 80, 98, 81, 93);
    public static readonly IconPlayer EDMUND_THISTLEWICK = icon("Edmund Thistlewick", Country.ENGLAND, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 83, 91, 95, 96);
    public static readonly IconPlayer ALISTAIR_PENHALLICK = icon("Alistair Penhallick", Country.ENGLAND, BatsmanType.TOP_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 94, 80, 5, 9);
    public static readonly IconPlayer GILES_RAVENSDALE = icon("Giles Ravensdale", Country.ZIMBABWE, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 84, 92, 2, 3);
    public static readonly IconPlayer FARAI_MUNYONGA = icon("Farai Munyonga", Country.ZIMBABWE, BatsmanType.LOWER_ORDER_RIGHT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 23, 31, 80, 84);
    public static readonly IconPlayer CALLUM_OAKHAVEN = icon("Callum Oakhaven", Country.NEW_ZEALAND, BatsmanType.TOP_ORDER_LEFT_HAND, BowlerType.FAST_MEDIUM_RIGHT_HAND, 91, 86, 1, 2);
    public static readonly IconPlayer WIREMU_STRATHALLAN = icon("Wiremu Strathallan", Country.NEW_ZEALAND, BatsmanType.LOWER_ORDER_LEFT_HAND, BowlerType.SLOW_LEFT_ARM, 54, 48, 91, 80);

    /// <summary>
    /// This must stay below the player fields. Static initialisers run from top to bottom, so a
    /// field declared after the list would still be null when the list copied it, and the compiler
    /// would not object. A new icon needs both a field above and an entry here, as nothing links
    /// the two. The order differs from that of the fields: England, for example, follows Australia
    /// here and starts with ALISTAIR_PENHALLICK. Readonly guards only the reference, so a caller
    /// that adds, removes or sorts changes the list for everyone.
    /// </summary>
    public static readonly List<IconPlayer> icons =
    [
        DEVRAJ_MANKOTIA,
        ISHVAR_TALWANDI,
        TEJAS_ONDHIYA,
        BHANU_KESARWAL,
        SAMAR_THEKKADAN,
        GIRVAN_SODHIWALA,
        NAKUL_BAROTRIA,
        OMKAR_JHILMANI,
        PAVAK_RENTALA,
        FLETCHER_HARROWGATE,
        RIDLEY_CASTLEMOOR,
        ANGAS_WINTERMOOR,
        MONTY_QUARRYBANK,
        LACHIE_THORNBANK,
        SHELBY_WANDERCOTT,
        ALISTAIR_PENHALLICK,
        BARNABY_CRAKEHALL,
        EDMUND_THISTLEWICK,
        ZARRAR_KOHMARI,
        WALEED_AKHUNDPUR,
        SHEHRYAR_DOSTANI,
        KOBUS_POLDERMAN,
        SCHALK_VINKELROOD,
        MINURA_WELAGAMA,
        THARUKA_PALLEWELA,
        LEANDER_CORBINWOOD,
        OSBERT_TAMARIND,
        GILES_RAVENSDALE,
        FARAI_MUNYONGA,
        CALLUM_OAKHAVEN,
        WIREMU_STRATHALLAN,
    ];

    /// <summary>
    /// Being static, this can run while the fields above are still being set, but it must not come
    /// to rely on a static field declared below them, which would still be null at that point. The
    /// ratings go to Skill unchecked and in the same order as the parameters. The trailing [] gives
    /// each skill an empty collection as its last argument, typed by Skill's constructor.
    /// </summary>
    private static IconPlayer icon(string name, Country country, BatsmanType batting, BowlerType bowling,
        int consistency, int aggression, int economy, int incisiveness) =>
        new(new PlayerProfile(name, country), batting, bowling, new Skill(consistency, aggression, economy, incisiveness, []));
}
