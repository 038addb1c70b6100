/*
 * Builds the end-of-season screen and runs it from one clock, the staircase's climb. Show creates
 * the node, Create works out words, move and road and builds the pieces, and Play starts the
 * climb. From then on LateStep calls Layout whenever the safe area's size changes, then Pose with
 * the seconds gone by, from which opacity, place and scale follow. Only the sound and the
 * fireworks happen once, guarded by counted and lit. Leave ends it: it fades the screen, calls
 * onContinue and destroys the node.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The end of a season, before its summary: the club's tag moves on the staircase, a shout, the prize money. Every frame
/// poses all of it anew for the seconds since the climb began. The tag and the road ahead stand in SeasonCelebrationView.Road.cs.
/// </summary>
public sealed partial class SeasonCelebrationView : Component
{
    private const float Top = 56, Bottom = 54, KickerHeight = 12, StageHeight = 256, WordsGap = 16, ShoutHeight = 31.5f, LineGap = 4, LineHeight = 16.8f, PrizeGap = 16,
        PrizeLabelHeight = 12, PrizeValueGap = 1, PrizeValueHeight = 26.4f, PrizeAfter = 6, CupHeight = 44, CupWordsGap = 8, CupStageMin = 190, LineSide = 12, Dot = 2, DotGap = 4.5f;
    private const float CupStampTime = .32f, Rise = 6, DropFrom = 8, KickerTime = .4f, TagTime = .3f, ShoutTime = .38f, RiseTime = .35f, ReadyTime = .25f, ShakeTime = .45f, LeaveTime = .5f, PairWide = 140, PairSide = 16;

    private static readonly Color BadGlow = Color.Hex("#342A2A");
    /// <summary>
    /// Sideways offsets the page passes through after a relegation. The first and last must be 0,
    /// or the page would jump at the start or rest off its place.
    /// </summary>
    private static readonly float[] Shake = [0, -6, 5, -4, 2, 0];

    private SeasonCelebration.Words words;
    private SeasonCelebration.Move move;
    private SeasonCelebration.Ahead? ahead;
    private Sprite? crest;
    private Action? onContinue;
    private Node page = null!, content = null!, kicker = null!, stage = null!, over = null!;
    private RichLabel year = null!, division = null!, shout = null!, line = null!, prizeLabel = null!, prizeValue = null!;
    private Image dot = null!;
    private Node? cup;
    private Image? trophy;
    private RichLabel? cupWords;
    private FadeGroup screen = null!;
    private Button button = null!;
    private Button? share;
    private DivisionStaircase stairs = null!;
    /// <summary>
    /// The resting Y of each piece that Arrive moves, filled by Layout; Arrive looks a piece up
    /// without a check, so a new one has to be added there.
    /// </summary>
    private readonly Dictionary<Node, float> homes = [];
    /// <summary>
    /// The safe area's size at the last Layout. It starts at zero, so the first real size sets off
    /// the first layout.
    /// </summary>
    private Vector2 laidOut;
    /// <summary>
    /// counted and lit mark the sound and the fireworks as done, leaving stops posing and a second
    /// Leave, and calm replaces the cup's stamp with a plain fade.
    /// </summary>
    private bool counted, leaving, calm, lit;
    private FireworksEffect? fireworks;
    /// <summary>
    /// -1 is no amount that Count works out for a prize of 0 or more, so its first call writes the
    /// text.
    /// </summary>
    private int shownPrize = -1;

    public SeasonCelebration.Finish Finished { get; private set; } = null!;

    public static SeasonCelebrationView Show(Node canvas, SeasonCelebration.Finish finish, Sprite? crest, Action? onContinue)
    {
        var view = new Node("season_celebration", canvas).Fill().Add<SeasonCelebrationView>();
        try
        {
            view.Create(finish, crest, onContinue);
        }
        catch
        {
            // A view that failed halfway must not stay on the canvas; the caller still gets the
            // exception.
            view.Node.Destroy();
            throw;
        }
        view.Play();
        return view;
    }

    public void Play()
    {
        // Restarting the climb sets the clock back to its start, and clearing both flags lets the
        // sound and the fireworks come again.
        stairs.Climb();
        counted = lit = false;
    }

    /// <summary>Everything stands at its end, without a sound.</summary>
    public void ShowSettled()
    {
        stairs.Show();
        // Setting both flags as done keeps the fireworks and the sound from starting on the next
        // pose.
        counted = lit = true;
    }

    public void Create(SeasonCelebration.Finish finish, Sprite? crest, Action? onContinue)
    {
        (Finished, this.crest, this.onContinue) = (finish, crest, onContinue);
        (words, move, ahead) = (SeasonCelebration.WordsFor(finish), SeasonCelebration.MoveFor(finish), SeasonCelebration.AheadFor(finish));
        screen = Node.Add<FadeGroup>();
        // The glow follows the kind and not the tone, so a relegated club that won the cup has its
        // gold shout on the bad glow.
        Color glow = finish.kind == SeasonCelebration.Kind.Relegated ? BadGlow : Palette.Cell;
        // One picture, since layers would show through each other while the view fades.
        new Node("backdrop", Node).Fill().Add(new TextureView
        {
            Texture = MatchLights.Made($"season glow {glow}", 64, (u, v) =>
                Color.Lerp(glow, Palette.Page, MathF.Min(1, new Vector2(u / 2 / .85f, ((1 - v) / 2 - .34f) / .4f).Length() / .72f))),
        });

        page = new Node("page", new Node("safe_area", Node).Fill()).Fill();
        content = new Node("content", page).Fill();
        kicker = Faded("season", content);
        year = Text("year", kicker, words.year, 10, VornColor.TEXT_FAINT, 10);
        division = Text("division", kicker, words.division, 10, VornColor.TEXT_FAINT, 10);
        dot = SuperOverDraw.Fill("dot", kicker, VornColor.TEXT_FAINT, 0, 0, Dot, Dot);
        stage = SuperOverDraw.Rect("stage", content);
        stairs = DivisionStaircase.Create(stage);
        over = new Node("over", stage).Fill();

        shout = Text("shout", content, words.shout, 30, words.tone switch
        {
            SeasonCelebration.Tone.Gold => VornColor.GOLD,
            SeasonCelebration.Tone.Good => VornColor.TEXT_GOOD,
            SeasonCelebration.Tone.Bad => VornColor.TEXT_BAD,
            _ => Color.White,
        });
        line = Text("line", content, words.line, 14, words.goodLine ? VornColor.TEXT_GOOD : VornColor.TEXT_MUTED);
        if (words.cup != null)
        {
            // Read only along with a cup, because Pose uses it for nothing else; Light asks
            // ReducedMotion itself.
            calm = ReducedMotion.Enabled;
            cup = SuperOverDraw.Rect("cup", content);
            trophy = SuperOverDraw.Picture("trophy", cup, Prefabs.loadSprite("Calendar/Trophies/knockout-cup"));
            cupWords = Text("words", cup, words.cup, 14, VornColor.GOLD);
        }
        prizeLabel = Text("prize label", content, "PRIZE MONEY", 10, VornColor.TEXT_FAINT, 6);
        prizeValue = Text("prize money", content, SeasonCelebration.Money(finish.prize), 24, VornColor.TEXT_GOOD);
        // Pose reads these groups without a null check, so each text it fades needs one. Only
        // cupWords may be null, when there is no cup.
        foreach (var text in new[] { shout, line, prizeLabel, prizeValue, cupWords }) text?.Node.Add<FadeGroup>();
        button = SlabLayout.Create(page, "continue", "Continue", SlabButton.Size.Large, SlabLayout.Role.Go, Leave);
        button.Node.Add<FadeGroup>();
        // From here share may stay null, and Layout then centres the single button.
        if (!SeasonPosters.Offered(finish)) return;
        share = SlabLayout.Create(page, "share", "Share", SlabButton.Size.Large, SlabLayout.Role.Back, Share);
        share.Node.Add<FadeGroup>();
    }

    private static Node Faded(string name, Node parent)
    {
        var node = SuperOverDraw.Rect(name, parent);
        node.Add<FadeGroup>();
        return node;
    }

    private static RichLabel Text(string name, Node parent, string value, int size, Color color, float spacing = 0)
    {
        var label = SuperOverDraw.Line(name, parent, value, size, color, Align.MiddleCentre);
        label.LetterSpacing = spacing;
        return label;
    }

    // ---- places -------------------------------------------------------------------------------------------------------------

    private void Layout()
    {
        // Noted before the early return below, so a page without a size isn't laid out again until
        // the safe area changes.
        laidOut = page.Parent!.Size;
        YouthAcademyUIFactory.CapToDesignWidth(page);
        float w = page.Width, h = page.Height, slab = SlabButton.Height(SlabButton.Size.Large);
        if (w <= 0 || h <= 0) return;
        SuperOverDraw.Place(kicker, 0, Top, w, KickerHeight);
        // Year, dot and division are centred as one group: both text widths, two gaps of 4.5 and
        // the dot of 2.
        float first = year.TextWidth, second = division.TextWidth, x = (w - first - second - 2 * DotGap - Dot) / 2;
        SuperOverDraw.Place(year.Node, x, 0, first, KickerHeight);
        SuperOverDraw.Place(dot.Node, x + first + DotGap, 5, Dot, Dot);
        SuperOverDraw.Place(division.Node, x + first + 2 * DotGap + Dot, 0, second, KickerHeight);

        float cupRow = cup == null ? 0 : LineGap + CupHeight;
        // The height left over, negative when the page is too short. The fixed pieces add up to
        // 397.7, and a cup takes another 4 + 44 = 48.
        float free = h - Top - Bottom - slab - cupRow - (KickerHeight + StageHeight + WordsGap + ShoutHeight + LineGap + LineHeight
            + PrizeGap + PrizeLabelHeight + PrizeValueGap + PrizeValueHeight + PrizeAfter);
        // Only a cup makes the stage give way: with free at -20 it shrinks from 256 to 236, and
        // never below 190. Spare height is split, half of it going above the stage.
        float high = cup != null && free < 0 ? MathF.Max(CupStageMin, StageHeight + free) : StageHeight, y = MathF.Max(0, free / 2) + KickerHeight + Top;
        SuperOverDraw.Place(stage, 0, y, w, high);
        // y is the running top edge from here on, moved forward inside the calls themselves, so
        // the order of these lines sets the order on the page.
        SuperOverDraw.Place(shout.Node, 0, y += high + WordsGap, w, ShoutHeight);
        // Back to full size before measuring, since an earlier layout may have made the text
        // smaller.
        line.Size = 14;
        if (line.TextWidth > w - 2 * LineSide) line.Size = TextSize.StepBelow(14);
        SuperOverDraw.Place(line.Node, 0, y += ShoutHeight + LineGap, w, LineHeight);
        y += LineHeight;
        if (cup != null)
        {
            SuperOverDraw.Place(cup, 0, y += LineGap, w, CupHeight);
            // The picture keeps its proportions at a height of 44, so one of 80 by 110 becomes 32
            // wide; without a sprite a square is reserved. Picture, gap and words are then centred
            // together.
            float art = trophy!.Sprite is { } sprite ? CupHeight * sprite.NaturalSize.X / sprite.NaturalSize.Y : CupHeight, says = cupWords!.TextWidth, left = (w - art - CupWordsGap - says) / 2;
            SuperOverDraw.PlaceBottom(trophy.Node, left, CupHeight, art, CupHeight);
            SuperOverDraw.Place(cupWords.Node, left + art + CupWordsGap, 0, says, CupHeight);
            y += CupHeight;
        }
        SuperOverDraw.Place(prizeLabel.Node, 0, y += PrizeGap, w, PrizeLabelHeight);
        SuperOverDraw.Place(prizeValue.Node, 0, y + PrizeLabelHeight + PrizeValueGap, w, PrizeValueHeight);
        if (share == null) SuperOverDraw.Place(button.Node, (w - button.Node.Width) / 2, h - Bottom - slab, button.Node.Width, slab);
        else
        {
            // Both buttons get the same width, at most 140, and stand either side of the middle
            // with PairGap between them. On a narrow page they shrink to leave 16 at each side.
            float pair = MathF.Min(PairWide, (w - 2 * PairSide - SlabLayout.PairGap) / 2);
            SuperOverDraw.Place(share.Node, (w - SlabLayout.PairGap) / 2 - pair, h - Bottom - slab, pair, slab);
            SuperOverDraw.Place(button.Node, (w + SlabLayout.PairGap) / 2, h - Bottom - slab, pair, slab);
        }
        // Has to follow the placing above, while the pieces stand at rest and not where the last
        // pose moved them. The shout is left out, as it only scales and fades.
        foreach (var piece in new[] { kicker, line.Node, cupWords?.Node, prizeLabel.Node, prizeValue.Node })
            if (piece != null) homes[piece] = piece.Y;
        BuildStage(new(w, high));
    }

    // ---- motion -------------------------------------------------------------------------------------------------------------

    protected override void LateStep()
    {
        // Pose would otherwise go on changing the page and its buttons while the screen fades out.
        if (leaving) return;
        try
        {
            if (page.Parent!.Size != laidOut) Layout();
            // Before the stairs are built there are neither homes nor a tag to pose. The cap of
            // 1000 lies far beyond the last motion, so everything simply stays at its end.
            if (stairs.Built) Pose((float)Math.Min(MotionClock.Now - stairs.ClimbStart, 1000));
        }
        catch (Exception e)
        {
            // Nothing here may keep the player from his next season.
            Log.Exception(e, "the season's celebration");
            Leave();
        }
    }

    /// <summary>
    /// How much of a motion is done: 0 before from, 1 from its end on. A motion from 1.5 lasting .4
    /// is at .5 when t is 1.7. The overload without parameters opens the poster picker.
    /// </summary>
    private static float Share(float t, float from, float time) => Math.Clamp((t - from) / time, 0, 1);

    /// <summary>Fades a piece in while it moves to its place.</summary>
    /// <param name="by">Where it comes from; above 0 from below.</param>
    private void Arrive(Node node, float share, float by)
    {
        node.Get<FadeGroup>()!.Opacity = share;
        node.Y = homes[node] - by * (1 - share);
    }

    private void Pose(float t)
    {
        Arrive(kicker, CupDrawMotion.Eased(.25f, .1f, .25f, 1, Share(t, 0, KickerTime)), Rise);
        PoseTag(t);
        // The curve's 1.6 lets the value run past 1 for a moment: the shout grows from .4 beyond
        // its full size and settles back, while the opacity has to be clamped.
        float shouted = CupDrawMotion.Eased(.3f, 1.6f, .5f, 1, Share(t, SeasonCelebration.ShoutAt, ShoutTime));
        shout.Node.Get<FadeGroup>()!.Opacity = Math.Clamp(shouted, 0, 1);
        shout.Node.Scale = new(.4f + .6f * shouted);
        Arrive(line.Node, CupDrawMotion.CssOut(Share(t, SeasonCelebration.LineAt, RiseTime)), Rise);
        if (cup != null)
        {
            float said = CupDrawMotion.CssOut(Share(t, SeasonCelebration.CupAt, RiseTime));
            Arrive(cupWords!.Node, said, calm ? 0 : Rise);
            if (calm) trophy!.Color = Color.White.WithAlpha(said);
            else DivisionStaircase.StampPose(trophy!.Node, trophy, Share(t, SeasonCelebration.CupAt, CupStampTime));
        }
        float paid = CupDrawMotion.CssOut(Share(t, SeasonCelebration.PrizeAt, RiseTime));
        Arrive(prizeLabel.Node, paid, Rise);
        Arrive(prizeValue.Node, paid, Rise);
        Count(t);
        // Tested on each frame, since a frame seldom falls on the very moment of landing; lit
        // keeps it to one start.
        if (!lit && t >= SeasonCelebration.LandAt(move)) Light();

        float ready = CupDrawMotion.CssOut(Share(t, SeasonCelebration.ReadyAt, ReadyTime));
        // A button takes taps only when more than half faded in, so an early tap can't skip the
        // celebration.
        foreach (var slab in new[] { button, share })
            if (slab?.Node.Get<FadeGroup>() is { } group) (group.Opacity, group.TakesTaps, group.Interactable) = (ready, ready > .5f, ready > .5f);

        // Runs from 0 to 5 across the gaps between the six offsets. At 2.5 the page is between 5
        // and -4. Any other kind stays at 0, the first offset.
        float shaken = Finished.kind == SeasonCelebration.Kind.Relegated ? Share(t, SeasonCelebration.LandAt(move), ShakeTime) * (Shake.Length - 1) : 0;
        // At the very end shaken is 5; the limit of 4 keeps part + 1 inside the array, and the
        // page lands on the last offset, 0.
        int part = Math.Min((int)shaken, Shake.Length - 2);
        // Only content shakes. The buttons hang on page and keep still.
        content.Position = new(float.Lerp(Shake[part], Shake[part + 1], CupDrawMotion.CssBoth(shaken - part)), 0);
    }

    /// <summary>Fireworks for whoever has won something, behind all that the page says.</summary>
    private void Light()
    {
        // Set before the test, so that a season without fireworks isn't asked again on each frame.
        lit = true;
        if (words.tone != SeasonCelebration.Tone.Gold || ReducedMotion.Enabled) return;
        fireworks = Node.Add<FireworksEffect>();
        fireworks.startFireworks();
        fireworks.rootGO!.SetParent(Node, keepPlace: false);
        // Right after the backdrop means in front of it but behind the safe area with all the
        // words.
        fireworks.rootGO.MoveAfter(Node.Child("backdrop")!);
    }

    private void Count(float t)
    {
        float left = 1 - Share(t, SeasonCelebration.PrizeAt, SeasonCelebration.CountTime);
        // The count starts fast and slows down: halfway left is .5, and 1 - .125 puts a prize of
        // 800000 at 700000. On the way it is rounded to thousands, and the end shows the exact
        // prize.
        int amount = left <= 0 ? Finished.prize : (int)MathF.Round(Finished.prize * (1 - left * left * left) / 1000) * 1000;
        if (amount != shownPrize) prizeValue.Text = SeasonCelebration.Money(shownPrize = amount);
        // The sound plays only if a frame falls within the count, not when the pose jumps past it.
        if (counted || t < SeasonCelebration.PrizeAt || t >= SeasonCelebration.PrizeAt + SeasonCelebration.CountTime) return;
        counted = true;
        MoneyFlickSound.InstantiateAndPlay();
    }

    /// <summary>Posters of the season.</summary>
    private void Share()
    {
        // Does nothing while the view is leaving, without a current game or with a picker already
        // open, so a second tap can't stack another.
        if (leaving || GameManager.currentGame is not { } game || SharePickerOverlay.Open != null) return;
        VornAnalytics.logClick(LogKeys.CLICK_SHARE_ICON, "season");
        SharePickerOverlay.Show(GameManager.canvas, SeasonPosters.Picks(game, Finished), dim: true, null);
    }

    public void Leave()
    {
        // Both the button and the error path in LateStep lead here; the flag lets onContinue run
        // only once.
        if (leaving) return;
        leaving = true;
        fireworks?.stopFireworks();
        screen.Interactable = false;
        Tween.Fade(screen, 0, LeaveTime).RealTime().BoundTo(Node).OnComplete(() =>
        {
            // Called before the node goes, and only after the fade has finished.
            onContinue?.Invoke();
            Node.Destroy();
        });
    }
}
