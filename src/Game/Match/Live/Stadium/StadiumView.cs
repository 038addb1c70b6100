using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The stadium around the live field.</summary>
public sealed partial class StadiumView : ProjectBaseBehavior
{
    public const float TOP = 85, FADE = 6, SIDE_SOLID = 150, SIDE_DARK = 260, SIDE_SIX = 175;

    public Node? Page { get; private set; }
    public Node? Ground { get; private set; }
    public int Level { get; private set; }
    public DugoutView? dugout { get; private set; }
    public Color ClubTone { get; private set; }
    public Color ClubColour { get; private set; }
    public Color SeatTone { get; private set; }
    public Rect Shows => default;

    public static StadiumView Build(Node page, float clearAbove, float standsTo) => page.Add<StadiumView>();

    public void Fit(Node field) { }
    public void Dress(Color club, IReadOnlyList<string> sponsors, int level, bool pinkDay, bool championsLeague, string? target) { }
    public void Batting(Color club) { }
    public void IceCream(MatchDayCalendarItem? fixture, Season? season) { }
    public void GroundDirty() { }
    public Vector2 OnPage(Vector2 at) => default;
    public Vector2 SixTo(Vector2 to) => to;
    public static List<string> BoardSponsors(bool homeIsClub, Sponsoring? sponsoring) => [];
    public static int GroundLevel(Team? home) => 1;

    public void Cheer(Vector2 to, bool six) { }
    public void Cheer(Vector2 to, bool six, float half, bool catches, Vector2 caughtAt, float caughtDelay) { }
    public void CheerBlock(Vector2 at) { }
    public bool Wave(Color side, bool held) => false;
    public void Flash(MilestoneMoment.Kind kind, SimulationSpeed speed, bool theirs, bool held) { }
    public void FlashWicket(bool held) { }
    public void FlashOver() { }
    public void Umbrellas(bool up) { }
}
