namespace Kestova.Career;

/// <summary>The other player of an exhibition match, as an old save remembers him. Plain text, never used as an address or a path.</summary>
public class PVPUser
{
    public string? name { get; set; }
    public string? cloudUID { get; set; }
    public string? teamID { get; set; }
    public int teamOVR { get; set; }
    public long timestampTicks { get; set; }
    public string? deviceOS { get; set; }
    public string? appVersion { get; set; }
}
