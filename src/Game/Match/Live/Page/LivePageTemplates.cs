/*
 * Builds the node trees of the live match's two main pages and of a field bar that stands alone,
 * and registers a builder for each under its path. Both pages go through View, which makes the
 * field, the two batters' cards, the bowler's card and the last six balls; each builder then adds
 * what its own side needs. Register must run before a page is loaded by path. Texts start empty
 * and most sizes are provisional: MainGameplayView.UpdateUI fills the parts and the page layout
 * places them.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The main pages of both sides as they come from their templates: all parts in place, to be laid out by
/// <see cref="FieldFirstPage"/>.
/// </summary>
public static class LivePageTemplates
{
    public const string BATTING = "prefabs/gameplay_views/main_view_batting", BOWLING = "prefabs/gameplay_views/main_view_bowling", BAR = "prefabs/gameplay_views/field_bar";

    // A lying bar is 156.4 long: two ends of 43 and five cells between them.
    private const float CELL = 12, CELL_GAP = 1.85f, BAR_HEIGHT = 129.13f, LAID_AT = 9.135f;

    /// <summary>
    /// Nothing is built here. The lambdas run when a template is asked for, so View can load
    /// Last6Balls by its own template name at that time.
    /// </summary>
    public static void Register()
    {
        Last6Balls.Register();
        CommentaryShot.BaseLineOf = line => CommentaryWordings.Current(line);
        Templates.Register(BAR, () => Bar(null, "field_bar").Node);
        // The view joins the root last, with its parts already set, so whatever runs on joining
        // finds them filled. The same order holds for the bowling page.
        Templates.Register(BATTING, () =>
        {
            var view = new MainGameplayView();
            var root = View(view);
            view.bat1AggressionPrefab = Bar(root, "aggression_1");
            view.bat2AggressionPrefab = Bar(root, "aggression_2");
            root.Add(view);
            return root;
        });
        // The two aggression bars stay null on this page, and MainGameplayView.ShowBar returns at
        // once for a null bar.
        Templates.Register(BOWLING, () =>
        {
            var view = new BowlingGameplayView();
            var root = View(view);
            view.fieldBar = Bar(root, "field_bar");
            // BowlingGameplayView.UpdateUI switches this node on while no bowler is found and the
            // innings is still going.
            view.chooseBowler = new Node("choose_bowler", root);
            view.chooseBowler.Add(new Label { Text = FieldFirstPage.NO_BOWLER, TakesTaps = false });
            view.chooseBowler.Add<FadeGroup>();
            root.Add(view);
            return root;
        });
    }

    /// <summary>Turns an upright bar on its side; what its ends say stays upright.</summary>
    public static void LayDown(EditableLevelBar bar)
    {
        bar.Node.Position = new(LAID_AT, 0);
        // The turn serves as the mark that the bar already lies. Without this return a second call
        // would add another 90 degrees to the signs. The position is set before it, so a repeated
        // call still puts the bar back in place.
        if (bar.Node.Turn == -90) return;
        bar.Node.Turn = -90;
        foreach (var end in new[] { bar.incrementButton.Node, bar.decrementButton.Node })
            foreach (var sign in end.Children)
                if (sign.Get<BarEndGraphic>() == null) sign.Turn += 90;
    }

    /// <summary>
    /// Takes the base type so that both pages share it; the view itself is not added here but by
    /// the caller.
    /// </summary>
    private static Node View(MainGameplayView view)
    {
        var root = new Node("main_view");
        root.Fill();
        view.field = FieldPicture.Create(root);
        view.batsman1 = Batter(root, "batsman_1", view, "onClickBatsman1");
        view.batsman2 = Batter(root, "batsman_2", view, "onClickBatsman2");
        view.bowler = Bowler(root, view);
        view.last6Balls = Templates.Load<Last6Balls>(Last6Balls.TEMPLATE, root)!;
        return root;
    }

    private static BatterAvatarPrefab Batter(Node root, string name, MainGameplayView view, string tapped)
    {
        // The form object is made with the card and put on its own node further down, so card and
        // node hold the same one.
        var card = new BatterAvatarPrefab { batsmanForm = new() };
        var node = Card(root, name, card, view, tapped);
        var line = new Node("innings", node) { Growth = new(0, 18) };
        line.Add(new RowGroup { Spacing = 4, Align = Align.MiddleLeft });
        line.Add(new Fitter { Width = true, Height = false });
        card.runs = Words("runs", line, 14, Color.White, bold: true);
        card.balls = Words("balls", line, 12, VornColor.TEXT_MUTED);
        new Node("form", node).Add(card.batsmanForm);
        node.Add(card);
        return card;
    }

    private static PlayerAvatarPrefab Bowler(Node root, MainGameplayView view)
    {
        var card = new PlayerAvatarPrefab();
        var node = Card(root, "bowler", card, view, "onClickBowler");
        node.Add(card);
        return card;
    }

    /// <summary>
    /// Fills the parts that batters and bowler share. The card is not added to the node here: the
    /// caller does that once its own parts are in.
    /// </summary>
    private static Node Card(Node root, string name, PlayerAvatarPrefab card, MainGameplayView view, string tapped)
    {
        var node = new Node(name, root) { Growth = new(200, 42) };
        node.Add(new Image { Color = Color.Clear });
        // The click is bound by method name, so the string must match a method of MainGameplayView
        // such as onClickBowler. Renaming the method without the string is not caught by the
        // compiler.
        node.Add(new SButton { ShowsStates = false }).Click.Bind(view, tapped);
        var portrait = PortraitTemplate.Build(grounded: true);
        portrait.SetParent(node, keepPlace: false);
        card.customAvatar = portrait.Get<CustomAvatarPrefab>();
        card.playerName = Words("name", node, 14, Color.White);
        card.ovr = RadialSliderPrefab.Create(node, 24);
        // The rating sits on the slider's own node and refers to that same slider.
        card.ovrPrefab = card.ovr.Node.Add(new OVRPrefab { radialSliderPrefab = card.ovr });
        return node;
    }

    /// <summary>
    /// Without a root the bar stands alone, as the BAR template needs it. It is built upright;
    /// LayDown turns it on its side.
    /// </summary>
    private static AggressionPrefab Bar(Node? root, string name)
    {
        var node = new Node(name, root) { Growth = new(160, 44) };
        var bar = new AggressionPrefab { editableLevelBar = EditableLevelBar.Create(node, 5, CELL, CELL_GAP) };
        bar.editableLevelBar.Node.Growth = new(EditableLevelBar.THICK, BAR_HEIGHT);
        bar.text = Words("level", node, 12, VornColor.TEXT_MUTED);
        return node.Add(bar);
    }

    private static Label Words(string name, Node parent, float size, Color colour, bool bold = false) =>
        new Node(name, parent) { Growth = new(100, 16) }.Write("", size, colour, Align.UpperLeft, bold: bold);
}
