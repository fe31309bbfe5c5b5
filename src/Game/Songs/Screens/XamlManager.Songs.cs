namespace KEL;

/// <summary>The way of a song through its dialogs: written, recorded, mixed. A turn that asked for one goes on when it closes.</summary>
public partial class XamlManager
{
    public static void NavigateToSongsCatalog() => ShowSongsCatalogDialog();

    /// <param name="onClosed">Runs when the player has left the catalogue.</param>
    public static void ShowSongsCatalogDialog(Action? onClosed = null) => Shell.Open(main =>
    {
        var catalogue = new SongsCatalogViewModel(main);
        catalogue.Closed += (_, _) => onClosed?.Invoke();
        return catalogue;
    });

    /// <summary>The wizard stores nothing: <paramref name="onConfirm"/> writes the song and answers with its id, or 0.</summary>
    /// <param name="defaults">Choices to begin with.</param>
    /// <param name="asked">The news that the song answers.</param>
    public static void ShowSongwritingPopup(Func<SongwritingMetadata, int> onConfirm, Action? onCancel = null,
        string idea = "", SongwritingMetadata? defaults = null, NewsEntry? asked = null)
    {
        var wizard = new SongwritingPopupViewModel(defaults) { Idea = idea };
        wizard.Confirmed += (_, song) =>
        {
            if (onConfirm(song.Data) is > 0 and var songId)
            {
                ApplySamples(wizard.Samples.Selection, songId);
                (MainViewModel?.ActiveDialog as SongResultsViewModel)?.Rate();
                TurnNews.Decide(asked);
            }
            Shell.Leave(wizard);
        };
        wizard.Cancelled += (_, _) =>
        {
            Shell.Leave(wizard);
            onCancel?.Invoke();
        };
        Shell.Open(wizard);
    }

    public static void ShowSongResultsPopup(string songTitle, int lyricsQuality, int melodyQuality,
        int overallQuality, string theme, string topic, string genre, string songwriter, int songId)
    {
        var card = new SongResultsViewModel(new SongResultsData
        {
            SongTitle = songTitle, LyricsQuality = lyricsQuality, MelodyQuality = melodyQuality, OverallQuality = overallQuality,
            Theme = theme, Topic = topic, Genre = genre, Songwriter = songwriter, SongId = songId,
        });
        card.ViewLyricsRequested += (_, id) =>
        {
            if (card.HasLyrics)
                MainViewModel?.ShowLyricsViewer(id);
            else
                MainViewModel?.ShowSongStudio(id);
        };
        Shell.Open(card);
    }

    /// <param name="songId">The song to begin with; the newest one without it.</param>
    public static void ShowRecordingPopup(string? songTitle = null, int songId = -1)
    {
        Log.Info($"[XamlManager] ShowRecordingPopup called for song: {songTitle} (ID: {songId})");
        BookSession(songId);
    }

    /// <summary>The recording dialog, with all of these songs chosen already.</summary>
    public static void ShowRecordingPopupFor(IReadOnlyList<int> songIds)
    {
        ShowRecordingPopup(songId: songIds[0]);
        if (MainViewModel?.ActiveDialog is not RecordingPopupViewModel session)
            return;
        foreach (var track in session.AvailableTracks)
            track.IsSelected |= songIds.Contains(track.SongID);
    }

    /// <param name="recordFormat">The kind of record that the songs go on when the session ends.</param>
    public static void ShowRecordingPopupForRelease(string recordFormat)
    {
        Log.Info("[XamlManager] ShowRecordingPopupForRelease called for format: " + recordFormat);
        BookSession(format: recordFormat);
    }

    public static void ShowRecordingMixerFromItem()
    {
        var session = GameManager._Item?.Session ?? new SessionOrder();
        var mixer = new RecordingMixerViewModel();
        mixer.Initialize(session, session.ProducerSkill ?? GetProducerSkill(session.Producer));
        mixer.OnMixingComplete += quality =>
        {
            var results = new RecordingResultsViewModel(session, quality);  // its songs have left the studio
            TurnNews.Decide(TurnNews.Current);
            Shell.Open(results);
            Shell.Leave(mixer);
        };
        Shell.Open(mixer);
    }

    /// <summary>The average of a team's people; a band member's or met producer's own skill; 50 for anybody else.</summary>
    public static int GetProducerSkill(string name)
    {
        var career = Db;
        try
        {
            var skill = Maker.Read(name) is { Kind: MakerKind.Team } team
                ? career.ExecuteScalar<double?>($"""
                    SELECT AVG(COALESCE(p.ProducingSkill, b.producing)) FROM Teams t JOIN TeamMembers m ON m.TeamID = t.TeamID
                    LEFT JOIN Producers p ON m.MemberType = 'Producer' AND p.ProducerID = m.MemberEntityID
                    LEFT JOIN bandmembers b ON m.MemberType = 'Artist' AND {TeamData.IsBandMember} WHERE t.TeamName = ? AND t.TeamType = 'Producer'
                    """, team.Name)
                : career.ExecuteScalar<double?>("""
                    SELECT producing FROM bandmembers WHERE name = ?1
                    UNION ALL SELECT ProducingSkill FROM Producers WHERE FirstName || ' ' || LastName = ?1 LIMIT 1
                    """, name.Split('•')[0].Trim());
            return (int)(skill ?? 50);
        }
        catch (Exception e)
        {
            Log.Fault("[XamlManager] Error getting producer skill", e);
            return 50;
        }
    }

    private static void BookSession(int songId = -1, string format = "")
    {
        if (!SessionPlan.CanBegin())
            return;
        var session = new RecordingPopupViewModel { Format = format };
        session.Initialize(songId);
        session.OnCancelled += (_, _) => Shell.Leave(session);
        Shell.Open(session);
    }

    private static void ApplySamples(SampleSelectionViewModel samples, int songId)
    {
        if (!samples.HasAnySamples)
            return;
        Loop.Call(() =>
        {
            var result = samples.ApplySamplesToSong(songId);
            Log.Info($"[XamlManager] Samples applied to song {songId}. Boosts - Singing: {result.SingingBoost}, IndieAppeal: {result.IndieAppealBoost}, UrbanAppeal: {result.UrbanAppealBoost}");
            IllegalSamplingManager.ProcessIllegalSamples(result.IllegalSamplesCaught, songId);
        }, "[XamlManager] Error applying samples");
    }
}
