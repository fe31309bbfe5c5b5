namespace KEL;

/// <summary>What the player does with songs, releases and people.</summary>
public static partial class PlayerActions
{
}
