/// <summary>A test with a folder of its own, which goes with it.</summary>
public abstract class FolderTest : IDisposable
{
    protected readonly string folder = Directory.CreateTempSubdirectory("kestova-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>A path in it, where a file with this text lies then, if there is any.</summary>
    protected string At(string name, string? text = null)
    {
        string path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        if (text != null) File.WriteAllText(path, text);
        return path;
    }
}
