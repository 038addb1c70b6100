using System.Text;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// What the storages of the career and of the device profile share: the file under its old name, read
/// while no newer one exists, and its way to the cloud and back. The file holds the same text as the
/// newer one and is read by the same reader.
/// </summary>
public abstract class AppStateDefinition<T> where T : class
{
    /// <summary>What was last loaded or restored.</summary>
    public T? entity;

    public abstract Task<T> getEntityAsync();
    protected abstract string getLocalDiskFileName();
    protected abstract string getUploadedFileName();
    protected abstract string Encode(T entity);
    /// <summary>None for a text that holds nothing.</summary>
    protected abstract T? Decode(string text);

    protected string getUploadStoragePath() => CloudFileStore.UserFolder;

    protected virtual bool isRestorable(T? restored) => restored != null;

    public string getStoragePathInternal() => Path.Combine(GameManager.persistentPath, getLocalDiskFileName());

    public virtual void tryLoadingEntity()
    {
        string path = getStoragePathInternal();
        try
        {
            if (!Files.Exists(path)) return;
            string text = Files.ReadText(path, CloudFileStore.MostBytes);
            if (text.Length > 0) entity = Decode(text) ?? throw new FormatException($"{getLocalDiskFileName()} holds nothing");
            else VornAnalytics.logError(LogKeys.ERROR_BINARY_LOAD, getLocalDiskFileName());
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            VornAnalytics.logError(LogKeys.ERROR_BINARY_LOAD, getLocalDiskFileName());
            entity = null;
        }
    }

    public Task<T?> getByForceLoadingEntityAsync() => Task.Run(() =>
    {
        tryLoadingEntity();
        return entity;
    });

    /// <summary>Writes the file under its old name. False, with the old file in place, when that fails.</summary>
    public virtual Task<bool> saveEntityAsync()
    {
        string path = getStoragePathInternal();
        return Task.Run(() =>
        {
            try
            {
                JsonSaveExporter.WriteAtomic(path, Encode(entity ?? throw new InvalidOperationException("There is nothing to save.")));
                return true;
            }
            catch (Exception error)
            {
                Log.Error("Error saving game. Abort.");
                VornAnalytics.logHandledException(error);
                return false;
            }
        });
    }

    public virtual async Task uploadEntity(bool isUserInitiated, Action<long, long>? uploadStateHandler, Action? onCompleteHandler, Action? onErrorHandler)
    {
        string name = getUploadedFileName(), path = getStoragePathInternal();
        if (CloudBackups.Answer?.WritesBlocked($"cloud file store upload {name}") == true)
        {
            (isUserInitiated ? onErrorHandler : onCompleteHandler)?.Invoke();
            return;
        }
        if (!Files.Exists(path))
        {
            Log.Info($"File does not exist {getLocalDiskFileName()}");
            onCompleteHandler?.Invoke();
            return;
        }
        if (await Upload(name, await Task.Run(() => Files.Read(path, CloudFileStore.MostBytes)), isUserInitiated, uploadStateHandler) == null) onErrorHandler?.Invoke();
        else onCompleteHandler?.Invoke();
    }

    /// <summary>Puts one object into the user's folder and returns its generation; none when that fails.</summary>
    /// <param name="over">The generation that it may replace. Who names one hears by an exception that another lies there, or that he may not write there.</param>
    protected async Task<string?> Upload(string name, byte[] bytes, bool isUserInitiated, Action<long, long>? progress, ICloudFileStore? store = null, string? over = null)
    {
        try
        {
            string stored = await (store ?? CloudFileStore.Current).Upload($"{getUploadStoragePath()}/{name}", bytes, over, progress);
            Log.Info($"Vorn: Finished uploading... md5 hash = {stored}");
            VornAnalytics.logEvent(LogKeys.EVENT_SAVE_FILE_UPLOAD, name, isUserInitiated ? "user_initiated" : "automatic");
            return stored;
        }
        catch (Exception error) when (over == null || error is not CloudStoreException { Code: CloudStoreException.Overtaken or CloudStoreException.Forbidden })
        {
            Log.Warning($"Uploading file failed {name}");
            CloudBackups.Failed(error, $"{name} upload");
            return null;
        }
    }

    public virtual async Task downloadEntityAndParse(Action<long, long>? downloadStateHandler, Action<T>? onCompleteHandler, Action? onErrorHandler)
    {
        string name = getUploadedFileName();
        byte[] bytes;
        try
        {
            (bytes, _) = await CloudFileStore.Current.Download($"{getUploadStoragePath()}/{name}", CloudFileStore.MostBytes, downloadStateHandler);
        }
        catch (Exception error)
        {
            if (CloudFileStore.isObjectNotFound(error))
            {
                Log.Info($"No cloud object to download for {name}");
                VornAnalytics.logEvent(LogKeys.EVENT_RESTORE_NO_BACKUP, name);
            }
            else
            {
                Log.Warning($"Oh no. Someting failed when trying to download {name}");
                CloudBackups.Failed(error, $"{name} download");
            }
            onErrorHandler?.Invoke();
            return;
        }
        if (await restoreDownloadedBytes(bytes) is { } restored) onCompleteHandler?.Invoke(restored);
        else onErrorHandler?.Invoke();
    }

    /// <summary>Puts a downloaded file in place. None, with the old file as it was, when it doesn't load.</summary>
    public async Task<T?> restoreDownloadedBytes(byte[] data)
    {
        string name = getUploadedFileName(), path = getStoragePathInternal();
        try
        {
            if (!isRestorable(await Task.Run(() => parseLegacyBytes(data))))
            {
                Log.Warning($"Downloaded {name} did not deserialize — the local file is untouched.");
                return null;
            }
            using var old = new SetAside(path);
            JsonSaveExporter.WriteAtomic(path, data);
            entity = null;
            if (await getByForceLoadingEntityAsync() is { } loaded)
            {
                old.Forget();
                return loaded;
            }
            Log.Warning($"Downloaded {name} did not deserialize — treating the restore as failed.");
        }
        catch (Exception error)
        {
            Log.Warning($"Oh no. Someting failed when trying to parse downloaded {name}");
            VornAnalytics.logHandledException(error);
        }
        return null;
    }

    public T? parseLegacyBytes(byte[]? data)
    {
        if (data is not { Length: > 0 }) return null;
        try
        {
            return Decode(Encoding.UTF8.GetString(data));
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            return null;
        }
    }
}
