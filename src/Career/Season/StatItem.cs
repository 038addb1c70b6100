using System.Globalization;

namespace Kestova.Career;

/// <summary>A row of a statistics list: a player and the figure beside him.</summary>
public class StatItem(Player player, string value)
{
    public Player player = player;
    public string value = value;

    public StatItem(Player player, int value) : this(player, value.ToString(CultureInfo.InvariantCulture)) { }
}
