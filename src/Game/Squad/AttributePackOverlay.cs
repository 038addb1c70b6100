/*
 * Shows the trait drawn from a pack and leads on to picking a player for it. Show and Remind both
 * end in Build, which lays out the final state and fills the strip. With motion, Play then hides
 * parts of that state and brings them back in turn; a reminder or reduced motion goes straight to
 * the end. Finish jumps there from any point of the show, so whatever Play hides or delays must
 * also be settled in Finish.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A pack is opened: traits run past a window until the drawn one stands in it. Then somebody is picked for it.</summary>
public sealed class AttributePackOverlay : PackPopup
{
    private const float Stage = 84, PadTop = 18, Window = 72, Badge = 56, WindowLip = 3, Soft = 16, Rise = .3f, RiseFrom = 8;
    /// <summary>
    /// The strip runs from .3 to 1.65, and only then do the name, the line and the button follow.
    /// The button rises for .3, so all is still at 2.4.
    /// </summary>
    private const double RunAt = .3, LandAt = 1.65, NameAt = 1.7, LineAt = 1.9, ButtonAt = 2.1;
    private const int RunPast = 7;
    private static readonly Color WindowFill = Color.Hex("#2B3A33"), WindowLipFill = Color.Hex("#1F2A25");

    public static AttributePackOverlay? Open => AllOpen.OfType<AttributePackOverlay>().LastOrDefault();

    private readonly List<Tween> tweens = [];
    private Node strip = null!;
    private Button action = null!;
    /// <summary>
    /// Kept for ShowName, because the title shows the pack's name while the strip runs.
    /// </summary>
    private string drawnName = "";
    private float stripEnd;
    /// <summary>
    /// True once the title names the drawn trait, so that ShowName acts once, whether the timer or
    /// Finish calls it.
    /// </summary>
    private bool named;

    public List<string> Reel { get; } = [];

    public static AttributePackOverlay? Show(Node? canvas, AttributePack? pack, PlayerAttributeTrainingItem? item) =>
        canvas == null || pack == null || item == null ? null : Put(canvas, "attribute_pack_opened", pack, item.attribute, reminder: false);

    /// <summary>A pack that was opened and given to nobody yet.</summary>
    public static AttributePackOverlay? Remind(Node? canvas) =>
        canvas == null || Open != null || AttributePack.owed()?.attribute is not { } owed ? null : Put(canvas, "attribute_pack_owed", AttributePack.kindOf(owed), owed, reminder: true);

    /// <summary>
    /// The pack may be null for an owed trait; Build then uses the trait's own title and the owed
    /// line.
    /// </summary>
    private static AttributePackOverlay Put(Node canvas, string name, AttributePack? pack, PlayerAttribute drawn, bool reminder) =>
        Put<AttributePackOverlay>(canvas, name, (popup, width) => popup.Build(pack, drawn, reminder, width));

    /// <summary>What runs past the window, the drawn trait last.</summary>
    public static List<PlayerAttribute> ReelFor(AttributePack? pack, PlayerAttribute drawn, int start)
    {
        // Traits of the drawn one's type are left out, so the result does not run past before it
        // lands.
        var pool = pack?.strengths().FindAll(trait => trait.GetType() != drawn.GetType()) ?? [];
        // Seven traits from start on, wrapping round: a pool of 3 with start 4 gives 1, 2, 0, 1,
        // 2, 0, 1 and then the drawn one. An empty pool returns early, which also avoids a
        // remainder by zero.
        return pool.Count == 0 ? [drawn] : [.. Enumerable.Range(0, RunPast).Select(i => pool[(start + i) % pool.Count]), drawn];
    }

    private void Build(AttributePack? pack, PlayerAttribute drawn, bool reminder, float width)
    {
        drawnName = BannerPlayerAttributesConfig.Title(drawn);
        tweens.Clear();
        Reel.Clear();
        bool picks = AttributePack.canPickHere() && AttributePack.owedCanGoTo().Count > 0, motion = !reminder && !ReducedMotion.Enabled;
        var window = SuperOverDraw.Fill("reel", panel, WindowLipFill, (width - Window) / 2, PadTop + (Stage - Window) / 2, Window, Window).Node;
        SuperOverDraw.Fill("face", window, WindowFill, 0, 0, Window, Window - WindowLip);
        var view = new Node("view", window).Fill();
        view.Add(new RectClip { Softness = new(0, Soft) });
        // The mask keeps start between 0 and 65535, so adding to it cannot overflow and the index
        // into the pool is not negative.
        var reel = motion ? ReelFor(pack, drawn, (int)(StageClock.TickCount & 0xFFFF)) : [drawn];
        strip = new Node("strip", view).PlaceFromCorner(0, 0, Window, Window * reel.Count);
        for (int i = 0; i < reel.Count; i++)
        {
            AttributeBadge.Create(strip, reel[i], Badge).Node.Place((Window - Badge) / 2, Window * i + (Window - Badge) / 2, Badge, Badge);
            Reel.Add(BannerPlayerAttributesConfig.Title(reel[i]));
        }
        // Where the last cell, the drawn trait, stands in the window: 8 cells put it 7 * 72 = 504
        // past the start.
        stripEnd = strip.Y + (reel.Count - 1) * Window;

        Title(motion ? pack?.name ?? drawnName : drawnName, motion ? Color.White : VornColor.TEXT_GOOD, width);
        named = !motion;
        // The line for picking here does not name the trait, as the title does that; the other two
        // do.
        float y = Line(reminder || pack == null ? AttributePackLook.OwedLine(drawn) : picks ? AttributePackLook.Line(pack) : AttributePackLook.WaitsLine(drawn), width) + ToButtons;
        // The value of picks is fixed at build time, so the word on the button, the logged answer
        // and the follow-up agree.
        action = SlabLayout.Create(panel, "action_button", picks ? AttributePackLook.PickAPlayer : AttributePackLook.Ok, SlabButton.Size.Large, SlabLayout.Role.Go,
            () => Answer(picks, picks ? AttributePack.pickPlayerForOwed : null));
        float wide = MathF.Min(action.Node.Width, width - 2 * Side), height = SlabButton.Height(SlabButton.Size.Large);
        SuperOverDraw.Place(action.Node, (width - wide) / 2, y, wide, height);
        panel.Size = new(width, y + height + PadBottom);
        // Must come last, since Rises takes the places given above as the ones to return to.
        if (motion) Play(); else strip.Y = stripEnd;
    }

    private void Play()
    {
        tweens.Add(Tween.MoveY(strip, stripEnd, LandAt - RunAt, RunAt).Ease(Ease.OutQuart));
        tweens.Add(Tween.After(NameAt, () => ShowName(rises: true)).BoundTo(Node));
        Rises(overlayText!.Node, LineAt);
        // Locked until the button has its turn, so that a quick tap does not skip the result.
        action.Interactable = false;
        Rises(action.Node, ButtonAt);
        tweens.Add(Tween.After(ButtonAt, () => action.Interactable = !Answered).BoundTo(Node));
        // Reaches the tweens added so far; the one that ShowName starts later sets real time
        // itself.
        tweens.ForEach(tween => tween.RealTime());
    }

    private void Rises(Node node, double at)
    {
        var group = node.FindOrAdd<FadeGroup>();
        group.Opacity = 0;
        // Read before the shift. A second call during the rise would take the shifted place for
        // home.
        float home = node.Y;
        node.Y = home - RiseFrom;
        tweens.Add(Tween.Fade(group, 1, Rise, at));
        tweens.Add(Tween.MoveY(node, home, Rise, at).Ease(Ease.OutQuad));
    }

    private void ShowName(bool rises)
    {
        if (named) return;
        named = true;
        (title!.Text, title.Color) = (drawnName, VornColor.TEXT_GOOD);
        if (!rises) return;
        float home = title.Node.Y;
        title.Node.Y = home - RiseFrom;
        tweens.Add(Tween.MoveY(title.Node, home, Rise).Ease(Ease.OutQuad).RealTime());
    }

    /// <summary>Ends the show at once.</summary>
    public void Finish()
    {
        // Callbacks are held back because the lines below do their work without the rise. The copy
        // keeps the loop independent of changes to the list.
        foreach (var tween in tweens.ToArray()) if (tween.IsAlive) tween.Complete(callbacks: false);
        tweens.Clear();
        ShowName(rises: false);
        strip.Y = stripEnd;
        foreach (var group in panel.FindAll<FadeGroup>()) group.Opacity = 1;
        action.Interactable = !Answered;
    }

    public override Button AndroidBackWayOut() => action;
}
