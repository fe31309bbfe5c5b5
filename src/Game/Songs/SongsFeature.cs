/*
 * Hooks songwriting, recording, remixing and music videos into the game's shared registries: home
 * screen, activities, bills, outcomes, act names and news. Join does the registering, mostly with
 * delegates, so counts, prices and conditions are read when a screen or a turn asks for them and
 * not when the game starts. Entries are keyed by the activity or news name, which has to match the
 * name used elsewhere. The small queries at the end find the player's songs by the band's current
 * name, and CareerOpened clears the session choices for a new career.
 */
namespace KEL;

/// <summary>How writing, recording and filming join the game.</summary>
internal sealed class SongsFeature : Feature
{
    public override void Join()
    {
        // Each of the three news sources may return null; OfType drops those, so the separator
        // stands only between real entries and the text is empty when there are none.
        HomeScreen.Add(Tab.Profile, 10, "Songs", "Drafts, recorded and released", "music", XamlManager.NavigateToSongsCatalog, group: HomeScreen.Records,
            news: () => string.Join(" • ", new[] { Drafts("Recorded = 0"), ReleasesFeature.SongsReady(), HeardOfOthers() }.OfType<string>()));
        HomeScreen.Add(Tab.World, 16, "Themes", "What people want songs about", "fire", UIMaster.ShowTrendingThemes, group: HomeScreen.Music);

        ActivityRules.Add(PlayerActions.WriteAlone, new()
        {
            Detail = () => AchievementManager.playerStats.WritesForOthers
                ? "A week can bring fame. One song takes no week: Profile, Songs" : "One or two songs a week. To write one now, open Profile, Songs"
        });
        ActivityRules.Add("Write with the Band", new() { Detail = () => "You choose who writes each song. To write one now, open Profile, Songs" });
        ActivityRules.Add("Buy Songs", new() { Detail = () => "Buy finished songs, or order new ones" });
        // The loop variable is new in each round, so every delegate keeps its own writer.
        foreach (var writer in new[] { "Commission a Newcomer", "Commission a Session Writer", "Commission a Hitmaker" })
        {
            // The craft behind the name gives the average quality of an ordered song, rounded to a
            // whole number. It comes out as 0 when the player's genre isn't found. The remark
            // about the week shows only while the activity is new to the player.
            ActivityRules.Add(writer, new()
            {
                Detail = () => OrderNote((int)MathF.Round(SongAdvice.TypicalOrder(PlayerActions.CraftOf(writer)))),
                Objection = _ => GoalsManager.Objection("NoOutsideSongwriters"), Decides = () => ActivityRules.IsNew(writer) ? ActivityRules.WholeWeek : ""
            });
        }
        ActivityRules.Add("Cover Songs", new() { Opens = UIMaster.ShowCoverArtists, Detail = () => "Somebody else's song in your voice" });
        ActivityRules.Add("Write Songs", new() { Detail = () => Drafts("Recorded = 0") });
        // The count leaves out drafts that are already being recorded. Lock returns null when the
        // entry may be used, otherwise the reason to show.
        ActivityRules.Add("Record Songs", new()
        {
            Opens = () => XamlManager.ShowRecordingPopup(), Detail = () => Drafts("Recorded = 0 AND Recording = 0"),
            Lock = () => HasSong("Recorded = 0") ? null : "Write a song first."
        });
        ActivityRules.Add("Remix",
            new() { Opens = () => XamlManager.ShowRemixingPopup(), Detail = () => "A new version of a song", IsThere = HasRecordedSong });
        ActivityRules.Add("Remaster", new() { Opens = XamlManager.ShowRemasteringPopup, Detail = () => "An old record, polished", IsThere = HasRecord });
        ActivityRules.Add("Personal Studio",
            new() { Opens = XamlManager.ShowPersonalStudioManagement, Detail = () => "Your own rooms and gear", IsThere = HasRecordedSong });
        ActivityRules.Add(RecordingSession.RequestFeatures,
            new() { Opens = () => UIMaster.ShowSongSelectionFeaturesPopup("Recorded"), IsThere = HasRecordedSong });
        // Opens the same popup as the entry above, but for songs not yet recorded; the argument
        // and the condition have to be changed together.
        ActivityRules.Add(RecordingSession.CollaborateOnWrittenSongs,
            new() { Opens = () => UIMaster.ShowSongSelectionFeaturesPopup("Written"), IsThere = () => HasSong("Recorded = 0") });
        foreach (var studio in new[] { "Bedroom Session", "Back-Alley Studio", "Downtown Studio", "Pro Studio", "Premier Studio", "World-Class Studio" })
            ActivityRules.Add(studio, new() { Detail = () => RecordingSession.Outlook(PlayerActions.CraftOf(studio)), Decides = () => "The session begins at once." });
        // What has guests can be recorded like any other song.
        ActivityRules.Add("More Studios", new()
        {
            Beside = "World-Class Studio", Tag = "Recording", Place = "band-room", Detail = () => "Your own too, if you have one",
            IsThere = () => UIMaster.nextSession is { Kind: RecordingSession.CollaborateOnWrittenSongs },
            Opens = () => XamlManager.ShowRecordingPopup(songId: UIMaster.nextSession!.SongIDs[0])
        });
        // Released may be NULL, and NULL = 0 isn't true in SQL, so without COALESCE such
        // unreleased songs wouldn't count.
        ActivityRules.Add("Delete Songs", new()
        {
            Beside = "Schedule Release", Tag = "Recording", Opens = UIMaster.ShowDeleteSongsPopup, IsThere = () => HasSong("COALESCE(Released, 0) = 0")
        });
        ActivityRules.Add("Make a Music Video", new()
        {
            IsPassing = true, Tag = "Music Videos", Detail = () => $"A director films it, from {UIMaster.Dollars(VideoMaking.LeastCost())}. Your week stays free",
            IsThere = LacksVideo, Opens = UIMaster.ShowVideoEditor
        });
        // The second goal is asked only when the first has no objection, so one message at most is
        // shown.
        ActivityRules.Add("Music Video", new()
        {
            IsThere = () => VideoShoot.SingleToFilm() is not null, Expense = _ => Finances.MusicVideo,
            FirstDay = VideoShoot.Begin, Result = _ => Item.VideoResult(),
            Objection = price => GoalsManager.Objection("FrugalFilm", price) ?? GoalsManager.Objection("LavishFilm", price)
        });
        foreach (var shoot in new[] { "DIY Video Shoot", "Studio Video Shoot", "Cinematic Video Shoot" })
            ActivityRules.Add(shoot, new() { Detail = () => VideoShoot.ShootNote(shoot), Decides = () => VideoShoot.WhatIsFilmed(shoot) });
        // A delayed shoot ends with the same result as one on time.
        ActivityRules.Add(OutcomesManager.DelayedShoot, new() { Result = _ => Item.VideoResult() });
        // A cancelled shoot has a result that does nothing, so no video comes of it here.
        ActivityRules.Add(OutcomesManager.CancelledShoot, new() { Result = _ => { } });
        ActivityRules.Add("Writing", new() { FirstDay = _ => GameManager.CreateNewFlag("isSongwriting"), EachDay = item => item.WritingDay() });
        // The kind of session decides under which heading the cost is booked; an item without a
        // session falls to the general one. The price passes through the manager's discount, and
        // going back leads to the choice of songs, not of studios.
        ActivityRules.Add("Recording", new()
        {
            Expense = item => BooksOf(item.Session?.Kind), Result = item => item.RecordingResult(), Price = ManagerDiscount.Apply, GoesBack = ChooseAgain,
            Objection = price => GoalsManager.Objection("FrugalRecord", price) ?? GoalsManager.Objection("LavishRecord", price)
        });

        // Upkeep is read each time the bill is worked out, so a change to the studio counts from
        // then on: four weeks cost four times the present upkeep.
        Bills.Add(weeks => weeks * (float)PersonalStudioManager.WeeklyUpkeep);

        OutcomesManager.Add("newSong", "New Song", OutcomesManager.CreateNewSong, EffectText.None);
        OutcomesManager.Add("cancelVideo", "Video Cancelled", OutcomesManager.CancelVideo, EffectText.NameAlone);
        OutcomesManager.Add("delayVideo", "Extra Days for the Video", OutcomesManager.DelayVideoRelease);
        OutcomesManager.Add("studioLost", "Personal Studio Lost", OutcomesManager.HandleStudioLoss, EffectText.NameAlone);
        OutcomesManager.Add("studioPaymentPlan", "Weeks at Half Studio Costs", OutcomesManager.HandleStudioPaymentPlan);
        OutcomesManager.Add("illegalSamplingSettlement", "Settlement Paid", OutcomesManager.HandleIllegalSamplingSettlement);

        // The table comes first, then its columns that hold names of acts. Songs are looked up by
        // such names here, not by an ID.
        ActNames.AddPlaces("Songs", "Band", "SongwriterName", "Feature1", "Feature2", "Feature3");
        ActNames.AddPlaces("SongsArchive", "Band");
        // Both are static and would outlive the career; a session left in nextSession could still
        // offer "More Studios" in the next one.
        GameManager.OnLeaveCareer(() => (UIMaster.nextSession, UIMaster.currentAI) = (null, ""));

        // Bought songs arrive under the same news title as written ones, so the current item's tag
        // decides which popup opens. Without an item it is the one for written songs.
        TurnNews.Opens("New Song", entry =>
        {
            if (GameManager._Item is { ItemTag: "Buy Song" })
                UIMaster.ShowBuySongs("Buy Song", entry.Text, entry);
            else
                UIMaster.ShowNewSongWritten(entry.Title, entry.Text, entry);
        });
        TurnNews.Opens("New Record", _ => ShowRecord(GameManager._Item?.Session));
        TurnNews.Opens("New Collaboration", _ => XamlManager.ShowRecordingResultsFromItem());
        // The remix is created only now, as the news opens, and has to exist before its results
        // are shown. Without a remix on the current item, or when creation returns 0 or less,
        // nothing opens.
        TurnNews.Opens("New Remix", _ =>
        {
            if (GameManager._Item?.Session?.Remix is { } remix && PlayerActions.CreateRemixSong(remix) > 0)
                XamlManager.ShowRemixResultsFromItem();
        });
        TurnNews.Opens("New Remaster", _ =>
        {
            if (GameManager._Item?.Session?.Remaster is { } remaster && PlayerActions.CreateRemasterSong(remaster) > 0)
                XamlManager.ShowRemasterResultsFromItem();
        });
    }

    public override void CareerOpened(bool isNew)
    {
        // A career that is loaded keeps the choices made for its sessions.
        if (isNew)
            SessionPlan.ForgetChoices();
    }

    /// <summary>What songs of a hired writer come to, and what they bring whoever sells them again.</summary>
    private static string OrderNote(int quality) => $"Average quality {quality}"
        + (AchievementManager.playerStats.WritesForOthers ? $" • sells for about ${MarketValue.MostForSong(quality, quality, quality, 50):N0}" : "");

    /// <summary>The streams of the best song that the player has made for another act; none for an artist.</summary>
    private static string? HeardOfOthers() => AchievementManager.playerStats.CareerType != CareerKind.Artist && WorkForOthers.Best() is { Streams: > 0 } best
        ? $"Your song for {best.Band}: {UIMaster.ConvertNumberToShortFormat(best.Streams)} streams" : null;

    /// <summary>
    /// The condition becomes part of the SQL text, so pass only fixed text written in code; the
    /// band's name goes in as a parameter. Zero gives null rather than "0 drafts", which lets
    /// callers leave the note out.
    /// </summary>
    private static string? Drafts(string condition) =>
        Db.ExecuteScalar<int>($"SELECT COUNT(*) FROM Songs WHERE Band = ? AND {condition}", GameManager.bandName) is > 0 and var count
            ? $"{count} draft(s)".WithPlurals() : null;

    /// <summary>
    /// A single taken from an album or EP is booked as a single, not with its album. Remixes,
    /// remasters, unknown kinds and null all end up under Session.
    /// </summary>
    private static string BooksOf(string? record) => record switch
    {
        "Album" or "EP" => Finances.Album,
        "Single" or "Single from Album" or "Single from EP" => Finances.Single,
        "Demo" => Finances.Misc,
        _ => Finances.Session
    };

    internal static bool HasRecordedSong() => HasSong("Recorded = 1");

    /// <summary>
    /// EXISTS yields 1 or 0 and can stop at the first match, so no count is needed. As in Drafts,
    /// the condition is pasted into the SQL and has to be fixed text.
    /// </summary>
    internal static bool HasSong(string condition) =>
        Db.ExecuteScalar<int>($"SELECT EXISTS (SELECT 1 FROM Songs WHERE Band = ? AND {condition})", GameManager.bandName) == 1;

    /// <summary>
    /// Only released albums and EPs of the player count; somebody with nothing but singles isn't
    /// offered a remaster.
    /// </summary>
    private static bool HasRecord() => Db.ExecuteScalar<int>(
        "SELECT EXISTS (SELECT 1 FROM Discs WHERE Artist = ? AND Player = 1 AND Released = 1 AND DiscFormat IN ('Album', 'EP'))", GameManager.bandName) == 1;

    /// <summary>
    /// The stage is checked first, so for careers without one the songs aren't looked up at all.
    /// </summary>
    private static bool LacksVideo() => AchievementManager.playerStats.IsOnStage && VideoMaking.SongsForVideo(VideoPlan.MusicVideo).Count > 0;

    private static void ShowRecord(SessionOrder? session)
    {
        // A session whose kind is a release type goes on to the release popup, and the return
        // keeps the mixer from opening on top. Any other kind, and a missing session, goes to the
        // mixer.
        if (session is not null && ReleaseOrder.Types.Contains(session.Kind))
        {
            Log.Info("[Item] Recording complete, part of release - showing release popup");
            UIMaster.ShowPopupRelease(ReleaseOrder.Of(session));
            return;
        }
        Log.Info("[Item] Recording complete, standalone - processing songs and showing recording mixer");
        XamlManager.ShowRecordingMixerFromItem();
    }

    /// <summary>The songs of a session are chosen before its studio.</summary>
    private static void ChooseAgain(string session)
    {
        // Collaborations and demos have their own song lists; every other name is handed on
        // unchanged as the kind of release to record for.
        if (session == "Collaborate on Written Songs")
            UIMaster.ShowSongSelectionFeaturesPopup("Written");
        else if (session == "Demo")
            UIMaster.ShowDemoSelectionPopup();
        else
            XamlManager.ShowRecordingPopupForRelease(session);
    }
}
