using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The band at the top of the live match: both clubs' crests, and between them the score.</summary>
public sealed partial class MatchHeaderClubs : Component
{
    public const float Height = 52;

    /// <summary>The fill of every card of the live match.</summary>
    public static readonly Color CardColour = new(.1985f, .1985f, .1985f, .897f);

    public Image card = null!;

    /// <summary>The score is still counting or a wicket still falling.</summary>
    public bool isMoving => false;

    public static MatchHeaderClubs Create(Node headerCard, int siblingIndex, Color fill)
    {
        var band = new Node("clubs", headerCard) { SiblingIndex = siblingIndex };
        return band.Add(new MatchHeaderClubs { card = band.Add(new Image { Color = fill, TakesTaps = false }) });
    }

    /// <param name="current">None between innings.</param>
    /// <param name="ball">The ball just bowled; none paints without motion.</param>
    /// <param name="tickSeconds">Between two balls at the present pace.</param>
    public void Show(Scorecard scorecard, Inning? current, Team? user, bool reversed, Ball? ball, float tickSeconds) { }
}
