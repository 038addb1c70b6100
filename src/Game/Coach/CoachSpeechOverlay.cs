using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The head coach talks to the player: a title, his words in bubbles, values in rows, one or two buttons.
/// The spotlight of a guided step stands in CoachSpeechOverlay.Spotlight.cs.
/// </summary>
public partial class CoachSpeechOverlay : Overlay, ITapFilter
{
    public readonly record struct Row(string label, string value, string? shortValue = null);

    private const float PanelInset = 14, Pad = 14, PadTop = 16, PadTopUntitled = 24, Gap = 12, SingleButtonInset = 24, RowHeight = 32, RowGap = 2,
        RowLabelGap = 8, TitleIcon = 36, TitleIconGap = 10;
    private const int TitleSize = 18, SpeechSize = 12;

    private static readonly Color Dim = SuperOverDraw.Dim, PanelFill = SuperOverDraw.PanelFill;
    private static readonly Color TitleGreen = VornColor.TEXT_GOOD.color, TitleRed = VornColor.TEXT_BAD.color;

    private readonly List<Node> bubbles = [];
    private Action? primaryCallback, secondaryCallback;
    private bool actionFired, isBad;
    private Node? panel;

    // ---- ways to open it ----------------------------------------------------------------------

    public static CoachSpeechOverlay Show(string? title, string speech, string primary, Action? onPrimary, string? secondary = null, Action? onSecondary = null) =>
        ShowIn(GameManager.canvas, title, [speech], null, primary, onPrimary, secondary, onSecondary, null);

    public static CoachSpeechOverlay ShowIn(Node canvas, string? title, string[]? speech, Row[]? rows, string primary, Action? onPrimary,
        string? secondary, Action? onSecondary, Action<Node>? titleIcon)
    {
        var popup = Open<CoachSpeechOverlay>(canvas, "coach_speech_overlay");
        popup.Build(title, speech, rows, primary, onPrimary, secondary, onSecondary, titleIcon, SpeechRow.Speaker.ForCoach(currentCoach()));
        return popup;
    }

    public static CoachSpeechOverlay Explain(string? title, string[] speech, Row[]? rows = null, Action? onDone = null) =>
        ShowIn(GameManager.canvas, title, speech, rows, "Got it", onDone, null, null, null);

    public static CoachSpeechOverlay Explain(string? title, string speech, Row[]? rows = null, Action? onDone = null) => Explain(title, [speech], rows, onDone);

    public static CoachSpeechOverlay Say(string? text, Action? onDone = null, Coach? coach = null)
    {
        var popup = Open<CoachSpeechOverlay>(GameManager.canvas, "coach_speech_overlay");
        popup.Build(null, Paragraphs(text), null, "Got it", onDone, null, null, null, SpeechRow.Speaker.ForCoach(coach ?? currentCoach()));
        return popup;
    }

    public static string[] Paragraphs(string? text) => (text ?? "").Split("\n\n", StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);

    public static float[] SayAt(string[]? speech) => SpeechRow.SayAt(speech);

    public static Coach currentCoach() => GameManager.currentGame?.coach ?? GameManager.selectedCoach;

    /// <summary>Ends every speech popup, players' included, without any callback.</summary>
    public static void CloseAll() { foreach (var popup in AllOpen.OfType<CoachSpeechOverlay>().ToArray()) popup.Node.Destroy(); }

    public static T Open<T>(Node canvas, string name) where T : CoachSpeechOverlay, new() => new Node(name, canvas).Add<T>();

    public CoachSpeechOverlay BadNews()
    {
        isBad = true;
        if (title != null) title.Color = TitleRed;
        return this;
    }

    public override Button? AndroidBackWayOut() => (panel?.Child("secondary_button") ?? panel?.Child("primary_button"))?.Get<Button>();

    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        if (panel != null)
        {
            Tween.KillOf(panel);
            if (panel.Get<FadeGroup>() is { } group) Tween.KillOf(group);
        }
        SpeechRow.Stop(bubbles);
    }

    // ---- building -------------------------------------------------------------------------------

    protected void Build(string? title, string[]? speech, Row[]? rows, string primary, Action? onPrimary, string? secondary, Action? onSecondary,
        Action<Node>? titleIcon, SpeechRow.Speaker speaker)
    {
        (primaryCallback, secondaryCallback) = (onPrimary, onSecondary);
        Node.Fill();
        Node.Add(new Image { Color = Dim });
        MakePanel(() => Build(title, speech, rows, primary, secondary, titleIcon, speaker));
    }

    private void Build(string? title, string[]? speech, Row[]? rows, string primary, string? secondary, Action<Node>? titleIcon, SpeechRow.Speaker speaker)
    {
        bubbles.Clear();
        float width = MathF.Min(Node.Parent!.Width, PopupWidth.Column) - 2 * PanelInset, inner = width - 2 * Pad;
        panel = SuperOverDraw.Rect(PopupEntrance.PanelName, Node);
        panel.Width = width;
        panel.Add(new RoundedBox { Radius = 10, Color = PanelFill, TakesTaps = true });
        bool hasTitle = !string.IsNullOrEmpty(title), two = !string.IsNullOrEmpty(secondary);
        float y = hasTitle ? PadTop : PadTopUntitled;
        if (hasTitle) y += DrawTitle(title!, titleIcon, y, inner) + Gap;
        y += SpeechRow.Draw(panel, Pad, y, inner, speech, speaker, bubbles, out overlayText) + Gap;
        if (rows is { Length: > 0 })
        {
            float inset = two ? 0 : SingleButtonInset;
            foreach (var row in rows)
            {
                DrawRow(row, Pad + inset, y, inner - 2 * inset);
                y += RowHeight + RowGap;
            }
            y += Gap - RowGap;
        }
        y += DrawButtons(primary, secondary, two, y, inner);
        panel.Height = y + Pad;
        panel.Position = default;
        PopupEntrance.Attach(Node);
        Light();
    }

    private float DrawTitle(string words, Action<Node>? icon, float y, float inner)
    {
        title = SuperOverDraw.Label("title", panel!, words, TitleSize, isBad ? TitleRed : TitleGreen, icon == null ? Align.MiddleCentre : Align.MiddleLeft);
        if (icon == null)
        {
            float h = SuperOverDraw.Height(title, inner);
            SuperOverDraw.Place(title.Node, Pad, y, inner, h);
            return h;
        }
        float width = MathF.Min(MathF.Ceiling(title.TextWidth) + 1, inner - TitleIcon - TitleIconGap);
        float height = MathF.Max(TitleIcon, SuperOverDraw.Height(title, width)), x = (inner - TitleIcon - TitleIconGap - width) / 2 + Pad;
        icon(SuperOverDraw.Place(SuperOverDraw.Rect("title_icon", panel!), x, y + (height - TitleIcon) / 2, TitleIcon, TitleIcon));
        SuperOverDraw.Place(title.Node, x + TitleIcon + TitleIconGap, y, width, height);
        return height;
    }

    private void DrawRow(Row row, float x, float y, float width)
    {
        var node = SuperOverDraw.Fill("row " + row.label, panel!, Palette.Card, x, y, width, RowHeight).Node;
        var label = SuperOverDraw.Label("label", node, row.label, SpeechSize, Color.White, Align.MiddleLeft);
        var color = row.value.StartsWith('+') ? TitleGreen : row.value.StartsWith('−') ? TitleRed : Color.White;
        var value = SuperOverDraw.Label("value", node, row.value, SpeechSize, color, Align.MiddleRight);
        SuperOverDraw.Place(value.Node, .4f * width - 12, 0, .6f * width, RowHeight);
        float word = WidestWord(label), room = Room();
        if (word > room && !string.IsNullOrEmpty(row.shortValue)) { value.Text = row.shortValue; room = Room(); }
        SuperOverDraw.Place(label.Node, 12, 0, MathF.Max(MathF.Max(.3f * width, MathF.Min(.6f * width, room)), word), RowHeight);

        float Room() => width - 24 - RowLabelGap - MathF.Ceiling(value.TextWidth);
    }

    private static float WidestWord(Label label) => label.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(word => MathF.Ceiling(Typesetter.Width(word, label.Size, label.Bold)) + 1).DefaultIfEmpty(0).Max();

    private float DrawButtons(string primary, string? secondary, bool two, float y, float inner)
    {
        var size = two ? SlabButton.Size.Regular : SlabButton.Size.Large;
        float height = SlabButton.Height(size);
        var go = SlabLayout.Create(panel!, "primary_button", primary, size, SlabLayout.Role.Go, () => finish(primaryCallback));
        go.Node.On = !waitsForTap;
        if (!two)
        {
            float width = MathF.Min(inner, go.Node.Width);
            SuperOverDraw.Place(go.Node, (inner - width) / 2 + Pad, y, width, height);
            return height;
        }
        var back = SlabLayout.Create(panel!, "secondary_button", secondary!, size, SlabLayout.Role.Back, () => finish(secondaryCallback));
        float each = MathF.Min((inner - Gap) / 2, MathF.Max(go.Node.Width, back.Node.Width)), x = (inner - 2 * each - Gap) / 2 + Pad;
        SuperOverDraw.Place(back.Node, x, y, each, height);
        SuperOverDraw.Place(go.Node, x + each + Gap, y, each, height);
        return height;
    }

    private void finish(Action? callback)
    {
        if (actionFired) return;
        actionFired = true;
        foreach (var button in Node.FindAll<Button>(withOff: true)) button.Interactable = false;
        // A callback that fails must not leave a dead popup over the page.
        try { callback?.Invoke(); }
        finally { Node.Destroy(); }
    }
}

/// <summary>The same popup in a player's voice.</summary>
public sealed class PlayerChatOverlay : CoachSpeechOverlay
{
    public static PlayerChatOverlay Say(Node canvas, Player player, string speech, Action? onDone, AvatarLook look = default)
    {
        var popup = Open<PlayerChatOverlay>(canvas, "player_chat_overlay");
        popup.Build(null, Paragraphs(speech), null, "OK", onDone, null, null, null, SpeechRow.Speaker.ForPlayer(player, look));
        return popup;
    }

    public static PlayerChatOverlay load(Node? canvas, Player player, string speech, Action? onClickAcknowledge) =>
        Say(canvas ?? GameManager.canvas, player, speech, onClickAcknowledge);
}
