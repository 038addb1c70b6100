/*
 * Checks incremental layout against layout from scratch on random trees. For each seed a tree is
 * grown and then changed step by step; after each step the live page is settled, a copy is settled
 * as a whole, and both are walked side by side. Random numbers come from one seeded generator per
 * tree, so a failure can be repeated from the seed and step in its message. Any draw added or
 * removed in the helpers gives different trees for the same seeds.
 */
using System.Numerics;

namespace Kestova.Engine.Tests;

public sealed class LayoutTest : IDisposable
{
    /// <summary>
    /// Only sizes and positions matter here, so nothing is drawn.
    /// </summary>
    private readonly HeadlessHost host = new(337, 1, 600) { Draws = false };

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Layout looks only at what changed. Whatever was changed, in whatever order, working everything out anew must
    /// find nothing left to do.
    /// </summary>
    [Fact]
    public void Nothing_is_left_to_do_after_any_chain_of_changes()
    {
        for (int seed = 0; seed < 60; seed++)
        {
            var chance = new Random(seed);
            var page = new Node("page") { Size = new(300, 500) };
            Stage.AddRoot(page);
            Grow(page, chance, 4);
            for (int change = 0; change < 40; change++)
            {
                // A list taken before the changes, so that switching nodes off or adding some
                // doesn't disturb the walk. Later changes of the same step may therefore meet a
                // node that is already off.
                var all = All(page).ToList();
                // One to three changes are made before settling, so that they have to work
                // together. Index 0 is the page itself and is left out. There is always another to
                // choose, because the page keeps the children it was grown with.
                for (int i = chance.Next(3); i >= 0; i--) Change(all[chance.Next(1, all.Count)], page, chance);
                Layout.SettleAll();
                // The copy is made after the page was settled and starts from its results. If
                // settling it moves anything, the page was not finished.
                var anew = page.Copy();
                Layout.Settle(anew);
                // Both walks give the same order, so each node meets its own twin. Nodes that are
                // off are listed but not compared, and their children aren't even listed.
                foreach (var (node, twin) in All(page).Zip(All(anew)))
                    Assert.True(!node.On || Near(node.Size, twin.Size) && Near(node.Position, twin.Position),
                        $"Seed {seed}, change {change}: \"{node}\" is {node.Size} at {node.Position}, and should be {twin.Size} at {twin.Position}.");
                anew.DestroyNow();
            }
            // Takes this tree off the stage before the next seed puts up its own.
            page.DestroyNow();
        }
    }

    /// <summary>
    /// Allows for rounding: the two may lie up to a hundredth of a unit apart.
    /// </summary>
    private static bool Near(Vector2 a, Vector2 b) => (a - b).Length() < .01f;

    // What is off is laid out once it is switched on.
    private static IEnumerable<Node> All(Node node) => node.On ? node.Children.SelectMany(All).Prepend(node) : [node];

    /// <summary>
    /// Adds one to four children, and children to those that don't become labels. Depth falls by
    /// one at each level and level 0 has only labels, so the recursion ends.
    /// </summary>
    private static void Grow(Node parent, Random chance, int depth)
    {
        for (int i = chance.Next(1, 5); i > 0; i--)
        {
            var node = new Node($"{depth}.{i}", parent) { Size = new(chance.Next(10, 200), chance.Next(10, 100)) };
            if (chance.Next(4) == 0) node.Fill(3, 3, 3, 3);
            if (chance.Next(3) == 0) node.Add(new LayoutItem { PreferredHeight = chance.Next(3) == 0 ? 30 : -1, FlexibleWidth = chance.Next(2) });
            // A third of the nodes above level 0 become labels too, so that branches differ in
            // length.
            if (depth == 0 || chance.Next(3) == 0) { node.Add(new Label { Text = Words(chance) }); continue; }
            // Three of four draws add a group. The fourth adds none, which leaves a node whose
            // children keep their own places.
            switch (chance.Next(4))
            {
                case 0: node.Add(new RowGroup { Spacing = 4, StretchesHeight = chance.Next(2) == 0 }); break;
                case 1: node.Add(new ColumnGroup { Padding = Edges.All(5), StretchesWidth = chance.Next(2) == 0 }); break;
                case 2: node.Add(new GridGroup { Cell = new(40, 20) }); break;
            }
            if (chance.Next(3) == 0) node.Add(new Fitter { Width = chance.Next(2) == 0 });
            Grow(node, chance, depth - 1);
        }
    }

    /// <summary>
    /// Makes one random change. A case that finds no matching component on the node changes nothing
    /// there, but the page may still get a new width.
    /// </summary>
    private static void Change(Node node, Node page, Random chance)
    {
        switch (chance.Next(11))
        {
            case 0 or 1: if (node.Get<Label>() is { } label) label.Text = Words(chance); break;
            case 2: node.On = !node.On; break;
            case 3: node.Width = chance.Next(10, 250); break;
            case 4: node.X += 7; break;
            case 5: node.SiblingIndex = chance.Next(4); break;
            case 6: node.FindOrAdd<LayoutItem>().PreferredWidth = chance.Next(20, 150); break;
            case 7: if (node.Get<LayoutGroup>() is { } group) group.Enabled = true; else if (node.Get<Label>() is { } text) text.Size = chance.Next(8, 20); break;
            case 8: if (node.Get<LineGroup>() is { } line) line.Spacing = chance.Next(10); break;
            case 9: node.Fill(chance.Next(5)); break;
            // Adds one to four labels as long as there are fewer than five children, and otherwise
            // removes the first. This keeps the tree from growing without end: a node with four
            // can reach eight at most.
            default: if (node.Children.Count < 5) Grow(node, chance, 0); else node.Children[0].Destroy(); break;
        }
        // Drawn at every change, either 250 or 300, so that changes deep in the tree also meet a
        // new width from above.
        page.Width = 250 + chance.Next(2) * 50;
    }

    /// <summary>
    /// One to eleven words, as the upper bound of Next is exclusive. The length decides how many
    /// lines a label needs.
    /// </summary>
    private static string Words(Random chance) => string.Join(' ', Enumerable.Repeat("word", chance.Next(1, 12)));
}
