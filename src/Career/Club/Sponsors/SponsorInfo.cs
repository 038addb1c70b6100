/*
 * Holds the fixed list of sponsors, the charity among them, and tells the charity apart by its
 * logo path.
 */
namespace Kestova.Career;

/// <summary>A business that sponsors clubs; told from others by its logo.</summary>
public class SponsorInfo(string name, string spritePath)
{
    public const string CHARITY_NAME = "Dazovi Riziver";
    public const string CHARITY_PATH = "sponsors/second_innings";

    public string name = name;
    public string spritePath = spritePath;

    /// <summary>
    /// The charity is in this list too, so a draw from all of it can land on the charity unless
    /// IsCharity filters it out.
    /// </summary>
    public static readonly IReadOnlyList<SponsorInfo> sponsorInfos =
    [
        new("Bakery House", "sponsors/bakery_house"),
        new("Big Burger", "sponsors/big_burger"),
        new("Bill's Ice", "sponsors/bills_ice"),
        new("Coffee Corner", "sponsors/coffee_corner"),
        new("Cyclist Shop", "sponsors/cyclist_shop"),
        new("Early Bird Chicken", "sponsors/early_bird_chicken"),
        new("Farm Fresh", "sponsors/farm_fresh"),
        new("Japanese Ramen", "sponsors/japanese_ramen"),
        new("Mars Adventures", "sponsors/mars_adventures"),
        new("Queens Cafe", "sponsors/queens_cafe"),
        new("Techtree Consultant", "sponsors/techtree_consultant"),
        new("Old Barrel Whiskey", "sponsors/whiskey"),
        new("Crave Sweets", "sponsors/crave_sweets"),
        new("XPress Pizza", "sponsors/xpress_pizza"),
        new("Noodle Box", "sponsors/noodle_box"),
        new(CHARITY_NAME, CHARITY_PATH),
    ];

    /// <summary>
    /// First throws when nothing matches, so the charity's entry has to stay in the list.
    /// </summary>
    public static SponsorInfo Charity => sponsorInfos.First(IsCharity);
    /// <summary>
    /// Compares the path and not the name; a null info gives false.
    /// </summary>
    public static bool IsCharity(SponsorInfo? info) => info?.spritePath == CHARITY_PATH;
}
