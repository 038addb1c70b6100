using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The captain between the two best others.</summary>
public sealed partial class ClubView
{
    private const float PlayerMax = 136, PlayerShare = .4f, PlayerSpare = 40, SmallestPlayer = .75f, Tuck = 1 / 6f, NameRow = 14, StarGauge = .224f, StarGaugeOut = .16f, StarGaugeUp = 4.5f,
        RiseTime = .32f, RiseStep = .09f, RiseFrom = .3f, GaugeFade = .2f;

    private readonly Node?[] dresses = new Node?[3];
    private Player?[] stars = [];
    private float playerSize;

    /// <summary>From left to right; a place stays empty when the squad has nobody for it.</summary>
    public static Player?[] Stars(Team team)
    {
        var best = team.players.Where(player => player is { isRetired: false }).OrderByDescending(player => player.getOVR()).ToList();
        var middle = best.Contains(team.teamCaptain!) ? team.teamCaptain : best.FirstOrDefault();
        best.Remove(middle!);
        return [best.ElementAtOrDefault(0), middle, best.ElementAtOrDefault(1)];
    }

    private void Team(float y, float width, float height, float size)
    {
        var block = new Node("team", column).Place(Side, y, width, height);
        (stars, playerSize) = (Stars(club), size);
        float step = size * (1 - Tuck), gauge = MathF.Round(StarGauge * size, MidpointRounding.ToEven);
        var slots = new Node?[stars.Length];
        // The one in the middle stands before his neighbours, and all numbers before the men.
        foreach (int i in new[] { 0, 2, 1 })
        {
            dresses[i] = null;
            if (stars[i] is not { } star) continue;
            var slot = slots[i] = new Node($"player {i}", block).Place(width / 2 - size / 2 + (i - 1) * step, height - NameRow - size, size, size);
            slot.Add(new Image { Color = Color.Clear });
            slot.Add(new SButton { ShowsStates = false }).OnClick(() => ProjectBaseBehavior.loadPlayerView(star));
            dresses[i] = new Node("dress", slot).Fill();
            CreateTeamView.Dress(this, dresses[i]!, star, club.color, size, animate: false);
            var name = SuperOverDraw.Words("name", slot, "", 10, Color.White, Align.MiddleCentre);
            NameFit.Fit(name, star.getShortName(), star == club.teamCaptain ? "(c)" : "", step, 10);
            name.Node.Place(Tuck * size / 2, size, step, NameRow);
        }
        bool moves = !arrived && !ReducedMotion.Enabled;
        foreach (var (i, order) in new[] { (1, 0), (0, 1), (2, 2) })
        {
            if (slots[i] is not { } slot) continue;
            var rating = SuperOverDraw.Gauge($"rating {i}", block, stars[i]!.getOVR(), slot.X + StarGaugeOut * size, height - NameRow - StarGaugeUp - gauge, gauge);
            if (!moves) continue;
            Run(Rise(slot, order * RiseStep));
            Run(Appear(rating, order * RiseStep + RiseTime));
        }
    }

    private static IEnumerator Rise(Node slot, float delay)
    {
        var fade = slot.Add(new FadeGroup { Opacity = 0 });
        float home = slot.Y, from = home - RiseFrom * slot.Height;
        return Over(RiseTime, t =>
        {
            if (!slot.Exists) return;
            fade.Opacity = CreateTeamView.Ease(t);
            slot.Y = from + (home - from) * fade.Opacity;
        }, delay);
    }

    private static IEnumerator Appear(Node gauge, float delay)
    {
        var fade = gauge.Add(new FadeGroup { Opacity = 0 });
        return Over(GaugeFade, t => { if (fade.Exists) fade.Opacity = t; }, delay);
    }
}
