using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How a player bats and bowls, his contract, and the clubs that he played for.</summary>
public sealed partial class PlayerViewAttributesPanel : ProjectBaseBehavior
{
    private const float RowHeight = 32, ButtonsRow = 44, HelpRoom = 24;

    private readonly List<BannersRowPrefab> bannerRows = [];
    private Node content = null!, contractExpiry = null!, contractValueRow = null!, contractButtons = null!;
    private Label battingPosition = null!, battingStyle = null!, bowlingStyle = null!, numMatchesLeftInContract = null!, contractValueLabel = null!;
    private MoneyTextPrefab contractValue = null!;
    private Button contractButton = null!;
    private Player player = null!;

    protected override void Created()
    {
        content = PageList.Add(Node, 0, 0).Node;
        battingPosition = Row("Batting", out _, out _);
        battingStyle = Row("Hand", out _, out _);
        bowlingStyle = Row("Bowling", out _, out _);
        numMatchesLeftInContract = Row("Contract ends", out contractExpiry, out _);
        var value = Row("Contract value", out contractValueRow, out contractValueLabel);
        value.Node.OffsetMax = new(-12 - HelpRoom, 0);
        contractValue = value.Node.Add(new MoneyTextPrefab { text = value, isPlain = true });
        var help = HelpButton.Create(contractValueRow, onClickContractValueHelp).Node;
        (help.Anchor, help.Position) = (new(1, .5f), new(-12 - HelpButton.Face / 2, 0));
        contractButtons = new Node("contract_buttons", content);
        contractButtons.Add(new LayoutItem { PreferredHeight = ButtonsRow });
        contractButton = SlabLayout.Create(contractButtons, "offer_contract", "Offer contract", SlabButton.Size.Regular, SlabLayout.Role.Go, onClickOfferContract);
        contractButton.Node.Position = default;

        Label Row(string name, out Node row, out Label label)
        {
            row = new Node(name, content);
            row.Add(new LayoutItem { PreferredHeight = RowHeight });
            row.Add(new Image { Color = Palette.Card, TakesTaps = false });
            label = new Node("label", row).Fill(12, 0, 12, 0).Write(name, 14, Color.White);
            return new Node("value", row).Fill(12, 0, 12, 0).Write("", 14, VornColor.TEXT_MUTED, Align.MiddleRight);
        }
    }

    public void Initialize(Player player, Team? club)
    {
        this.player = player;
        bowlingStyle.Text = RoleWords.Bowling(player.bowlerType);
        battingPosition.Text = RoleWords.Batting(player.batsmanType);
        battingStyle.Text = RoleWords.Hand(player.batsmanType);
        ShowContract(club?.isUserTeam() == true);
        foreach (var row in bannerRows) row.Node.Destroy();
        bannerRows.Clear();
        foreach (var config in BannersPrefab.getConfigsToInitialise(player))
        {
            if (config.isStatus() || config is BannerPlayerAttributesConfig { attribute: var trait } && AttributeIcons.IsBadge(trait)) continue;
            var row = BannersRowPrefab.Create(content, tappable: true).InitialiseSingle(config);
            row.Node.Add(new LayoutItem { PreferredHeight = row.Node.Height });
            bannerRows.Add(row);
        }
        ShowClubs();
    }

    private void ShowContract(bool own)
    {
        contractExpiry.On = own && !player.isRetired;
        contractValueRow.On = contractButtons.On = own;
        if (!own) return;
        numMatchesLeftInContract.Color = VornColor.TEXT_MUTED;
        if (player.isRetired)
        {
            contractValueRow.On = Settled;
            contractValueLabel.Text = "Retirement settlement";
            contractValue.number = player.retirementContractSettlement;
        }
        else if (player.currentContract is not { } contract || contract.isContractExpired())
        {
            (numMatchesLeftInContract.Text, numMatchesLeftInContract.Color) = ("Expired", VornColor.TEXT_BAD);
            contractValueRow.On = false;
        }
        else
        {
            numMatchesLeftInContract.Text = SeasonContract.EndsWords(contract, SeasonContract.Year, false);
            contractValueLabel.Text = "Contract value";
            contractValue.number = PlayerContract.getPlayerContractValueRemaining(player);
        }
        contractButton.Interactable = !MatchController.isMatchOn();
    }

    private bool Settled => player is { hasRetirementContractSettlement: true, retirementContractSettlement: > 0 };

    public void onClickContractValueHelp()
    {
        if (player.isRetired && Settled)
            CoachSpeechOverlay.Explain("Retirement settlement", CoachLines.RetirementSettlement(player.name, utils.getMoneyForDisplay(player.retirementContractSettlement)));
        else CoachSpeechOverlay.Explain("Contract value", CoachLines.ContractValue(player.name));
    }

    public void onClickOfferContract() { if (!PlayerContractScene.refuseBeforeNegotiating(player)) loadPlayerContractNegotitation(player); }
}
