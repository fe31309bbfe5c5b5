namespace KEL;

/// <summary>What steps are made of: songs, records, gigs.</summary>
internal static partial class NextStage
{
    /// <summary>A small tour, as the list of activities calls it.</summary>
    private const string ShortTour = "2 Weeks", LongTour = "8 Weeks", ShortFilm = "DIY Video Shoot";

    /// <summary>A record has its day, and isn't out.</summary>
    private const string IsPlanned = "COALESCE(Released, 0) = 0 AND ReleaseDateUNIX > 0";

    /// <summary>The best written one that isn't recorded, nor in the studio already, nor for sale.</summary>
    private const string BestOfWritten = """
        FROM Songs WHERE Player = 1 AND Band = ?1 AND Recorded = 0 AND COALESCE(IsListedOnMarketplace, 0) = 0
        ORDER BY COALESCE(Recording, 0), WrittenQuality DESC, SongID DESC LIMIT 1
        """;

    private static Step ToPlay =>
        new("guitar", "Earn money: play gigs for two weeks", "", Way("Go on Tour", "Play Small Venues"), isDone: false) { Weeks = WeeksOf(ShortTour) };

    /// <summary>Where gigs lead to the next stage, for those who would play elsewhere: their home doesn't count, or they are best known where none does.</summary>
    private static string? Abroad
    {
        get
        {
            var best = LevelsManager.RegionsThatCount.MaxBy(Attributes.PopularityIn)!;
            var isAtHome = LevelsManager.RegionsThatCount.Contains(Regions.Code(Attributes.location) ?? "USA")
                && Attributes.PopularityIn(best) >= Regions.Codes.Max(Attributes.PopularityIn);
            return isAtHome || !Stats.IsOnStage ? null : best;
        }
    }

    private static string There(string? region) => region is null ? "" : " in " + Regions.NameInText(region);

    /// <summary>Two weeks of gigs where they lead to the next stage.</summary>
    /// <param name="text">Names that place, unless the player would play there anyway.</param>
    private static Step ToGigs(Func<string, string> text) => Abroad is not { } region ? ToPlay with { Text = text("") } : ToPlay with
    {
        Text = text(There(region)),
        Open = Way("Go on Tour", "Play Small Venues", Regions.Name(region)),
        Beside = LevelsManager.WhereFameCounts
    };

    /// <summary>Nobody is sent to book another one before it.</summary>
    private static Promise? NextTour => Promises.Between(GameCalendar.Today, GameCalendar.Today.AddYears(1)).Find(promise => promise.Kind == "Tour");

    private static Step ToWrite => new("pen", "Write a new song", "", Way("Write Songs"), isDone: false) { Ideas = PlayerActions.WritingEffort };

    /// <summary>What was left in the drawer for good reason isn't worth a studio, nor is what a label would keep.</summary>
    private static bool IsWorthRecording(OwnWork work) =>
        work.BestToRecord != "" && work.QualityToRecord * 2 >= work.BestQuality && ContractManager.WarnOfRecording() == "";

    private static Step ToNextSong(OwnWork work) => IsWorthRecording(work) ? ToRecord(work) : ToWrite;

    private static Step ToRecord(OwnWork work) =>
        new("microphone", $"Record \"{work.BestToRecord}\"", "", RecordBest, isDone: false) { Ideas = FewIdeas, Price = work.PlainestSession };

    /// <summary>What makes an act known is new music: what is furthest comes first.</summary>
    private static Step ToNextRecord() => ToRelease() ?? ToNextSong(OwnWork.Read());

    /// <summary>One after the other, and no more than people keep up with. Newcomers keep theirs for their EP. What lies ready without a date holds nothing up.</summary>
    private static Step? ToRelease() =>
        (LevelsManager.LevelValue > 1 || Stats.EPsReleased > 0) && ReleasesFeature.SongsReady() is not null && !ReleasesFeature.HasDisc(IsPlanned)
            && Attention.ReachOn(GameCalendar.Today) >= 1 ? ToSingle()?.Rested("record", turns: 1) : null;

    /// <summary>None while a former label holds all that was recorded, or the player's own would refuse it.</summary>
    private static Step? ToSingle() => Songs.NextSingle is { } single && !RecordDeal.Current().Refuses((int)single.RecordedQuality)
        ? new("compact-disc", $"Release \"{single.Song}\"", "", XamlManager.ShowReleaseWizardPopup, isDone: false, WhatFameAdds) { ComesFirst = true } : null;

    /// <summary>For whoever isn't known anywhere yet.</summary>
    private static string WhatFameAdds => Stats.IsOnStage && ReleaseForecast.FameMissing is var (where, _)
        && !Regions.Codes.Any(region => Attributes.GetPopularityForRegion(region) >= ReleaseForecast.FameToStreamFully)
            ? $"With {ReleaseForecast.FameToStreamFully}% popularity {where} first, it can get ten times the streams." : "";

    private static void RecordBest() => XamlManager.ShowRecordingPopup(songId: Db.ExecuteScalar<int>($"SELECT SongID {BestOfWritten}", GameManager.bandName));

    private static bool HasSingleToFilm() => VideoShoot.SingleToFilm() is { Released: true };

    private static Step ToFilm
    {
        get
        {
            var price = PriceOf(ShortFilm);
            return new("video", $"Film a video yourself for {UIMaster.Dollars(price)}", "", Way("Record & Release", ShortFilm), isDone: false) { Price = price, Ideas = FewIdeas };
        }
    }

    private static Step ToNextEP(OwnWork work) => work.ReadyForEP < SongsOfEP ? ToNextSong(work)
        : ToCollection("an EP", work.QualityOfEP, work, XamlManager.ShowReleaseWizardForEP);

    /// <summary>An album sells for a while, then the next one has to: one after the other.</summary>
    /// <param name="isForAward">It has to sell more than most: its songs are worth a good studio.</param>
    private static Step ToNextAlbum(bool isForAward = false)
    {
        var work = OwnWork.Read();
        if (ContractManager.isReleaseBlocked("Album"))
            return ToOwedRecord(work);
        const int needed = Songs.LeastForAlbum;
        return work.ReadyForAlbum < needed && isForAward ? ToBetterSong(work)
            : work.ReadyForAlbum < needed ? ToNextSong(work) with { Text = $"Songs recorded for an album: {work.ReadyForAlbum} of {needed}" }
            : IsOnItsWay("Album") ? ToNextSong(work)
            : ToCollection("an album", work.QualityOfAlbum, work, XamlManager.ShowReleaseWizardForAlbum, NoteOnPay);
    }

    /// <summary>Some deals take no other album before all else that they ask for.</summary>
    private static Step ToOwedRecord(OwnWork work) => ContractManager.playerContract is not { ContractLength: "Option Periods", AlbumsLeft: < 1 } deal ? ToNextRecord()
        : deal.EPsLeft > 0 && !IsOnItsWay("EP") ? ToNextEP(work).Because("Your label wants an EP first")
        : deal.DeluxeAlbumsLeft > 0 && !ReleasesFeature.HasDisc($"isDeluxe = 1 AND {IsPlanned}") ? ToDeluxe(work, "Your label wants a deluxe album first")
        : ToNextRecord();

    /// <summary>An album that is out comes out again, with songs that none has had.</summary>
    private static Step ToDeluxe(OwnWork work, string text)
    {
        var bonus = Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE Band = ? AND Recorded = 1 AND {Songs.AreFree} AND {BonusTracks.AreNewToAlbums}", GameManager.bandName);
        return bonus < BonusTracks.Least ? ToNextSong(work) : new("compact-disc", text, "", XamlManager.ShowReleaseWizardForDeluxe, isDone: false);
    }

    /// <summary>Of a deal that pays less than half of what there is without one. Waiting wouldn't help: what is recorded is the label's.</summary>
    private static string NoteOnPay => !RecordDeal.Current().OwnsMasters && ContractManager.playerContract.RecordRoyalties < 0.35f
        ? ", even for little pay" : "";

    /// <summary>An EP or an album of the newest songs. What the label would refuse needs better ones first.</summary>
    private static Step ToCollection(string what, float quality, OwnWork work, Action open, string note = "") => RecordDeal.Current().Refuses((int)quality)
        ? ToNextSong(work) with { Text = $"Your label wants better songs for {what}" } : new("compact-disc", $"Release {what}{note}", "", open, isDone: false);

    private static bool IsOnItsWay(string format) => ReleasesFeature.HasDisc($"DiscFormat = '{format}' AND {IsPlanned}");

    private static float CheapestSession => SessionChoice.LoadStudios().Min(studio => studio.Cost);

    private static Action ToPractice => Way("Practice");

    private static Action Way(params string[] entries) => new WayThroughHub(entries).Open;

    /// <summary>How long a small tour takes, with its rehearsals.</summary>
    private static int WeeksOf(string tour) =>
        ActivityRules.WeeksOf(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? AND Tag = 'Prepare Tour'", tour)!);

    private static int PriceOf(string activity, string tag = "Music Video") =>
        Catalogue.ExecuteScalar<int>("SELECT minMoney FROM menulevels WHERE Desc = ? AND Tag = ?", activity, tag);

    /// <summary>How far the player's own songs have come.</summary>
    private sealed class OwnWork
    {
        public int Written { get; set; }
        public int Recorded { get; set; }
        public int ReadyForEP { get; set; }
        public int ReadyForAlbum { get; set; }

        /// <summary>Of the newest songs that would be on it.</summary>
        public float QualityOfEP { get; set; }
        public float QualityOfAlbum { get; set; }

        public string BestToRecord { get; set; } = "";
        public float QualityToRecord { get; set; }
        public float BestQuality { get; set; }

        /// <summary>What the plainest session costs, asked once.</summary>
        public float PlainestSession => field > 0 ? field : field = CheapestSession;

        private static string AreForAlbum => $"Recorded = 1 AND COALESCE(Album, 0) = 0 AND {Songs.AreFree}";
        private static string AreForEP => $"{AreForAlbum} AND COALESCE(EP, 0) = 0";

        private static string QualityOf(string songs, int tracks) => $"""
            COALESCE((SELECT AVG(RecordedQuality) FROM (SELECT RecordedQuality FROM Songs WHERE Band = ?1 AND {songs}
                ORDER BY RecordedYear DESC, RecordedWeek DESC, RecordedDay DESC, SongID DESC LIMIT {tracks})), 0)
            """;

        public static OwnWork Read() => Db.QueryFirstRecord<OwnWork>($"""
            SELECT COUNT(*) AS Written, COALESCE(SUM(Recorded = 1), 0) AS Recorded,
                COALESCE(SUM({AreForEP}), 0) AS ReadyForEP, {QualityOf(AreForEP, Songs.LeastForEP)} AS QualityOfEP,
                COALESCE(SUM({AreForAlbum}), 0) AS ReadyForAlbum, {QualityOf(AreForAlbum, Songs.LeastForAlbum)} AS QualityOfAlbum,
                COALESCE((SELECT Song {BestOfWritten}), '') AS BestToRecord, COALESCE((SELECT WrittenQuality {BestOfWritten}), 0) AS QualityToRecord,
                COALESCE(MAX(WrittenQuality), 0) AS BestQuality
            FROM AllSongs WHERE Player = 1 AND Band = ?1
            """, GameManager.bandName) ?? new();
    }
}
