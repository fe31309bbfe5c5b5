namespace KEL;

/// <summary>How a release did last week, at one glance.</summary>
public sealed class ReleaseFigures(SceneObject screen) : UiElement("Figures", screen)
{
    public ChartStanding? Standing { get; private set => Change(ref field, value); }
    /// <summary>A record that is still to come has no figures.</summary>
    public bool IsOut { get; private set => Change(ref field, value); }

    public string Place { get; private set => Change(ref field, value); } = "";
    public string Chart { get; private set => Change(ref field, value); } = "";
    public string Streams { get; private set => Change(ref field, value); } = "";
    public string Sales { get; private set => Change(ref field, value); } = "";

    /// <summary>None for a record of others that the player appears on.</summary>
    public string Income { get; private set => Change(ref field, value); } = "";

    public void Show(Discs disc, SalesAdapter sales)
    {
        Standing = ChartStanding.BestOf(sales.Data.Select(row => row.Standing));
        IsOut = disc.Released;
        Place = Standing is null ? "" : "#" + Standing.Position;
        Chart = Standing?.Chart ?? (IsOut ? "Not on a chart" : "Comes out in week " + disc.weekRelease);
        Streams = UIMaster.ConvertNumberToShortFormat(sales.Figures.Sum(region => region.StreamsLW));
        Sales = UIMaster.ConvertNumberToShortFormat(sales.Figures.Sum(region => region.SalesLW + region.PhysicalLW));
        Income = disc.Player ? "$" + UIMaster.FormatMoney(MathF.Truncate(Releases.GetWeekIncome(disc.DiscID))) : "";
    }
}
