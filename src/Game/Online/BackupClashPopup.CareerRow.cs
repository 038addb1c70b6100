using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Two careers want the same place, on this device and in the cloud.</summary>
public static partial class BackupClashPopup
{
    public static readonly Color PillFill = Color.Hex("#3a3a3a"), PillText = Color.Hex("#f0dfba");

    /// <summary>
    /// A career as a row: crest, club, season; returns the row's height. Without a card it is one that can't be read.
    /// The place makes way for a long name, up to the label.
    /// </summary>
    public static float CareerRow(Node panel, string name, string? label, bool cloudIcon, StartMenuCareerCard? card, float x, float y, float w, bool place)
    {
        const float side = 10, square = 40;
        Color muted = VornColor.TEXT_MUTED;
        var row = MatchResultContent.rect(name, panel);
        row.Add(new Image { Color = Palette.Card, TakesTaps = false });
        float inset = side;
        if (cloudIcon)
        {
            MatchResultContent.place(Tinted(row, "cloud icon", "icons/cloud_upload", muted), side, 8, 13, 13);
            inset = 28;
        }
        if (label != null) MatchResultContent.place(MatchResultContent.Label("label", row, label, 10, muted, Align.MiddleLeft).Node, inset, 8, w - inset - side, 13);

        Node? picture = null, pill = null;
        if (card == null)
        {
            picture = MatchResultContent.rect("unknown", row);
            picture.Add(new Image { Color = PillFill, TakesTaps = false });
            MatchResultContent.place(Tinted(picture, "cloud", "icons/cloud_upload", muted), 8, 8, 24, 24);
        }
        else
        {
            if (card.crest != null && Resources.HasPicture(card.crest)) picture = Tinted(row, "crest", card.crest, Color.White);
            if (place && !string.IsNullOrEmpty(card.position)) pill = Pill(row, card.position);
        }
        float left = picture != null ? 60 : side, room = w - side - (pill != null ? pill.Width + side : 0) - left;
        var club = MatchResultContent.Label("club", row, card?.club ?? Unknown, 14, Color.White, Align.MiddleLeft);
        club.Wrap = false;
        bool raised = pill != null && label != null && club.TextWidth > room;
        if (raised) room = w - side - left;
        YouthAcademyUIFactory.FitLine(club, room);
        var details = MatchResultContent.Label("details", row, card != null ? Phrases.Whole(card.details) : UnknownDetails, 12, muted, Align.UpperLeft);
        float lines = MathF.Max(15, MatchResultContent.height(details, room)), block = MathF.Max(lines + 19, square), top = label != null ? 27 : side;
        float words = top + (block - lines - 19) / 2;
        if (picture != null) MatchResultContent.place(picture, side, top + (block - square) / 2, square, square);
        if (pill != null) MatchResultContent.place(pill, w - side - pill.Width, raised ? 5 : top + (block - 18) / 2, pill.Width, 18);
        MatchResultContent.place(club.Node, left, words, room, 17);
        MatchResultContent.place(details.Node, left, words + 19, room, lines);
        MatchResultContent.place(row, x, y, w, top + block + side);
        return top + block + side;
    }

    private static Node Pill(Node row, string text)
    {
        var pill = MatchResultContent.rect("position", row);
        pill.Add(new Image { Color = PillFill, TakesTaps = false });
        var label = MatchResultContent.Label("label", pill, text, 10, PillText, Align.MiddleCentre);
        label.Wrap = false;
        label.Node.Fill();
        pill.Size = new(MathF.Ceiling(label.TextWidth) + 14, 18);
        return pill;
    }

    private static Node Tinted(Node parent, string name, string sprite, Color colour)
    {
        var node = MatchResultContent.rect(name, parent);
        node.Add(new Image { Sprite = Prefabs.loadSprite(sprite), Color = colour, KeepAspect = true, TakesTaps = false });
        return node;
    }
}
