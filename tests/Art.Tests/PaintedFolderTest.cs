namespace Kestova.Art.Tests;

/// <summary>The build trusts the painted files: whatever happened to them, the next one makes them whole.</summary>
public sealed class PaintedFolderTest : IDisposable
{
    private readonly string folder = Path.Combine(Directory.CreateTempSubdirectory().FullName, "art");
    private const string BRUSH = "src/Art/Brush.cs", PALETTE = "src/Art/Palette.cs";

    private readonly List<string> made = [], told = [];
    private bool fails;

    public void Dispose() => Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);

    private string At(string file) => Path.Combine(folder, file);

    private Family One(string name, params string[] sources) => new(name, sources, output =>
    {
        lock (made) made.Add(name);
        output.Text($"{name}/first", name);
        if (fails) throw new IOException("The disk is full.");
        output.Text($"{name}/second", name);
    });

    private string Refresh(Family[] families, params string[] names)
    {
        made.Clear();
        told.Clear();
        using (var painted = new PaintedFolder(folder) { Tells = text => { lock (told) told.Add(text); } }) painted.Refresh(families, names);
        return string.Join(' ', made.Order());
    }

    [Fact]
    public void Only_what_is_missing_or_damaged_is_made_anew()
    {
        Family[] families = [One("a", BRUSH), One("b", BRUSH, PALETTE)];
        Assert.Equal("a b", Refresh(families));
        Assert.Equal("", Refresh(families));
        File.Delete(At("a/second.json"));
        Assert.Equal("a", Refresh(families));
        File.WriteAllText(At("b/first.json"), "");
        Assert.Equal("b", Refresh(families));
        Assert.Equal("b", File.ReadAllText(At("b/first.json")));
        Assert.Equal("a", Refresh([One("a", PALETTE), One("b", BRUSH, PALETTE)]));
    }

    [Fact]
    public void Whoever_waits_for_a_ground_hears_how_far_it_is()
    {
        Family large = One("a", BRUSH) with { IsLarge = true }, small = One("b", BRUSH, PALETTE);
        foreach (var grounds in new[] { large, large with { Sources = [PALETTE] } })
        {
            Refresh([grounds, small]);
            Assert.StartsWith($"{made.Count} of {made.Count}", told[^1]);
        }
        Assert.Equal("b", Refresh([large with { Sources = [PALETTE] }, small with { Sources = [BRUSH] }]));
        Assert.Empty(told);
    }

    [Fact]
    public void A_family_that_was_broken_off_is_made_anew()
    {
        Family[] families = [One("a"), One("b")];
        fails = true;
        Assert.ThrowsAny<Exception>(() => Refresh(families, "a"));
        fails = false;
        Assert.Equal("a b", Refresh(families));
        Assert.True(File.Exists(At("a/second.json")));
    }

    [Fact]
    public void Nothing_stays_that_no_family_makes()
    {
        Refresh([One("a", BRUSH, PALETTE), One("b", BRUSH)]);
        File.WriteAllText(At("stray.png"), "");
        // Who asks for one family leaves the others alone.
        Assert.Equal("", Refresh([One("a", BRUSH, PALETTE), One("b", PALETTE)], "a"));
        Assert.True(File.Exists(At("b/first.json")) && !File.Exists(At("stray.png")));
        Refresh([One("a")]);
        Assert.False(File.Exists(At("b/first.json")));
    }

    [Fact]
    public async Task A_second_build_waits_for_the_first()
    {
        Task second;
        using (new PaintedFolder(folder))
        {
            second = Task.Run(() => new PaintedFolder(folder).Dispose());
            await Assert.ThrowsAsync<TimeoutException>(() => second.WaitAsync(TimeSpan.FromSeconds(.3)));
        }
        await second.WaitAsync(TimeSpan.FromSeconds(20));
    }

    [Fact]
    public void A_folder_of_other_things_is_left_alone()
    {
        Directory.CreateDirectory(folder);
        File.WriteAllText(At("novel.txt"), "Chapter one");
        Assert.Throws<IOException>(() => new PaintedFolder(folder));
        Assert.Equal("Chapter one", File.ReadAllText(At("novel.txt")));
    }

    [Fact]
    public void What_a_link_leads_to_is_left_alone()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        Refresh([One("a", BRUSH)]);
        var (theirs, photos) = (Path.Combine(folder, "../theirs"), Path.Combine(folder, "../theirs/photos"));
        Directory.CreateDirectory(photos);
        foreach (string file in new[] { theirs + "/first.json", photos + "/holiday.png" }) File.WriteAllText(file, "theirs");
        Directory.Delete(At("a"), recursive: true);
        Directory.CreateSymbolicLink(At("a"), Path.GetFullPath(theirs));
        Directory.CreateSymbolicLink(At("photos"), Path.GetFullPath(photos));
        Refresh([One("a", BRUSH)]);
        Assert.All(Directory.GetFiles(theirs, "*", SearchOption.AllDirectories), file => Assert.Equal("theirs", File.ReadAllText(file)));
        Assert.Equal((2, "a", false), (Directory.GetFiles(theirs, "*", SearchOption.AllDirectories).Length, File.ReadAllText(At("a/first.json")), Path.Exists(At("photos"))));
    }

    [Fact]
    public void What_an_earlier_build_painted_is_taken_over()
    {
        Directory.CreateDirectory(folder);
        // All that builds before the notes left as their mark.
        foreach (string file in new[] { "painted", "old.png" }) File.WriteAllText(At(file), "");
        Assert.Equal("a", Refresh([One("a", BRUSH)]));
        Assert.False(File.Exists(At("old.png")));
    }

    [Fact]
    public void Sources_that_are_not_there_are_told() => Assert.Throws<FileNotFoundException>(() => Family.KeysOf([One("a", "src/Art/Nothing.cs")]));
}
