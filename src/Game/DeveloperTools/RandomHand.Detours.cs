using System.Text.RegularExpressions;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// He begins something, does other things on pages that lie over it, and goes on with what he had begun.
public sealed partial class RandomHand
{
    /// <summary>What opens another page over the present one, and what changes something there for good.</summary>
    [GeneratedRegex("cash|coin|wallet|player|profile|pack|release|leave|contract|sell|select_button|spin|yes", RegexOptions.IgnoreCase)]
    private static partial Regex LeadsAway();

    /// <summary>From any page that costs something to the shop.</summary>
    private static readonly string[] toTheShop = ["/get_c", "/wallet", "PurchaseWithCoinsOverlay/smaller_outline/yes", "/panel/buy", "/attribute_badge", "/open player", "/primary_button"];

    /// <summary>Ways that chance alone would seldom go to their end: to a man's release, to another pack for him, and to the wheel's. Of each the first step that can be taken is taken.</summary>
    private static readonly string[][] ways =
    [
        ["ReleasePlayerOverlay/smaller_outline/yes", "/release_player", "\"Release player\"", "/open player", "/buy_button", "/tab_training", .. toTheShop],
        ["/select_button", "/buy_button", "/tab_training", .. toTheShop],
        ["/select_button", "/apply_button", "/spin_button", "/wheel/card", .. toTheShop],
    ];

    private sealed class Detour
    {
        public required string Page;

        /// <summary>Whom the page is about, or the first who could be picked there.</summary>
        public Player? With;

        /// <summary>None goes anywhere.</summary>
        public string[]? Way;
        public int Away, Back = 12, Onward = 3;

        public Button? OfHis(List<Button> buttons) => buttons.Find(button => button.Node.Above<PlayerSelectPrefab>()?.Player is { } player && player == With);
    }

    private Detour? detour;

    /// <summary>Of all steps, those on this page.</summary>
    private double Share => (double)visits.GetValueOrDefault(Pages.Name) / Math.Max(100, steps.Count);

    /// <summary>Most of all from pages that he seldom comes to, such as a contract talk.</summary>
    private bool BeginsDetour()
    {
        if (GameManager.currentGame == null || random.Next(Share < .03 ? 5 : 60) > 0) return false;
        var about = Scene.currentScene.about as Player;
        detour = new()
        {
            Page = Pages.Name, With = about ?? Pages.Root?.Find<PlayerSelectPrefab>()?.Player,
            // What is begun with somebody stands on him.
            Way = about != null && random.Next(2) == 0 ? ways[0] : ways.ElementAtOrDefault(random.Next(ways.Length + 1)), Away = random.Next(8, 16),
        };
        return true;
    }

    private void GoOnWith(Detour begun)
    {
        if (begun.Away-- > 0) Tap(Away(begun));
        else if (begun.Back-- > 0 && (Pages.Name != begun.Page || Overlay.AnyOpen)) Do("back", () => host.TapKey(Key.Escape));
        else if (Pages.Name == begun.Page && begun.Onward-- > 0 && Button.Pressable().FindAll(IsOnward) is { Count: > 0 } onwards)
        {
            begun.Back = 0;
            Tap(begun.OfHis(onwards) ?? onwards[^1]);
        }
        else detour = null;
    }

    private static bool IsOnward(Button button) => button.Node.name is "next_button" or "primary_button" or "select_button" or "main" or "yes";

    private Button? Away(Detour begun)
    {
        if (Pages.Root?.FindAll<PlayerSelectPrefab>().Find(card => card.Player == begun.With)?.Node is { } his) his.Above<ScrollView>()?.Reveal(his, 0);
        var buttons = Button.Pressable();
        // What he had begun waits until he is back.
        if (Pages.Name == begun.Page && !Scene.isSceneLoadedInStack(Scene.currentScene)) buttons.RemoveAll(button => button.Node.name == "select_button");
        foreach (string step in begun.Way ?? [])
            if (buttons.FindAll(button => NameOf(button).Contains(step)) is { Count: > 0 } there) return begun.OfHis(there) ?? there[random.Next(there.Count)];
        if (buttons.FindAll(button => LeadsAway().IsMatch(NameOf(button))) is { Count: > 0 } away) buttons = away;
        return buttons.Count > 0 ? buttons[random.Next(buttons.Count)] : null;
    }

    /// <summary>On the way to the menu: where it began, and how often he has been at each place since.</summary>
    private (string From, Dictionary<string, int> Been)? homeward;

    /// <summary>The back key leads there from everywhere, or back to the match that is on. Where it does nothing, or leads round in a circle, an answer does.</summary>
    private void GoOnHome(string from, Dictionary<string, int> been)
    {
        const int patience = 150;
        string here = Where();
        int times = been[here] = been.GetValueOrDefault(here) + 1;
        if (here is "main_menu" or "start_menu_qov" or "batting_view" or "bowling_view") homeward = null;
        else if (been.Values.Sum() > patience) troubles.Add($"No way leads back to the menu from {from}.");
        // Every other time one answer after the other, from the foot up.
        else if (times % 2 == 0 && Button.Pressable() is { Count: > 0 } answers) Tap(answers[^((times / 2 - 1) % answers.Count + 1)]);
        else Do("back to the menu", () => host.TapKey(Key.Escape));
        host.Run(1);
    }

    private static string Where() => string.Join(' ', Overlay.AllOpen.Select(popup => popup.GetType().Name).Prepend(Pages.Name));
}
