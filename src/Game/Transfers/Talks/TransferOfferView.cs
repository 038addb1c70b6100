using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.TransferTalkModel;
using Stage = Kestova.Screens.TransferTalkModel.Stage;

namespace Kestova.Screens;

/// <summary>
/// A negotiation as a chat: the other club opens it, the coach advises, and every answer adds a line. The whole thread is
/// drawn from its model each time; only what is new moves. Its rows stand in TransferOfferView.Rows.cs, the answers and
/// the bidding clubs in .Replies.cs and .Bidders.cs, what moves in .Motions.cs.
/// </summary>
public sealed partial class TransferOfferView : PageView
{
    private const float Side = 12, Top = 12, ContentFoot = 8, RowGap = 8;

    private TransferTalkModel? model;

    /// <summary>What was drawn last: later lines and another stage are new.</summary>
    private bool firstPaint = true;
    private int shownSaid;
    private Stage shownStage;

    /// <summary>The thread's rows hang here, one below the other.</summary>
    private Node stack = null!;
    private float inner, foot;

    private readonly List<Node> clubCrests = [], rivalCrests = [];

    public static TransferOfferView Build(Node safeArea) => Hang("transfer_offer", safeArea, 0, new TransferOfferView());

    public void Show(TransferTalkModel talk)
    {
        model = talk;
        MarkForLayout();
    }

    /// <summary>As it was left: nothing is played again.</summary>
    public void ShowAsLeft(TransferTalkModel talk)
    {
        Show(talk);
        (firstPaint, shownSaid, shownStage) = (false, talk.said.Count, talk.stage);
    }

    private bool isOver => model!.stage is Stage.Sold or Stage.Gone or Stage.Declined;

    protected override void Layout(float width, float height)
    {
        if (model == null) return;
        StopRoutines();
        Node.Clear();
        clubCrests.Clear();
        rivalCrests.Clear();
        (inner, foot) = (width - 2 * Side, -RowGap);

        float above = model.buying is { bidders.Count: > 0 } ? Bidders(width) : 0;
        Node? below = model.stage == Stage.Open ? Replies(width) : isOver ? Act(width) : null;
        float room = height - above - (below?.Height ?? 0);
        var thread = new Node("thread", Node).Place(0, above, width, room);
        var content = new Node("content", thread);
        stack = new Node("stack", content);

        var rows = DrawRows();
        float tall = MathF.Max(foot + Top + ContentFoot, room);
        content.Place(0, 0, width, tall);
        stack.Place(Side, Top, inner, foot);
        var scroll = PageList.Scroll(thread, content, bar: false);
        scroll.Offset = scroll.Range;

        Animate(rows, below);
        (shownStage, firstPaint, shownSaid) = (model.stage, false, model.said.Count);
    }

    /// <summary>What of the thread may still move.</summary>
    private sealed class Rows
    {
        public Node? first, coach, thinking, done, his, unhappy;
        public readonly List<Node> said = [];

        /// <summary>The crest beside the last thing that a club said.</summary>
        public Node? lastCrest;
    }

    private Rows DrawRows()
    {
        var rows = new Rows { first = FirstRow() };
        if (model!.coachLine.Length > 0) rows.coach = CoachRow();
        foreach (var (who, text) in model.said)
        {
            rows.said.Add(who == Who.You ? YourRow(text) : ClubRow(text, IsRival(who), out rows.lastCrest));
        }
        if (model.stage == Stage.Talking) rows.thinking = ClubRow(null, model.buying?.rivalThinks == true, out _);
        if (isOver)
        {
            rows.done = model.buying != null ? BuyingDone() : Done();
            if (model.buying == null || model.hisLine.Length > 0) rows.his = HisRow(out rows.unhappy);
        }
        return rows;
    }

    private bool IsRival(Who who) => who == Who.Rival && model!.buying != null;

    /// <summary>Those who are out of the talk.</summary>
    private IEnumerable<Node> CrestsThatAreOut() => model!.buying is { } buying
        ? [.. buying.clubOut ? clubCrests : [], .. buying.rivalOut ? rivalCrests : []]
        : model.stage is Stage.Gone or Stage.Declined ? clubCrests : [];

    // ---- pieces ---------------------------------------------------------------------------------------------

    private static float Wide(Label label) => MathF.Ceiling(label.TextWidth) + 1;

    /// <summary>Opens the club's squad by a tap.</summary>
    private void Opens(Node area, Who who)
    {
        if (model!.onClub is not { } open) return;
        if (area.Get<Image>() is { } fill) fill.TakesTaps = true; else area.Add(new Image { Color = Color.Clear });
        area.Add(new Button { ShowsStates = false }).OnClick(ButtonClickSound.Play).OnClick(() => open(who));
    }

    private static Node Chevron(Node parent, float x, float y)
    {
        var chevron = SuperOverDraw.Picture("club_chevron", parent, Prefabs.loadSprite("icons/arrow_next"), x, y, 10);
        chevron.Color = VornColor.TEXT_FAINT;
        return chevron.Node;
    }
}
