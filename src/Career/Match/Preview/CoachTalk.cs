using static Kestova.Career.MatchPreviewRules;

namespace Kestova.Career;

/// <summary>
/// Collects all that the coach could say before a match; their order counts when one is drawn. The lines about our
/// side stand in CoachTalk.Ours.cs, the others in CoachTalk.Theirs.cs.
/// </summary>
internal sealed partial class CoachTalk(MatchPreviewCoachFacts us, MatchPreviewCoachFacts them, uint seed)
{
    /// <summary>Some players, as a sentence names them.</summary>
    private readonly record struct Group(List<string> names)
    {
        public string Start(string whose) => Names(names, whose, true);
        public string Inside(string whose) => Names(names, whose, false);
        public string Verb(string one, string many) => MatchPreviewRules.Verb(names, one, many);
    }

    private readonly List<CoachPoint> points = [];

    public List<CoachPoint> Collect(int chance, bool youHome, string pitchArt, int batEdge, int bowlEdge, bool opening)
    {
        AddFit();
        AddContracts();
        AddUnhappy();
        AddOrder();
        AddTarget("spin", "spinner", us.PoorSpin, them.Spinners);
        AddTarget("seam", "seamer", us.PoorSeam, them.Seamers);
        AddOurForm();
        AddPlans();
        AddToss();
        AddStyle("spin", "spinner", them.PoorSpin, them.ThrivesSpin, us.Spinners, us.SpinnersOut);
        AddStyle("seam", "seamer", them.PoorSeam, them.ThrivesSeam, us.Seamers, us.SeamersOut);
        AddTheirOpeners();
        if (youHome) AddHomePitch(pitchArt);
        if (MatchPreviewRules.PitchWords(pitchArt) is { } pitch) AddPitch(pitch);
        AddDangerMan();
        AddTheirBowlers();
        AddTheirBatters();
        Add("odds", opening && chance is > 40 and < 60 ? 6 : chance is > 20 and < 80 ? 2 : 1, OddsLines(chance, batEdge, bowlEdge, opening));
        return points;
    }

    private void Add(string rule, int weight, params string[] lines) => points.Add(new(rule, weight, lines));

    /// <summary>Asks for a change of the eleven.</summary>
    private void AddChange(string rule, int weight, params string[] lines) => points.Add(new(rule, weight, lines, Eleven: true));

    private int Roll(int n) => MatchPreviewRules.Roll(seed, 3, n);

    private string Pick(List<string> names) => names[Roll(names.Count)];
}
