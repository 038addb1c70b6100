using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The live match page: the field above, the stadium behind it, and below them the rows that follow the match.</summary>
public sealed partial class FieldFirstPage : ProjectBaseBehavior
{
    /// <summary>The drawn parts of one row.</summary>
    public sealed class RowParts
    {
        public required PlayerAvatarPrefab card;
        public Image? fill;
        public required Node name;
        public Node? line, form, ring;
        public TextGraphic? runs;
    }

    /// <summary>Answers whether the page animates; none asks the player's setting.</summary>
    public static bool? Motion;

    public static bool Moves => Motion ?? !ReducedMotion.Enabled;

    public Node page = null!, band = null!;

    public bool isBowling => false;
    public Node fieldBand => band;
    public Node? battingTab { get; private set; }
    public Node? bowlingTab { get; private set; }
    public Node? fieldRow { get; private set; }
    public StadiumView? stadium { get; private set; }
    public CommentaryCard? commentary { get; private set; }

    public static FieldFirstPage On(MainGameplayView view) => view.Node.FindOrAdd<FieldFirstPage>();

    public static float FieldScale(float width, float height) => MathF.Max(0, MathF.Min(width - 12, height)) / 318;

    public void Wear(Inning? inning) { }
    public void ShowBowler(Bowler? bowler) { }
    public void ShowPace(SpeedGun.Reading? reading) { }

    /// <summary>Moves the field down while the teams walk out.</summary>
    public void Lower(float by) { }
    public float Lowered => 0;
    public void OnStrike(int k) { }

    /// <summary>0 and 1 are the batters, 2 is the bowler.</summary>
    public RowParts? Parts(int k) => null;
    public int RowOf(Player player) => -1;
    public Node? RowRect(int k) => null;
    public int RowAbove(int k) => -1;
    public int OtherBatter(int k) => -1;
    public void NameRoom(int k, float less) { }
    public float NameEnd(int k) => 0;
    public Player? BatterIn(int k) => null;
    public PlayerFormSlider? FormOf(int k) => null;
    public Node? LineOf(int k) => null;
    public int BarsOf(int k) => PlayerForm.NOT_IN_FORM.bars;

    /// <summary>The bars that the player can set here.</summary>
    public List<EditableLevelBar> Bars() => [];

    /// <summary>Asks who bowls the next over.</summary>
    public void Choose(Inning inning, Scorecard scorecard, int over, List<Bowler>? list, Player? chosen, string ask, Action<Bowler> onChoose, bool animate) { }
    public void ChooseNobody(bool animate) { }
    public bool Choosing => false;
    public float Under => 0;
}
