using KEL.LabelMode;

namespace KEL;

/// <summary>The label puts out its acts' music.</summary>
public sealed partial class PlayerLabelManager
{
    /// <summary>Plans a release and pays its promotion, or does neither.</summary>
    /// <param name="title">Of an EP or album; one is found where none is given.</param>
    public bool ReleaseArtistMusic(string artistName, string artistGenre, int artistQuality, int bandId, string discFormat,
        string[] selectedPlatforms, string[] selectedRegions, List<SimpleMarketingTier> marketingCampaigns,
        long totalMarketingCost, DateTime scheduledReleaseDate, List<int> selectedSongIds, string? title = null)
    {
        if (GetFreshCurrentLabel(notify: false) is not { } label)
        {
            Log.Error("[ReleaseArtistMusic] Error: No valid player-owned label found");
            return false;
        }
        if (totalMarketingCost > 0 && label.Balance < totalMarketingCost)
        {
            Log.Warn($"[ReleaseArtistMusic] Insufficient funds. Need ${totalMarketingCost:N0}, have ${label.Balance:N0}");
            return false;
        }
        var isPlanned = false;
        var isDone = DoWhole($"The release of {artistName}", () =>
        {
            isPlanned = Releases.AddPlayerLabelRelease(discFormat, artistName, bandId, artistGenre, artistQuality, int.Parse(label.Id),
                selectedPlatforms, selectedRegions, marketingCampaigns, scheduledReleaseDate, selectedSongIds, title);
            if (isPlanned && totalMarketingCost > 0)
                AddToLabelMoney(-totalMarketingCost, $"Marketing campaigns for {artistName} release", TransactionCategory.MarketingSpend, bandId);
        });
        return isDone && isPlanned;
    }

    /// <summary>What the label learns from a record that has come out.</summary>
    public void AwardReleaseXP(string discFormat, string artistName, float reach)
    {
        var isFirst = IsFirstReleaseOfFormat(discFormat);
        var format = discFormat.ToLowerInvariant();
        var (xp, reason) = (format, isFirst) switch
        {
            ("single", true) => (100, "First single release with "),
            ("single", false) => (25, "Released single with "),
            ("album" or "ep", true) => (500, $"First {format} release with "),
            ("album" or "ep", false) => (125, $"Released {format} with "),
            _ => (isFirst ? 100 : 25, "Scheduled music for ")
        };
        AddXP(isFirst ? xp : (int)MathF.Ceiling(xp * reach), reason + artistName);
    }

    /// <summary>Whether the label has put out no more than the one that has just come out.</summary>
    public bool IsFirstReleaseOfFormat(string discFormat) =>
        Db.ExecuteScalar<int>("SELECT COUNT(*) FROM PlayerLabelReleases WHERE Status = 'Released' AND DiscFormat = ? AND LabelId = ?",
            discFormat, GetCurrentLabelId()) <= 1;
}
