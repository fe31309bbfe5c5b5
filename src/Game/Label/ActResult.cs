namespace KEL;

/// <summary>What an act has brought the label and cost it so far.</summary>
public sealed class ActResult(IReadOnlyList<(TransactionCategory Kind, long Amount)> sums)
{
    /// <summary>What it was for, income first.</summary>
    public IReadOnlyList<ActTerm> Terms => [.. sums.Where(sum => sum.Amount != 0).OrderByDescending(sum => sum.Amount)
        .Select(sum => new ActTerm(TransactionViewModel.NameOf(sum.Kind), UIMaster.Dollars(sum.Amount), ""))];

    public long Brought => sums.Sum(sum => Math.Max(sum.Amount, 0));
    public long Cost => -sums.Sum(sum => Math.Min(sum.Amount, 0));
    public long Result => Brought - Cost;

    /// <summary>For a place that has little room.</summary>
    public string Short => ShortNumber.Balance(Result);
    public string Color => Result < 0 ? Tone.Bad : Tone.Good;

    public string Text => $"{(Result < 0 ? "Loss" : "Profit")} so far: {UIMaster.Dollars(Math.Abs(Result))}";
    public string Detail => $"Earned {ShortNumber.Balance(Brought)} • Cost {ShortNumber.Balance(Cost)}";
}
