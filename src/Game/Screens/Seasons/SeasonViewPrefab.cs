/*
 * Builds the list row for one season and fills it in afterwards. Register stores a factory under
 * TEMPLATE that makes the node tree, hands the two line pieces and three labels to the component
 * and returns the root. Initialise then writes the texts into those labels, and the first and last
 * rows each hide one line piece so that the line ends at their discs.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One season in a list of seasons, tied to its neighbours by a line.</summary>
public sealed class SeasonViewPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/division/season_view";
    private const float Height = 44, LineX = 18;

    public Label year = null!, description = null!, banner = null!;
    public FadeGroup upLineSegment = null!, downLineSegement = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("season_view") { Growth = new(313, Height) };
        root.Add(new LayoutItem { PreferredHeight = Height, FlexibleWidth = 1 });
        // "up" covers 0 to 22 and "down" 22 to 44, so stacked rows show one unbroken line. The
        // disc comes after both pieces and covers the spot where they meet.
        var row = new SeasonViewPrefab { upLineSegment = Line("up", 0), downLineSegement = Line("down", Height / 2) };
        SuperOverDraw.Disc("season", root, LineX, Height / 2, 9, DivisionStaircase.Lit);
        row.year = Text("year", 34, 40, 14, Color.White, Align.MiddleLeft);
        row.description = Text("description", 78, 150, 12, SuperOverDraw.Muted, Align.MiddleLeft);
        row.banner = Text("banner", 232, 75, 12, SuperOverDraw.Gold, Align.MiddleRight);
        root.Add(row);
        return root;

        FadeGroup Line(string name, float y) => SuperOverDraw.Fill(name, root, DivisionStaircase.Road, LineX - 1, y, 2, Height / 2).Node.Add<FadeGroup>();
        Label Text(string name, float x, float width, int size, Color color, Align align)
        {
            var label = SuperOverDraw.Name(name, root, "", size, color, align);
            SuperOverDraw.Place(label.Node, x, 0, width, Height);
            return label;
        }
    });

    /// <param name="bannerText">None hides the banner.</param>
    public void Initialise(int year, string description, string? bannerText = null)
    {
        (this.year.Text, this.description.Text) = (year.ToString(), description);
        // Only null switches the banner off; an empty string leaves it on without words.
        banner.Node.On = bannerText != null;
        banner.Text = bannerText ?? "";
    }

    public void setAsFirstElement() => utils.hide(upLineSegment);

    public void setAsLastElement() => utils.hide(downLineSegement);
}
