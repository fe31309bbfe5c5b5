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

    public static event Action<Exception>? Failed;

    /// <summary>Off in release builds.</summary>
#if DEBUG
    public static bool On { get; set; } = true;
#else
    public static bool On { get; set; }
#endif

    public static void Info(string line) => Write(LogLevel.Info, line);

    public static void Warn(string line) => Write(LogLevel.Warning, line);

    public static void Error(string line) => Write(LogLevel.Error, line);

    /// <summary>Tells of an exception that is a fault of the game, whoever caught it. Other than the lines it is also told where the log is off.</summary>
    public static void Fault(string what, Exception error)
    {
        Error($"{what}: {error}");
        Failed?.Invoke(error);
    }

    internal static void Reset() => (Written, Failed) = (null, null);

    private static void Write(LogLevel level, string line)
    {
        if (On)
        {
            Written?.Invoke(level, line);
        }
    }
}
