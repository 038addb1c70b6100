namespace Kestova.Career;

public enum SponsorSlotEnum { SLOT_1, SLOT_2, SLOT_3 }

/// <summary>An offer, or a deal once it is signed. It pays for every match or for every win.</summary>
public class Sponsor
{
    public SponsorInfo info;
    public int moneyPerGame;
    public int moneyPerWin;
    public int seasonsLeft;
    /// <summary>Signed when the year had no match left to pay for.</summary>
    public bool startsNextSeason;
    public AbstractSponsorBonus sponsorBonus;

    public Sponsor(SponsorInfo info, int moneyPerWin, int moneyPerGame, int seasonsLeft, AbstractSponsorBonus sponsorBonus)
    {
        this.info = info;
        this.moneyPerWin = moneyPerWin;
        this.moneyPerGame = moneyPerGame;
        this.seasonsLeft = seasonsLeft;
        this.sponsorBonus = sponsorBonus;
    }
}
