using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class SponsorShowcase
{
    private const float WordColumn = 44, WordFace = 40, WordGap = 10, WordPadX = 10, WordPadY = 8, WordTail = 10, WordLine = 15, OfferGap = 8, HeadingTall = 42;

    /// <summary>Sizes of an offer's card; a tall page has room for larger ones.</summary>
    private readonly record struct OfferSize(float Logo, float Pad, float Challenge, float Tall)
    {
        public static OfferSize For(float height) => height >= 600 ? new(48, 11, 63, 92) : new(44, 8, 54, 80);
        public float WordsAt => Logo + 17;
    }

    private void BuildOffers(float w, float h)
    {
        var size = OfferSize.For(h);
        var offers = Offers;
        float card = w - 2 * Side;
        var club = SponsorMarket.Club.Of(game);
        int rate = SponsorMarket.GoingRate(club.reputation, (SponsorSlotEnum)chosen.slot);
        float extra = offers.Select(offer => Typesetter.Height(Challenge(offer), ChallengeWidth(offer, card, size), 12) - 16).Max(), tall = size.Tall + extra;

        var shown = offers[chosen.offer];
        string word = SponsorMarket.Word(shown, rate, club, MatchesLeft);
        float wordTall = MathF.Max(WordFace + 14, WordHeight(word, card));

        float art = MathF.Max(85, h - ((tall + OfferGap) * offers.Count + HeadingTall + wordTall + 10));
        Art(shown, 0, w, art);
        Heading(art + 10, card);
        float y = art + HeadingTall;
        for (int i = 0; i < offers.Count; i++, y += tall + OfferGap) OfferCard(offers[i], i, y, card, tall, extra, size, rate, club);
        CoachsWord(Side, y, card, word, wordTall);
    }

    private void Heading(float y, float card)
    {
        string title = Titles[chosen.slot] + " offers", clock = Clock;
        float wide = Typesetter.Width(title, 18) + 2;
        if (card < Typesetter.Width(clock, 10) + wide + 12) clock = clock.Replace("after ", "after\n");
        Words(Node, title, Side, y, wide, 24, 18, Ink);
        Words(Node, clock, Side + wide + 10, y, card - wide - 10, 24, 10, ClockColour, Align.MiddleRight);
    }

    private float ChallengeWidth(Sponsor offer, float card, OfferSize size) => card - 20 - Typesetter.Width(BonusAmount(offer), 12) - (size.WordsAt + 24);

    private void OfferCard(Sponsor offer, int index, float y, float w, float tall, float extra, OfferSize size, int rate, SponsorMarket.Club club)
    {
        var card = SuperOverDraw.Fill("Offer " + index, Node, Card, Side, y, w, tall);
        card.TakesTaps = true;
        card.Node.Add(new SButton { ShowsStates = false }).OnClick(() => Select(index));
        float x = size.WordsAt, line = size.Challenge;
        Logo(card.Node, offer, 10, size.Pad, size.Logo - 2);
        var name = SuperOverDraw.Name("sponsor", card.Node, offer.info.name, 14, Ink, Align.MiddleLeft);
        string lasts = Duration(offer.seasonsLeft);
        name.Node.Place(x, size.Pad - 2, w - x - 16 - Typesetter.Width(lasts, 12), 25);
        ChosenLook.Paint(card, index == chosen.offer, name);
        Words(card.Node, lasts, w - 79, size.Pad, 69, 21, 12, Muted, Align.MiddleRight);
        SuperOverDraw.Name("payment", card.Node, Payment(offer), 14, Green, Align.MiddleLeft).Node.Place(x, size.Pad + 23, w - x - 10, 21);

        bool pink = offer.sponsorBonus is PinkDayBonus;
        if (offer.sponsorBonus is { } bonus)
            SuperOverDraw.Picture("Challenge picture", card.Node, Prefabs.loadSprite(pink ? "icons/stadium" : "Challenges/" + ChallengeArt(bonus)), x, line + extra / 2, 18)
                .Color = pink ? ThemedDay.PINK_WORDS : Color.White;
        var challenge = SuperOverDraw.Label("Challenge " + index, card.Node, Challenge(offer), 12, pink ? ThemedDay.PINK_WORDS : Soft, Align.MiddleLeft);
        challenge.Node.Place(x + 24, line, challenge.EvenWidth(ChallengeWidth(offer, w, size)), extra + 18);
        Words(card.Node, BonusAmount(offer), w - 110, line, 100, extra + 18, 12, Green, Align.MiddleRight);
        var verdict = SponsorMarket.VerdictOn(offer, rate, club);
        var tag = Words(card.Node, SponsorMarket.Tag(offer, rate, club), 0, line, size.Logo + 20, extra + 18, 10, VerdictColour(verdict), Align.MiddleCentre);
        if (index == chosen.offer && verdict == SponsorMarket.Verdict.Lowball) SlabLayout.Redden(tag);
    }

    // ---- what the coach makes of it --------------------------------------------------------------------------

    private static float BubbleWidth(float w) => w - WordColumn - WordGap;

    private static float WordHeight(string word, float w) =>
        MathF.Round(Typesetter.Height(word, BubbleWidth(w) - 2 * WordPadX, 12) / Typesetter.LineHeight(12)) * WordLine + 2 * WordPadY;

    private void CoachsWord(float x, float y, float w, string word, float tall)
    {
        var coach = CoachSpeechOverlay.currentCoach();
        float face = y + (tall - WordFace - 14) / 2, high = WordHeight(word, w), wide = BubbleWidth(w);
        SuperOverDraw.Picture("Coach", Node, coach.sprite, x + 2, face, WordFace);
        Words(Node, coach.firstName, x, face + WordFace + 2, WordColumn, 12, 10, Soft, Align.MiddleCentre);
        var bubble = new Node("Coach bubble", Node).Place(x + WordColumn + WordGap, y + (tall - high) / 2, wide, high);
        bubble.Add(new RoundedBox { Radius = 6, Color = SpeechRow.CoachFill });
        SuperOverDraw.Fill("Coach bubble tail", bubble, SpeechRow.CoachFill, -WordTail / 2, (high - WordTail) / 2, WordTail, WordTail).Node.Turn = 45;
        SuperOverDraw.Speech("Coach word", bubble, word, SpeechRow.CoachWords, WordLine / Typesetter.LineHeight(12))
            .Node.Place(WordPadX, WordPadY, wide - 2 * WordPadX, high - 2 * WordPadY);
        if (!spoken) SpeechRow.Say(bubble, 0);
        spoken = true;
    }
}
