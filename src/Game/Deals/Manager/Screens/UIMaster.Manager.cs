/*
 * Opens the market analysis and has GetReleases fill it.
 */
namespace KEL;

public partial class UIMaster
{
    public static void ShowMarketAnalysis() => Shell.Open<MarketAnalysisUI>(setUp: screen => screen.GetReleases());
}
