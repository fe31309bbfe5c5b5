namespace KEL.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,
}

/// <summary>Diagnostic lines. Any thread may write; whoever shows or keeps them listens to <see cref="Written"/>.</summary>
public static class Log
{
    public static event Action<LogLevel, string>? Written;

    /// <summary>Off in release builds.</summary>
#if DEBUG
    public static bool On { get; set; } = true;
#else
    public static bool On { get; set; }
#endif

    public static void Info(string line) => Write(LogLevel.Info, line);

    public static void Warn(string line) => Write(LogLevel.Warning, line);

    public static void Error(string line) => Write(LogLevel.Error, line);

    internal static void Reset() => Written = null;

    private static void Write(LogLevel level, string line)
    {
        if (On)
        {
            Written?.Invoke(level, line);
        }
    }
}
