/*
 * Checks how the song editor handles the player's choices: tag lists, the song picker, lyrics and
 * the studio switch. The picker test hands its view model a hand-made Api that stores callbacks,
 * so the test decides when and in which order requests are answered. The other recording tests
 * here use the server, database and single song that StudioTest sets up, and step frames with Loop
 * until background work has ended.
 */
namespace KEL.Tests;

public sealed class SongEditorTests : StudioTest
{
    [Fact]
    public void Words_are_chosen_within_their_limits()
    {
        var canEdit = true;
        // At most two moods fit, so toggling three in turn selects the first two and leaves the
        // third out. The lambda captures canEdit, so changing the variable later switches editing
        // off for the same list.
        var moods = new RecordingTagList("Mood", 2, () => canEdit, () => { }, "Upbeat", "Dark", "Party");
        foreach (var tag in moods.Tags.ToArray())
            tag.ToggleCommand.Execute();
        Assert.Equal(["Upbeat", "Dark"], moods.Selected);
        // With both places taken nothing can be added, not even a word the list already knows,
        // until Dark is toggled off below.
        moods.Custom = "party";
        Assert.False(moods.AddCommand.CanExecute());
        moods.Tags[1].ToggleCommand.Execute();
        // The typed word is trimmed and matched without regard to case, so it selects the existing
        // Party and the list stays at three tags.
        moods.Custom = " PARTY ";
        moods.AddCommand.Execute();
        Assert.Equal((3, "Upbeat, Party", ""), (moods.Tags.Count, moods.Summary("none"), moods.Custom));
        canEdit = false;
        moods.Tags[0].ToggleCommand.Execute();
        Assert.Equal("2/2", moods.SelectionText);

        var voices = new RecordingTagList("Voice", 1, () => true, () => { }, "Natural", "Powerful");
        voices.Custom = new string('a', 41);
        Assert.False(voices.AddCommand.CanExecute());
        voices.Custom = "Like gravel";
        voices.AddCommand.Execute();
        // Index 2 is the custom word, behind the two presets. Adding it already selected it, and
        // in a list with a single choice another toggle doesn't clear it.
        voices.Tags[2].ToggleCommand.Execute();
        Assert.Equal(["Like gravel"], voices.Selected);
    }

    /// <summary>Songs are asked for two at a time, and no more once the service refuses.</summary>
    [Fact]
    public void The_picker_asks_for_a_few_songs_at_once()
    {
        var service = new Api();
        // Songs 1 to 4 reach the picker: song 5 isn't recorded and song 9 belongs to another band.
        var songs = Enumerable.Range(1, 5)
            .Select(id => new Songs { SongID = id, Song = id == 3 ? "Glove" : $"Song {id}", Player = true, Recorded = id < 5, Band = TestCareer.Band })
            .Append(new Songs { SongID = 9, Band = "Others", Recorded = true, Player = true });
        var opens = false;
        using var picker = new PublishSongPickerViewModel(songs, TestCareer.Band, _ => opens, null, null);
        picker.LoadRecordingStatus(service, "uid", Career, () => true);
        Assert.Equal(2, service.Asked.Count);
        service.Asked[0](new()
        {
            Status = 200, Succeeded = true, Value = new() { recordings = [new() { status = "ready", recording_id = $"{Guid.NewGuid()}" }] }
        });
        // A 404 leaves its song without a recording but still frees a place, so the third and
        // fourth requests exist by now.
        service.Asked[1](new() { Status = 404 });
        Assert.Equal([true, false, false, false], picker.Songs.Select(song => song.HasPlayableRecording));
        // After this 401, the ready answer to the fourth request no longer counts, which leaves
        // one playable song.
        service.Asked[2](new() { Status = 401 });
        service.Asked[3](new()
        {
            Status = 200, Succeeded = true, Value = new() { recordings = [new() { status = "ready", recording_id = $"{Guid.NewGuid()}" }] }
        });
        Assert.Equal((4, 1), (service.Asked.Count, picker.Songs.Count(song => song.HasPlayableRecording)));

        // The search is trimmed, ignores case and looks inside titles, so it finds Glove.
        picker.SearchText = " LOVE ";
        var glove = Assert.Single(picker.Songs);
        picker.SelectSongCommand.Execute(glove);
        Assert.True(picker.SelectSongCommand.CanExecute(glove));
        // While the callback returned false the song could be chosen again. Once it returns true,
        // the choice is final and the command is disabled.
        opens = true;
        picker.SelectSongCommand.Execute(glove);
        Assert.False(picker.SelectSongCommand.CanExecute(glove));
    }

    /// <summary>Lyrics that were asked for come too late for a song that has some, and not at all into another career.</summary>
    [Fact]
    public void Late_lyrics_replace_nothing()
    {
        using (var late = Server.Trouble("POST /lyrics/generate", TroubleKind.Late))
        {
            XamlRoutineRunner.Start(PlayerActions.GenerateAndSaveLyrics(Song, "Rooftops", "", "", "Pop", EnergyLevel.Hype, SongLengthOption.Short));
            Assert.True(Loop.RunUntil(() => late.Seen == 1, sleep: 1) && LyricsService.IsSongGeneratingLyrics(Song));
            // The player's own text gets in while the generated answer is still held back, which
            // is the race this test is about.
            Db.Execute("INSERT INTO SongLyrics (SongID, LyricsText) VALUES (?, 'Mine')", Song);
        }
        Assert.True(Loop.RunUntil(() => !LyricsService.IsSongGeneratingLyrics(Song), sleep: 1));
        Pass(0.2);
        Assert.Equal("Mine", TestCareer.Read<string>("SELECT LyricsText FROM SongLyrics"));

        // The row stays, but its empty text counts as having no lyrics, so this time the generated
        // text is written.
        Db.Execute("UPDATE SongLyrics SET LyricsText = ''");
        XamlRoutineRunner.Start(PlayerActions.GenerateAndSaveLyrics(Song, "Rooftops", "", "", "Pop", EnergyLevel.Hype, SongLengthOption.Short));
        Assert.True(Loop.RunUntil(() => TestCareer.Read<string>("SELECT LyricsText FROM SongLyrics") == Studio.WrittenLyrics, sleep: 1));
    }

    /// <summary>Its words are the player's, its recording isn't.</summary>
    [Fact]
    public void A_song_for_another_act_has_no_studio()
    {
        Assert.Equal((true, true), Open());
        Db.Execute("UPDATE Songs SET Band = 'Glass Orchard'");
        Assert.Equal((false, true), Open());

        (bool, bool) Open()
        {
            // Each call builds a new editor, so the second one sees the changed Band.
            using var editor = new LyricsViewModel(new MainViewModel());
            editor.LoadSong(Song, "Rooftops", "", "Pop", "", "", 180, 3, 50, 50, isPlayerWritten: true, "", initializeRecordings: true);
            return (editor.HasStudio, editor.CanGenerateAI);
        }
    }

    private sealed class Api : ISongRecordingApi
    {
        public List<Action<RecordingApiResult<SongRecordingList>>> Asked { get; } = [];

        /// <summary>
        /// The cast through object lets one list hold callbacks for a generic method. It works only
        /// when T is SongRecordingList, otherwise answering throws.
        /// </summary>
        public void Get<T>(string path, string uid, Action<RecordingApiResult<T>> done) where T : class =>
            Asked.Add(answer => done((RecordingApiResult<T>)(object)answer));
        public void Sync(StudioSyncRequest body, string uid, Action<RecordingApiResult<StudioSyncResponse>> done) => throw new InvalidOperationException();
    }
}
