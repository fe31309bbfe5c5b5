namespace KEL;

/// <summary>By how many places a chart entry moved in a week.</summary>
/// <param name="Before">0 for an entry that is new, or has come back.</param>
/// <param name="Weeks">Spent on the chart so far.</param>
public sealed record RankMove(int Now, int Before, int Weeks = 1)
{
    public bool IsNew => Before == 0;
    public bool Rises => !IsNew && Now < Before;
    public bool Falls => !IsNew && Now > Before;

    public override string ToString() => IsNew ? Weeks > 1 ? "BACK" : "NEW" : Rises ? $"▲ {Before - Now}" : Falls ? $"▼ {Now - Before}" : "━";
}
