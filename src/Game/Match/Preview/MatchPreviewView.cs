/*
 * Holds the state, the fitting and the measuring of the match preview page. Show only stores what
 * to display; LateStep then builds the page, rebuilds it when the size changes and starts the
 * arrival one step after the build. Rebuild measures before it draws: it picks the name size,
 * shares the height between stage and cards, tightens margins if it must, and then calls Hero and
 * Body. The height methods repeat in sums what those two draw, so a change to one side needs the
 * same change on the other.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The page of the match preview: both clubs on a stage above, the win predictor and the pitch report below. It fits
/// itself to any height, and builds anew when its size changes. The stage stands in MatchPreviewView.Stage.cs, the cards
/// in .Cards.cs, how everything arrives in .Arrival.cs.
/// </summary>
public sealed partial class MatchPreviewView : Component
{
    /// <summary>
    /// Drawing and measuring share these values. DotsWidth assumes five dots, 5 * 7 + 4 * 3 = 47,
    /// the count that Dots draws.
    /// </summary>
    private const float Side = 12, TopGap = 6, BadgeHeight = 20, StakesHeight = 15, SidesGap = 10, StageBottom = 14, VsWidth = 28, SideGap = 4, ItemGap = 5, NameLine = 17, ShortNameLine = 15,
        InfoLine = 15, Dot = 7, DotGap = 3, DotsWidth = 5 * Dot + 4 * DotGap, InfoGap = 7, CardInset = 6, CardTop = 14, CardBottom = 10, CardGap = 8, TabHeight = 14, CardPadX = 12, TugRow = 30,
        TugTrack = 12, TugEnd = 62, TugGap = 8, BonusGap = 6, BonusLine = 15, CoachColumn = 44, CoachFace = 40, CoachName = 12, BubbleGap = 12, BubblePadX = 10, BubblePadY = 8, BubbleLine = 15,
        ReportSide = 10, ReportHead = 20;

    // Where little height is left, the cards' margins go from the first value to the second.
    private static readonly (float wide, float tight) TugPad = (11, 8), CoachGap = (10, 7), ReportPad = (8, 6), ReportHeadGap = (5, 3), BodyTop = (8, 6), BodyBottom = (12, 8);

    private static readonly Color Track = TopBannerPrefab.NoGame, NoGame = Track, Muted = VornColor.TEXT_MUTED, LabelGrey = VornColor.TEXT_FAINT;

    /// <summary>How a club's name is set.</summary>
    public readonly record struct Fitted(int Size, int Lines, float Line);

    private MatchPreviewModel? model;
    private Action<Team>? onSquad;
    private Action? onArrival;
    /// <summary>
    /// animate stays set from Show until the arrival begins, so a rebuild before that point still
    /// arrives, while a later one puts everything in place at once. pending forces a build even if
    /// the size is unchanged.
    /// </summary>
    private bool animate, pending;
    /// <summary>
    /// Steps to let pass after Show before the page is built.
    /// </summary>
    private int settle;
    /// <summary>
    /// The size of the last build, compared with the present one to notice a change.
    /// </summary>
    private Vector2 builtFor;
    /// <summary>
    /// tight runs from 0, the wide margins, to 1, the narrow ones; Now reads it, so every height
    /// depends on its present value.
    /// </summary>
    private float width = YouthAcademyUIFactory.DesignWidth, tight;

    /// <summary>
    /// At a width of 360 this is (360 - 24 - 28 - 8) / 2 = 150, and SideColumn is 138.
    /// </summary>
    private float Column => (width - 2 * Side - VsWidth - 2 * SideGap) / 2;
    private float SideColumn => Column - 2 * CardInset;
    private float BarHeight => TopBannerPrefab.StripHeight * TopBannerPrefab.Scale(Node);
    private float BubbleWidth => width - 2 * Side - 2 * CardPadX - CoachColumn - BubbleGap;
    private bool HasCoach => !string.IsNullOrEmpty(model!.CoachWord);
    private float ParentWidth => YouthAcademyUIFactory.ColumnWidth(Node.Parent?.Width ?? 0);

    public static MatchPreviewView Create(Node parent)
    {
        // Anchored to the parent's full height but only to its middle across, so the height
        // follows the parent by itself while the width is set by Rebuild.
        var root = new Node("Match preview", parent) { AnchorMin = new(.5f, 0), AnchorMax = new(.5f, 1), Growth = new(YouthAcademyUIFactory.ColumnWidth(parent.Width), 0), Position = default };
        return root.Add<MatchPreviewView>();
    }

    /// <param name="playArrival">Everything comes in one after another; <paramref name="onArrival"/> is told when that begins.</param>
    /// <param name="onSquad">Opens a club's squad.</param>
    public void Show(MatchPreviewModel model, bool playArrival, Action<Team>? onSquad, Action? onArrival)
    {
        (this.model, animate, this.onSquad, this.onArrival) = (model, playArrival, onSquad, onArrival);
        (pending, settle) = (true, 1);
    }

    protected override void LateStep()
    {
        if (model == null) return;
        // After Show the first step only counts down, the second builds and pauses the tweens, and
        // the third plays them and calls onArrival.
        if (settle > 0) { settle--; return; }
        // The distance is squared, so .25 means half a unit; smaller changes don't cause a
        // rebuild.
        if (pending || Vector2.DistanceSquared(Node.Size, builtFor) > .25f || MathF.Abs(ParentWidth - width) > .5f)
        {
            pending = false;
            Rebuild();
            // The first frame is a busy one: the arrival begins with the next.
            if (animate) foreach (var tween in tweens) tween.Pause();
        }
        else if (animate && builtFor.Y > 1)
        {
            // Cleared before the callback, so the arrival begins once per Show. Without a height
            // nothing has been built, and the branch waits for one.
            animate = false;
            foreach (var tween in tweens) tween.Play();
            onArrival?.Invoke();
        }
    }

    protected override void Destroyed() => KillTweens();

    private void Rebuild()
    {
        // Tweens go before the nodes they move.
        KillTweens();
        Node.Clear();
        // The width has to be set first: builtFor records it, and the columns used for fitting
        // names derive from it.
        Node.Width = width = ParentWidth;
        builtFor = Node.Size;
        // Nothing can be laid out without height; builtFor is already stored, so LateStep builds
        // as soon as the height changes.
        if (builtFor.Y <= 1) return;

        var names = FitNames(name => FitName(name, SideColumn, 14));
        // Must be reset before Split, which measures the cards with the present margins.
        tight = 0;
        var (stage, extra, room) = Split(names);
        // If the stage can't hold the names with a crest of at least the comfortable size, the
        // names give way first: size 12 with lines of 15 instead of 17.
        if (HeroContent(names, MathF.Max(MatchPreviewRules.CrestSide(room, SideColumn), MatchPreviewRules.CrestComfort)) > stage + 1)
        {
            names = FitNames(name => ShortName(name, SideColumn));
            (stage, extra, room) = Split(names);
        }
        // What is still missing with the smallest crest has to come from the cards' margins.
        float over = HeroContent(names, MatchPreviewRules.CrestMin) - stage;
        if (over > 0)
        {
            float loose = Cards(0);
            // Setting 1 for a moment lets Cards measure the narrowest layout. The margins shrink
            // evenly, so the missing height divided by the whole saving is the share needed:
            // without a coach 18 can be saved, and 9 missing gives .5.
            tight = 1;
            tight = Math.Clamp(over / (loose - Cards(0)), 0, 1);
            (stage, extra, room) = Split(names);
        }
        Hero(stage, MatchPreviewRules.CrestSide(room, SideColumn), names);
        // Two cards, each with pad above and below its content, so a quarter each uses up the
        // extra height.
        Body(stage, extra / 4);
    }

    /// <summary>Spare height goes to the cards first, then to the crests.</summary>
    private (float Stage, float Extra, float Room) Split(Fitted[] names)
    {
        // Both minimums depend on the names and on tight, so Split has to run again after either
        // changes.
        var share = MatchPreviewRules.ShareHeight(builtFor.Y, HeroContent(names, MatchPreviewRules.CrestSide(0, SideColumn)), Cards(0));
        return (share.Hero, share.Cards, share.Room);
    }

    // ---- names ----------------------------------------------------------------------------------------------------------------

    /// <summary>Both names have one size.</summary>
    private Fitted[] FitNames(Func<string, Fitted> fit)
    {
        Fitted home = fit(model!.Home.Name), away = fit(model.Away.Name);
        // The smaller size wins, and both names are fitted again from it, since their line counts
        // may differ at that size. Short names are both 12 and skip this.
        int size = Math.Min(home.Size, away.Size);
        return home.Size == away.Size ? [home, away] : [FitName(model.Home.Name, SideColumn, size), FitName(model.Away.Name, SideColumn, size)];
    }

    private static Fitted FitName(string name, float width, int from)
    {
        // One step down if a word is wider than the column or the name needs more than two lines,
        // and another if a word is still too wide. IsWide reads from as it stands, so the second
        // test sees the reduced size. Lines beyond two are cut off by the label.
        if (from == 14 && (IsWide() || Lines(name, from, width) > 2)) from = TextSize.StepBelow(from);
        if (IsWide()) from = TextSize.StepBelow(from);
        return new(from, Math.Min(Lines(name, from, width), 2), NameLine);

        // Looks at the widest single word, since breaking between words can't make that one
        // narrower.
        bool IsWide() => name.Split(' ').Max(word => Typesetter.Width(word, from)) > width;
    }

    private static Fitted ShortName(string name, float width) => new(12, Math.Min(Lines(name, 12, width), 2), ShortNameLine);

    private static int Lines(string? text, int size, float width) => Typesetter.Set(text ?? "", new TextStyle(size), width).Lines.Count;

    /// <summary>Words in the middle of a box; where they need two lines, these are about as long.</summary>
    private static Label Wrapped(string name, Node parent, string text, float x, float y, float width, float line)
    {
        int lines = Lines(text, 12, width);
        // Shrinks the box by 4 at a time while the line count stays the same, which evens out the
        // lines. The count never changes, so heights measured at full width still hold. A single
        // line keeps the full width.
        float even = width;
        while (lines > 1 && Lines(text, 12, even - 4) == lines) even -= 4;
        var label = SuperOverDraw.Words(name, parent, text, 12, Muted, Align.MiddleCentre, x + (width - even) / 2, y, even, line * lines);
        (label.Wrap, label.LineSpacing) = (lines > 1, line / Typesetter.LineHeight(12));
        return label;
    }

    // ---- heights --------------------------------------------------------------------------------------------------------------

    private float Now((float wide, float tight) space) => float.Lerp(space.wide, space.tight, tight);

    /// <summary>
    /// Mirrors the running y in Hero: with a badge and one line of stakes it is BarHeight + 26 + 21
    /// + 10.
    /// </summary>
    private float SidesTop => BarHeight + (model!.Badge != null ? TopGap + BadgeHeight : 0) + (model.Stakes != null ? TopGap + StakesTall : 0) + SidesGap;

    private float StakesTall => StakesHeight * Lines(model!.Stakes, 12, width - 2 * Side);

    /// <summary>
    /// Decides for both measuring and drawing whether the dots stand beside the standing. In a
    /// column of 138 with form shown, the text may take up to 84.
    /// </summary>
    private bool InfoOnOneLine(MatchPreviewSide side) => Typesetter.Width(side.Standing ?? "", 12) + (model!.ShowForm ? InfoGap + DotsWidth : 0) <= SideColumn;

    private float StandingTall(MatchPreviewSide side) => InfoLine * Lines(side.Standing, 12, SideColumn);

    /// <summary>
    /// When the dots move below, they add a row of 7 + 7.
    /// </summary>
    private float InfoHeight(MatchPreviewSide side) =>
        side.Standing == null || InfoOnOneLine(side) ? InfoLine : StandingTall(side) + (model!.ShowForm ? InfoGap + Dot : 0);

    private float SideHeight(MatchPreviewSide side, Fitted name, float crest) => crest * 1.12f + ItemGap + name.Line * name.Lines + ItemGap + InfoHeight(side);

    /// <summary>
    /// The taller side sets the height of both cards, so they end level.
    /// </summary>
    private float SideCardHeight(Fitted[] names, float crest) =>
        CardTop + MathF.Max(SideHeight(model!.Home, names[0], crest), SideHeight(model.Away, names[1], crest)) + CardBottom;

    private float HeroContent(Fitted[] names, float crest) => SidesTop + SideCardHeight(names, crest) + StageBottom;

    /// <summary>
    /// Two lines make 2 * 15 + 2 * 8 = 46.
    /// </summary>
    private float BubbleHeight => Lines(model!.CoachWord, 12, BubbleWidth - 2 * BubblePadX) * BubbleLine + 2 * BubblePadY;

    private float CoachRowHeight => MathF.Max(BubbleHeight, CoachFace + 2 + CoachName);

    /// <summary>
    /// pad counts twice, above and below. With wide margins, no pad, no coach and no bonus, this is
    /// 22 + 30 = 52.
    /// </summary>
    private float TugHeight(float pad) => (HasCoach ? CoachRowHeight + Now(CoachGap) : 0) + 2 * (Now(TugPad) + pad) + TugRow + (model!.WinBonus > 0 ? BonusGap + BonusLine : 0);

    private float ReportHeight(float pad) => 2 * (Now(ReportPad) + pad) + ReportHead + Now(ReportHeadGap) + PitchStrip.Height;

    /// <summary>
    /// The height from the stage's end to the bottom, in the order Body draws it; each unit of pad
    /// adds 4.
    /// </summary>
    private float Cards(float pad) => Now(BodyTop) + TabHeight + TugHeight(pad) + CardGap + TabHeight + ReportHeight(pad) + Now(BodyBottom);

    // ---- pieces ---------------------------------------------------------------------------------------------------------------

    private static Image Picture(string name, Node parent, Sprite? sprite, float x, float y, float w, float h) =>
        new Node(name, parent).Place(x, y, w, h).Add(new Image { Sprite = sprite, KeepAspect = true, Color = sprite == null ? Color.Clear : Color.White, TakesTaps = false });

    private void OpensSquad(Image part, Team team)
    {
        // Picture turns taps off, so they are turned on here. The callback is looked up at the
        // tap, not at the build, and a missing one makes the tap do nothing.
        part.TakesTaps = true;
        part.Node.Add(new SButton { Target = part, ShowsStates = false }).OnClick(() => onSquad?.Invoke(team));
    }
}
