using System.Runtime.CompilerServices;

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

    /// <summary>The file whose line is being told.</summary>
    [field: ThreadStatic]
    public static string Writer { get; private set; } = "";

    /// <summary>Off in release builds.</summary>
#if DEBUG
    public static bool On { get; set; } = true;
#else
    public static bool On { get; set; }
#endif

    public static void Info(string line, [CallerFilePath] string file = "") => Write(LogLevel.Info, line, file);

    public static void Warn(string line, [CallerFilePath] string file = "") => Write(LogLevel.Warning, line, file);

    public static void Error(string line, [CallerFilePath] string file = "") => Write(LogLevel.Error, line, file);

    /// <summary>Tells of an exception that is a fault of the game, whoever caught it. Other than the lines it is also told where the log is off.</summary>
    public static void Fault(string what, Exception error, [CallerFilePath] string file = "")
    {
        Error($"{what}: {error}", file);
        Failed?.Invoke(error);
    }

    internal static void Reset() => (Written, Failed) = (null, null);

    private static void Write(LogLevel level, string line, string file)
    {
        if (!On)
            return;
        Writer = Path.GetFileNameWithoutExtension(file);
        Written?.Invoke(level, line);
    }
}
