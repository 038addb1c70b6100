/*
 * Registers, under TEMPLATE, a builder for one season's row; once a row is made, Initialise fills
 * in its words and the two setAs methods cut the joining line where the list begins and ends.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One season in a list of seasons, tied to its neighbours by a line.</summary>
public sealed class SeasonViewPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/division/season_view";

    public Label year = null!, description = null!, banner = null!;
    public FadeGroup upLineSegment = null!, downLineSegement = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var row = new LinedRow("season_view", 44);
        row.Root.Add(new SeasonViewPrefab
        {
            upLineSegment = row.Up, downLineSegement = row.Down,
            year = row.Words("year", 34, 40, 14, Color.White, Align.MiddleLeft),
            description = row.Words("description", 78, 150, 12, SuperOverDraw.Muted, Align.MiddleLeft),
            banner = row.Words("banner", 232, 75, 12, SuperOverDraw.Gold, Align.MiddleRight),
        });
        return row.Root;
    });

    /// <param name="bannerText">None hides the banner.</param>
    public void Initialise(int year, string description, string? bannerText = null)
    {
        (this.year.Text, this.description.Text) = (year.ToString(), description);
        // The test is for null alone: an empty string leaves the banner's node on, just without
        // words.
        banner.Node.On = bannerText != null;
        banner.Text = bannerText ?? "";
    }

    /// <summary>
    /// Nothing here shows a segment again once it is hidden. A season that stands alone needs this
    /// call and setAsLastElement.
    /// </summary>
    public void setAsFirstElement() => utils.hide(upLineSegment);

    public void setAsLastElement() => utils.hide(downLineSegement);
}
