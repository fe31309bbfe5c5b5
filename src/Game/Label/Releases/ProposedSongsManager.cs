/*
 * Turns weeks of work into proposals, and proposals into recorded songs. Each week the acts that
 * are writing are gone through: the active contract gives the ids and the advance, a drawn theme
 * the subject, and RollQuality the quality, and the result is stored as a Pending row in
 * ProposedSongs. Counting that song may pause the act, and only afterwards are acts whose time is
 * up made idle. ConvertProposalToSong makes a song of a proposal and marks it Converted, which
 * bars it from being converted again.
 */
namespace KEL;

/// <summary>The songs that the label's acts write and offer to it: one a week while they work on new material.</summary>
public static partial class ProposedSongsManager
{
    private const decimal FullBudget = 5_000_000;
    private const float LeastBudget = 0.3f, MostBudget = 1.15f;

    /// <summary>What the quality of an unpaid song is divided by.</summary>
    private const int LessForNothing = 2;

    public enum ProposalStatus { Pending, Approved, Rejected, InReview, Converted }

    public enum ProposalStyle { Single, AlbumTrack, EP, Concept, TrendChase, FanRequest }

    /// <summary>An act whose time is up still writes one more song.</summary>
    public static void ProcessWeeklyTasks()
    {
        // Comes first because unpaid work is set to end after seven days: made idle before this,
        // such an act could stop without its song.
        GenerateNewProposals();
        ProcessArtistWorkStatus();
    }

    private static void GenerateNewProposals()
    {
        foreach (var band in Db.Query<int>("SELECT BandID FROM ArtistWorkStatus WHERE CurrentStatus = 'WorkingOnMaterial'"))
        {
            if (ActiveContract(band) is { } contract)
                GenerateProposalForArtist(contract);
            else
                Log.Warn("[ProposedSongsManager] No active contract found for working band ID: " + band);
        }
    }

    private static void GenerateProposalForArtist(PlayerNPCContracts contract)
    {
        if (Bands.Find(contract.BandID) is not { } act)
        {
            Log.Error($"[ProposedSongsManager] Band {contract.BandID} not found");
            return;
        }
        // Without a theme and its subject the act writes nothing this week, and its count isn't
        // raised.
        if (RivalReleases.DrawTheme() is not { Subject: not "" } theme)
        {
            Log.Error("[ProposedSongsManager] Alarmed theme not found");
            return;
        }
        // The name, not the id, goes into the proposal; ConvertProposalToSong finds the id again
        // by it.
        var name = Theme.NameOf(theme.Id)!;
        // The division drops the fraction: an unpaid 75 becomes 37.
        CreateSongProposal(contract.BandID, contract.ArtistID, contract.LabelID, GenerateRandomSongTitle(act), act.genre, theme.Subject, name,
            RollQuality(act.talent, contract.AdvanceAmount) / (IsUnpaid(contract.BandID) ? LessForNothing : 1));
        // Comes last because it may pause the act, which replaces the row that IsUnpaid has just
        // read.
        IncrementMaterialCount(contract.BandID);
    }

    /// <summary>What an act can do, and what a good advance adds to it.</summary>
    internal static int RollQuality(int talent, decimal advance)
    {
        var budget = CalculateBudgetQualityModifier(advance);
        // Talent 50 gives 40 to 90. An advance of 2,500,000 makes the budget 0.65, which cuts the
        // top to 58 and leaves the low end at 40: only a budget above 1 can raise that.
        var (low, top) = (Math.Max(talent - 10, 0), Math.Min(talent + 40, 100));
        var quality = Rand.Int(Math.Max(low, (int)(budget * low)), Math.Min((int)(budget * top), 100));
        return Math.Min(quality + 1, 100);
    }

    public static float CalculateBudgetQualityModifier(decimal advanceAmount)
    {
        var advance = (float)advanceAmount;
        // A straight line up to the full budget, then a flattening curve: 0 gives 0.3, 2,500,000
        // gives 0.65, 5,000,000 gives 1, 10,000,000 about 1.045, and from 50,000,000 on the cap of
        // 1.15 holds.
        var modifier = advanceAmount < FullBudget
            ? LeastBudget + (1 - LeastBudget) * advance / (float)FullBudget
            : 1 + 0.15f * MathF.Log10((advance - (float)FullBudget) / (float)FullBudget + 1);
        return Math.Clamp(modifier, LeastBudget, MostBudget);
    }

    /// <summary>A title that the act has no song of: songs are told apart by it.</summary>
    private static string GenerateRandomSongTitle(Bands act)
    {
        // Proposals of every status count, converted ones too. One title more than their number is
        // asked for: with 12 proposed, 13 different titles leave at least one free. First throws
        // if none is.
        var proposed = Db.Query<string>("SELECT Title FROM ProposedSongs WHERE BandID = ?", act.BandId);
        return Titles.ForSongs(act.name, proposed.Count + 1).First(title => !proposed.Contains(title));
    }

    /// <returns>The proposal's id.</returns>
    public static int CreateSongProposal(int bandId, int sourceArtistId, int labelId, string title, string genre, string subject, string theme, int quality)
    {
        Db.Execute("""
            INSERT INTO ProposedSongs (BandID, SourceArtistID, LabelID, Title, Genre, Subject, Theme, ProposalWeek, ProposalDate, Quality, ProposalStatus)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, 'Pending')
            """, bandId, sourceArtistId, labelId, title, genre, subject, theme, GameManager.week, TurnManager.GetCurrentGameDate(), quality);
        return (int)Db.getLastInsertRowId();
    }

    public static ProposedSong? GetProposalById(int proposalId) =>
        Db.QueryFirstRecord<ProposedSong>("SELECT * FROM ProposedSongs WHERE ProposedSongID = ?", proposalId);

    /// <summary>Makes a recorded song of a proposal, for the label to release.</summary>
    /// <returns>The song's id, or -1 when it can't be made.</returns>
    public static int ConvertProposalToSong(int proposalId)
    {
        if (GetProposalById(proposalId) is not { } proposal)
            return Refuse("not found");
        if (proposal.ProposalStatus is not ("Pending" or "Approved"))
            return Refuse($"status is {proposal.ProposalStatus}, must be Pending or Approved");
        if (Bands.Find(proposal.BandID) is not { } act)
            return Refuse($"band {proposal.BandID} not found");
        var theme = Theme.IdOf(proposal.Theme);
        if (theme == 0)
            return Refuse($"theme {proposal.Theme} not found");
        // Nullable, so that a missing row isn't taken for a rating of 0.
        var rating = Db.ExecuteScalar<int?>("SELECT ThemeRating FROM ThemeTrends WHERE ThemeID = ?", theme);
        if (rating is null)
            return Refuse($"theme trend {proposal.Theme} not found");

        var song = -1;
        PlayerLabelManager.Instance.DoWhole("Converting a proposal", () =>
        {
            // The proposal's quality counts as both written and recorded. Song and status are
            // written together: a song without the mark on its proposal could be made a second
            // time.
            var id = new NewSong
            {
                Band = act.name, Player = false, Song = proposal.Title, Genre = proposal.Genre, Subject = proposal.Subject,
                ThemeID = theme, ThemeRating = rating.Value, WrittenQuality = proposal.Quality, PlayerWritten = false,
                Recording = false, Recorded = true, RecordedQuality = proposal.Quality, RecordCompanyId = proposal.LabelID,
                ownsMasters = true, Single = false, Album = false, Released = false, isPendingRelease = false,
            }.Add();
            Db.Execute("UPDATE ProposedSongs SET OfficialSongID = ?, ProposalStatus = 'Converted', UpdatedAt = CURRENT_TIMESTAMP WHERE ProposedSongID = ?",
                id, proposalId);
            // Set after both writes, so a failure in either leaves -1.
            song = id;
        });
        return song;

        int Refuse(string reason)
        {
            Log.Error($"[ProposedSongsManager] Cannot convert proposal {proposalId}: {reason}");
            return -1;
        }
    }

    /// <summary>
    /// No order is given, so this relies on an act having one active contract at a time.
    /// </summary>
    private static PlayerNPCContracts? ActiveContract(int bandId) =>
        Db.QueryFirstRecord<PlayerNPCContracts>("SELECT * FROM PlayerNPCContracts WHERE BandID = ? AND Status = 'Active' LIMIT 1", bandId);
}
