using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The last six deliveries as circles, the newest at the right.</summary>
public sealed partial class Last6Balls : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/match/last_6_balls";

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("last_6_balls");
        root.Add<Last6Balls>();
        return root;
    });

    public void updateLast6(Inning? inning) { }

    public static string Words(Ball ball) => ball.extrasRuns switch
    {
        ExtrasRuns.BYES => "1b",
        ExtrasRuns.WIDE => "Wd",
        ExtrasRuns.LEG_BYES => "1lb",
        ExtrasRuns.NO_BALL => "Nb",
        _ => ball.runsScored.ToString(),
    };
}
