using System.Diagnostics.CodeAnalysis;

namespace Kestova.Career;

/// <summary>
/// A colour as the career keeps it: a hex text. Colours that left the palette stay as they were saved, and are
/// drawn as the colour that took their place.
/// </summary>
public partial class VornColor
{
    public readonly string _hexColor;

    public VornColor(string hexColor) => _hexColor = hexColor;

    public VornColor(float red, float green, float blue, float alpha) => _hexColor = new Color(red, green, blue, alpha).ToHexRGBA();

    /// <summary>The hex text it is drawn with.</summary>
    public string drawn => _hexColor != null && retired.TryGetValue(_hexColor, out var successor) ? successor : _hexColor!;

    /// <summary>White when the text is no colour.</summary>
    public Color color => Color.TryParse(drawn, out var parsed) ? parsed : Color.White;

    public static implicit operator Color(VornColor colour) => colour.color;

    public static Color MoneyColour(long amount) => amount > 0 ? TEXT_GOOD : amount < 0 ? TEXT_BAD : MONEY_ZERO_TEXT;

    public static Color PriceColour(long price, long balance) => balance < price ? TEXT_BAD : WHITE;

    public static Color RatingColour(float rating) => rating switch
    {
        < 20 => RATING_RED,
        < 40 => RATING_ORANGE,
        < 60 => RATING_YELLOW,
        < 80 => RATING_GREEN,
        _ => TEXT_GOOD,
    };

    /// <summary>The words in the colour of the rating. What a player typed in them stays text.</summary>
    public static string RatingRichText(string words, float rating) => $"<color={RatingColour(rating).ToHexRGB()}>{Markup.Literal(words)}</color>";

    public static Color FormColour(string result) => result switch
    {
        "W" => FORM_WIN,
        "L" => FORM_LOSS,
        "N" => FORM_NO_RESULT,
        _ => FORM_TIE,
    };

    public static Color FormColour(char result) => FormColour(result.ToString());

    public static VornColor getRandomTeamColor() => teamColors[utils.random(teamColors.Count)];

    public static List<VornColor> getAllSkinTones() =>
        [SKIN_LIGHT_1, SKIN_LIGHT_2, SKIN_LIGHT_3, SKIN_BROWN_1, SKIN_BROWN_2, SKIN_BROWN_3, SKIN_DARK_1, SKIN_DARK_2, SKIN_DARK_3];

    public static List<VornColor> getAllHairColors() =>
    [
        HAIR_BLACK_NEW, HAIR_LIGHT_BLACK_NEW, HAIR_DARKEST_BROWN, HAIR_DARK_BROWN, HAIR_LIGHT_BROWN, HAIR_LIGHT_BLONDE, HAIR_BLONDE,
        HAIR_GINGER, HAIR_AUBURN,
    ];

    public static VornColor getRandomLightSkin() => oneOf(SKIN_LIGHT_1, SKIN_LIGHT_2, SKIN_LIGHT_3);
    public static VornColor getRandomIndianSkin() => oneOf(SKIN_BROWN_1, SKIN_BROWN_2, SKIN_BROWN_3, SKIN_DARK_1, SKIN_DARK_2);
    public static VornColor getRandomDarkSkin() => oneOf(SKIN_DARK_1, SKIN_DARK_2, SKIN_DARK_3);

    public override bool Equals([NotNullWhen(true)] object? other) => other is VornColor colour && colour.drawn == drawn;

    public override int GetHashCode()
    {
        Color c = color;
        return HashCode.Combine(c.r, c.g, c.b, c.a);
    }

    private static VornColor oneOf(params ReadOnlySpan<VornColor> colours) => colours[CoinFlip.flip(colours.Length)];

    private static Dictionary<string, string> successors((string old, string now)[] pairs)
    {
        var map = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        foreach (var (old, now) in pairs)
        {
            map[old] = now;
            map[old + "FF"] = now + "FF";
        }
        return map;
    }
}
