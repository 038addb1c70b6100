/*
 * Asks for a star rating and stores it in the player's profile, where the checkpoints read it to
 * decide whether to ask again or to ask for a public review. Register builds the template, and
 * load puts in the words and has Lay fit the panel to them. A tap on a star arrives through
 * IRatedWithStars at onClickRate, which saves the value, shows the thanks and closes the popup
 * after a moment.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Five stars for the game, or "Not now".</summary>
public sealed class HavingFunOverlay : AlertOverlay, IRatedWithStars
{
    public const string TEMPLATE = "prefabs/UI/Overlay/having_fun_overlay", Question = "How are you enjoying it so far?", NotNow = "Not now", Thanks = "Thanks, boss!";
    private const float ThanksFor = 1, WordsTop = 14, WordsTall = 48, Tall = 176;

    private Node stars = null!;
    /// <summary>
    /// Set by the first rating and not cleared again; later taps during the thanks are ignored.
    /// </summary>
    private bool rated;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("having_fun_overlay", Tall);
        var popup = new HavingFunOverlay { overlayText = SuperOverDraw.Label("help_text", panel, Question, 18, Color.White, Align.MiddleCentre) };
        popup.stars = RateStars.Create(panel, popup).Node;
        popup.acknowledgeButton = SlabLayout.Create(panel, "not_now", NotNow, SlabButton.Size.Regular, SlabLayout.Role.Back, null);
        popup.acknowledgeButton.Click.Bind(popup, nameof(onClickAcknowledgeButton));
        root.Add(popup);
        return root;
    });

    public static HavingFunOverlay load(string? line)
    {
        // Without a line the template's own Question stays. The text has to be set before the
        // layout, since Lay measures it.
        var popup = Prefabs.loadOverlay<HavingFunOverlay>(TEMPLATE);
        if (line != null) popup.overlayText!.Text = line;
        popup.FillPanel(popup.Lay, popup.overlayText!.Node, popup.stars, popup.acknowledgeButton!.Node);
        return popup;
    }

    /// <summary>A beaten club may have a long name: the panel grows with the words.</summary>
    private void Lay()
    {
        var panel = stars.Parent!;
        // Height needed beyond the usual 48. Words 70 tall give 22 more: the panel grows from 176
        // to 198 and the button moves from 130 to 152.
        float inner = panel.Width - 32, more = MathF.Max(0, SuperOverDraw.Height(overlayText!, inner) - WordsTall);
        overlayText!.Node.Place(16, WordsTop, inner, WordsTall + more);
        // Only half of the growth, because the stars are placed from the panel's middle, which
        // sinks by the other half itself.
        stars.Position = new(0, 4 - more / 2);
        // Shrinks the stars on a narrow panel but doesn't enlarge them on a wide one.
        stars.Scale = new(MathF.Min(1, inner / stars.Width));
        acknowledgeButton!.Node.Place((panel.Width - 140) / 2, 130 + more, 140, 30);
        panel.Height = Tall + more;
    }

    public override Button? AndroidBackWayOut() => acknowledgeButton;

    bool IRatedWithStars.isRated => rated;

    void IRatedWithStars.rate(int stars) => onClickRate(stars);

    public void onClickRate(int value)
    {
        if (rated) return;
        rated = true;
        VornAnalytics.logEvent(LogKeys.EVENT_HAVING_FUN_RATING, new Dictionary<string, object?> { ["rating"] = value, ["type"] = value.ToString() });
        // Any value from 1 up stops HavingFunCheckPoint from asking again; RateUsCheckpoint wants
        // more than 4.
        GameManager.rirerIraz.rating = value;
        SaveGameCheckpoint.saveSoon();
        stars.FindOrAdd<FadeGroup>().TakesTaps = false;
        overlayText!.Text = Thanks;
        Run(CloseSoon());
    }

    /// <summary>
    /// Leaves the thanks readable for a second, then takes the same way out as "Not now".
    /// </summary>
    private IEnumerator CloseSoon()
    {
        yield return Wait.RealSeconds(ThanksFor);
        onClickAcknowledgeButton();
    }
}
