namespace Kestova.Engine;

public enum LogKind { Info, Warning, Error, Exception }

public readonly record struct LogLine(LogKind Kind, string Text, string Stack);

/// <summary>The game's log. Anything may write to it from any thread.</summary>
public static class Log
{
    private static readonly Lock gate = new();
    private static Action<LogLine>? listeners;

    /// <summary>Called for every line, on the thread that wrote it.</summary>
    public static event Action<LogLine> Written
    {
        add { lock (gate) listeners += value; }
        remove { lock (gate) listeners -= value; }
    }

    public static void Info(string text) => Write(new LogLine(LogKind.Info, text, ""));

    public static void Warning(string text) => Write(new LogLine(LogKind.Warning, text, ""));

    public static void Error(string text) => Write(new LogLine(LogKind.Error, text, Environment.StackTrace));

    /// <summary>An error that was caught and lived with; <paramref name="where"/> names its origin.</summary>
    public static void Exception(Exception error, string where = "") =>
        Write(new LogLine(LogKind.Exception, where.Length == 0 ? error.Message : $"{where}: {error.Message}", error.ToString()));

    private static void Write(LogLine line)
    {
        Action<LogLine>? all;
        lock (gate) all = listeners;
        all?.Invoke(line);
    }
}
