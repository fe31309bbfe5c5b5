namespace KEL;

/// <summary>The log is for development: a release build is silent.</summary>
public static class ProductionLoggingBootstrap
{
    public static void ConfigureEngineLogging() => Log.On = false;
}
