namespace KEL;

/// <summary>What the player does with songs, releases and people.</summary>
public static partial class PlayerActions
{
    [Later] public static int AddSong() => 0;
    [Later] public static void ReceiveGift(string gift) { }
}
