namespace KEL;

/// <summary>
/// Every record but a single counts against the deal on the day it comes out. Each album that is owed has one advance: the first comes at signing,
/// the next when an album is out and another one is to follow. A deluxe edition is no other album, and neither are old songs in a new order.
/// </summary>
public static partial class ContractManager
{
    /// <summary>No number of albums ends a fixed term, so this is how many are paid.</summary>
    private const int MostAdvancesOfTerm = 6;

    public static void OnReleaseAlbum(Discs DiscData)
    {
        switch (playerContract.ContractLength)
        {
            case DealLength.AlbumCycles: CountCycle(IsNewAlbum(DiscData)); break;
            case DealLength.FixedTerm when IsNewAlbum(DiscData) && OfDeal(areOut: true).Count(IsNewAlbum) + 1 < MostAdvancesOfTerm: GetRecordAdvance(); break;
            case DealLength.OptionPeriods: CountOwed(DiscData); break;
        }
        GameManager.SaveGame();
    }

    /// <summary>Whether the label wants another album.</summary>
    public static bool isLabelExercisingOption() => ObjectionToOption() == "";

    /// <summary>Why the label wants no other album: its money isn't back, or it doesn't like the player. Empty when it wants one.</summary>
    private static string ObjectionToOption()
    {
        if (Attributes.recoupedAdvancesLeft != 0 && playerContract.AdvancesRecouped < playerContract.RecordAdvance)
            return "your royalties haven't paid back its advance yet";
        var label = LabelRows.InCareer(Attributes.recordLabelID);
        var least = label?.Management == "Controlling" ? 50 : 20;
        return label?.Relationship >= least ? "" : $"your relationship is below {least}%";
    }

    /// <summary>Pays an advance, which has to be earned back too. A petty label may keep it.</summary>
    public static void GetRecordAdvance()
    {
        var advance = playerContract.RecordAdvance;
        if (advance == 0)
            return;
        if (PettyLabel.IsInTheWay(PettyLabel.GoodTerms, LabelRows.InCatalogue(Attributes.recordLabel)))
        {
            TurnNews.TellMessage("Petty Label",
                $"Your record label {Attributes.recordLabel} has decided to withhold your advance of ${advance} due to your lack of professionalism.");
            return;
        }
        Attributes.AddToMoney(advance, Finances.Advance);
        Attributes.recoupedAdvancesLeft += advance;
        TurnNews.TellLine("file-signature",
            $"{Attributes.recordLabel} pays an advance of {UIMaster.Dollars((long)advance)} for your next album. Your royalties pay it back first.",
            NewsWeight.Lasting);
    }

    /// <summary>For whoever plans an album that the label has no use for; empty where it counts, or nobody counts.</summary>
    internal static string WarnOfOldSongs(IReadOnlyCollection<int> songs) => playerContract.RecordLabel is { Length: > 0 } label && AreHeard(songs)
        ? $"Most of these songs have been on albums before, so {label} won't count this as a new album or pay an advance for it." : "";

    /// <summary>Whether albums have had most of these songs before, in whichever version: remastered, remixed or with guests.</summary>
    /// <param name="date">Looks back from the day on which an album came out.</param>
    private static bool AreHeard(IReadOnlyCollection<int> songs, long date = long.MaxValue) => Db.ExecuteScalar<int>($"""
        WITH RECURSIVE {SongVersions.Links},
        heard(SongID) AS (
            SELECT SongID FROM songsdiscs JOIN Discs USING (DiscID) WHERE Player = 1 AND DiscFormat = 'Album' AND Released = 1 AND COALESCE(ReleaseDateUNIX, 0) < ?
            UNION SELECT CASE WHEN Made = SongID THEN Source ELSE Made END FROM heard JOIN links ON SongID IN (Made, Source))
        SELECT COUNT(*) FROM heard WHERE SongID IN ({string.Join(", ", songs)})
        """, date) * 2 > songs.Count;

    private static bool IsNewAlbum(Discs disc) => disc is { DiscFormat: "Album", isDeluxe: false }
        && !AreHeard(Db.Query<int>("SELECT SongID FROM songsdiscs WHERE DiscID = ?", disc.DiscID), disc.Released ? disc.ReleaseDateUnix : long.MaxValue);

    private static List<Discs> OfDeal(bool areOut) => Db.Query<Discs>("""
        SELECT DiscID, DiscFormat, isDeluxe, Released, ReleaseDateUNIX FROM Discs
        WHERE Player = 1 AND Released = ? AND ContractID = (SELECT ContractID FROM Contracts WHERE Active = true LIMIT 1)
        """, areOut);

    /// <summary>An EP or a deluxe edition gives the next album time.</summary>
    private static void CountCycle(bool isNewAlbum)
    {
        var deal = playerContract;
        deal.CycleTimeLeft = deal.CycleLength * 52;
        if (!isNewAlbum)
            return;
        if (--deal.AlbumCyclesLeft >= 1)
            GetRecordAdvance();
        else
            EndCurrentContract();
    }

    private static void CountOwed(Discs disc)
    {
        var deal = playerContract;
        switch (disc)
        {
            case { DiscFormat: "Album" } when IsNewAlbum(disc):
                if (--deal.AlbumsLeft >= 1)
                    GetRecordAdvance();
                break;
            case { DiscFormat: "Album" }: deal.DeluxeAlbumsLeft--; break;
            case { DiscFormat: "EP" }: deal.EPsLeft--; break;
            default: return;
        }
        if (deal is { EPsLeft: <= 0, AlbumsLeft: <= 0, DeluxeAlbumsLeft: <= 0 })
            DecideOption(deal);
    }

    private static void DecideOption(PlayerContract deal)
    {
        if (deal.LabelOptionsLeft < 1)
        {
            EndCurrentContract();
            return;
        }
        if (ObjectionToOption() is { Length: > 0 } reason)
        {
            TurnNews.TellLine("file-signature", $"{Attributes.recordLabel} doesn't ask for another album: {reason}.", NewsWeight.Lasting);
            EndCurrentContract(isLabelNotExercisingOption: true);
            return;
        }
        deal.AlbumsLeft = 1;
        deal.LabelOptionsLeft--;
        TurnNews.Tell(GameManager.NewEventDetails("Label Exercises Option"));
        GetRecordAdvance();
    }
}
