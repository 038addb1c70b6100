using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Between two matches a player may come with a request. Who has nobody to hear leaves the visit to the next prompt.</summary>
public abstract class PlayerEventCheckpoint : ICheckPoint
{
    private const int FirstRound = 3;

    private bool shown;

    public bool isEligible() => GameManager.currentGame is { currentSeason.nextRoundNumber: >= FirstRound } career && !career.offSeasonHeals() && IsDue(career, career.checkpointManager);

    protected abstract bool IsDue(Game career, CheckpointManager shown);

    protected abstract bool Show();

    public void performCheckpoint() => shown = Show();

    public bool isStackable() => !shown;
}

/// <summary>The training camp of a career's first season.</summary>
public sealed class PositiveEventCheckpoint : PlayerEventCheckpoint
{
    protected override bool IsDue(Game career, CheckpointManager shown) => career.currentSeason.year == career.startingYear && !shown.positiveEventCheckpointShown;

    protected override bool Show() => RandomEventManager.generatePositivePlayerEvent();
}

/// <summary>After one match in seven, twice a season at most.</summary>
public sealed class RandomEventCheckPoint : PlayerEventCheckpoint
{
    protected override bool IsDue(Game career, CheckpointManager shown) =>
        career.currentSeason.year != career.startingYear && shown.randomEventCheckpointsShownThisSeason <= 1 && Chance.Below(0, 7) == 0;

    protected override bool Show() => RandomEventManager.generateRandomEvent();
}

/// <summary>A pack was opened, and nobody has its trait yet.</summary>
public sealed class AttributePackOwedCheckpoint : ICheckPoint
{
    private sealed class Reminded { public TrainingItem? of; }

    /// <summary>Who comes back without having picked anybody keeps the pack for later: he isn't held up again before his next match.</summary>
    private static Reminded reminded => Scene.Kept(() => new Reminded());

    public bool isEligible() => AttributePack.owedCanGoTo().Count > 0 && reminded.of != AttributePack.owed();

    public void performCheckpoint()
    {
        reminded.of = AttributePack.owed();
        AttributePackOverlay.Remind(GameManager.canvas);
    }

    public bool isStackable() => false;
}
