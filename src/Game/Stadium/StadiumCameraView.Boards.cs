using Kestova.Engine;

namespace Kestova.Screens;

// The sponsors' boards around the pitch: those that hang, and new ones, which fitters carry in and put up.
public sealed partial class StadiumCameraView
{
    private readonly Node boardRing;

    /// <summary>New boards, off until they are put up.</summary>
    private readonly Dictionary<int, BoardFaces> waiting = [];

    /// <summary>On shoulders; made once and moved each frame.</summary>
    private readonly List<BoardFaces> carried = [];

    private readonly BoardFitters.Pair fittingPair = new();
    private BoardFitters.Schedule? fitting;
    private Func<float>? fittingClock;

    /// <param name="sponsors">In the order of their places on the ring.</param>
    /// <param name="held">Boards that wait to be put up.</param>
    public void SetSponsors(IReadOnlyList<string> sponsors, IReadOnlyCollection<int> held)
    {
        ClearBoards();
        if (StadiumArt.Load() is not { } art || StadiumBoards.Load() is not { } boards || sponsors.Count == 0) return;
        var looks = art.Looks(sponsors, boards.count, pink: false, champions: false, target: null);
        var standing = new Dictionary<Texture, BoardFaces>();
        foreach (var strip in boards.strips)
        {
            // Blank boards are part of the picture.
            if (strip.index >= looks.Count || looks[strip.index] == art.blank || StadiumArt.Texture(StadiumArt.Bright(looks[strip.index].texture)) is not { } look) continue;
            if (held.Contains(strip.index))
            {
                waiting[strip.index] = BoardFaces.Create("Board " + strip.index, boardRing, look);
                waiting[strip.index].Add(strip);
                waiting[strip.index].Node.On = false;
                continue;
            }
            if (!standing.TryGetValue(look, out var faces)) standing[look] = faces = BoardFaces.Create("Boards " + look.name, boardRing, look);
            faces.Add(strip);
        }
    }

    /// <summary>Boards that were held go up as the fitters come to them.</summary>
    public void Fit(BoardFitters.Schedule schedule, Func<float> clock) => (fitting, fittingClock) = (schedule, clock);

    /// <summary>The fitters are gone, and all their boards hang.</summary>
    public void EndFitting()
    {
        (fitting, fittingClock) = (null, null);
        foreach (var board in waiting.Values) board.Node.On = true;
        foreach (var board in carried) board.Node.On = false;
    }

    private void ClearBoards()
    {
        (fitting, fittingClock) = (null, null);
        boardRing.Clear();
        waiting.Clear();
        carried.Clear();
    }

    private void AnimateFitting()
    {
        if (fitting == null || fittingClock!() is not (>= 0 and var t)) return;
        if (t >= fitting.ends) { EndFitting(); return; }
        foreach (var (strip, board) in waiting)
            if (!board.Node.On && fitting.Up(strip, t)) board.Node.On = true;
        int used = 0;
        foreach (var gang in fitting.gangs)
        {
            if (!BoardFitters.PairAt(gang, t, fittingPair)) continue;
            for (int i = 0; i < fittingPair.piled; i++) Carry(ref used, fittingPair.pile[i]);
            if (fittingPair.hanging) Carry(ref used, fittingPair.hung);
        }
        for (int i = used; i < carried.Count; i++) carried[i].Node.On = false;
    }

    private void Carry(ref int used, BoardFitters.Board board)
    {
        if (!waiting.TryGetValue(board.strip, out var place)) return;
        if (used == carried.Count) carried.Add(BoardFaces.Create("Carried board", boardRing, place.Texture!));
        var faces = carried[used++];
        faces.Texture = place.Texture;
        faces.Carry(board.edges, fittingPair.lo, fittingPair.hi);
        faces.DrawOpacity = fittingPair.see;
        faces.Node.On = true;
    }
}
