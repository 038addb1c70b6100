/*
 * Opens and closes two things between the rows: the band from which a bowler is picked, and the
 * panel under a batter's row. Choose and ChooseNobody send the band to a height through Rise,
 * Explain does the same for the panel, and a tween or a direct call then drives SetUnder or
 * SetLift. Both end in Stack, which places rows, commentary and panel from the shared heights
 * under and lifted. FitOpen lays out again what is open, and SettleOpen ends running movement at
 * its target.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What opens between the rows and pushes those above it up: the band of bowlers to choose from, on top of
/// the bowler's row, and the panel that explains how set a batter is, under his.
/// </summary>
public sealed partial class FieldFirstPage
{
    private BowlerChoices? choices;
    private SetPanel? panel;
    private Tween? rising, lifting;
    private Action? redrawChoices;
    private Player? openFor;
    /// <summary>
    /// under and lifted are the heights drawn now; underTo is where the band is heading and
    /// panelTall the panel's full height. panelFoot is the open row's resting foot, before anything
    /// lifts it.
    /// </summary>
    private float under, underTo, panelTall, lifted, panelFoot;

    /// <summary>The band while it is up or rising.</summary>
    public BowlerChoices? Choices => underTo > 0 ? choices : null;
    /// <summary>
    /// Stays true while the band sinks, when Choices is already null, because under is still above
    /// zero.
    /// </summary>
    public bool Choosing => under > 0 || underTo > 0;
    public float Under => under;

    /// <summary>The batter's row whose panel is open; -1 for none.</summary>
    public int OpenRow { get; private set; } = -1;
    public SetPanel? Panel => panel;
    public float Lifted => lifted;

    // ---- who bowls --------------------------------------------------------------------------

    /// <summary>Asks who bowls an over.</summary>
    /// <param name="ask">The question on the bowler's tab.</param>
    public void Choose(Inning inning, Scorecard? scorecard, int over, List<Bowler>? list, Player? chosen, string ask, Action<Bowler> onChoose, bool animate)
    {
        // With nobody to offer, or no tab to ask on, a band that is still up is closed instead.
        if (list is not { Count: > 0 } || bowlingTab == null) { ChooseNobody(animate); return; }
        if (choices == null)
        {
            choices = BowlerChoices.Build(page);
            choices.StripChanged = StripOverTheRows;
            if ((panel?.Node ?? commentary?.Node) is { } above) choices.Node.MoveBefore(above);
        }
        choices.Node.On = true;
        choices.Show(inning, scorecard, over, list, chosen, onChoose, page.Width);
        // Kept so that FitOpen can lay the same list out at a new width. ChooseNobody clears it,
        // or a refit would raise the closed band again.
        redrawChoices = () => choices.Layout(page.Width, float.NaN);
        Ask(ask);
        Rise(choices.Height, animate);
    }

    public void ChooseNobody(bool animate)
    {
        if (choices == null || (under <= 0 && underTo <= 0)) return;
        choices.ShutStrip();
        redrawChoices = null;
        Ask(BOWLING_TAB);
        Rise(0, animate);
    }

    private void Ask(string word) { if (bowlingTab?.Child("word")?.Get<Label>() is { } label) label.Text = word; }

    private void Rise(float to, bool animate)
    {
        // A new target ends the running tween. The same target leaves it running, or does nothing
        // when the band already stands there, so repeated calls don't restart the movement.
        if (!Near(to, underTo)) rising?.Kill();
        else if (rising is { IsAlive: true } || Near(under, to)) return;
        underTo = to;
        rising = null;
        if (!animate || !Moves || !IsRunning) { SetUnder(to); return; }
        // The tween begins with the next picture, and the band stands in this one already.
        SetUnder(under);
        rising = Tween.Number(under, to, OPEN_SECONDS, SetUnder).Ease(Ease.OutQuad).BoundTo(page).OnComplete(() => rising = null);
    }

    private void SetUnder(float value)
    {
        under = value;
        if (choices != null)
        {
            Span(choices.Node, cardTop, under);
            // Zero height alone doesn't switch the band off: an opening also starts at zero, with
            // underTo already above it.
            if (under <= 0 && underTo <= 0) { choices.ShutStrip(); choices.Node.On = false; }
        }
        if (bowlingTab != null) bowlingTab.Y = under;
        Stack();
        page.Get<FirstOverNudgeView>()?.Wait(Choosing);
    }

    /// <summary>A bowler's trait is read over the rows.</summary>
    private void StripOverTheRows(bool open)
    {
        if (commentary != null) commentary.Aside = open;
        // Strip and panel take turns: the strip closes the panel here, and Explain shuts the strip
        // when it opens one. Explain(-1) leaves the strip alone, so the two don't call each other
        // in a circle.
        if (open && OpenRow >= 0) Explain(-1, true);
    }

    // ---- how set a batter is ------------------------------------------------------------------

    private void SetTap(Node card, int k)
    {
        var tap = new Node("set_tap", card) { AnchorMin = new(0), AnchorMax = new(1, 0), OffsetMin = new(FACE_END + 4, 1), OffsetMax = new(0, 1 + SET_TAP) };
        tap.Add(new Image { Color = Color.Clear });
        tap.Add(new SButton { ShowsStates = false }).OnClick(() => OpenSet(k));
    }

    public void OpenSet(int k)
    {
        if (page.Get<MilestoneRow>() is { isPlaying: true } || page.Get<StandRow>() is { isPlaying: true } || page.Get<WinRow>() is { isPlaying: true }) return;
        Explain(k == OpenRow ? -1 : k, true);
    }

    /// <summary>Opens the panel under a batter's row, or closes it with -1.</summary>
    public void Explain(int k, bool animate)
    {
        bool valid = k is 0 or 1 && rows[k] != null && cards[k] is BatterAvatarPrefab { player.profile: not null };
        // A missing row, or a card without a batter's profile, turns the request into a close.
        if (!valid) k = -1; else choices?.ShutStrip();
        lifting?.Kill();
        lifting = null;
        // The old panel drops to zero while lifts and panelFoot still describe its row; otherwise
        // the new row would start from the old one's height.
        if (valid && OpenRow != k && lifted > 0) SetLift(0);
        OpenRow = k;
        openFor = valid ? cards[k]!.player : null;
        if (valid)
        {
            if (panel == null)
            {
                panel = SetPanel.Build(page, () => Explain(-1, true));
                if (commentary != null) panel.Node.MoveBefore(commentary.Node);
            }
            FillPanel();
            panelTall = panel.Layout(page.Width - 2 * SIDE);
            panelFoot = rowFoot[k];
            // Rows at or above the panel's foot rise, the opened one included. With feet 166 and
            // 124, opening row 1 lifts both and opening row 0 lifts only itself. A close leaves
            // these flags, so the rows sink back along with the panel.
            for (int i = 0; i < lifts.Length; i++) lifts[i] = panelFoot <= rowFoot[i];
            panel.Node.On = true;
        }
        float to = valid ? panelTall : 0;
        if (!animate || !Moves || !IsRunning) { SetLift(to); return; }
        lifting = Tween.Number(lifted, to, OPEN_SECONDS, SetLift).Ease(Ease.OutQuad).BoundTo(page).OnComplete(() => lifting = null);
    }

    private void SetLift(float value)
    {
        lifted = value;
        Stack();
        // OpenRow is asked too, since a change from one row to another also passes through zero.
        if (panel != null && lifted <= 0 && OpenRow < 0) panel.Node.On = false;
    }

    private void FillPanel() => panel!.Fill(forms[OpenRow]?.Shown ?? PlayerForm.NOT_IN_FORM, isBowling ? openFor!.getShortName() : null);

    /// <summary>The panel closes when another batter comes in.</summary>
    public void followOpen()
    {
        if (OpenRow < 0 || panel == null) return;
        // The row's number stays the same when its batter changes, so the player himself is
        // compared.
        if (cards[OpenRow]?.player is not { } now || now != openFor) { Explain(-1, true); return; }
        if ((forms[OpenRow]?.Shown ?? PlayerForm.NOT_IN_FORM) != panel.shown) FillPanel();
    }

    // ---- the stack ----------------------------------------------------------------------------

    /// <summary>Rows, commentary and panel stand on what is open below them.</summary>
    private void Stack()
    {
        for (int k = 0; k < rows.Length; k++)
        {
            if (rows[k] is not { } row) continue;
            // With under 120, lifted 80 and row 1 open at foot 124, the panel spans 244 to 324 and
            // the row starts at 324, right on top of it.
            float bottom = rowFoot[k] + under + (lifts[k] ? lifted : 0);
            row.OffsetMin = new(row.OffsetMin.X, bottom);
            row.OffsetMax = new(row.OffsetMax.X, bottom + ROW_HEIGHT);
        }
        if (commentary != null) commentary.Lift = under + lifted;
        if (panel != null) Span(panel.Node, panelFoot + under, lifted);
    }

    private static void Span(Node node, float bottom, float height)
    {
        node.OffsetMin = new(SIDE, bottom);
        node.OffsetMax = new(-SIDE, bottom + height);
    }

    private void FitOpen()
    {
        // Opening the row that is already open skips the drop to zero and only measures and fills
        // the panel again.
        if (OpenRow >= 0) Explain(OpenRow, false);
        if (redrawChoices == null) return;
        redrawChoices();
        Rise(choices!.Height, false);
    }

    private void SettleOpen()
    {
        // The end height comes from OpenRow, because panelTall keeps its value after a close.
        if (lifting != null) { lifting.Kill(); lifting = null; SetLift(OpenRow >= 0 ? panelTall : 0); }
        if (rising != null) { rising.Kill(); rising = null; SetUnder(underTo); }
    }
}
