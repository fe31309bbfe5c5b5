namespace KEL;

/// <summary>Sends what happens in a career to the backend, which counts it for its challenges.</summary>
public static class AnalyticsService
{
    [Later] public static void Track(string eventName, object context, string idempotencyKey) { }
}
