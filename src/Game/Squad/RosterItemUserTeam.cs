using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A player's row in a squad: his card with his place, and on the user's own squad page what can be done with him.</summary>
public sealed partial class RosterItemUserTeam : ProjectBaseBehavior
{
    public static readonly Color PickedFill = Color.Hex("#3A3A3A"), Muted = VornColor.TEXT_MUTED, PickedGreen = VornColor.GREEN;

    private static readonly string RetiredWord = BadWord("Retired"), OutOfContractWord = BadWord("Out of contract");
    private const float RetiredFaceBrightness = .6f, RetiredNameAlpha = .55f, RetiredRatingAlpha = .35f, LinesGap = 6;

    public TextGraphic position = null!;
    public PlayerAvatarPrefab avatar = null!;
    public Player? player;

    /// <summary>Drags the row while the squad is reordered.</summary>
    public Node draggableButton = null!;
    public LayoutItem layout = null!;

    /// <summary>Carries the card's fill, and what unfolds in it.</summary>
    public Node background = null!;

    private RosterViewEnum viewEnum;
    private Color nameColour, flagColour;
    private bool coloursKept;
    private string role = "", shownRole = "";
    private string? fullName, nameMark;
    private int nameSize;
    private float fittedFor, badgesTop = BadgesTop;
    private Node? overseasTag;

    private RosterUserTeamScene? page => Node.Above<RosterUserTeamScene>();

    private static string BadWord(string word) => Markup.Colored(word, VornColor.TEXT_BAD);

    /// <summary>Gone, or about to be.</summary>
    public static bool Fades(Player player) => player.isRetired || IsOutOfContract(player);

    public static bool IsOutOfContract(Player player) => !player.isRetired && player.currentContract is { } contract && contract.isContractExpired();

    /// <summary>A row of the user's squad: his place in the order changes how he bats.</summary>
    public void Initialize(int index, Player player, RosterViewEnum view, bool reorder)
    {
        player.markBattingPosition(index);
        Initialize(player, player.positionInTeam, view, reorder);
    }

    /// <summary>Any row; the career stays as it is.</summary>
    public void Initialize(Player player, int position, RosterViewEnum view, bool reorder)
    {
        (this.player, viewEnum) = (player, view);
        avatar.banners!.HostStrips(background, setLayoutHeight);
        avatar.Initialize(player, view);
        role = avatar.playerType!.Text;
        this.position.Text = (position + 1).ToString();
        setLayoutHeight();

        var name = avatar.playerName!;
        if (nameSize == 0) nameSize = (int)name.Size;
        (fullName, nameMark) = (player.isRetired ? player.profile.playerName : player.name, PlayerMarks.MarkFor(player));
        name.Size = nameSize;
        name.Text = PlayerMarks.Name(fullName, nameMark);

        bool overseas = Overseas.Is(player);
        if (overseas) overseasTag ??= OverseasTag.OnAvatar(avatar.customAvatar!, OverseasTag.RowSize);
        if (overseasTag != null) overseasTag.On = overseas;
        showFaded(Fades(player));
        if (reorder) showDraggableButton(); else hideDraggableButton();
        applyActionState();
    }

    public void reInitialize() => reInitialize(viewEnum);

    public void reInitialize(RosterViewEnum view)
    {
        int place = Node.Parent!.Children.Where(row => row.Get<RosterItemUserTeam>() != null).ToList().IndexOf(Node);
        if (place < 0) throw new VornShouldNotBeHereException();
        if (page == null) Initialize(player!, place, view, false);
        else Initialize(place, player!, view, RosterUserTeamScene.editLineupSwitchCache);
    }

    public void swapWith(RosterItemUserTeam other)
    {
        _PlayerTeam.swapPlayerPositions(other.player!, player!);
        int mine = Node.SiblingIndex, theirs = other.Node.SiblingIndex;
        Node.SiblingIndex = theirs;
        other.Node.SiblingIndex = mine;
        reInitialize(viewEnum);
        other.reInitialize(viewEnum);
    }

    public void showDraggableButton() { draggableButton.On = true; showTypeLine(reorder: true); }

    public void hideDraggableButton() { draggableButton.On = false; showTypeLine(reorder: false); }

    private void showTypeLine(bool reorder)
    {
        if (player == null || role.Length == 0) return;
        shownRole = reorder ? RoleWords.Batting(player.batsmanType) : role;
        avatar.playerType!.Text = typeLine(player, shownRole);
        fittedFor = 0;
    }

    private static string typeLine(Player player, string words) =>
        player.isRetired ? $"{RetiredWord} · {words}"
        : IsOutOfContract(player) ? $"{OutOfContractWord} · {words}"
        : player is IconPlayer ? words : $"{player.age} · {words}";

    private void setLayoutHeight()
    {
        float height = avatar.banners is { hasRows: true, rowsExtent: var rows } ? rows + badgesTop : 60;
        background.Height = height;
        layout.PreferredHeight = height + 5;
    }

    private void showFaded(bool faded)
    {
        var name = avatar.playerName!;
        if (!coloursKept) (nameColour, flagColour, coloursKept) = (name.Color, avatar.flag?.Color ?? Color.White, true);
        float alpha = faded ? RetiredNameAlpha : 1;
        name.Color = nameColour.WithAlpha(nameColour.a * alpha);
        if (avatar.flag != null) avatar.flag.Color = flagColour.WithAlpha(flagColour.a * alpha);
        Greyed.Set(avatar.customAvatar!.Node, faded, RetiredFaceBrightness);
    }

    // ---- the lines keep clear of the rating ---------------------------------------------------------------------

    protected override void LateStep()
    {
        if (fullName == null || background.Width == fittedFor) return;
        fittedFor = background.Width;
        layout.PreferredWidth = Node.Width;
        // In a narrow window the name has its line to itself, and five badges need the room below the face, too.
        bool narrow = background.Width < TextLeft + BadgesWidth;
        PlayerCardParts.PlaceSigns(avatar, TextLeft, narrow);
        NameFit.Fit(avatar.playerName!, fullName, nameMark, RoomOf(avatar.playerName!), nameSize);
        var type = avatar.playerType!;
        // Beside the rating there is no room for "Out of contract" then: it stands below.
        bool below = narrow && IsOutOfContract(player!);
        type.Node.Position = below ? new(TextLeft, -PlayerCardParts.GaugeTop - PlayerCardParts.Gauge) : new(type.Node.X, -PlayerCardParts.TypeTop);
        // All rows of a narrow list say it alike: small and short.
        fitLine(type, typeLine(player!, narrow ? RoleWords.Shortest(shownRole) : shownRole), RoomOf(type) + (below ? avatar.ratingWidth : 0), narrow ? TextSize.Label : PlayerCardParts.TypeSize);
        badgesTop = narrow ? NarrowBadgesTop : BadgesTop;
        avatar.banners!.Node.Position = new(narrow ? background.Width - BadgesWidth : TextLeft, -badgesTop);
        setLayoutHeight();
    }

    private float RoomOf(TextGraphic line) => background.Rect.Right - GaugeRight - avatar.ratingWidth - LinesGap - line.Node.PointIn(background, line.Node.Rect.Min).X;

    /// <summary>Makes a line smaller, says its role in fewer words, and leaves it out before it would be cut: the sign beside it tells the kind of player, too.</summary>
    public static void fitLine(TextGraphic text, string full, float room, int size = PlayerCardParts.TypeSize)
    {
        (text.Text, text.Size) = (full, size);
        const string end = "</color>", dot = " · ";
        int start = full.LastIndexOf(end, StringComparison.Ordinal) is >= 0 and var at ? at + end.Length : 0;
        if (full.IndexOf(dot, start, StringComparison.Ordinal) is >= 0 and var separator && text.WidthAtSize(TextSize.Label) > room)
        {
            string before = full[..separator], role = full[(separator + dot.Length)..];
            foreach (string words in new[] { dot + RoleWords.Shorter(role), dot + RoleWords.Shortest(role), "" })
            {
                text.Text = before + words;
                if (text.WidthAtSize(TextSize.Label) <= room) break;
            }
        }
        text.FitTo(room, least: start + 1);
    }
}
