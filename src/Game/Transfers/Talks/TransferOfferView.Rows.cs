using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.TransferTalkModel;
using Stage = Kestova.Screens.TransferTalkModel.Stage;

namespace Kestova.Screens;

public sealed partial class TransferOfferView
{
    private const float BubblesAt = 58, Crest = 40, YourCrest = 32, PadX = 11, PadY = 9, BubbleMin = 33, Tail = 11, Face = 52;
    private const int UnhappyFor = 3;

    private VornColor Kit => model!.club?.color ?? VornColor.JERSEY_UNASSIGNED;

    /// <summary>The next row begins here.</summary>
    private float NextTop => foot + RowGap;

    // ---- bubbles ----------------------------------------------------------------------------------------------

    /// <summary>A bubble as small as its words, at most as wide as there is room.</summary>
    private static (float Width, float Height) Hug(Label words, float room)
    {
        float wide = Wide(words) + 2 * PadX + 4;
        words.Wrap = wide > room;
        return words.Wrap ? (room, TallAt(words, room)) : (wide, BubbleMin);
    }

    private static float TallAt(Label words, float width) => MathF.Max(BubbleMin, SuperOverDraw.Height(words, width - 2 * PadX) + 2 * PadY);

    /// <summary>The narrowest bubble in which broken words take no more lines.</summary>
    private static float Balanced(Label words, float widest, float height)
    {
        float low = 2 * PadX + 1, high = widest;
        while (high - low > 1)
        {
            float middle = (low + high) / 2;
            if (TallAt(words, middle) <= height) high = middle; else low = middle;
        }
        return MathF.Min(widest, MathF.Ceiling(high) + 4);
    }

    private Node Bubble(float x, float y, float width, float height, Color fill, bool right = false)
    {
        var bubble = SuperOverDraw.Fill("bubble", stack, fill, x, y, width, height).Node;
        SuperOverDraw.Fill("bubble_tail", bubble, fill, right ? width - Tail / 2 : -Tail / 2, height - 23, Tail, Tail).Node.Turn = 45;
        return bubble;
    }

    private static Label Saying(Node parent, string words, Color color) => SuperOverDraw.Speech("words", parent, words, color, lineSpacing: 1);

    private static void PutInto(Label words, Node bubble, float top = PadY)
    {
        words.Node.SetParent(bubble, keepPlace: false);
        words.Node.Place(PadX, top, bubble.Width - 2 * PadX, bubble.Height - top - PadY);
    }

    /// <summary>Who speaks stands at the left, at the foot of what he says.</summary>
    private Node Talker(string name, Sprite? face, float bubble)
    {
        foot = NextTop + MathF.Max(bubble + 2, Crest);
        var area = new Node(name, stack).Place(0, foot - Crest, Face, Crest);
        SuperOverDraw.Picture("face", area, face, 6, 0, Crest);
        return area;
    }

    // ---- rows -------------------------------------------------------------------------------------------------

    private Node FirstRow()
    {
        bool opens = model!.buying is not { bidders.Count: > 0 };
        float width = inner - BubblesAt, card = opens ? 60 : 56;
        var says = opens ? Saying(stack, model.bidLine, Color.White) : null;
        float height = card + (says != null ? Hug(says, width).Height + 1 : 0);
        var area = Talker("club", model.other.sprite, height);
        Opens(area, Who.Club);
        clubCrests.Add(area);
        var bubble = Bubble(BubblesAt, foot - 2 - height, width, height, Palette.Card);
        PlayerCard(bubble, card, opens ? model.other : null);
        if (says == null) return bubble;
        SuperOverDraw.Fill("rule", bubble, Color.White.WithAlpha(.08f), 0, card, width, 1);
        PutInto(says, bubble, card + 1 + PadY);
        return bubble;
    }

    private void PlayerCard(Node bubble, float card, Team? club)
    {
        const float gauge = 24, flag = 15, x = 62;
        var player = model!.player;
        SuperOverDraw.Avatar("face", bubble, player, model.buying?.sellerKit ?? Kit, 4, card - Face, Face, AvatarLook.Of(model.buying?.cardMood ?? AvatarMood.None));
        SuperOverDraw.Gauge("rating", bubble, player.getOVR(), 32, card - Face, gauge);
        if (Overseas.Is(player, model.club)) OverseasTag.AtFace(bubble, 4, card - Face, Face, 16, 0);
        float top = club != null ? 4 : (card - 35) / 2, room = inner - BubblesAt - x - 8;
        SuperOverDraw.Picture("flag", bubble, player.profile.nationality.getFlagSprite(), x, top + 1.5f, flag);
        NameFit.Fit(SuperOverDraw.Words("name", bubble, "", 14, Color.White, Align.MiddleLeft, x + flag + 6, top, room - flag - 6, 18), player, room - flag - 6, 14);
        SuperOverDraw.Name("role", bubble, $"{player.age} · {player.getPlayerTypeDescription()}", 12, VornColor.TEXT_MUTED, Align.MiddleLeft).Node.Place(x, top + 20, room, 15);
        if (club == null) return;
        var name = SuperOverDraw.Words("club", bubble, club.name, 12, VornColor.TEXT_MUTED);
        bool opens = model.onClub != null;
        if (opens) room -= 15;
        NameFit.FitClub(name, club, room - 2);
        float wide = Wide(name);
        name.Node.Place(x, top + 37, wide, 15);
        if (!opens) return;
        Chevron(bubble, x + wide + 5, top + 39.5f);
        Opens(new Node("club_link", bubble).Place(x - 4, top + 35, wide + 23, card - top - 35), Who.Club);
    }

    private Node CoachRow()
    {
        var words = Saying(stack, model!.coachLine, Palette.Ink);
        var (width, height) = Hug(words, inner - BubblesAt);
        Talker("coach", model.coachFace, height);
        var bubble = Bubble(BubblesAt, foot - 2 - height, width, height, Palette.Paper);
        PutInto(words, bubble);
        return bubble;
    }

    private Node YourRow(string text)
    {
        var words = Saying(stack, text, Color.White);
        float room = inner - Face - YourCrest - 6;
        var (width, height) = Hug(words, room);
        if (model!.buying != null && words.Wrap) width = Balanced(words, room, height);
        foot = NextTop + MathF.Max(height, YourCrest) + 4;
        SuperOverDraw.Picture("your_crest", stack, model.club?.sprite, inner - YourCrest, foot - 4 - YourCrest, YourCrest);
        var bubble = Bubble(inner - YourCrest - 6 - width, foot - 4 - height, width, height, Palette.ChosenTab, right: true);
        PutInto(words, bubble);
        return bubble;
    }

    /// <param name="text">None while it thinks.</param>
    private Node ClubRow(string? text, bool rival, out Node crest)
    {
        var words = text != null ? Saying(stack, text, Color.White) : null;
        var (width, height) = words != null ? Hug(words, inner - BubblesAt) : (56, BubbleMin);
        crest = Talker(rival ? "rival" : "club", rival ? model!.buying!.rivalCrest : model!.other.sprite, height);
        Opens(crest, rival ? Who.Rival : Who.Club);
        (rival ? rivalCrests : clubCrests).Add(crest);
        var bubble = Bubble(BubblesAt, foot - 2 - height, width, height, Palette.Card);
        if (words != null) PutInto(words, bubble);
        else
            for (int i = 0; i < 3; i++) SuperOverDraw.Disc("dot" + i, bubble, 17 + 11 * i, height / 2, 6, VornColor.TEXT_MUTED);
        return bubble;
    }

    // ---- the end ----------------------------------------------------------------------------------------------

    private Node Done()
    {
        string name = model!.player.name;
        return model.stage switch
        {
            Stage.Sold => EndBox("Sold!", VornColor.TEXT_GOOD, "+" + utils.getMoneyForDisplay(model.fee), VornColor.TEXT_GOOD, ""),
            Stage.Gone => EndBox("No deal", VornColor.TEXT_BAD, "", default, $"{name} stays, unhappy for {UnhappyFor} matches."),
            _ => EndBox("Offer turned down", Color.White, "", default, TransferSaleTalk.StaysWith(name, ClubShortName.Of(model.club))),
        };
    }

    private Node BuyingDone()
    {
        var end = model!.buying!;
        return EndBox(end.doneTitle, end.doneColour ?? (end.doneGood ? VornColor.TEXT_GOOD : VornColor.TEXT_BAD), end.doneMoney, VornColor.MoneyColour(end.moneyIn ? 1 : -1), end.doneCaption);
    }

    private Node EndBox(string title, Color colour, string money, Color moneyColour, string caption)
    {
        float top = NextTop + 6, y = 24;
        var box = new Node("done", stack);
        SuperOverDraw.Label("title", box, title, 18, colour, Align.MiddleCentre).Node.Place(0, 0, inner, 22);
        if (money.Length > 0)
        {
            SuperOverDraw.Words("money", box, money, 24, moneyColour, Align.MiddleCentre).Node.Place(0, y, inner, 29);
            y += 31;
        }
        if (caption.Length > 0)
        {
            SuperOverDraw.Name("caption", box, caption, 12, VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(0, y, inner, 15);
            y += 17;
        }
        box.Place(0, top, inner, y - 2);
        foot = top + y;
        return box;
    }

    private Node HisRow(out Node? unhappy)
    {
        bool upset = model!.buying == null && model.stage == Stage.Gone;
        var words = Saying(stack, model.hisLine, Palette.Ink);
        var (width, height) = Hug(words, inner - (upset ? 100 : BubblesAt));
        var kit = model.buying?.hisKit ?? (model.stage == Stage.Sold ? model.otherKit : Kit);
        var mood = model.buying is { } buying ? buying.hisHappy ? AvatarMood.Happy : AvatarMood.None : upset ? AvatarMood.Gutted : AvatarMood.Happy;
        foot = NextTop + MathF.Max(height + 12, Face);
        SuperOverDraw.Avatar("his_face", stack, model.player, kit, 0, foot - Face, Face, AvatarLook.Of(mood));
        var bubble = Bubble(BubblesAt, foot - 12 - height, width, height, Palette.Paper);
        PutInto(words, bubble);
        unhappy = upset ? Unhappy("unhappy", stack, BubblesAt + width + 8, foot - 12 - (height + 30) / 2, 30, Palette.Page, 14) : null;
        return bubble;
    }

    /// <summary>The sign of a player who won't forgive the talk at once, with the number of matches that it takes him.</summary>
    private Node Unhappy(string name, Node parent, float x, float y, float size, Color ring, float pip)
    {
        var badge = AttributeBadge.CreateStatus(parent, new BannerUnhappyConfig(model!.player, UnhappyFor), size, ring: ring, pipSize: pip).Node.Place(x, y, size, size);
        badge.name = name;
        return badge;
    }
}
