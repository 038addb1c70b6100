using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The live match's main page: the field, both batters, the bowler and the last six balls.</summary>
public class MainGameplayView : GameplayViewBaseBehavior
{
    public BatterAvatarPrefab batsman1 = null!, batsman2 = null!;
    public BowlerAvatarPrefab bowler = null!;

    /// <summary>Drawn at the last update.</summary>
    public Bowler? shownBowler;

    /// <summary>Stays on the page while a moment plays.</summary>
    public Bowler? heldBowler;

    public readonly Batter?[] heldBatters = [null, null];
    public Node? hidePanel1, hidePanel2;
    public Field field = null!;
    public FieldFirstPage? layout;

    /// <summary>On the batting side's page only.</summary>
    public AggressionPrefab? bat1AggressionPrefab, bat2AggressionPrefab;
    public Last6Balls last6Balls = null!;

    public FieldBallPlay? ballPlay { get; private set; }

    public override void UpdateUI() { }

    /// <summary>The batter in row 0 or 1.</summary>
    public Batter? BatterShown(int k) => heldBatters[k];

    /// <summary>Keeps a batter in a row until it is released with none.</summary>
    public void HoldBatter(int k, Batter? batter) { if (k is 0 or 1) heldBatters[k] = batter; }

    /// <summary>Puts newly won leaders' caps on the faces shown; true when there was one.</summary>
    public bool LandCaps() => false;

    public Player? TappedBowler() => shownBowler?.player;
}

/// <summary>The main page while the player's club is in the field.</summary>
public sealed class BowlingGameplayView : MainGameplayView
{
    /// <summary>Shown while nobody is set to bowl.</summary>
    public Node chooseBowler = null!;
    public AggressionPrefab? fieldBar;
}
