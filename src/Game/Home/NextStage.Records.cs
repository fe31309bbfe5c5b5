namespace KEL;

/// <summary>From a new song to the record that it is on, and the video.</summary>
internal static partial class NextStage
{
    /// <summary>A record has its day, and isn't out.</summary>
    private const string IsPlanned = "COALESCE(Released, 0) = 0 AND ReleaseDateUNIX > 0";

    /// <summary>
    /// A song takes no week. Songwriters write for weeks all the same: whom they meet there makes them known. So does everybody while
    /// nothing should be recorded, or home would ask for one song after the other.
    /// </summary>
    private static Step ToWrite => new("pen", "Write a new song", Stats.CareerType != CareerKind.Songwriter && ContractManager.WarnOfRecording() == "" ? UIMaster.AddNewSong : ToWriteForWeeks)
    {
        Ideas = PlayerActions.WritingEffort
    };

    private static Action ToWriteForWeeks => Through("Write Songs");

    /// <summary>The best written one that isn't recorded and not for sale; one that is in the studio already only where there is no other.</summary>
    private static Songs? BestToRecord => Db.QueryFirstRecord<Songs>("""
        SELECT SongID, Song, WrittenQuality FROM Songs WHERE Player = 1 AND Band = ? AND Recorded = 0 AND COALESCE(IsListedOnMarketplace, 0) = 0
        ORDER BY COALESCE(Recording, 0), WrittenQuality DESC, SongID DESC LIMIT 1
        """, GameManager.bandName);

    /// <summary>None where all were left in the drawer for good reason, or a label would keep the recording.</summary>
    private static Songs? WorthRecording => BestToRecord is { } song && ContractManager.WarnOfRecording() == ""
        && song.WrittenQuality * 2 >= Db.ExecuteScalar<float>("SELECT MAX(WrittenQuality) FROM AllSongs WHERE Player = 1 AND Band = ?", GameManager.bandName) ? song : null;

    private static Step ToRecord(Songs song) => new("microphone", $"Record \"{song.Song}\"", () => XamlManager.ShowRecordingPopup(songId: song.SongID))
    {
        Ideas = Performance.FewIdeas,
        Price = CheapestSession
    };

    private static float CheapestSession => SessionChoice.LoadStudios().Min(studio => studio.Cost);

    /// <summary>Beginners write several songs until one is worth recording: home says why it asks for another.</summary>
    private static Step ToNextSong() => WorthRecording is { } song ? ToRecord(song)
        : BestToRecord is not null && ContractManager.WarnOfRecording() == "" ? ToWrite with { Text = "Write a better song" } : ToWrite;

    /// <summary>What makes an act known is new music: what is furthest comes first.</summary>
    private static Step ToNextRecord() => ToRelease() ?? ToNextSong();

    /// <summary>One after the other, and no more than people keep up with. What lies ready without a date holds nothing up.</summary>
    private static Step? ToRelease()
    {
        if (ReleaseForecast.IsFirstEPDue || ReleasesFeature.SongsReady() is null || ReleasesFeature.HasDisc(IsPlanned) || Attention.ReachOn(GameCalendar.Today) < 1)
            return null;
        return ToSingle()?.AfterPause("record", turns: 1);
    }

    /// <summary>None while a former label holds all that was recorded, or the player's own would refuse it.</summary>
    private static Step? ToSingle() => Songs.NextSingle is { } single && !RecordDeal.Current().Refuses((int)single.RecordedQuality)
        ? new("compact-disc", $"Release \"{single.Song}\"", XamlManager.ShowReleaseWizardPopup) { IsErrand = true } : null;

    private static Step ToNextEP() => ReadyFor(Songs.AreForEP) < Songs.LeastForEP ? ToNextSong()
        : ToCollection("an EP", Songs.AreForEP, Songs.LeastForEP, XamlManager.ShowReleaseWizardForEP);

    /// <summary>An album sells for a while, then the next one has to: one after the other.</summary>
    /// <param name="isForAward">It has to sell more than most: its songs are worth a good studio.</param>
    private static Step ToNextAlbum(bool isForAward = false)
    {
        if (ContractManager.isReleaseBlocked("Album"))
            return ToOwedRecord();
        var ready = ReadyFor(Songs.AreForAlbum);
        if (ready < Songs.LeastForAlbum)
            return isForAward ? ToBetterSong() : ToNextSong() with { Text = $"Songs recorded for an album: {ready} of {Songs.LeastForAlbum}" };
        return IsOnItsWay("Album") ? ToNextSong() : ToCollection("an album", Songs.AreForAlbum, Songs.LeastForAlbum, XamlManager.ShowReleaseWizardForAlbum, NoteOnPay);
    }

    /// <summary>Some deals take no other album before all else that they ask for.</summary>
    private static Step ToOwedRecord() => ContractManager.playerContract is not { ContractLength: DealLength.OptionPeriods, AlbumsLeft: < 1 } deal ? ToNextRecord()
        : deal.EPsLeft > 0 && !IsOnItsWay("EP") ? ToNextEP().Because("Your label wants an EP first")
        : deal.DeluxeAlbumsLeft > 0 && !ReleasesFeature.HasDisc($"isDeluxe = 1 AND {IsPlanned}") ? ToDeluxe("Your label wants a deluxe album first")
        : ToNextRecord();

    /// <summary>An album that is out comes out again, with songs that none has had.</summary>
    private static Step ToDeluxe(string text) => ReadyFor($"Recorded = 1 AND {BonusTracks.AreNewToAlbums}") < BonusTracks.Least ? ToNextSong()
        : new("compact-disc", text, XamlManager.ShowReleaseWizardForDeluxe);

    /// <summary>Of a deal that pays less than half of what there is without one. Waiting wouldn't help: what is recorded is the label's.</summary>
    private static string NoteOnPay => !RecordDeal.Current().OwnsMasters && ContractManager.playerContract.RecordRoyalties < 0.35f
        ? ", even for little pay" : "";

    /// <summary>An EP or an album of the newest songs. What the label would refuse needs better ones first.</summary>
    private static Step ToCollection(string what, string songs, int tracks, Action open, string note = "")
    {
        var quality = Songs.Newest($"{songs} AND {Songs.AreFree}", tracks).Average(song => song.RecordedQuality);
        return RecordDeal.Current().Refuses((int)quality) ? ToNextSong() with { Text = $"Your label wants better songs for {what}" }
            : new("compact-disc", $"Release {what}{note}", open);
    }

    private static bool IsOnItsWay(string format) => ReleasesFeature.HasDisc($"DiscFormat = '{format}' AND {IsPlanned}");

    /// <summary>How many songs a new record can have.</summary>
    /// <param name="record">Which songs fit it: <see cref="Songs.AreForEP"/>, <see cref="Songs.AreForAlbum"/>.</param>
    private static int ReadyFor(string record) => CountSongs($"{record} AND {Songs.AreFree}");

    private static int CountSongs(string condition = "TRUE") =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM AllSongs WHERE Player = 1 AND Band = ? AND {condition}", GameManager.bandName);

    private static bool HasSingleToFilm() => VideoShoot.SingleToFilm() is { Released: true };

    private static Step ToFilm
    {
        get
        {
            const string shoot = "DIY Video Shoot";
            var price = Activity(shoot, "Music Video").minMoney;
            return new("video", $"Film a video yourself for {UIMaster.Dollars(price)}", Through("Record & Release", shoot)) { Price = price, Ideas = Performance.FewIdeas };
        }
    }
}
