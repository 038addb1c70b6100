using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class ReleasePlayerOverlay
{
    private const float Pad = 12, PadTop = 18, TitleHeight = 22, BodyGap = 14, Face = 64, Gauge = 26, GaugeOut = .28f, NameTop = 6, SayTop = 12, SayMax = 250, SayPadX = 10, SayPadY = 8,
        SayTail = 10, FactTop = 12, BigRow = 28, SubGap = 2, SubRow = 15, PadBottom = 16, PopTime = .3f, Hop = 8, HopTime = .45f, FadeDelay = .3f, FadeTime = .4f, Hold = .7f, CloseTime = .2f;
    private const float ListPadTop = 16, ListTitleGap = 8, ListSayGap = 12, ListBadge = 30, ListBadgeGap = 10, ListButtonsGap = 16, ListPadBottom = 14;

    private Node panel = null!, face = null!;
    private Node? bubble;
    private Label? words;
    private float faceX, faceY, bubbleTop;

    private float width => panel.Width;
    private float inner => width - 2 * Pad;

    private ReleasePlayerOverlay Show(Ask ask, Player? player, YouthPlayer? youngster, int fee, string? buyer, string buyerShort)
    {
        (this.player, this.youngster) = (player, youngster);
        panel = Node.Child(PopupEntrance.PanelName)!;
        Draw(ask switch
        {
            // He has stopped playing: no talk of other clubs.
            Ask.Release or Ask.Free when player!.isRetired => ReleaseSays.Moment.Gone,
            Ask.Release => ReleaseSays.Moment.Release, Ask.Free => ReleaseSays.Moment.Free, Ask.Sell => ReleaseSays.Moment.Sell, _ => ReleaseSays.Moment.Youngster,
        }, buyerShort, out string says);

        FillPanel(() => Show(ask, says, fee, buyer), title!.Node, overlayText!.Node, yesButton!.Node, noButton!.Node);
        return this;
    }

    private void Show(Ask ask, string says, int fee, string? buyer)
    {
        title!.Text = ask switch { Ask.Sell => "Sell player?", Ask.Youngster => "Release youngster?", _ => "Release player?" };
        title.Color = VornColor.TEXT_BAD;
        SuperOverDraw.Place(title.Node, Pad, PadTop, inner, TitleHeight);
        (faceX, faceY) = ((width - Face) / 2, PadTop + TitleHeight + BodyGap);
        var mood = ask == Ask.Sell ? AvatarMood.None : AvatarMood.Gutted;
        DrawFace(mood);
        float y = faceY + Face + NameTop;
        if (youngster != null) PopupNameplate.Place(panel, youngster, Pad, y, inner);
        else
        {
            SuperOverDraw.Gauge("rating", panel, player!.getOVR(), faceX + Face * (1 + GaugeOut) - Gauge, faceY, Gauge);
            PopupNameplate.Place(panel, player, Pad, y, inner);
        }

        y += PopupNameplate.Height + SayTop;
        // Room for the longest of his lines: what stands below it never moves.
        float room = new[] { says, kept, gone }.Max(line => BubbleSize(line, inner).Height);
        DrawBubble(says, y, inner, pop: false);
        y += room + FactTop;
        if (fee < 1) y += Line("fact", youngster != null ? "He leaves the academy for good." : NoMoneyBack(player), y, 12, VornColor.TEXT_MUTED, SubRow);
        else
        {
            Line("money", "+" + utils.getMoneyForDisplay(fee), y, 24, VornColor.TEXT_GOOD, BigRow);
            y += BigRow + SubGap;
            y += Line("money_from", buyer != null ? "from the " + buyer : "half what's left on his contract", y, 12, VornColor.TEXT_MUTED, SubRow);
        }
        Buttons(y + BodyGap, ask == Ask.Sell ? "Sell" : "Release", "Keep", SlabLayout.Role.Danger, PadBottom);
    }

    private ReleasePlayerOverlay ShowListing(Player player)
    {
        (this.player, listing) = (player, true);
        panel = Node.Child(PopupEntrance.PanelName)!;
        FillPanel(() => AskToList(player), title!.Node, overlayText!.Node, yesButton!.Node, noButton!.Node);
        return this;
    }

    private void AskToList(Player player)
    {
        (faceX, faceY) = ((width - Face) / 2, ListPadTop);
        DrawFace(AvatarMood.Gutted);
        float y = ListPadTop + Face + ListTitleGap;
        title!.Color = VornColor.TEXT_GOOD;
        title.Wrap = false;
        SuperOverDraw.Place(title.Node, Pad, y, inner, TitleHeight);
        NameFit.Fit(title, "Sell ", player.name, "?", "", inner, 18);
        y += TitleHeight + ListSayGap;
        DrawBubble(ListingSays, y, inner - ListBadge - ListBadgeGap - 4, pop: false);
        var size = bubble!.Size;
        float left = (width - (size.X + ListBadgeGap + ListBadge)) / 2;
        bubble.X = left + size.X / 2;
        var badge = AttributeBadge.CreateStatus(panel, new BannerUnhappyConfig(player, ContractPromises.UnhappyMatches), ListBadge, ring: SuperOverDraw.PanelFill).Node;
        badge.name = "unhappy";
        SuperOverDraw.Place(badge, left + size.X + ListBadgeGap, y + (size.Y - ListBadge) / 2, ListBadge, ListBadge);
        Buttons(y + size.Y + ListButtonsGap, ListingYes, ListingNo, SlabLayout.Role.Go, ListPadBottom);
    }

    private float Line(string name, string text, float y, int size, Color colour, float least)
    {
        var label = SuperOverDraw.Label(name, panel, text, size, colour, Align.MiddleCentre);
        float height = MathF.Max(least, SuperOverDraw.Height(label, inner));
        SuperOverDraw.Place(label.Node, Pad, y, inner, height);
        return height;
    }

    private void Buttons(float y, string yes, string no, SlabLayout.Role role, float below)
    {
        float height = SlabButton.Height(SlabButton.Size.Regular);
        foreach (var (button, text, paint) in new[] { (yesButton!, yes, role), (noButton!, no, SlabLayout.Role.Back) })
        {
            button.Node.Find<Label>(withOff: true)!.Text = text;
            SlabLayout.Paint(button, paint);
            SuperOverDraw.Place(button.Node, Pad, y, inner, height);
        }
        SlabLayout.FitPair(noButton, yesButton, inner);
        panel.Height = y + height + below;
    }

    private void DrawFace(AvatarMood mood)
    {
        if (face is { Exists: true }) face.Destroy();
        face = youngster == null ? SuperOverDraw.Avatar("face", panel, player!, club, faceX, faceY, Face, mood)
            : SuperOverDraw.Place(AcademyPortrait.Build(panel, "face", youngster.profile.getCustomAvatar(), VornColor.JERSEY_UNASSIGNED, youngster.age, 0, 0, Face, AvatarLook.Of(mood)),
                faceX, faceY, Face, Face);
        face.MoveAfter(title!.Node);
    }

    // ---- what he says -------------------------------------------------------------------------------------------

    private static (float Width, float Height, bool Wraps) BubbleSize(string line, float room)
    {
        float most = MathF.Min(room, SayMax) - 2 * SayPadX, needs = MathF.Ceiling(Typesetter.Width(line, 12)) + 2;
        var probe = new Label { Text = line, Size = 12, Wrap = true };
        new Node("probe").Add(probe);
        float text = MathF.Min(needs, most);
        return (text + 2 * SayPadX, SuperOverDraw.Height(probe, text) + 2 * SayPadY, needs > most);
    }

    private void DrawBubble(string line, float y, float room, bool pop)
    {
        bubble?.Destroy();
        bubbleTop = y;
        var (w, h, wraps) = BubbleSize(line, room);
        bubble = SuperOverDraw.Place(SuperOverDraw.Rect("says", panel), (width - w) / 2, y, w, h);
        SuperOverDraw.Fill("tail", bubble, Palette.Paper, (w - SayTail) / 2, -SayTail / 2, SayTail, SayTail).Node.Turn = 45;
        new Node("fill", bubble).Fill().Add(new RoundedBox { Radius = 6, Color = Palette.Paper });
        words = SuperOverDraw.Label("words", bubble, line, 12, Palette.Ink, Align.MiddleCentre);
        words.Wrap = wraps;
        words.Node.Fill(SayPadX, SayPadY, SayPadX, SayPadY);
        if (!pop) return;
        bubble.MovePivot(new(.5f, 1));
        var (grown, group) = (bubble, bubble.Add(new FadeGroup { AsOne = true, Opacity = 0 }));
        Tween.Number(0f, 1f, PopTime, t =>
        {
            group.Opacity = t;
            grown.Scale = new(.85f + .15f * (1 + 2.4f * MathF.Pow(t - 1, 3) + 1.4f * MathF.Pow(t - 1, 2)));
        }).RealTime().Ease(Ease.Linear).BoundTo(grown);
    }

    private IEnumerator React(bool release)
    {
        DrawBubble(release ? gone : kept, bubbleTop, inner, pop: true);
        if (release) Tween.Fade(face.FindOrAdd<FadeGroup>(), 0, FadeTime, FadeDelay).RealTime().Ease(Ease.Linear);
        else
        {
            DrawFace(AvatarMood.Happy);
            float home = face.Y;
            Tween.Number(0f, 1f, HopTime, t => face.Y = home + Hop * MathF.Sin(MathF.PI * t)).RealTime().Ease(Ease.Linear).BoundTo(face).OnComplete(() => face.Y = home);
        }
        yield return Wait.RealSeconds(Hold);
        if (Node.Get<FadeGroup>() is { } group)
        {
            Tween.Fade(group, 0, CloseTime).RealTime().Ease(Ease.Linear);
            yield return Wait.RealSeconds(CloseTime);
        }
        Finish(release);
    }
}
