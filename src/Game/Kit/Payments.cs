using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Tells of every payment once, beside what there is now: on the page's own purse, or in a banner where the page has none or
/// a popup dims it. It runs beside the pages, so that a change of page swallows nothing.
/// </summary>
public static class Payments
{
    private const double Seen = 2.2;

    public static void Register()
    {
        ClubScreens.CoinsChanged = () =>
        {
            if (GameManager.currentGame?.coinManager is { } purse) Tell(PurseBlob.OfCoins, purse.coins - purse.previousBalance, 0);
        };
        ClubScreens.Buying = YesNoOverlay.RefuseToSell;
    }

    /// <summary>Tells of the last change of the club's cash.</summary>
    public static void TellCash(double delay = .5) => Tell(PurseBlob.OfCash, (long)GameManager.bank.balance - GameManager.bank.previousBalance, delay);

    private static void Tell(PurseBlob.Kind kind, long change, double delay) => ServiceHost.Answer?.Run(Telling(kind, change, delay));

    private static IEnumerator Telling(PurseBlob.Kind kind, long change, double delay)
    {
        yield return Wait.Seconds(delay);
        while (Pages.Root == null) yield return null;
        if (GameManager.currentGame == null) yield break;
        MoneyFlickSound.InstantiateAndPlay();
        var purse = PurseBlob.OnPage(kind);
        if (purse != null && !Overlay.AnyOpen) { purse.Receipt(change); yield break; }

        var banner = PaymentBanner.Show(kind, change);
        double gone = MotionClock.Now + Seen;
        // Once the popup is closed the purse itself is to be seen, and what lies under the banner.
        while (MotionClock.Now < gone && (purse == null || Overlay.AnyOpen)) yield return null;
        if (!banner.Exists) yield break;
        Tween.KillOf(banner);
        Tween.Fade(banner, 0, .3).OnComplete(banner.Node.Destroy);
    }
}

/// <summary>What there is of cash or coins, and what has just come or gone.</summary>
public sealed class PaymentBanner : Component
{
    private PurseBlob.Kind kind = null!;
    private Label number = null!;

    /// <summary>Returns the group that fades it.</summary>
    public static FadeGroup Show(PurseBlob.Kind kind, long change)
    {
        var (root, group, content) = ChangeBanner.Build(kind.Name + "_banner", "");
        var caption = root.Child("caption")!.Get<Label>()!;
        caption.Markup = true;
        caption.Text = $"{kind.Title}  {Markup.Colored(kind.Change(change), PurseBlob.ChangeColour(change))}";
        root.Add(new PaymentBanner { kind = kind, number = ChangeBanner.Number(content).Get<Label>()! });
        root.SetParent(GameManager.canvas, keepPlace: false);
        group.Opacity = 0;
        Tween.Fade(group, 1, .3);
        return group;
    }

    protected override void Created() => Step();

    /// <summary>Whoever deletes his club meanwhile still reads what he had.</summary>
    protected override void Step() { if (GameManager.currentGame != null) number.Text = kind.Words(kind.Amount()); }
}
