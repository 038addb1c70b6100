using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Who goes in after a wicket: the man who is due, or another who then passes those before him.</summary>
public static class WicketAsk
{
    public const int CARDS = 3;

    public static bool Asks(Inning? inning, Batter? batter) =>
        inning is { isSuperOver: false, needsToRunCleanup: true, battingTeam: { } club } && batter != null && club.isUserTeam()
        && inning.getIncomingBatter() != null && !RainRules.EndsInnings(MatchController.currentMatchController, inning);

    /// <summary>The batter who is due first, then all below him.</summary>
    public static List<Batter> Choices(Inning? inning) => Due(inning) is >= 0 and var due ? inning!.battingEleven.batters[due..] : [];

    /// <summary>The cards to show: the first of the choices, and the pick always among them.</summary>
    public static List<Batter> Shown(List<Batter> choices, Batter? pick)
    {
        List<Batter> shown = [.. choices.Take(CARDS)];
        if (pick != null && shown.Count > 0 && !shown.Contains(pick) && choices.Contains(pick)) shown[^1] = pick;
        return shown;
    }

    /// <summary>His place in the order, counted from 1.</summary>
    public static int Place(Inning inning, Batter batter) => inning.battingEleven.batters.IndexOf(batter) + 1;

    /// <summary>His place if the pick goes in.</summary>
    public static int PlaceAfter(Inning inning, Batter? pick, Batter batter)
    {
        int due = Due(inning), from = pick == null ? -1 : Place(inning, pick) - 1, now = Place(inning, batter) - 1;
        if (due < 0 || due >= from || now < due || now > from) return now + 1;
        return batter == pick ? due + 1 : now + 2;
    }

    public static bool OutAfter(Inning inning, Batter? pick, Batter batter)
    {
        int after = PlaceAfter(inning, pick, batter);
        return after == Place(inning, batter) ? batter.batsman.isBattingOutOfPosition() : !BattingSlots.Fits(batter.batsman.batsmanType.position, after - 1);
    }

    /// <summary>Whom the pick would put out of position; a man who is already out of it isn't counted.</summary>
    public static List<Batter> PutOut(Inning inning, Batter? pick) =>
        [.. Choices(inning).Where(batter => !batter.batsman.isBattingOutOfPosition() && OutAfter(inning, pick, batter)).OrderBy(batter => PlaceAfter(inning, pick, batter))];

    /// <summary>The bar, 1 or 2, of the batter on strike.</summary>
    public static int Slot(Inning inning) => inning.battingState.onStrike == inning.bat1 ? 1 : 2;

    /// <summary>The step on which the new batter starts.</summary>
    public static int StartStep(Inning inning) => AggressionLevel.StepOf(FreeHit.Own(inning, Slot(inning)));

    /// <summary>Sends the pick in: those he passes move down one place.</summary>
    /// <param name="step">Of the five steps of intent; any other number leaves it as it is.</param>
    public static void Send(Inning? inning, Batter pick, int step)
    {
        if (inning is not { needsToRunCleanup: true } || inning.getIncomingBatter() == null) return;
        int due = Due(inning), from = Place(inning, pick) - 1;
        if (due >= 0 && due < from)
        {
            var order = inning.battingEleven.batters;
            order.RemoveAt(from);
            order.Insert(due, pick);
            for (int place = due; place <= from; place++) order[place].batsman.markBattingPosition(place);
            inning.partnershipsManager?.recomputePartnershipsFromScratch(inning.battingEleven, inning.overs);
        }
        if (step < 0 || step >= AggressionLevel.STEPS.Length || step == StartStep(inning)) return;
        if (Slot(inning) == 1) inning.bat1AggressionValue = AggressionLevel.STEPS[step].value;
        else inning.bat2AggressionValue = AggressionLevel.STEPS[step].value;
    }

    private static int Due(Inning? inning) => inning?.getIncomingBatter() is { } next ? inning.battingEleven.batters.IndexOf(next) : -1;
}

public static class WicketAskWords
{
    public const string Head = "WHO GOES IN?", LastMan = "LAST MAN IN", Send = "Send him in", StartsOn = "Starts on ", ListTitle = "Who goes in?",
        ListLine = "The batters he passes move down one.", Back = "Back", OutOfPosition = "out of position";

    public static string All(int count) => $"All {count} batters";

    public static string Place(int place) => $"No. {place}";

    /// <summary>Who pays for the pick.</summary>
    public static string CostWho(Inning inning, Batter pick, List<Batter> put, bool byName) => put switch
    {
        [var one] => $"{one.batsman.getShortName()}{(one == pick ? " goes in at " : " drops to ")}{Place(WicketAsk.PlaceAfter(inning, pick, one))},",
        [var first, var second] when byName => $"{first.batsman.getShortName()} and {second.batsman.getShortName()}",
        _ => $"{put.Count} batters",
    };

    public static string CostWhat(int count) => count == 1 ? OutOfPosition : "will be " + OutOfPosition;

    public static string Out(Batter batter) => $"{batter.batsman.name} · {MatchEndSummary.Figures(true, batter.runsScored, batter.ballsFaced, false, false, 0, 0)}";
}
