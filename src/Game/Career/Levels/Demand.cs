namespace KEL;

/// <summary>What the player does for a demand. Where nothing is named it comes with success.</summary>
public enum Deed
{
    Succeed, GrowStore, SellHoodies, MakeAlbum, MakeDeluxe, ChangeGenre, ChangeLook, WinFollowers, WinFriend, AwaitInvitation, AskGuest,
    WriteForOthers, WriteForActs, EarnByWriting, AttendCamp, MakeSamples, SellSamples, ImproveStudio, GetPlaylisted, WinAward
}

/// <summary>What a stage of a career asks for beside popularity.</summary>
/// <param name="Count">How much of it is done.</param>
public sealed record Demand(string Text, Func<long> Count, long Of = 1)
{
    /// <summary>Something that is done or not.</summary>
    public Demand(string text, Func<bool> isMet) : this(text, () => isMet() ? 1 : 0)
    {
    }

    public Deed Deed { get; init; }

    /// <summary>The least home that will do; empty where none is asked for.</summary>
    public string Home { get; init; } = "";

    /// <summary>What is counted, where the text leaves that open.</summary>
    public string What { get; init; } = "";

    /// <summary>How near the player is, where that takes words.</summary>
    public Func<string>? Standing { get; init; }

    /// <summary>It has to be done at this stage, also by those who did it before.</summary>
    public bool IsAnew { get; init; }

    public bool IsMet() => Count() >= Of;

    /// <summary>As the stage's own page lists it.</summary>
    internal string Line()
    {
        var done = Count();
        if (done >= Of)
            return LevelsManager.Req(true, Text);
        if (Standing is { } standing)
            return Noted($"best so far: {standing()}");
        if (IsAnew)
            return Noted("counts from this stage on");
        return Of == 1 ? LevelsManager.Req(false, Text) : LevelsManager.Req(false, Text, done, Of, What);

        string Noted(string note) => LevelsManager.Req(false, $"{Text} <size=85%>({note})</size>");
    }

    internal DemandNow Look()
    {
        var done = Count();
        return new(this, done, done >= Of ? "" : Progress(done));
    }

    private string Progress(long done)
    {
        if (Standing is { } standing)
            return standing();
        if (IsAnew)
            return "Counts from this stage on";
        return Of == 1 ? "" : $"{LevelsManager.Abbrev(done)} of {LevelsManager.Abbrev(Of)} {What}".TrimEnd();
    }
}

/// <param name="Progress">How far the player is with it, in words; empty for what is met or done at once.</param>
internal sealed record DemandNow(Demand Demand, long Done, string Progress)
{
    public string Text => Demand.Text;
    public Deed Deed => Demand.Deed;
    public string Home => Demand.Home;
    public long Of => Demand.Of;
    public bool IsMet => Done >= Of;

    /// <summary>A home has to be lived in, and paid for, when all else is done.</summary>
    public bool IsHome => Home != "";
}
