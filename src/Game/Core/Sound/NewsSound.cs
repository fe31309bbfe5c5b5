namespace KEL;

/// <summary>What is heard with a piece of news. Of several at once it is the last one here.</summary>
public enum NewsSound
{
    None,

    /// <summary>A record enters a top ten.</summary>
    Rise,
    Certificate,
    ShortCheer,
    BigCheer,

    /// <summary>One of the worst moments.</summary>
    Loss,

    /// <summary>One of the best.</summary>
    Triumph
}
