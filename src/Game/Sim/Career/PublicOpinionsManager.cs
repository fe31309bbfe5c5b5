namespace KEL;

/// <summary>What the public thinks of the player.</summary>
public static partial class PublicOpinionsManager
{
    public static OpinionData opinionData { get; set; } = new();
}
