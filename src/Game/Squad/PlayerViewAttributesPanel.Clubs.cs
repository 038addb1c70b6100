using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// The clubs that he played for, the newest first.
public sealed partial class PlayerViewAttributesPanel
{
    private const string ClubsCaption = "CLUBS";
    private const float CaptionTall = 26, CaptionText = 12, CaptionUnder = 3, ClubRowGap = 5, ClubPadX = 8, ClubPadY = 6, ClubCrest = 24, ClubGap = 10, ClubName = 17, ClubHowGap = 2, ClubHow = 14,
        ClubMin = 44, ClubChevron = 10;

    private Node? clubs;

    private void ShowClubs()
    {
        clubs?.Destroy();
        clubs = null;
        if (!TransferMarket.Live || GameManager.currentGame is not { } career || ClubHistory.Spells(player, career) is not { Count: > 0 } spells) return;
        clubs = new Node("clubs", content);
        var caption = LiveChipCard.Span(new Node("caption", clubs), 0, 0, CaptionTall - CaptionText - CaptionUnder, CaptionText);
        caption.Write(ClubsCaption, 10, VornColor.TEXT_FAINT);
        float y = CaptionTall;
        for (int i = 0; i < spells.Count; i++)
            y += ClubRow(spells[i], ClubHistory.How(spells[i], spells.ElementAtOrDefault(i + 1), career), career, y) + ClubRowGap;
        clubs.Add(new LayoutItem { PreferredHeight = y - ClubRowGap });
    }

    private float ClubRow(ClubSpell spell, string how, Game career, float y)
    {
        bool told = how.Length > 0;
        float height = MathF.Max(ClubMin, told ? 2 * ClubPadY + ClubName + ClubHowGap + ClubHow : 0), top = told ? ClubPadY : (height - ClubName) / 2;
        var row = LiveChipCard.Span(new Node("club " + spell.club, clubs!), 0, 0, y, height);
        row.Add(new Image { Color = Palette.Panel });
        bool opens = ClubHistory.ClubIn(spell, career) is { } club && StandingsScene.CanOpen(club);
        if (opens) row.Add<SButton>().OnClick(() => loadRoster(ClubHistory.ClubIn(spell, career)!));

        var crest = Prefabs.loadSprite(spell.sprite.StartsWith("team_logos/", StringComparison.Ordinal) ? spell.sprite : "team_logos/" + spell.sprite);
        new Node("crest", row).PlaceFromCorner(ClubPadX, (height - ClubCrest) / 2, ClubCrest, ClubCrest)
            .Add(new Image { Sprite = crest, Color = crest == null ? Color.Clear : Color.White, KeepAspect = true, TakesTaps = false });
        float right = ClubPadX + (opens ? ClubChevron + ClubGap : 0), left = ClubPadX + ClubCrest + ClubGap;
        var years = SuperOverDraw.Label("seasons", row, ClubHistory.Seasons(spell), 12, Color.White, Align.MiddleRight);
        years.Wrap = false;
        float width = MathF.Ceiling(years.TextWidth) + 2;
        LiveChipCard.FromRight(years.Node, right, top, width, ClubName);
        LiveChipCard.Span(SuperOverDraw.Name("name", row, spell.club, 14, Color.White, Align.MiddleLeft).Node, left, right + width + ClubGap, top, ClubName);
        if (told)
            LiveChipCard.Span(SuperOverDraw.Name("how", row, how, 12, VornColor.TEXT_MUTED, Align.MiddleLeft).Node, left, right, top + ClubName + ClubHowGap, ClubHow);
        if (opens)
            SquadControlsUI.chevron(LiveChipCard.FromRight(new Node("chevron", row), ClubPadX + 2, (height - ClubChevron) / 2, 5, ClubChevron), VornColor.TEXT_FAINT);
        return height;
    }
}
