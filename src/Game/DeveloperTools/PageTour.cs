using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Takes a picture of every page, popup and state, and puts all of them onto one sheet: the whole game at a glance.
/// Who logged an error on the way has a red name there.
/// </summary>
public sealed class PageTour : IDisposable
{
    public const string SHEET = "all.png";
    private const int Columns = 12, Cell = 225, Title = 22, Gap = 6;

    private readonly string folder;
    private readonly HeadlessHost host;
    private readonly List<(string Name, byte[] Png, bool Bad)> shots = [];
    private int errors, errorsBefore;

    public PageTour(string folder, float width, float scale)
    {
        this.folder = Directory.CreateDirectory(folder).FullName;
        Log.Written += Count;
        host = Relaunch.Open(width, scale: scale);
        host.WaitsForWorkers = true;
    }

    /// <summary>Words that lie over others or leave the window, each with its page.</summary>
    public List<string> Clashes { get; } = [];

    /// <summary>How many pictures were taken, and of how many an error was logged.</summary>
    public (int Shots, int Bad) Run()
    {
        PlayedCareers.Open("mid-season");
        foreach (string page in Pages.Names.Order().ToArray()) Visit(page, page);
        foreach (string state in PlayedCareers.States)
        {
            GameStart.StartOver();
            PlayedCareers.Open(state);
            Visit($"{state} - {PageVisits.WhereTheGameIs}", PageVisits.WhereTheGameIs.name);
        }
        GameStart.StartOver();
        PlayedCareers.Open("mid-season");
        foreach (var (name, open) in GalleryExhibits.Popups)
        {
            PageVisits.Open(Scene.GALLERY.name);
            host.Run(.2);
            open();
            host.Run(1.6);
            Shoot("popup " + name);
        }
        WriteSheet();
        return (shots.Count, shots.Count(shot => shot.Bad));
    }

    private void Visit(string name, string page)
    {
        PageVisits.Open(page);
        host.Run(3);
        Shoot(name);
    }

    private void Shoot(string name)
    {
        foreach (string clash in WordClashes.Now()) Clashes.Add($"{name}: {clash}");
        byte[] png = host.Png();
        File.WriteAllBytes(Path.Combine(folder, name + ".png"), png);
        shots.Add((name, png, errors > errorsBefore));
        errorsBefore = errors;
    }

    /// <summary>The sheet is a page as well, as large as it needs to be.</summary>
    private void WriteSheet()
    {
        int height = (int)(Cell * Stage.AreaSize.Y / Stage.AreaSize.X), rows = (shots.Count + Columns - 1) / Columns;
        host.Dispose();
        Vector2 size = new(Columns * (Cell + Gap), rows * (height + Title + Gap));
        using var paper = new HeadlessHost(size.X, 1, size.Y);
        var root = new Node("sheet");
        root.Add(new Canvas { ReferenceSize = size });
        for (int i = 0; i < shots.Count; i++)
        {
            float x = i % Columns * (Cell + Gap), y = i / Columns * (height + Title + Gap);
            new Node("name", root).Place(x + 2, y, Cell, Title).Add(new Label { Text = shots[i].Name, Size = 14, Color = shots[i].Bad ? new(1, .4f, .35f) : Color.White, Align = Align.MiddleLeft });
            new Node("picture", root).Place(x, y + Title, Cell, height).Add(new Image { Sprite = new Sprite(Texture.FromFile(shots[i].Png)!) });
        }
        Stage.AddRoot(root);
        paper.Frame();
        File.WriteAllBytes(Path.Combine(folder, SHEET), paper.Png());
    }

    private void Count(LogLine line) { if (line.Kind is LogKind.Error or LogKind.Exception) Interlocked.Increment(ref errors); }

    public void Dispose()
    {
        Log.Written -= Count;
        host.Dispose();
    }
}
