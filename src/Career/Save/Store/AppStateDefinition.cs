using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// What the storages of the career and of the device profile share: the file under its old name, read while no newer one
/// exists. It holds the same text as the newer one and is read by the same reader.
/// </summary>
public abstract class AppStateDefinition<T> where T : class
{
    /// <summary>What was last loaded or restored.</summary>
    public T? entity;

    public abstract Task<T> getEntityAsync();
    protected abstract string getLocalDiskFileName();
    protected abstract string Encode(T entity);
    /// <summary>None for a text that holds nothing.</summary>
    protected abstract T? Decode(string text);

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
}
