namespace KEL;

/// <summary>Reads anew what the studio knows and allows for one song.</summary>
public static partial class SongStudioRefresh;
