namespace KEL;

public static partial class Awards
{
    /// <summary>A show's nomination day. The text tells of it, and is empty when nobody is nominated.</summary>
    [Later] public static string getNominees(Awardshows aData) => "";
}
