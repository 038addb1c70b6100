/*
 * Sorts the exceptions of cloud storage work into routine and unexpected ones and reports them.
 * logFailure asks isRoutine, which judges store errors by isRoutineCode and others by their type.
 * An unexpected error goes to analytics as a handled exception; a routine one becomes a log
 * warning and an analytics error tagged by codeOf.
 */
using System.Globalization;
using System.Net.Sockets;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Tells the everyday troubles of a store, such as a folder that is away, from faults of the game.</summary>
public static class VornCloudStorageQueries
{
    public static bool isRoutineCode(int errorCode) => errorCode is CloudStoreException.Cancelled or CloudStoreException.RetryLimitExceeded or CloudStoreException.Unknown
        or CloudStoreException.Unfit or CloudStoreException.Forbidden;

    /// <summary>
    /// An aggregate is routine only if it holds at least one error and all of its flattened errors
    /// are routine: an IOException beside a NullReferenceException makes the whole unexpected. Null
    /// gives false.
    /// </summary>
    public static bool isRoutine(Exception? error) => error switch
    {
        AggregateException all => all.Flatten().InnerExceptions is { Count: > 0 } inner && inner.All(isRoutine),
        CloudStoreException store => isRoutineCode(store.Code),
        HttpRequestException or IOException or UnauthorizedAccessException or TimeoutException or OperationCanceledException or SocketException => true,
        _ => false,
    };

    /// <summary>
    /// Of an aggregate only the first flattened error is named, and an empty one gives "none".
    /// Store codes without a word of their own appear as digits.
    /// </summary>
    public static string codeOf(Exception? error) => error switch
    {
        null => "none",
        AggregateException all => codeOf(all.Flatten().InnerExceptions.FirstOrDefault()),
        CloudStoreException { Code: CloudStoreException.Cancelled } => "cancelled",
        CloudStoreException { Code: CloudStoreException.RetryLimitExceeded } => "retry_limit",
        CloudStoreException { Code: CloudStoreException.Unknown } => "unknown",
        CloudStoreException store => store.Code.ToString(CultureInfo.InvariantCulture),
        _ => error.GetType().Name,
    };

    public static void logFailure(Exception? error, string what)
    {
        if (error == null) return;
        if (!isRoutine(error))
        {
            VornAnalytics.logHandledException(error);
            return;
        }
        Log.Warning($"Cloud {what} failed, an everyday failure: {error.Message}");
        VornAnalytics.logError(LogKeys.ERROR_CLOUD_TRANSFER, what, codeOf(error));
    }
}
