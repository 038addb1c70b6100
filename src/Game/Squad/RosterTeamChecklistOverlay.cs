using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// The popup that shows the checklist, and may offer the coach's pick.
public partial class RosterTeamChecklistOverlay
{
    public const string TEMPLATE = "prefabs/roster/roster_team_checklist_overlay", PickForMe = "Pick for me";
    private const float ROW_SPACING = 3, ContentTop = 90, ButtonsGap = 14;

    private bool picked;

    public static void Register()
    {
        Templates.Register(TEMPLATE, () =>
        {
            var root = PopupTemplates.Alert<RosterTeamChecklistOverlay>();
            var panel = root.Child(PopupEntrance.PanelName)!;
            new Node("content", panel) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(-24, 0), Position = new(0, -ContentTop) };
            return root;
        });
        RosterChecklistItemPrefab.Register();
    }

    /// <param name="pickForMe">Lets the coach mend the eleven, where he can.</param>
    public static RosterTeamChecklistOverlay load(Action? pickForMe)
    {
        var popup = Prefabs.loadOverlay<RosterTeamChecklistOverlay>(TEMPLATE);
        var checklist = getChecklist();
        popup.Initialize("Team checklist", Words(checklist), null);
        popup.Fit(() => popup.Lay(checklist));
        if (pickForMe != null && OffersPick(GameManager.career.playerTeam)) popup.addPickForMe(pickForMe);
        return popup;
    }

    private void Lay(List<RosterChecklistItem> checklist)
    {
        var panel = Node.Child(PopupEntrance.PanelName)!;
        var content = panel.Child("content")!;
        content.Clear();
        PopupWidth.FitWords(this);
        // The words may take two lines.
        float top = MathF.Max(ContentTop, 52 + overlayText!.HeightAt(overlayText.Node.Width) + 10), y = 0;
        content.Y = -top;
        foreach (var line in Rows(checklist))
        {
            var row = Prefabs.load<RosterChecklistItemPrefab>(RosterChecklistItemPrefab.TEMPLATE, content);
            float height = row.Initialise(line);
            LiveChipCard.Span(row.Node, 0, 0, y, height);
            y += height + ROW_SPACING;
        }
        content.Height = y - ROW_SPACING;
        panel.Height = top + content.Height + ButtonsGap + SlabButton.Height(SlabButton.Size.Regular) + 14;
        if (panel.Child("pick_for_me")?.Get<Button>() is not { } pick) return;
        pick.Node.Position = acknowledgeButton!.Node.Position;
        SlabLayout.FitPair(acknowledgeButton, pick, PopupWidth.Inner(Node.Parent));
    }

    public static string PassWords(int passing) => NumberWords.Capital(NumberWords.Of(passing)) + " more checks pass";

    private static string Words(List<RosterChecklistItem> checklist) => !isChecklistPassed(checklist) ? "Looks like your team still needs a few things fixed."
        : checklist.Count(line => line.warning) switch
        {
            0 => "Well done, your team looks good to go!",
            1 => "Your team is good to go, but a promise is at risk.",
            _ => "Your team is good to go, but promises are at risk.",
        };

    /// <summary>What is wrong comes first; what is right folds into one line.</summary>
    public static List<RosterChecklistItem> Rows(List<RosterChecklistItem> checklist)
    {
        static bool Passes(RosterChecklistItem line) => line is { status: true, warning: false };
        List<RosterChecklistItem> sorted = [.. checklist.OrderBy(line => Passes(line) ? 2 : line.status ? 1 : 0)];
        int passing = checklist.Count(Passes);
        return passing <= 1 || passing == checklist.Count ? sorted : [.. sorted.Where(line => !Passes(line)), new(PassWords(passing), true)];
    }

    private static int FixableRows(List<RosterChecklistItem> checklist) =>
        checklist.Count(line => (!line.status || line.warning) && line.title != RosterChecklistItem.BOWLING_PLAN_HAS_GAPS.title);

    /// <summary>Tries the coach's pick on the squad itself and takes it back: the checklist reads nothing else.</summary>
    public static bool OffersPick(Team club)
    {
        var mend = LineupPick.Mend(club);
        int open = FixableRows(getChecklist());
        if (open == 0 || club.isSquadLocked) return false;
        var (order, captain, standIn) = (club.players.ToArray(), club.teamCaptain, club.standInKeeper);
        try
        {
            Write(mend.order, mend.captain, mend.standIn ?? standIn);
            return FixableRows(getChecklist()) < open;
        }
        finally { Write(order, captain, standIn); }

        void Write(IReadOnlyList<Player> players, Player? leader, Player? keeper)
        {
            for (int i = 0; i < players.Count; i++) club.players[i] = players[i];
            (club.teamCaptain, club.standInKeeper) = (leader, keeper);
        }
    }

    private void addPickForMe(Action pickForMe)
    {
        var close = acknowledgeButton!;
        var pick = SlabLayout.Create(close.Node.Parent!, "pick_for_me", PickForMe, SlabButton.Size.Regular, SlabLayout.Role.Go, () =>
        {
            if (picked) return;
            picked = true;
            closeWithoutCallback();
            pickForMe();
        });
        Decides.Mark(pick);
        (pick.Node.AnchorMin, pick.Node.AnchorMax, pick.Node.Pivot, pick.Node.Position) = (close.Node.AnchorMin, close.Node.AnchorMax, close.Node.Pivot, close.Node.Position);
        SlabLayout.Paint(close, SlabLayout.Role.Back);
        SlabLayout.FitPair(close, pick, PopupWidth.Inner(Node.Parent));
    }
}

/// <summary>One line of the checklist popup.</summary>
public sealed class RosterChecklistItemPrefab : Component
{
    public const string TEMPLATE = "prefabs/roster/roster_checklist_item";
    public const float ROW = 30, NAMED_ROW = 44;
    private const float Sign = 18, TextLeft = 36;

    public FadeGroup yesCheck = null!, noCheck = null!;
    public Label title = null!, who = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("roster_checklist_item");
        root.Add(new Image { Color = Palette.Card, TakesTaps = false });
        return root.Add(new RosterChecklistItemPrefab
        {
            yesCheck = Mark("tick", VornColor.GREEN, "sprites/check"), noCheck = Mark("cross", VornColor.BANNER_NEGATIVE, "icons/Cancel Bold"),
            title = SuperOverDraw.Name("title", root, "", 14, Color.White, Align.MiddleLeft),
            who = new Node("who", root).Write("", 12, VornColor.TEXT_MUTED),
        }).Node;

        FadeGroup Mark(string name, Color colour, string icon)
        {
            var disc = new Node(name, root) { Anchor = new(0, .5f), Growth = new(Sign), Position = new(8 + Sign / 2, 0) };
            disc.Add(new Image { Sprite = Prefabs.loadSprite("sprites/circle"), Color = colour, TakesTaps = false });
            SquadControlsUI.glyph(disc, "glyph", icon, 9);
            return disc.Add<FadeGroup>();
        }
    });

    public float Initialise(RosterChecklistItem item)
    {
        bool named = item.who.Length > 0;
        (title.Text, who.Text, who.Node.On) = (item.title, item.who, named);
        LiveChipCard.Span(title.Node, TextLeft, 8, named ? 5 : 6, 18);
        LiveChipCard.Span(who.Node, TextLeft, 8, 24, 15);
        yesCheck.Node.On = item.status;
        noCheck.Node.On = !item.status;
        if (item.warning) warn();
        return named ? NAMED_ROW : ROW;
    }

    private void warn()
    {
        yesCheck.Node.Get<Image>()!.Color = VornColor.GOLD;
        foreach (var child in yesCheck.Node.Children) child.On = false;
        new Node("warn", yesCheck.Node).Fill().Write("!", 14, Palette.Ink, Align.MiddleCentre, bold: true);
    }

    protected override void LateStep()
    {
        // Two long names may be wider than the popup.
        if (who.Node.On && who.TextWidth > who.Node.Width && who.Node.Width > 0) RosterItemUserTeam.fitLine(who, who.Text, who.Node.Width);
    }
}
