/*
 * Moves an act from the scouting pool into the world as a band of the label. SignScoutedArtist
 * checks offer, label, tier, place and money in turn, and the first that fails ends it before
 * anything is written. The rest is one transaction: TransferScoutedBandToOfficial writes the band,
 * its members and their history, then the cost is booked, the offer closed and the mail sent.
 * Experience and the event follow only once that is kept.
 */
namespace KEL;

/// <summary>A scouted act becomes one of the world, under the label's name.</summary>
public sealed partial class PlayerLabelManager
{
    private const int SigningXP = 150, LeastSkill = 60, MostSkill = 85;

    /// <summary>
    /// These are column names of bands, and each gets a draw of its own. A name added here must
    /// exist as a column, or the insert fails.
    /// </summary>
    private static readonly string[] drawnSkills =
    [
        "talent", "creativity", "sexappeal", "songwriting", "singing", "rapping", "screaming", "dancing", "popular", "classical", "live", "urban",
        "commercial", "indie", "production"
    ];

    /// <summary>Raised once the signing is certain.</summary>
    public static event Action<ScoutedBands>? OnScoutedArtistSigned;

    /// <summary>Signs an act that is on offer, if the label may, has a place and can pay. The owner hears of it by mail.</summary>
    /// <returns>Whether it was signed; one of its members and the act, as the world knows them from now on.</returns>
    public (bool Success, int ArtistId, int BandId) SignScoutedArtist(int scoutedBandId)
    {
        // The test for availability also keeps an act from being signed twice, as a signing sets
        // it to 0.
        if (Db.QueryFirstRecord<ScoutedBands>("SELECT * FROM ScoutedBands WHERE ScoutedBandID = ? AND IsAvailable = 1", scoutedBandId) is not { } act)
            return Refuse($"Scouted band {scoutedBandId} not found or not available");
        if (GetFreshCurrentLabel(notify: false) is not { } label)
            return Refuse("No current label found");
        if (!CanSignTier(act.TierLetter))
            return Refuse($"Label cannot sign {act.TierLetter} tier artists");
        // A band asks for one place, however many members it has.
        if (!CanSignArtist(1))
            return Refuse($"Not enough slots to sign band (current slots: {GetSignedArtists().Count}/{label.MaxArtistSlots})");
        // A balance that equals the cost is enough and leaves 0. The check has to be here, because
        // AddToLabelMoney books without asking whether the money is there.
        if (GetCurrentBalance() is var balance && balance < act.SigningCost)
            return Refuse($"Insufficient funds to sign {act.BandName}. Need ${act.SigningCost:N0}, have {UIMaster.Dollars((long)balance)}");

        var (artistId, bandId) = (0, 0);
        Db.InTransaction(() =>
        {
            (artistId, bandId) = TransferScoutedBandToOfficial(act, label);
            // Comes after the transfer because the journal entry names the new band by its id.
            AddToLabelMoney(-act.SigningCost, "Signed " + act.BandName, TransactionCategory.ContractSigningBonuses, bandId);
            RemoveFromScoutedPool(scoutedBandId);
            InboxManager.Instance.AddArtistSignedMessage(act.BandName, act.SigningCost, act.MemberCount);
        });
        Db.WhenKept(() =>
        {
            DebugLog($"Successfully signed {act.BandName} for ${act.SigningCost:N0}");
            AddXP(SigningXP, "Signed scouted band " + act.BandName);
            OnScoutedArtistSigned?.Invoke(act);
        });
        // The artist is the last member written, or 0 if the act has no members on record.
        return (true, artistId, bandId);

        (bool, int, int) Refuse(string why)
        {
            DebugLog(why);
            return (false, 0, 0);
        }
    }

    /// <summary>Between what and what the talent of an act lies that signs today.</summary>
    public static string TalentOfSigned()
    {
        // Takes the same bounds and label size as the draws at signing, so the text fits what an
        // act would get.
        var (least, most) = ScoutingPoolManager.GetStatRangeForLabelSize(Instance.GetCurrentLabelSize(), LeastSkill, MostSkill);
        return $"Talent: {least} to {most} at any price";
    }

    public void RemoveFromScoutedPool(int scoutedBandId) => Db.Execute("UPDATE ScoutedBands SET IsAvailable = 0 WHERE ScoutedBandID = ?", scoutedBandId);

    /// <summary>
    /// Writes the band before its members, since their rows carry its id. Call it inside a
    /// transaction, or a failure halfway leaves a band with some of its members.
    /// </summary>
    private (int ArtistId, int BandId) TransferScoutedBandToOfficial(ScoutedBands act, LabelData label)
    {
        var members = Db.Query<ScoutedArtists>("SELECT * FROM ScoutedArtists WHERE ScoutedBandID = ? ORDER BY ScoutedArtistID", act.ScoutedBandID);
        var size = GetCurrentLabelSize();
        var home = Regions.Name(act.Region);
        var row = new RowValues();
        row.Add("name", act.BandName);
        row.Add("originalname", act.BandName);
        row.Add("genre", act.Genre);
        row.Add("company", label.Name);
        row.Add("whenDate", GameCalendar.Today.Year);
        row.Add("whereLocation", home);
        row.Add("members", act.MemberCount);
        // Only a single distinct value is taken over. Two different ones give "Mixed", and so does
        // an act without members, as an empty list doesn't match the pattern.
        row.Add("gender", members.Select(member => member.Gender).Distinct().ToList() is [var gender] ? gender : "Mixed");
        // Skills are drawn anew by the label's size; the scouted act's own figures aren't used.
        foreach (var skill in drawnSkills)
            row.Add(skill, ScoutingPoolManager.GenerateStatForLabelSize(size, LeastSkill, MostSkill));
        foreach (var (role, isTheirs) in new[] { ("performer", true), ("director", false), ("songwriter", true), ("producer", true) })
            row.Add(role, isTheirs);
        row.Add("directing", 0);
        foreach (var region in Regions.Codes)
            row.Add(region + "Pop", 0);
        row.InsertInto(Db, "bands");
        // Must be read before the next insert, which would replace it with the id of a member.
        var bandId = (int)Db.getLastInsertRowId();

        var artistId = 0;
        foreach (var member in members)
        {
            var name = $"{member.FirstName} {member.LastName}";
            Db.Execute("""
                INSERT INTO artists (name, firstName, lastName, gender, role, band, genre, location, bandId) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?)
                """, name, member.FirstName, member.LastName, member.Gender, member.Role, act.BandName, act.Genre, home, bandId);
            artistId = (int)Db.getLastInsertRowId();
            Misc.genPlayerLabelArtistModels(name);
            // Each member gets a row with the cost of the whole band: four members signed for
            // 1,000 make four rows of 1,000, so don't add them up.
            Db.Execute("""
                INSERT INTO SignedArtistHistory (OriginalScoutedBandID, NewBandMemberID, SigningDate, SigningCost, LabelID) VALUES (?, ?, ?, ?, ?)
                """, act.ScoutedBandID, artistId, TurnManager.GetCurrentGameDate(), act.SigningCost, int.Parse(label.Id));
        }
        return (artistId, bandId);
    }
}
