namespace KEL;

/// <summary>A text file in the player's folder that outlives the run.</summary>
public static class FileLogger
{
    private static readonly string logFilePath = Path.Combine(Folders.Data, "testLog.txt");

    public static void Log(string message) => File.AppendAllText(logFilePath, message + Environment.NewLine);

    public static void ClearLog() => File.Delete(logFilePath);
}
