using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// Keeps a copy of a file while something else is tried in its place. Unless the attempt is said to have
/// worked, the file is put back as it was, a missing one as missing.
/// </summary>
internal sealed class SetAside : IDisposable
{
    private readonly string path, copy;
    private readonly bool existed;
    private bool settled;

    public SetAside(string path)
    {
        (this.path, copy, existed) = (path, path + ".before_restore", File.Exists(path));
        if (existed) Files.Copy(path, copy);
    }

    /// <summary>The new file stays.</summary>
    public void Forget()
    {
        settled = true;
        try
        {
            File.Delete(copy);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A copy left behind does no harm: nothing reads it.
            VornAnalytics.logHandledException(error);
        }
    }

    public void Dispose()
    {
        if (settled) return;
        settled = true;
        try
        {
            if (existed) Files.Replace(copy, path);
            else File.Delete(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            VornAnalytics.logHandledException(error);
        }
    }
}
