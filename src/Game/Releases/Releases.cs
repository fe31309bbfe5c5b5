namespace KEL;

/// <summary>Release day and the weekly market.</summary>
public static partial class Releases
{
}
