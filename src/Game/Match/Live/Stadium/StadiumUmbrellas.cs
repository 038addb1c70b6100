using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The umbrellas in the stands, which spring open one after another when rain begins and fold when it ends.</summary>
public sealed class StadiumUmbrellas : MeshGraphic
{
    private StadiumArt.UmbrellaLook? look;
    private List<StadiumArt.Umbrella> umbrellas = [];
    private Color club = Color.White;
    private bool shown, opening;
    private double from;

    public int Count => umbrellas.Count;
    public bool Up => shown && opening;
    public float Duration => look == null ? 0 : opening ? look.openSpread + look.openEach : look.foldSpread + look.foldEach;

    public void Set(StadiumArt.UmbrellaLook? look, List<StadiumArt.Umbrella>? list)
    {
        this.look = look;
        umbrellas = [.. list ?? []];
        Fill();
    }

    public void Club(Color muted) { club = muted; Fill(); }

    /// <summary>Whoever has his umbrella up already keeps it as it is.</summary>
    public void Open(bool up)
    {
        if (up == Up) return;
        (shown, opening, from) = (true, up, StageClock.GameTime);
        Fill();
    }

    /// <summary>How far open an umbrella is some time after all began to open or fold.</summary>
    public static float Openness(StadiumArt.UmbrellaLook look, bool opening, float rank, float t)
    {
        float u = opening ? (t - look.openSpread * rank) / look.openEach : (t - look.foldSpread * rank) / look.foldEach;
        return opening ? (float)Blend.OutBack(u) : u <= 0 ? 1 : u >= 1 ? 0 : 1 - u * u;
    }

    protected override void Step()
    {
        // A moment longer than they move, so that the last step shows them at rest.
        if (shown && look != null && StageClock.GameTime - from < Duration + .1) Fill();
    }

    private void Fill()
    {
        Clear();
        if (!shown || look == null) return;
        float t = (float)(StageClock.GameTime - from);
        foreach (var umbrella in umbrellas)
        {
            float open = Openness(look, opening, umbrella.rank, t);
            if (open <= 0) continue;
            var colour = umbrella.colour < 0 ? club : umbrella.colour < look.colours.Length ? look.colours[umbrella.colour] : Color.White;
            float scale = umbrella.radius * open / look.radius;
            Quad(umbrella, scale, 0, colour);
            if (umbrella.golf) Quad(umbrella, scale, 1, look.second);
        }
        Changed();
    }

    private void Quad(StadiumArt.Umbrella umbrella, float scale, int column, Color colour)
    {
        float before = look!.centre * scale, after = (look.cell - look.centre) * scale;
        var (x, y) = (umbrella.at.X, umbrella.at.Y);
        AddQuad(new(x - before, y - after), new(x - before, y + before), new(x + after, y + before), new(x + after, y - after), colour);
        int n = TexturePoints.Count - 4;
        float left = column / 2f, right = (column + 1) / 2f, top = 1 - (float)umbrella.turn / look.turns, bottom = 1 - (umbrella.turn + 1f) / look.turns;
        (TexturePoints[n], TexturePoints[n + 1], TexturePoints[n + 2], TexturePoints[n + 3]) = (new(left, bottom), new(left, top), new(right, top), new(right, bottom));
    }
}
