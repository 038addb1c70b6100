using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>
/// The frames of the stadium page on the lowest and the highest ground, drawn in memory, while the ground is dragged,
/// zoomed, built and tended. Run with "stadium"; limit 8 ms a frame at 450 x 800 pixels and 16 ms at 1000 x 1800, 200 ms
/// until the page stands, 400 ms until the next level is seen.
/// </summary>
public static class StadiumBench
{
    private const int MOST = 400;

    public static void Run()
    {
        foreach (int height in new[] { 800, 1800 })
            foreach (int level in new[] { 1, 9 })
                Measure(height, level);
    }

    private static void Measure(int height, int level)
    {
        using var host = new HeadlessHost(337.5f, height / 600f);
        GameStart.Register();
        var game = Careers.Begin();
        game.scenesOverlayShownFor.Add(Scene.STADIUM.name);
        (game.stadium.level, game.bank.balance) = (level, 100_000_000);
        string what = $"{height} px, level {level}: ";

        StadiumCameraView view = null!;
        for (int visit = 1; visit <= 2; visit++)
        {
            LevelArt.ReleaseUnusedSince(double.PositiveInfinity);
            Time(what + $"visit {visit}", () =>
            {
                host.Open(Scene.STADIUM.name);
                view = Pages.Root!.Find<StadiumCameraView>()!;
            });
            host.Run(1);
        }
        Frames("people at work", _ => { });
        Frames("dragged", i => view.Gesture(default, new(i / 30 % 2 == 0 ? 3 : -3, i / 30 % 2 == 0 ? 1 : -1), 1));
        Frames("zoomed", i => view.ZoomBy(i / 40 % 2 == 0 ? 1.03f : 1 / 1.03f));
        view.ResetView();
        Time(what + "next level", () => Press("Preview stadium upgrade"));
        host.Run(2);
        Press("Confirm upgrade");
        Frames("builders", _ => { });

        void Press(string name) => Pages.Root!.Named(name)!.Get<Button>()!.Press();

        void Time(string name, Action act)
        {
            long start = System.Diagnostics.Stopwatch.GetTimestamp();
            act();
            do host.Frame(); while (view.IsLoading);
            Console.WriteLine($"{name}: {System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms");
        }

        void Frames(string name, Action<int> act)
        {
            var frames = new FrameTimes(MOST);
            for (int i = 0; i < MOST; i++) { act(i); frames.Frame(host); }
            frames.Print(what + name);
        }
    }
}
