using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// Objects by path, such as "saves/ada/savedGames.json". Each content has a generation of its own, which is another text.
/// Failures are <see cref="CloudStoreException"/>s.
/// </summary>
public interface ICloudFileStore
{
    /// <param name="over">The generation that it may replace, or "" where nothing may lie; none for whatever is there.</param>
    /// <param name="progress">Bytes done and bytes in all.</param>
    Task<string> Upload(string path, byte[] bytes, string? over = null, Action<long, long>? progress = null);

    Task<string> Generation(string path);

    /// <param name="limit">Bytes; a larger object is unfit.</param>
    Task<(byte[] Bytes, string Generation)> Download(string path, long limit, Action<long, long>? progress = null);

    /// <summary>Deletes one object, and folders that are empty then. Nothing there is fine.</summary>
    /// <param name="over">As for an upload.</param>
    Task Delete(string path, string? over = null);
}

public sealed class CloudStoreException(int code, string message, Exception? inner = null) : Exception(message, inner)
{
    public const int ObjectNotFound = -13010, Cancelled = -13040, RetryLimitExceeded = -13030, Unknown = -13000;

    /// <summary>Another object has come into the place of the one that was to be replaced.</summary>
    public const int Overtaken = -13050;

    /// <summary>What lies there is nothing that was uploaded, such as a link or a file without an end. It has a generation, and can be replaced.</summary>
    public const int Unfit = -13060;

    /// <summary>The player may not read or write there.</summary>
    public const int Forbidden = -13021;

    public int Code => code;
}

public static class CloudFileStore
{
    /// <summary>The device setting that names the folder of the cloud store. Without it there is no cloud.</summary>
    public const string FolderSetting = "cloud_folder";

    /// <summary>What the game makes in that folder.</summary>
    public const string SAVES = "saves";

    /// <summary>A save is a few megabytes; nothing larger is ours.</summary>
    public const long MostBytes = 64L << 20;

    /// <summary>How long anything in the cloud may take.</summary>
    public static TimeSpan StorageRetryTime { get; set; } = TimeSpan.FromSeconds(30);

    public static bool IsAvailable => DeviceSettings.GetText(FolderSetting).Length > 0;

    public static ICloudFileStore Current => IsAvailable
        ? new FolderCloudStore(DeviceSettings.GetText(FolderSetting))
        : throw new CloudStoreException(CloudStoreException.Unknown, "Cloud backup is not available: no folder is set for it.");

    /// <summary>Whoever chose a folder is signed in, under the name of a setting or a common one. None without a folder.</summary>
    public static string? UserId => !IsAvailable || DeviceQAFixtureRuntime.Active ? null : DeviceSettings.GetText("cloud_user") is { Length: > 0 } name ? name : "player";

    /// <summary>The signed-in user's own folder. An id that is no plain name would reach into somebody else's.</summary>
    public static string UserFolder => UserId is { } id && IsPlainName(id)
        ? $"{SAVES}/{id}"
        : throw new CloudStoreException(CloudStoreException.Unknown, "Cloud backup needs a signed-in user.");

    public static bool IsPlainName(string segment) =>
        segment.Length is > 0 and <= 200 && segment.All(c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_' or '.' or '@') && segment.Trim('.').Length > 0;

    public static bool isObjectNotFound(Exception? error) => error switch
    {
        AggregateException all => all.Flatten().InnerExceptions.Any(isObjectNotFound),
        CloudStoreException store => store.Code == CloudStoreException.ObjectNotFound,
        _ => false,
    };
}
