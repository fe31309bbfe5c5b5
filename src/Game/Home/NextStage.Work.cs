namespace KEL;

/// <summary>What steps are made of: songs, records, gigs.</summary>
internal static partial class NextStage
{
    /// <summary>A small tour, as the list of activities calls it.</summary>
    private const string ShortTour = "2 Weeks", LongTour = "8 Weeks", ShortFilm = "DIY Video Shoot";

    private const int FewIdeas = Performance.FewIdeas;

    /// <summary>A record has its day, and isn't out.</summary>
    private const string IsPlanned = "COALESCE(Released, 0) = 0 AND ReleaseDateUNIX > 0";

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

    /// <summary>The best written one that isn't recorded and not for sale; one that is in the studio already only where there is no other.</summary>
    private static Songs? BestToRecord => Db.QueryFirstRecord<Songs>("""
        SELECT SongID, Song, WrittenQuality FROM Songs WHERE Player = 1 AND Band = ? AND Recorded = 0 AND COALESCE(IsListedOnMarketplace, 0) = 0
        ORDER BY COALESCE(Recording, 0), WrittenQuality DESC, SongID DESC LIMIT 1
        """, GameManager.bandName);

    /// <summary>None where all were left in the drawer for good reason, or a label would keep the recording.</summary>
    private static Songs? WorthRecording => BestToRecord is { } song && ContractManager.WarnOfRecording() == ""
        && song.WrittenQuality * 2 >= Db.ExecuteScalar<float>("SELECT MAX(WrittenQuality) FROM AllSongs WHERE Player = 1 AND Band = ?", GameManager.bandName) ? song : null;

    private static Step ToNextSong() => WorthRecording is { } song ? ToRecord(song) : ToWrite;

    private static Step ToRecord(Songs song) => new("microphone", $"Record \"{song.Song}\"", "", () => XamlManager.ShowRecordingPopup(songId: song.SongID), isDone: false)
    {
        Ideas = FewIdeas,
        Price = CheapestSession
    };

    /// <summary>What makes an act known is new music: what is furthest comes first.</summary>
    private static Step ToNextRecord() => ToRelease() ?? ToNextSong();

    /// <summary>One after the other, and no more than people keep up with. Newcomers keep theirs for their EP. What lies ready without a date holds nothing up.</summary>
    private static Step? ToRelease() =>
        (LevelsManager.LevelValue > 1 || Stats.EPsReleased > 0 || !Stats.IsOnStage) && ReleasesFeature.SongsReady() is not null && !ReleasesFeature.HasDisc(IsPlanned)
            && Attention.ReachOn(GameCalendar.Today) >= 1 ? ToSingle()?.AfterPause("record", turns: 1) : null;

    /// <summary>None while a former label holds all that was recorded, or the player's own would refuse it.</summary>
    private static Step? ToSingle() => Songs.NextSingle is { } single && !RecordDeal.Current().Refuses((int)single.RecordedQuality)
        ? new("compact-disc", $"Release \"{single.Song}\"", "", XamlManager.ShowReleaseWizardPopup, isDone: false, WhatFameAdds) { IsErrand = true } : null;

    /// <summary>For whoever isn't known anywhere yet.</summary>
    private static string WhatFameAdds => Stats.IsOnStage && ReleaseForecast.FameMissing is var (where, _)
        && !Regions.Codes.Any(region => Attributes.GetPopularityForRegion(region) >= ReleaseForecast.FameToStreamFully)
            ? $"With {ReleaseForecast.FameToStreamFully}% popularity {where} first, it can get ten times the streams." : "";

    private static bool HasSingleToFilm() => VideoShoot.SingleToFilm() is { Released: true };

    private static Step ToFilm
    {
        get
        {
            var price = PriceOf(ShortFilm);
            return new("video", $"Film a video yourself for {UIMaster.Dollars(price)}", "", Way("Record & Release", ShortFilm), isDone: false) { Price = price, Ideas = FewIdeas };
        }
    }

    private static Step ToNextEP() => ReadyFor(Songs.AreForEP) < Songs.LeastForEP ? ToNextSong()
        : ToCollection("an EP", Songs.AreForEP, Songs.LeastForEP, XamlManager.ShowReleaseWizardForEP);

    /// <summary>An album sells for a while, then the next one has to: one after the other.</summary>
    /// <param name="isForAward">It has to sell more than most: its songs are worth a good studio.</param>
    private static Step ToNextAlbum(bool isForAward = false)
    {
        if (ContractManager.isReleaseBlocked("Album"))
            return ToOwedRecord();
        const int needed = Songs.LeastForAlbum;
        var ready = ReadyFor(Songs.AreForAlbum);
        return ready < needed && isForAward ? ToBetterSong()
            : ready < needed ? ToNextSong() with { Text = $"Songs recorded for an album: {ready} of {needed}" }
            : IsOnItsWay("Album") ? ToNextSong()
            : ToCollection("an album", Songs.AreForAlbum, needed, XamlManager.ShowReleaseWizardForAlbum, NoteOnPay);
    }

    /// <summary>Some deals take no other album before all else that they ask for.</summary>
    private static Step ToOwedRecord() => ContractManager.playerContract is not { ContractLength: DealLength.OptionPeriods, AlbumsLeft: < 1 } deal ? ToNextRecord()
        : deal.EPsLeft > 0 && !IsOnItsWay("EP") ? ToNextEP().Because("Your label wants an EP first")
        : deal.DeluxeAlbumsLeft > 0 && !ReleasesFeature.HasDisc($"isDeluxe = 1 AND {IsPlanned}") ? ToDeluxe("Your label wants a deluxe album first")
        : ToNextRecord();

    /// <summary>An album that is out comes out again, with songs that none has had.</summary>
    private static Step ToDeluxe(string text)
    {
        var bonus = ReadyFor($"Recorded = 1 AND {BonusTracks.AreNewToAlbums}");
        return bonus < BonusTracks.Least ? ToNextSong() : new("compact-disc", text, "", XamlManager.ShowReleaseWizardForDeluxe, isDone: false);
    }

    /// <summary>Of a deal that pays less than half of what there is without one. Waiting wouldn't help: what is recorded is the label's.</summary>
    private static string NoteOnPay => !RecordDeal.Current().OwnsMasters && ContractManager.playerContract.RecordRoyalties < 0.35f
        ? ", even for little pay" : "";

    /// <summary>An EP or an album of the newest songs. What the label would refuse needs better ones first.</summary>
    private static Step ToCollection(string what, string songs, int tracks, Action open, string note = "")
    {
        var quality = Songs.Newest($"{songs} AND {Songs.AreFree}", tracks).Average(song => song.RecordedQuality);
        return RecordDeal.Current().Refuses((int)quality) ? ToNextSong() with { Text = $"Your label wants better songs for {what}" }
            : new("compact-disc", $"Release {what}{note}", "", open, isDone: false);
    }

    private static bool IsOnItsWay(string format) => ReleasesFeature.HasDisc($"DiscFormat = '{format}' AND {IsPlanned}");

    /// <summary>How many songs a new record can have.</summary>
    /// <param name="record">Which songs fit it: <see cref="Songs.AreForEP"/>, <see cref="Songs.AreForAlbum"/>.</param>
    private static int ReadyFor(string record) => CountSongs($"{record} AND {Songs.AreFree}");

    private static int CountSongs(string condition = "TRUE") =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM AllSongs WHERE Player = 1 AND Band = ? AND {condition}", GameManager.bandName);

    private static float CheapestSession => SessionChoice.LoadStudios().Min(studio => studio.Cost);

    private static Action ToPractice => Way("Practice");

    private static Action Way(params string[] entries) => new WayThroughHub(entries).Open;

    /// <summary>How long a small tour takes, with its rehearsals.</summary>
    private static int WeeksOf(string tour) =>
        ActivityRules.WeeksOf(Catalogue.QueryFirstRecord<menulevels>("SELECT * FROM menulevels WHERE Desc = ? AND Tag = 'Prepare Tour'", tour)!);

    private static int PriceOf(string activity, string tag = "Music Video") =>
        Catalogue.ExecuteScalar<int>("SELECT minMoney FROM menulevels WHERE Desc = ? AND Tag = ?", activity, tag);
}
