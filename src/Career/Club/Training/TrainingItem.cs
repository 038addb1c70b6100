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
    public abstract void applyToPlayer(Player player);
    protected abstract bool isFor(Player player);

    /// <summary>Once the year is over, whoever has played his last season is left out, unless nobody else can take it.</summary>
    public List<Player> getEligiblePlayers()
    {
        List<Player> able = (PlayerAttributeTrainingItem.Squad() ?? []).FindAll(player => !player.isRetired && isFor(player)), staying = able.FindAll(player => !player.hasPlayedHisLast());
        return staying.Count > 0 ? staying : able;
    }
}
