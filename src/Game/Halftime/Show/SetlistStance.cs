namespace KEL;

/// <summary>What a set is mostly made of: hits, deep cuts or new music. Each speaks to other people.</summary>
internal static class SetlistStance
{
    public const string Hits = "BiggestHit", DeepCuts = "DeepCut", NewMusic = "NewMusic", Mixed = "Mixed";

    /// <summary>From this share of the set on.</summary>
    private const float Committed = 0.6f;

    public static string Of(int hits, int deepCuts, int newMusic, int songs)
    {
        bool Leads(int count) => songs > 0 && (float)count / songs >= Committed;
        return Leads(newMusic) ? NewMusic : Leads(hits) ? Hits : Leads(deepCuts) ? DeepCuts : Mixed;
    }

    public static string LabelOf(string? stance) => stance switch
    {
        Hits => "Greatest-hits show",
        DeepCuts => "Deep-cuts show",
        NewMusic => "New-music showcase",
        _ => "Mixed setlist"
    };

    public static (int Reception, int Risk, int Hype) ModifierOf(string? stance) => stance switch
    {
        Hits => (8, -8, 0),
        DeepCuts => (0, -3, 1),
        NewMusic => (-6, 10, 6),
        _ => (2, 0, 2)
    };
}
