/*
 * Shows the season's changes to the eleven as a popup. Show hands the data to Build, which draws
 * the photo with the changed places free and puts into them the figure of the newcomer and, where
 * there is one, of the player he replaces. These pairs are kept in swaps, and Play moves and fades
 * them one after another through Pose. Build has to fill swaps and give the figures their
 * FadeGroup before Play runs, since Pose takes the group for granted.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Who made it into the club's greatest eleven this season: in the team photo each newcomer takes his place.</summary>
public sealed class GreatestElevenPopup : Overlay
{
    private const float PadTop = 18, PadSide = 14, PadBottom = 16, Gap = 12, Face = 44, TitleHeight = 22, LineHeight = 16;
    /// <summary>
    /// Seconds, except that OutDrop and InFrom are shares of a figure's height. Where someone is
    /// replaced, a swap takes Rise + In = .61, longer than Between, so the next one begins before
    /// it has ended.
    /// </summary>
    private const float First = .45f, Between = .52f, Rise = .26f, Out = .3f, In = .35f, OutDrop = .25f, InFrom = .3f;

    /// <param name="outOf">None where the place was free.</param>
    private sealed record Swap(Node into, Node? outOf, float home);

    private readonly List<Swap> swaps = [];
    private Button? wayOut;
    private Action? closed;

    public static GreatestElevenPopup Show(Node canvas, List<GreatestEleven.Record> eleven, List<GreatestEleven.Change> changes, VornColor shirt, Action? onClosed)
    {
        var root = new Node("greatest_eleven", canvas).Fill();
        root.Add(new Image { Color = SuperOverDraw.Dim });
        var popup = root.Add(new GreatestElevenPopup { closed = onClosed });
        popup.MakePanel(() => popup.Build(eleven, changes, shirt));
        return popup;
    }

    /// <summary>Seconds until a swap begins.</summary>
    public static float ChangeAt(int k) => First + Between * k;

    private void Build(List<GreatestEleven.Record> eleven, List<GreatestEleven.Change> changes, VornColor shirt)
    {
        float wide = PopupWidth.For(Node.Parent), inner = wide - 2 * PadSide;
        var panel = PopupTemplates.Framed(Node);
        swaps.Clear();
        var slots = GreatestElevenPhoto.Draw(panel, eleven, shirt, PadSide, PadTop, inner, Face, changes.Select(change => change.place).ToHashSet());
        foreach (var change in changes)
        {
            // A change whose place lies outside the photo gets no figure, though it is still
            // passed on to the line of text below.
            if (change.place < 0 || change.place >= slots.Count) continue;
            var slot = slots[change.place];
            var gone = change.outOf is { } left ? Figure(slot, left, Color.White) : null;
            var into = Figure(slot, change.into.player, VornColor.TEXT_GOOD);
            // Y is read before Play moves the figure, so it is the resting place that both figures
            // are posed against.
            swaps.Add(new(into, gone, into.Y));
        }

        float y = PadTop + GreatestElevenPhoto.Height(eleven.Count, inner, Face) + Gap;
        title = SuperOverDraw.Name("title", panel, "Greatest XI!", 18, VornColor.TEXT_GOOD, Align.MiddleCentre);
        SuperOverDraw.Place(title.Node, PadSide, y, inner, TitleHeight);
        var line = SuperOverDraw.Label("line", panel, GreatestEleven.Line(changes), 12, Color.White, Align.MiddleCentre);
        float tall = MathF.Max(LineHeight, SuperOverDraw.Height(line, inner));
        SuperOverDraw.Place(line.Node, PadSide, y += TitleHeight + Gap, inner, tall);
        wayOut = SlabLayout.Create(panel, "great_button", "Great!", SlabButton.Size.Large, SlabLayout.Role.Go, Close);
        float button = MathF.Min(inner, wayOut.Node.Width), high = SlabButton.Height(SlabButton.Size.Large);
        SuperOverDraw.Place(wayOut.Node, (wide - button) / 2, y += tall + Gap, button, high);
        (panel.Size, panel.Position) = (new(wide, y + high + PadBottom), default);
        // Without motion the newcomers already stand in their places, so it is enough to hide
        // those who left.
        if (!ReducedMotion.Enabled) Play();
        else foreach (var swap in swaps) if (swap.outOf is { } gone) gone.Get<FadeGroup>()!.Opacity = 0;

        Node Figure(Node slot, Player player, Color name)
        {
            var figure = GreatestElevenPhoto.Figure(slot, player, shirt, Face, slot.Width, name);
            figure.Add<FadeGroup>();
            return figure;
        }
    }

    private void Play()
    {
        // 58 for a face of 44: the player who goes rises 14.5 as he fades, and the newcomer starts
        // 17.4 above his place and comes down.
        float size = GreatestElevenPhoto.RowHeight(Face);
        foreach (var (k, swap) in swaps.Index())
        {
            float start = ChangeAt(k);
            if (swap.outOf is { } gone)
            {
                Move(start, Out, CupDrawMotion.CssIn, t => Pose(gone, swap.home - size * OutDrop * t, 1 - t));
                // The newcomer waits for Rise only where someone leaves. Out is a little longer
                // than Rise, so the two cross for .04 seconds.
                start += Rise;
            }
            // Posed at once, because the tween below waits for its delay and the newcomer would
            // stand in view until then.
            Pose(swap.into, swap.home - size * InFrom, 0);
            Move(start, In, DivisionStaircase.Ease, t => Pose(swap.into, swap.home - size * InFrom * (1 - t), t));
        }

        void Move(float delay, float time, EaseCurve curve, Action<float> step) => Tween.Number(0f, 1f, time, step, delay).Ease(curve).RealTime().BoundTo(Node);
    }

    private static void Pose(Node figure, float y, float shown)
    {
        figure.Y = y;
        figure.Get<FadeGroup>()!.Opacity = shown;
    }

    public override Button? AndroidBackWayOut() => wayOut is { CanAct: true } ? wayOut : null;

    public void Close() => Leave(closed);
}
