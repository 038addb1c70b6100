using Kestova.Engine;

namespace Kestova.Career;

/// <summary>A cloud store over a folder, which may itself be kept in step between devices.</summary>
public sealed class FolderCloudStore(string root) : ICloudFileStore
{
    private const int Piece = 1 << 18;

    /// <summary>What is being uploaded ends in it until it is whole.</summary>
    public const string PART = ".part";

    /// <summary>Told of each file by the worker that is about to touch it. Tests play a disk there that never answers, or that is full.</summary>
    public static Action<string>? Reaching { get; set; }

    /// <summary>What a folder has never answered. Until it does, nothing more is asked of it: each question would hold another worker.</summary>
    private static (string Folder, Task Work) unanswered = ("", Task.CompletedTask);

    public Task<string> Upload(string path, byte[] bytes, string? over = null, Action<long, long>? progress = null) => Reporting(progress, report =>
    {
        string file = FileOf(path), beside = Reach(BesideOf(file));
        // A sync program may run as another user, and on his other computer the player may be one.
        Files.MakeFolder(Path.GetDirectoryName(file)!, toShow: true);
        Files.RemoveRemains(beside);
        try
        {
            using (var target = Files.Create(beside, toShow: true))
            {
                for (int done = 0; done < bytes.Length; report(done, bytes.Length))
                {
                    int length = Math.Min(Piece, bytes.Length - done);
                    target.Write(bytes, done, length);
                    done += length;
                }
                target.Flush(flushToDisk: true);
            }
            report(bytes.Length, bytes.Length);
            LookAgain(file, over);
            Files.Replace(beside, file);
        }
        catch
        {
            Files.RemoveRemains(beside);
            throw;
        }
        // Not what lies there now: a sync program may have put another computer's in its place already.
        return GenerationOf(bytes);
    });

    public Task<string> Generation(string path) => Reporting(null, _ => GenerationOf(Reach(FileOf(path))));

    public Task<(byte[] Bytes, string Generation)> Download(string path, long limit, Action<long, long>? progress = null) => Reporting(progress, report =>
    {
        string file = Reach(FileOf(path));
        using var source = IsLink(file) ? throw new InvalidDataException($"{path} is a link.") : Files.OpenToRead(file, limit);
        var bytes = new byte[source.Length - source.Position];
        for (int done = 0; done < bytes.Length; report(done, bytes.Length))
        {
            int length = Math.Min(Piece, bytes.Length - done);
            source.ReadExactly(bytes, done, length);
            done += length;
        }
        return (bytes, GenerationOf(bytes));
    });

    public Task Delete(string path, string? over = null) => Reporting(null, _ =>
    {
        string file = Reach(FileOf(path)), folder = Path.GetDirectoryName(file)!;
        if (!Files.FolderExists(folder)) return false;
        LookAgain(file, over);
        Files.Remove(file);
        Files.RemoveRemains(BesideOf(file));
        try
        {
            for (int below = path.Count(letter => letter == '/'); below > 0; below--, folder = Path.GetDirectoryName(folder)!) Files.RemoveEmptyFolder(folder);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { } // Others keep something in it.
        return true;
    });

    /// <summary>Where a file is written before it is whole: no other device uses the name. What lies there already was left when an upload was cut off.</summary>
    private static string BesideOf(string file) => $"{file}.{DeviceFacts.InstallationId}{PART}";

    /// <summary>A sync program may have brought another computer's while this one was busy.</summary>
    private static void LookAgain(string file, string? over)
    {
        if (over != null && over != (Files.Exists(file) ? GenerationOf(file) : "")) throw new CloudStoreException(CloudStoreException.Overtaken, "Another object has come into its place.");
    }

    /// <summary>
    /// Works on a worker and reports on the caller's thread. A network disk that is gone may never answer: nobody
    /// waits for it then, and what it still does ends at its next report.
    /// </summary>
    private async Task<T> Reporting<T>(Action<long, long>? progress, Func<Action<long, long>, T> work)
    {
        IProgress<(long, long)>? reports = progress == null ? null : new Progress<(long Done, long Total)>(p => progress(p.Done, p.Total));
        if (unanswered is { Work.IsCompleted: false } && unanswered.Folder == root) throw new CloudStoreException(CloudStoreException.RetryLimitExceeded, "The cloud's folder still doesn't answer.");
        using var patience = new CancellationTokenSource(CloudFileStore.StorageRetryTime);
        var over = patience.Token;
        var answer = Task.Run(() => work((done, total) =>
        {
            over.ThrowIfCancellationRequested();
            patience.CancelAfter(CloudFileStore.StorageRetryTime);
            reports?.Report((done, total));
        }));
        try { return await answer.WaitAsync(over); }
        catch (OperationCanceledException error)
        {
            unanswered = (root, answer);
            throw new CloudStoreException(CloudStoreException.RetryLimitExceeded, "The cloud's folder doesn't answer.", error);
        }
        catch (Exception error) when (error is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new CloudStoreException(CloudStoreException.ObjectNotFound, "There is no such object in the cloud.", error);
        }
        catch (InvalidDataException error) { throw new CloudStoreException(CloudStoreException.Unfit, error.Message, error); }
        catch (UnauthorizedAccessException error) { throw new CloudStoreException(CloudStoreException.Forbidden, "The cloud's folder is shut for this user.", error); }
    }

    /// <summary>A folder that was moved, or whose disk is away, must not seem to hold what is put there or to hold nothing.</summary>
    private string Reach(string file)
    {
        Reaching?.Invoke(file);
        return Files.FolderExists(root) ? file : throw new CloudStoreException(CloudStoreException.Unknown, "The cloud's folder isn't there.");
    }

    /// <summary>Whoever may write in a shared folder could lay links there to the player's other files, so none is followed.</summary>
    private string FileOf(string path)
    {
        string file = root;
        foreach (string segment in path.Split('/'))
        {
            if (!CloudFileStore.IsPlainName(segment)) throw new CloudStoreException(CloudStoreException.Unknown, "A cloud path may hold plain names only.");
            if (file != root && IsLink(file)) throw new CloudStoreException(CloudStoreException.Unknown, $"{file} leads elsewhere.");
            file = Path.Combine(file, segment);
        }
        return file;
    }

    private static bool IsLink(string path) => Files.BehindLinks(path) != path;

    private static string GenerationOf(string file)
    {
        if (IsLink(file)) return "a link";
        try
        {
            using var bytes = Files.ReadInPassing(file, CloudFileStore.MostBytes);
            return GenerationOf(bytes.Span);
        }
        catch (InvalidDataException) { return $"{Files.LengthOf(file)} bytes"; }
    }

    /// <summary>Its time is no part of it: sync programs and memory sticks round it.</summary>
    private static string GenerationOf(ReadOnlySpan<byte> bytes) => Convert.ToHexStringLower(Digest.Md5(bytes));
}
