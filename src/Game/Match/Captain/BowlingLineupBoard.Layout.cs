using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class BowlingLineupBoard
{
    private const int Columns = 6;
    private const float Inset = 3, Gap = 4, HintHeight = 16, Section = 8, MoreShare = .72f, MorePadding = 6, NarrowestLetters = .72f;

    private float laidOutWidth = -1, hintHeight = HintHeight;

    private List<Chip> ShownChips() => hand.partTimers && chips.Count > FrontBowlers ? chips[FrontBowlers..] : chips[..Math.Min(FrontBowlers, chips.Count)];

    private void LayOut(float width)
    {
        laidOutWidth = width;
        float w = width - 2 * Inset, room = w - FrontBowlers * Gap, chip = room / (FrontBowlers + MoreShare), button = MoreShare * chip;
        float words = MathF.Max(WidthOf(PartTimeWord), WidthOf(TopWord)) + MorePadding;
        if (chips.Count > FrontBowlers && button < words) (button, chip) = (words, (room - words) / FrontBowlers);

        var shown = ShownChips();
        foreach (var each in chips) each.rect.On = shown.Contains(each);
        for (int j = 0; j < shown.Count; j++)
        {
            shown[j].rect.PlaceFromCorner(Inset + (chip + Gap) * (j % FrontBowlers), (ChipHeight + Gap) * (j / FrontBowlers), chip, ChipHeight);
            FitName(shown[j].name, shown[j].player, PlayerMarks.MarkFor(shown[j].player), 50, chip, 13);
            var dots = shown[j].rect.Child("overs")!;
            dots.Scale = new(MathF.Min(1, (chip - 4) / dots.Width));
        }
        more.On = chips.Count > FrontBowlers;
        more.PlaceFromCorner(Inset + FrontBowlers * (chip + Gap), 0, button, ChipHeight);
        moreCount.Node.PlaceFromCorner(0, 16, button, 20);
        moreWord.Node.PlaceFromCorner(0, 38, button, 14);

        int rows = Math.Max(1, (shown.Count + FrontBowlers - 1) / FrontBowlers);
        float y = ChipHeight * rows + Gap * (rows - 1) + Section;
        hintHeight = NeededHintHeight(w);
        hint.Node.PlaceFromCorner(Inset, y, w, hintHeight);
        y += hintHeight + Section;

        float tile = (w - (Columns - 1) * Gap) / Columns;
        foreach (var head in heads)
        {
            head.rect.PlaceFromCorner(Inset, y, w, HeadHeight);
            y += HeadHeight + 3;
            foreach (var each in tiles.Where(each => each.over >= head.from && each.over <= head.to))
            {
                int i = each.over - head.from;
                each.rect.PlaceFromCorner(Inset + (tile + Gap) * (i % Columns), y + (TileHeight + Gap) * (i / Columns), tile, TileHeight);
            }
            int lines = (head.to - head.from + Columns) / Columns;
            y += TileHeight * lines + Gap * (lines - 1) + (head == heads[^1] ? 4 : 7);
        }
        item.PreferredHeight = item.LeastHeight = y;
    }

    /// <summary>A surname that is wider than its place gets narrower letters before any is cut off.</summary>
    private static void FitName(Label line, Player player, string mark, float y, float width, float height)
    {
        const int size = TextSize.Label;
        float narrower = Math.Clamp(width / (Typesetter.Width(player.getLastName(), size) + 1), NarrowestLetters, 1), room = width / narrower;
        line.Node.PlaceFromCorner(0, y, room, height);
        line.Node.Scale = new(narrower, 1);
        NameFit.Fit(line, player.getShortName(), mark, room, size);
    }

    private float NeededHintHeight(float width) => MathF.Max(HintHeight, MathF.Ceiling(hint.HeightAt(width)));

    private float WidthOf(string word) => Typesetter.Width(word, moreWord.Size, moreWord.Bold);
}
