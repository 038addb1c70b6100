namespace Kestova.Career;

/// <summary>A boost for one player: bought in the shop, won or given.</summary>
public abstract class TrainingItem
{
    /// <summary>Bought and applied; it stays in the shop as used until the next set.</summary>
    public bool isUsed;

    public abstract string getPackType();
    public abstract string getTitle();
    public abstract string getDescription();
    public abstract int getCoinCost();
    public abstract List<Player> getEligiblePlayers();
    public abstract void applyToPlayer(Player player);
}
