namespace KEL;

/// <summary>By how many places a chart entry moved in a week.</summary>
/// <param name="Before">0 for a new entry.</param>
public sealed record RankMove(int Now, int Before)
{
    public bool IsNew => Before == 0;
    public bool Rises => !IsNew && Now < Before;
    public bool Falls => !IsNew && Now > Before;

    public override string ToString() => IsNew ? "NEW" : Rises ? $"▲ {Before - Now}" : Falls ? $"▼ {Now - Before}" : "━";
}
