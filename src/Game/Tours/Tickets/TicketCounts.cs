namespace KEL;

/// <summary>The tickets of a show: a count for each kind of sale and each part of the hall.</summary>
public static class TicketCounts
{
    public static readonly IReadOnlyList<string> Columns =
        [.. from sale in new[] { "Presale", "General", "Scalped" } from tier in new[] { 1, 2, 3 } select $"{sale}Tier{tier}"];

    public static int[] Presale(this Shows show) => [show.PresaleTier1, show.PresaleTier2, show.PresaleTier3];
    public static int[] General(this Shows show) => [show.GeneralTier1, show.GeneralTier2, show.GeneralTier3];
    public static int[] Scalped(this Shows show) => [show.ScalpedTier1, show.ScalpedTier2, show.ScalpedTier3];
    public static int Sold(this Shows show) => show.Presale().Sum() + show.General().Sum() + show.Scalped().Sum();
    public static float[] Prices(this Tours tour) => [tour.Ticket1, tour.Ticket2, tour.Ticket3];
}
