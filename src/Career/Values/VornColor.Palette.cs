namespace Kestova.Career;

public partial class VornColor
{
    // Before the palette: a colour may be asked what it looks like as soon as it exists.
    private static readonly Dictionary<string, string> retired = successors(
    [
        ("#DD4A4A", "#C0473F"),
        ("#F2A551", "#D98A3D"),
        ("#E6ED4F", "#D8B840"),
        ("#35A53B", "#3E8E4E"),
        ("#3CAE96", "#3A9A88"),
        ("#4BD1DB", "#4AA8C0"),
        ("#523EE5", "#34549E"),
        ("#9A5BF4", "#8A64BE"),
        ("#DB4BB9", "#C0558F"),
        ("#9F4C00", "#8C5A36"),
    ]);

    public static readonly VornColor INDIA_BLUE = new("#1b59ab");
    public static readonly VornColor AUS_YELLOW = new("#d6b10b");
    public static readonly VornColor ENGLAND_RED = new("#ff525d");
    public static readonly VornColor SA_GREEN = new("#1bab3a");
    public static readonly VornColor YOUTH_POTENTIAL_RED = new("#90332CFF");
    public static readonly VornColor YOUTH_POTENTIAL_YELLOW = new("#C8860DFF");
    public static readonly VornColor YOUTH_POTENTIAL_GREEN = new("#2D9619FF");
    public static readonly VornColor HEADLINES_BACKGROUND_COLOR = new("#323232FF");
    public static readonly VornColor FLASH_RED = new("#A62626FF");
    public static readonly VornColor FLASH_GREEN = new("#157230FF");
    public static readonly VornColor FLASH_GOLD = new("#A87B14FF");
    public static readonly VornColor FLASH_PURPLE = new("#6E3FA8FF");
    public static readonly VornColor LEADER_RUNS = new("#FF9D45FF");
    public static readonly VornColor LEADER_WICKETS = new("#B58CEBFF");
    public static readonly VornColor PROGRESS_DOTS_INACTIVE = new("#3A3A3AFF");
    public static readonly VornColor PROGRESS_DOTS_ACTIVE = new("#0AA66FFF");
    public static readonly VornColor WHITE = new("#FFFFFFFF");
    public static readonly VornColor FANCY_SLIDER_GREEN = new("#20C621FF");
    public static readonly VornColor FANCY_SLIDER_FADED = new("#3C3D3DFF");
    public static readonly VornColor FANCY_SLIDER_RED = new("#F5230AFF");
    public static readonly VornColor MONEY_ZERO_TEXT = new("#BDC5C9FF");
    public static readonly VornColor ERROR_TEXT = new("#FA3C46FF");
    public static readonly VornColor FANCY_SLIDER_YELLOW = new("#DDD138FF");
    public static readonly VornColor ORANGEISH = new("#C87931FF");
    public static readonly VornColor TEAM_1 = new("#C0473F");
    public static readonly VornColor TEAM_2 = new("#D8B840");
    public static readonly VornColor TEAM_3 = new("#C0558F");
    public static readonly VornColor TEAM_4 = new("#34549E");
    public static readonly VornColor TEAM_5 = new("#8C5A36");
    public static readonly VornColor TEAM_6 = new("#8A64BE");
    public static readonly VornColor TEAM_7 = new("#4AA8C0");
    public static readonly VornColor TEAM_8 = new("#D98A3D");
    public static readonly VornColor TEAM_9 = new("#3E8E4E");
    public static readonly VornColor PLAYER_TEAM_START_COLOR = new("#3A9A88");
    public static readonly VornColor STAR_GOLD = new("#FFC300FF");
    public static readonly VornColor STAR_GREY = new("#454545FF");
    public static readonly VornColor FORM_WIN = new("#00AE78FF");
    public static readonly VornColor FORM_LOSS = new("#B63535FF");
    public static readonly VornColor FORM_TIE = new("#F1C260FF");
    public static readonly VornColor FORM_NO_RESULT = new("#9AA3A5FF");
    public static readonly VornColor TEXT_MUTED = new("#BDC5C9FF");
    public static readonly VornColor TEXT_FAINT = new("#9AA3A5FF");
    public static readonly VornColor GOLD = new("#F1C260FF");
    public static readonly VornColor GREEN = new("#00AE78FF");
    public static readonly VornColor CREAM = new("#F3D889FF");
    public static readonly VornColor ALERT_YELLOW = new("#F5C542FF");
    public static readonly VornColor CHAMPIONS_PURPLE = new("#B36BE8FF");
    public static readonly VornColor TEXT_GOOD = new("#00FF8BFF");
    public static readonly VornColor TEXT_BAD = new("#FA3C46FF");
    public static readonly VornColor RATING_RED = new("#F5230AFF");
    public static readonly VornColor RATING_ORANGE = new("#F5700AFF");
    public static readonly VornColor RATING_YELLOW = new("#DDD138FF");
    public static readonly VornColor RATING_GREEN = new("#00B700FF");
    public static readonly VornColor LIGHT_RED = new("#DD5E5EFF");
    public static readonly VornColor RED = new("#A31E00FF");
    public static readonly VornColor DARK_GRAY = new("#222222FF");
    public static readonly VornColor LIST_BACKGROUND_RED = new("#AC2626FF");
    public static readonly VornColor LIST_BACKGROUND_GREEN = new("#388C38FF");
    public static readonly VornColor MONEY_BACKGROUND_GREEN = new("#238841FF");
    public static readonly VornColor GREY_ITEMS_BACKGROUND = new("#2C2D2DFF");
    public static readonly VornColor STADIUM_LOCKED_BACKGROUND = new("#414141FF");
    public static readonly VornColor STADIUM_LOCKED_PERSON = new("#676767FF");
    public static readonly VornColor STADIUM_BOUGHT_BACKGROUND = new("#FF6E00FF");
    public static readonly VornColor STADIUM_BOUGHT_PERSON_MISSING = new("#C84300FF");
    public static readonly VornColor BANNER_POSITIVE = new("#179A5EFF");
    public static readonly VornColor BANNER_NEGATIVE = new("#B63535FF");
    public static readonly VornColor DAILY_TOURNAMENT = new("#27C875FF");
    public static readonly VornColor WEEKEND_TOURNAMENT = new("#F382C5FF");
    public static readonly VornColor T10_TOURNAMENT = new("#F6B968FF");
    public static readonly VornColor BANNERS_LEVEL_HIGHLIGHTED = new("#28F382FF");
    public static readonly VornColor BANNERS_LEVEL_GRAY = new("#CFCFCFFF");
    public static readonly VornColor ATTRIBUTE_RING_LIT = new("#3FE08FFF");
    public static readonly VornColor ATTRIBUTE_RING_UNLIT = new("#FFFFFF29");
    public static readonly VornColor ATTRIBUTE_RING_MAX = new("#F1C260FF");
    public static readonly VornColor HAIR_BLACK_NEW = new("#141414");
    public static readonly VornColor HAIR_BLACK_DEPRECATED = new("#272727");
    public static readonly VornColor HAIR_LIGHT_BLACK_NEW = new("#201000");
    public static readonly VornColor HAIR_LIGHT_BLACK_DEPRECATED = new("#2C1703");
    public static readonly VornColor HAIR_DARKEST_BROWN = new("#5C3814");
    public static readonly VornColor HAIR_DARK_BROWN = new("#805325");
    public static readonly VornColor HAIR_LIGHT_BROWN = new("#A37035");
    public static readonly VornColor HAIR_LIGHT_BLONDE = new("#AE7D44");
    public static readonly VornColor HAIR_BLONDE = new("#C88E49");
    public static readonly VornColor HAIR_GINGER = new("#A4532E");
    public static readonly VornColor HAIR_AUBURN = new("#7F3A22");
    public static readonly VornColor SKIN_LIGHT_1 = new("#FFCCB1");
    public static readonly VornColor SKIN_LIGHT_2 = new("#FFB994");
    public static readonly VornColor SKIN_LIGHT_3 = new("#FFB499");
    public static readonly VornColor SKIN_BROWN_1 = new("#D69E78");
    public static readonly VornColor SKIN_BROWN_2 = new("#B48462");
    public static readonly VornColor SKIN_BROWN_3 = new("#CA825B");
    public static readonly VornColor SKIN_DARK_1 = new("#B7643D");
    public static readonly VornColor SKIN_DARK_2 = new("#96562B");
    public static readonly VornColor SKIN_DARK_3 = new("#824720");
    public static readonly VornColor JERSEY_UNASSIGNED = new("#989898");
    public static readonly VornColor OVR_BACKGROUND = new("#464646FF");
    public static readonly VornColor OVR_TRACK_BACKGROUND = new("#1C1C1CFF");
    public static readonly VornColor TOGGLE_GREEN = new("#1A9F62FF");
    public static readonly VornColor NICE_RED_TEXT = new("#FA3C46FF");

    /// <summary>What a new club's colour is drawn from.</summary>
    public static readonly List<VornColor> teamColors = [TEAM_1, TEAM_2, TEAM_3, TEAM_4, TEAM_5, TEAM_6, TEAM_7, TEAM_8, TEAM_9];
}
