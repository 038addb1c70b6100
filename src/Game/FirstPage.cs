using System.Globalization;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The page that stands there until the title page does: a ball on its way, and a button that counts.</summary>
public sealed class FirstPage : Component
{
    public const string NAME = "first_page";

    private const string COUNT = "first_page_hits";
    private static readonly Color gold = Color.Hex("#F2B632"), green = Color.Hex("#2E8B57");

    private Label score = null!;
    private int hits;

    public static void Register() => Pages.Register(NAME, Build);

    private static Node Build()
    {
        Stage.ClearColor = Color.Hex("#232323");
        var root = new Node(NAME);
        root.Add<Canvas>();
        var page = root.Add<FirstPage>();
        var column = new Node("column", root) { Size = new(277, 600) };

        var field = new Node("field", column) { Size = new(230), Position = new(0, 60) };
        field.Add(new Disc { Color = green });
        new Node("circle", field).Fill(28, 28, 28, 28).Add(new RingSector { Thickness = 1, Color = Color.White.WithAlpha(.5f) });
        new Node("strip", field) { Size = new(20, 62) }.Add(new RoundedBox { Radius = 1, Color = Color.Hex("#D9C48F") });
        new Node("ball", field) { Size = new(9) }.Add(new Disc { Color = Color.Hex("#C8352B") });

        new Node("title", column) { Size = new(277, 40), Position = new(0, 232) }.Add(new Label
        {
            Text = "Kestova Cricket", Size = 30, Bold = true, Align = Align.MiddleCentre, Color = Color.White, TakesTaps = false,
        });
        page.score = new Node("score", column) { Size = new(277, 20), Position = new(0, -86) }.Add(new Label
        {
            Size = 14, Align = Align.MiddleCentre, Color = Color.Grey(190), TakesTaps = false,
        });

        var button = new Node("hit", column) { Size = new(140, 40), Position = new(0, -130) };
        button.Add(new RoundedBox { Radius = 8, Color = gold, TakesTaps = true });
        button.Add(new Button()).OnClick(page.Hit);
        new Node("text", button).Fill().Add(new Label { Text = "Hit the ball", Size = 16, Bold = true, Align = Align.MiddleCentre, Color = Color.Hex("#232323"), TakesTaps = false });
        return root;
    }

    protected override void Created()
    {
        hits = DeviceSettings.GetInt(COUNT);
        AppLife.WentToBackground += Save;
        Show();
        if (Stage.InPlay && !SystemMotion.IsReduced) Bowl();
    }

    protected override void Destroyed() => AppLife.WentToBackground -= Save;

    private void Save() => DeviceSettings.Set(COUNT, hits);

    private void Hit()
    {
        hits++;
        Sound.Play("prefabs/sound/button_click_sound");
        Show();
        var ball = Node.Named("ball")!;
        Tween.KillOf(ball);
        double angle = Chance.Real() * 2 * Math.PI;
        Tween.Move(ball, new Vector2((float)Math.Cos(angle), (float)Math.Sin(angle)) * 108, .7).OnComplete(Bowl);
    }

    private void Bowl()
    {
        if (SystemMotion.IsReduced) return;
        var ball = Node.Named("ball")!;
        ball.Position = new(-2, 70);
        Tween.Move(ball, new(1, -24), 1.1, .6).Ease(Ease.Linear).Loops(int.MaxValue);
    }

    private void Show() => score.Text = hits == 1 ? "1 hit so far" : $"{hits.ToString(CultureInfo.InvariantCulture)} hits so far";
}
