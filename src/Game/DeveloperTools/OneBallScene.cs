using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Plays any line of commentary on the field, as often as one likes. Only in debug builds.</summary>
public sealed class OneBallScene : SceneWithoutManagerBaseBehavior, BackButtonInterface, NextButtonInterface
{
    private const float Side = 10, Row = 32, Slab = 26;

    private static readonly (string Name, Color Batting, Color Bowling)[] Colours =
        [("Red, blue", VornColor.TEAM_1, VornColor.TEAM_7), ("Light, dark", Color.Hex("#F4F1E6"), Color.Hex("#1A1E2B")), ("Dark, light", Color.Hex("#1A1E2B"), Color.Hex("#F4F1E6")),
            ("Green, gold", VornColor.TEAM_9, VornColor.TEAM_2)];

    /// <summary>
    /// Words of the line to begin with, which is played at once. Before them may stand how many balls came earlier, by which
    /// much takes turns, and "upstairs" for the third umpire.
    /// </summary>
    public static string Wanted = "";

    private readonly string[] lines = [.. CommentaryLines.All.SelectMany(line => line.Dropped == null ? [line.Text] : new[] { line.Text, line.Dropped })];
    private FieldStage stage = null!;
    private Label words = null!;
    private int at, colours, level = 5;
    private bool all;

    public static void Register() => Pages.Register(Scene.ONE_BALL.name, () =>
    {
        var root = new Node(Scene.ONE_BALL.name);
        YouthAcademyUIFactory.UseDesignCanvas(root.Add<Canvas>());
        root.Add(new Image { Color = Palette.Page, TakesTaps = false });
        var page = new OneBallScene();
        page.stage = new Node("ground", root).Fill().Add<FieldStage>();
        root.Add(page);
        return root;
    });

    protected override void Created()
    {
        base.Created();
        var panel = new Node("panel", Node) { AnchorMin = new(0, 0), AnchorMax = new(1, 0), Pivot = new(.5f, 0), Growth = new(0, 5 * Row + 20), Position = default };
        panel.Add(new Image { Color = Palette.Page });
        words = SuperOverDraw.Label("line", panel, "", 13, VornColor.WHITE, Align.MiddleCentre);
        words.Node.AnchorMin = new(0, 1);
        words.Node.AnchorMax = new(1, 1);
        words.Node.Pivot = new(.5f, 1);
        words.Node.Growth = new(-2 * Side, Row);
        words.Node.Position = new(0, -6);

        Buttons(panel, 1, ("Previous", () => Choose(at - 1)), ("Play", onClickNext), ("Next", () => Choose(at + 1)));
        Buttons(panel, 2, ("Next kind", NextKind), ("Play all", () => all = !all), ("Third umpire", () => stage.Upstairs = !stage.Upstairs));
        Buttons(panel, 3, ("Speed", () => stage.Speed = (SimulationSpeed)(((int)stage.Speed + 1) % 4)), ("Seam or spin", () => stage.Spin = !stage.Spin), ("Rain", () => stage.Rain()));
        Buttons(panel, 4, ("Colours", () => { colours = (colours + 1) % Colours.Length; Dress(); }), ("Ground", () => { level = level % 10 + 1; Dress(); }), ("Back", onClickBack));
        string wanted = Wanted;
        if (int.TryParse(wanted.Split(' ')[0], out stage.Number)) wanted = After(wanted.Split(' ')[0]);
        stage.Upstairs = wanted.StartsWith("upstairs", StringComparison.OrdinalIgnoreCase);
        if (stage.Upstairs) wanted = After("upstairs");
        int line = Array.FindIndex(lines, line => line.Contains(wanted, StringComparison.OrdinalIgnoreCase));
        if (line < 0) Log.Error($"No line of commentary says \"{wanted}\".");
        Choose(Math.Max(0, line));

        string After(string word) => wanted[word.Length..].TrimStart();
    }

    protected override void Started()
    {
        base.Started();
        if (Wanted.Length > 0) onClickNext();
    }

    private void Buttons(Node panel, int row, params (string Name, Action Do)[] buttons)
    {
        float cell = (MathF.Min(panel.Width, 337) - 2 * Side + 8) / buttons.Length, left = (panel.Width - buttons.Length * cell + 8) / 2;
        for (int i = 0; i < buttons.Length; i++)
        {
            var act = buttons[i].Do;
            var slab = SlabLayout.Create(panel, buttons[i].Name, buttons[i].Name, SlabButton.Size.Small, SlabLayout.Role.Back, () => { act(); Say(); });
            SuperOverDraw.Place(slab.Node, left + i * cell, 10 + row * Row, cell - 8, Slab);
        }
    }

    private void Choose(int line)
    {
        at = (line + lines.Length) % lines.Length;
        Say();
    }

    /// <summary>The first line of the next pool: from the ones to the twos, from the fours to the sixes.</summary>
    private void NextKind()
    {
        var kind = CommentaryShot.read(lines[at], BoardTarget.NO_FIELD, 0).kind;
        int line = at;
        do line = (line + 1) % lines.Length;
        while (line != at && CommentaryShot.read(lines[line], BoardTarget.NO_FIELD, 0).kind == kind);
        Choose(line);
    }

    private void Dress() => stage.Dress(Colours[colours].Batting, Colours[colours].Bowling, level);

    private void Say() => words.Text = $"{at + 1}/{lines.Length}  {lines[at]}\n{SimulationSettings.simulationSpeedOptions[(int)stage.Speed]}, {(stage.Spin ? "spin" : "seam")}, "
        + $"{Colours[colours].Name}, ground {level}{(stage.Upstairs ? ", upstairs" : "")}";

    protected override void Step()
    {
        if (!all || stage.IsPlaying) return;
        onClickNext();
        Choose(at + 1);
    }

    public void onClickNext() => stage.Bowl(lines[at]);

    public void onClickBack() => unloadActiveScene();
}
