namespace Kestova.Career;

/// <summary>A player's time at one club. Years are those of the seasons.</summary>
public class ClubSpell
{
    // How a spell began. His known path starts with Start: how he came there nobody noted.
    public const int Start = 0;
    public const int Transfer = 1;
    public const int FreeAgent = 2;
    public const int Academy = 3;

    // As the club was called, and its crest, at that time.
    public string club = "";
    public string sprite = "";
    public int from;

    /// <summary>0 while he is still there.</summary>
    public int to;
    public int how;
    public int fee;

    /// <summary>At the user's club.</summary>
    public bool yours;
}
