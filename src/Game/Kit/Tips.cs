/*
 * Supplies two small boxes of text that screens load as templates: a random playing tip and a
 * line-up warning. Each class has a Register method that hands Templates a builder, and it must
 * have run before its template is loaded. The tip box looks after itself, drawing a first tip when
 * it is created and a new one on a tap. The warning is started by its static load method, which
 * brings it in as an overlay and fades it in after a delay.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A tip; a tap brings another.</summary>
public sealed class TipOfTheDayPrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/UI/tip_of_the_day";

    /// <summary>
    /// The array's length bounds the draw in onClickNewTip, so a tip can be added or taken out here
    /// with no other change. The list must keep at least one entry, as a tip is drawn on creation.
    /// </summary>
    private static readonly string[] tipOfTheDay =
    [
        "Selecting the right captain can give your team a big boost.",
        "Have one or two good all-rounders for extra bowling options & batting depth.",
        "Remember to set your batters to be very aggressive before a free hit.",
        "Meet the board's objectives each season for a bonus: cash, a spin or an attribute pack.",
        "Aggressive field settings are more likely to lead to a wicket. But they might also leak runs!",
        "Defensive field settings will contain runs. But you are less likely to get a wicket.",
        "Your club reputation will determine the quality of players that you are able to sign.",
        "Upgrading training facilities, youth academy & stadium will improve your club's reputation.",
        "Youth player contracts are 25% cheaper than signing a player on the open market!",
        "Renewing an existing contract is 15% cheaper than signing a player on the open market!",
        "Signing a solid top-order batter is a good first step when getting started.",
        "Upgrading your weakest bowler is a good first step when getting started.",
        "Look for matchups when possible. Bowl spinners if you are facing a batter who is weak against spin.",
        "Look for matchups when possible. Bowl seamers against batters who struggle against seam.",
        "Players will start thinking about retirement in their early 30s. Focus training on young players instead.",
        "A long term contract can be a good deal if a player's skill improves quickly.",
        "Long-term contracts can be a good way to save money, but be careful not to go bankrupt.",
        "You will be able to charge higher ticket prices as your club's reputation grows.",
        "Choose your stadium's default pitch (e.g. a green belt) to suit the players you have available.",
        "Don't overspend too early. Managing finances is a key part to running a successful club.",
        "You will need to win the play-off to get promoted. Have your best players ready!",
        "In Division 1 the top four play off for the title. Finish in the top two and you get two chances to reach the final.",
        "Batters with high Consistency are less likely to get out.",
        "Batters with high Aggression will hit more boundaries.",
        "Bowlers with high Incisiveness are more likely to get a wicket.",
        "Bowlers with high Control will concede fewer runs.",
        "Remember to adjust your batting aggression to Very aggressive when facing a free hit.",
    ];

    /// <summary>
    /// Set by the builder in Register, which is why it can be declared as null! and used without a
    /// check in Created.
    /// </summary>
    public VornText tip = null!;

    /// <summary>
    /// Hands out the array itself behind a read-only type, not a copy.
    /// </summary>
    public static IReadOnlyList<string> All => tipOfTheDay;

    /// <summary>
    /// The builder runs when Templates calls it, not at registration, so nothing is built here yet.
    /// </summary>
    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("tip_of_the_day") { Growth = new(309, 44) };
        root.Add(new RoundedBox { Radius = 8, Color = Color.Grey(41), TakesTaps = true });
        // The words keep 12 units free at the sides and 4 above and below, which leaves 285 by 36
        // of the 309 by 44 box.
        var words = new Node("tip", root).Fill(12, 4, 12, 4);
        words.Add(new Label { Size = 12, Align = Align.MiddleCentre, Wrap = true, TakesTaps = false });
        // The component is added before the button, because the click is bound to this instance
        // and finds the method by its name.
        var prefab = root.Add(new TipOfTheDayPrefab { tip = words.Add<VornText>() });
        root.Add<SButton>().Click.Bind(prefab, nameof(onClickNewTip));
        return root;
    });

    /// <summary>
    /// The label is emptied first, so the transition to the first tip starts from no text.
    /// </summary>
    protected override void Created() { tip.Label.Text = ""; onClickNewTip(); }

    public void onClickNewTip() => tip.animateTransitionTo(tipOfTheDay[Chance.Below(0, tipOfTheDay.Length)]);
}

/// <summary>A word about the club's line-up that fades in over the page.</summary>
public sealed class TeamSelectionAlertPrefab : ProjectBaseBehavior
{
    public FadeGroup background = null!;
    public Label alertMessage = null!;

    /// <summary>
    /// The box hangs from the top middle of its parent. Its width is worked out from
    /// GameManager.canvas inside the builder, so that canvas has to exist by the time the template
    /// is built.
    /// </summary>
    public static void Register() => Templates.Register(Prefabs.TEAM_SELECTION_ALERT, () =>
    {
        var root = new Node("team_selection_alert") { Anchor = new(.5f, 0), Pivot = new(.5f, 0), Growth = new(PopupWidth.For(GameManager.canvas), 44), Position = new(0, ToastOverlay.ABOVE_THE_BAR) };
        var group = root.Add<FadeGroup>();
        root.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });
        var words = new Node("message", root).Fill(14, 6, 14, 6).Add(new Label { Text = "Check your line-up before the match.", Size = 14, Align = Align.MiddleCentre, TakesTaps = false });
        root.Add(new TeamSelectionAlertPrefab { background = group, alertMessage = words });
        return root;
    });

    /// <summary>
    /// Loads the alert and starts its fade; the caller gets it back at once, while it is still
    /// invisible. The alert goes where Prefabs.loadOverlay puts it, and the canvas argument plays
    /// no part in that.
    /// </summary>
    public static TeamSelectionAlertPrefab load(Node canvas, float delay)
    {
        var alert = Prefabs.loadOverlay<TeamSelectionAlertPrefab>(Prefabs.TEAM_SELECTION_ALERT);
        alert.background.Opacity = 0;
        // An invisible box would otherwise take taps meant for the page below. Taps come on only
        // when the fade has ended: with a delay of 1 that is at 1 + .5 = 1.5.
        alert.background.TakesTaps = false;
        Tween.Fade(alert.background, 1, .5, delay).OnComplete(() => alert.background.TakesTaps = true);
        return alert;
    }
}
