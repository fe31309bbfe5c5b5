namespace KEL;

/// <summary>How a release did last week, at one glance.</summary>
public sealed class ReleaseFigures(SceneObject screen) : UiElement("Figures", screen)
{
    /// <summary>A song that several editions have was heard once.</summary>
    private static readonly string heardLastWeek =
        $"SELECT SUM({Market.SumOf("StreamsLW")}) FROM Songs WHERE SongID IN (SELECT SongID FROM songsdiscs WHERE DiscID IN ({Releases.Editions}))";

    public ChartStanding? Standing { get; private set => Change(ref field, value); }

    /// <summary>A record that is still to come has no figures, and a new one has none before its first whole week is over.</summary>
    public bool IsOut { get; private set => Change(ref field, value); }

    /// <summary>Editions of an album show the same figures, as they count together.</summary>
    public string Period { get; private set => Change(ref field, value); } = "";

    public string Place { get; private set => Change(ref field, value); } = "";
    public string Chart { get; private set => Change(ref field, value); } = "";
    public string Streams { get; private set => Change(ref field, value); } = "";
    public string Sales { get; private set => Change(ref field, value); } = "";

    /// <summary>Where a new record can be heard.</summary>
    public IReadOnlyList<MarketPlatform> Platforms { get; private set => Change(ref field, value); } = [];

    /// <summary>None for a record of others that the player appears on.</summary>
    public string Income { get; private set => Change(ref field, value); } = "";

    /// <summary>What the critics' verdict does to the figures; empty for most.</summary>
    public string FlopNote { get; private set => Change(ref field, value); } = "";

    public void Show(Discs disc, SalesAdapter sales)
    {
        Standing = ChartStanding.BestOf(sales.Data.Select(row => row.Standing));
        IsOut = disc.HasFigures;
        var first = disc.Released && !IsOut
            ? Db.QueryFirstRecord<Songs>($"SELECT * FROM Songs WHERE {Releases.OnDisc} LIMIT 1", disc.DiscID)
            : null;
        Platforms = first is null ? [] : [.. Market.Platforms.Where(platform => platform.Has(first))];
        Place = Standing is null ? "" : "#" + Standing.Position;
        Period = disc.GroupDiscID > 0 ? "Last week, all editions" : "Last week";
        Chart = Standing?.Chart ?? (IsOut ? "Not on a chart" : disc.Released ? "Out now"
            : disc.weekRelease > 0 ? "Comes out in week " + disc.weekRelease : ReleaseModel.NoDate);
        Streams = UIMaster.ConvertNumberToShortFormat(Db.ExecuteScalar<long>(heardLastWeek, disc.DiscID) is > 0 and var heard ? heard
            : sales.Figures.Sum(region => region.StreamsLW));
        Sales = UIMaster.ConvertNumberToShortFormat(sales.Figures.Sum(region => region.SalesLW));
        Income = disc.Player ? "$" + UIMaster.FormatMoney(Royalties.GetWeekIncome(disc.DiscID)) : "";
        FlopNote = disc is { isFlop: true, DiscFormat: "Album", Player: true } ? Releases.NoteOnFlop(disc.isNonLegacy || disc.isNonPrime) : "";
    }
}
