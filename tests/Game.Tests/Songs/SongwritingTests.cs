/*
 * Follows a song from the choices in the wizard to its row in the save and the advice that comes
 * after it. SongwritingPopupViewModel gathers the choices as SongwritingMetadata, PlayerActions
 * makes a row in Songs of them, and SongAdvice says what luck did and what to improve. The tests
 * set skills, writers and themes by SQL and read the results the same way, and where chance plays
 * a part they compare averages or ranges. Creativity, career type and the week's activity are
 * static state, so they are set before the code that reads them runs.
 */
using System.Text.RegularExpressions;

namespace KEL.Tests;

public sealed class SongwritingTests : IDisposable
{
    private readonly TestCareer career = new();
    /// <summary>
    /// Has to be a theme of the catalogue, because a song with an unknown one is refused.
    /// </summary>
    private readonly string theme = Catalogue.ExecuteScalar<string>("SELECT ThemeName FROM Themes LIMIT 1")!;

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Holds what a song needs to be accepted. "Ana" is the player, so a test names a writer only
    /// if somebody else is to write.
    /// </summary>
    private SongwritingMetadata Song(string title, string songwriter = "Ana") =>
        new() { Title = title, Theme = theme, Topic = "Rain", Genre = "Pop", Songwriter = songwriter };

    [Fact]
    public void The_energy_follows_the_genre_until_the_player_chooses_one()
    {
        using var wizard = new SongwritingPopupViewModel();
        var others = wizard.AvailableGenres.ToList();
        foreach (var genre in others)
        {
            wizard.SelectGenreCommand.Execute(genre);
            // A genre may offer no choice of energy, and then there is nothing to compare.
            if (wizard.ShowEnergyPreference)
                Assert.Equal(wizard.RecommendedEnergy, wizard.SelectedEnergyLevel);
        }
        // From here on the level is the player's own choice, and no genre may move it any more.
        wizard.SelectEnergyCommand.Execute("Rage");
        foreach (var genre in others)
        {
            wizard.SelectGenreCommand.Execute(genre);
            Assert.Equal(EnergyLevel.Rage, wizard.SelectedEnergyLevel);
        }
    }

    [Fact]
    public void A_new_song_begins_with_the_choices_that_it_is_given_and_draws_the_others()
    {
        using var wizard = new SongwritingPopupViewModel(new() { Title = "Rain", Theme = theme, Topic = "Nothing that belongs to it", Genre = "Rap" });
        Assert.Equal(("Rain", theme, "Rap", true), (wizard.SongTitle, wizard.SelectedTheme, wizard.SelectedGenre, wizard.CanConfirm));
        // The given topic doesn't belong to the theme, so another must have been drawn. The first
        // entry of the list doesn't count as a drawn one.
        Assert.Contains(wizard.SelectedTopic, wizard.Topics.Skip(1));
    }

    /// <summary>Half of a song is its recording: whoever chooses a genre hears how badly they play it. What is sold others record.</summary>
    [Fact]
    public void A_strange_genre_is_told_before_the_song_is_written()
    {
        using var wizard = new SongwritingPopupViewModel();
        Assert.Equal("", wizard.GenreNote);
        wizard.SelectGenreCommand.Execute("Rap");
        Assert.Equal($"You play it at {Attributes.getGenreUse("Rap"):0} out of 100", wizard.GenreNote);
        // The same wizard is asked again, so the note has to follow the career type even after the
        // genre was chosen.
        AchievementManager.playerStats.CareerType = "Songwriter";
        Assert.Equal("", wizard.GenreNote);
    }

    [Fact]
    public void A_song_keeps_the_name_of_the_energy_it_was_written_with()
    {
        foreach (var level in Enum.GetValues<EnergyLevel>())
        {
            // Both ends of a range must lead back to its own level. If two ranges shared a number,
            // one of the two levels would come back under the other's name.
            var (from, to) = SongEnergy.RangeOf(level);
            Assert.Equal((level, level), (SongEnergy.LevelOf(from), SongEnergy.LevelOf(to)));
        }
    }

    [Fact]
    public void A_written_song_waits_to_be_recorded()
    {
        // ID and name must belong to the same theme, as the song's rating of 91 is expected to
        // come from this row.
        TestCareer.Save.Execute("INSERT INTO ThemeTrends (ThemeID, Theme, ThemeRating) SELECT ?, ?, 91",
            Catalogue.ExecuteScalar<int>("SELECT ThemeID FROM Themes LIMIT 1"), theme);

        var id = PlayerActions.NewSongWrittenFromMetadata(Song("  007 "));

        var song = TestCareer.Save.QueryFirstRecord<Songs>("SELECT * FROM Songs WHERE SongID = ?", id)!;
        // The blanks around the title are gone, but it stays a text: "007" doesn't become 7.
        Assert.Equal(("007", "Pop", 91, true, false, false), (song.Song, song.Genre, song.ThemeRating, song.PlayerWritten, song.Recorded, song.Released));
        Assert.InRange(song.WrittenQuality, 0.01f, 100);
        Assert.Equal(75, Attributes.creativity);
        Assert.Equal(0, TestCareer.Read<int>("SELECT isChartEligible FROM Songs WHERE SongID = ?", id));
    }

    [Fact]
    public void The_player_stands_on_a_song_as_the_act_and_a_bandmate_by_name()
    {
        TestCareer.Save.Execute("INSERT INTO bandmembers (name, player, role, bandpos) VALUES ('Max', 0, 'Drummer', 2)");
        // "Ana" and an empty name both mean the player, whose songs carry the name of the act. Max
        // keeps his own.
        string[] writers = ["Ana", "", "Max"];
        var songs = writers.Select((writer, i) => PlayerActions.NewSongWrittenFromMetadata(Song("Song " + i, writer))).ToList();
        // The remix is the fourth row. It takes its writer, Max, from the song it is made of,
        // while its producer is the player and so appears as the act.
        var remix = PlayerActions.CreateRemixSong(new RemixTempData { OriginalSongId = songs[2], ProducerName = "Ana", OverallQuality = 60 });
        Assert.Equal([TestCareer.Band, TestCareer.Band, "Max", "Max"], TestCareer.Save.Query<string>("SELECT SongwriterName FROM Songs ORDER BY SongID"));
        Assert.Equal(TestCareer.Band, TestCareer.Read<string>("SELECT ProducerName FROM Songs WHERE SongID = ?", remix));
    }

    [Theory]
    [InlineData(10)]
    [InlineData(40)]
    [InlineData(90)]
    public void What_a_skill_usually_gives_is_what_it_gives_on_average(float skill)
    {
        // The draw reaches from 25 below the skill up to the skill, but never starts below 0: 0 to
        // 10 for a skill of 10, 15 to 40 for 40, 65 to 90 for 90. The mean of 5,000 draws may
        // differ from TypicalQuality by 2.5 at most.
        var songs = Enumerable.Range(0, 5_000).Average(_ => PlayerActions.ProbablisticQuality(Rand.Real(Math.Max(skill - 25, 0), skill) + 1));
        Assert.InRange(PlayerActions.TypicalQuality(skill), songs - 2.5f, songs + 2.5f);
    }

    [Fact]
    public void A_new_song_says_what_would_make_the_next_one_better()
    {
        var genre = Catalogue.ExecuteScalar<string>("SELECT genre FROM genres WHERE genre = 'Punk Rock'")!;
        // Writes a song and then overwrites its genre, halves and energy, so that the advice rests
        // on known numbers and not on luck. Without a melody both halves are equal. The quality is
        // their mean in whole numbers: 60 and 5 give 65 / 2 = 32.
        string Of(string title, float lyrics, int energy, float? melody = null)
        {
            var id = PlayerActions.NewSongWrittenFromMetadata(Song(title));
            TestCareer.Save.Execute("UPDATE Songs SET Genre = ?, Lyrics = ?, Melody = ?, Energy = ? WHERE SongID = ?",
                genre, lyrics, melody ?? lyrics, energy, id);
            return SongAdvice.For(new() { SongId = id, Songwriter = "Ana", OverallQuality = (int)(lyrics + (melody ?? lyrics)) / 2 }).Next;
        }
        Assert.Equal("Punk Rock wants more energy: try Rage.", Of("Rain", 1, 20));
        // Energy is no topic any more once it is high enough, here at 90.
        Assert.DoesNotContain("energy", Of("Sun", 84, 90));
        // Of equal skills it's always the same one, whichever half of the song luck has spoilt.
        TestCareer.Save.Execute("UPDATE bandmembers SET lyrics = 10, melody = 10, songwriting = 20");
        Assert.Contains("raise your Melody skill", Of("Fog", 60, 90, melody: 5));
        // The weak half is now the lyrics, yet the advice is the same as for "Fog", since it goes
        // by the writer's equal skills.
        Assert.Contains("raise your Melody skill", Of("Mist", 5, 90, melody: 60));
        // No skill makes up for a band that doesn't get on.
        TestCareer.Save.Execute("INSERT INTO bandmembers (name, player, role, bandpos) VALUES ('Max', 0, 'Drummer', 2); UPDATE bandmembers SET lyrics = 20, melody = 20, songwriting = 0, chemistry = 10");
        Assert.Contains("Better chemistry", Of("Sleet", 9, 90));
    }

    [Theory]
    [InlineData(90, "Good luck added ")]
    [InlineData(5, "Bad luck took ")]
    public void A_new_song_says_what_luck_did_to_it(int quality, string told)
    {
        var id = PlayerActions.WriteSong(Song("Rain", "Ana"));
        // The quality is replaced by one far above or far below what this writer usually reaches,
        // so the direction of the luck is certain.
        TestCareer.Save.Execute("UPDATE Songs SET WrittenQuality = ? WHERE SongID = ?", quality, id);
        Assert.StartsWith(told, SongAdvice.For(new() { SongId = id, Songwriter = "Ana", OverallQuality = quality }).Luck);
        // What was bought owes the player's luck nothing.
        Assert.Equal("", SongAdvice.For(new() { SongId = id, Songwriter = "Somebody Else", OverallQuality = quality }).Luck);
        // An order has its own luck, and nothing that the player could do better.
        (GameManager.currentState, GameManager._Item) = (GameManager.State.Loading, new Item { ItemTag = "Buy Song", tVar = 30 });
        var (luck, next) = SongAdvice.For(new() { SongId = id, Songwriter = PlayerActions.HiredWriter, OverallQuality = quality });
        Assert.StartsWith(told, luck);
        Assert.Equal("", next);
    }

    /// <summary>The band shares its XP: a new song and home advise the same, for whoever of the band writes.</summary>
    [Theory]
    [InlineData("Ana", "your ", "")]
    [InlineData("Max", "Max's ", "Max's ")]
    public void Every_page_advises_the_same_for_XP(string writer, string whose, string named)
    {
        // There is no WHERE, so the player and Max get the same skills and the two cases can
        // differ only in whose skill is named.
        TestCareer.Save.Execute("INSERT INTO bandmembers (name, player, role, bandpos) VALUES ('Max', 0, 'Drummer', 2); UPDATE bandmembers SET lyrics = 10, melody = 20, songwriting = 30, chemistry = 80");
        var id = PlayerActions.WriteSong(Song("Rain", writer));
        var advice = SongAdvice.For(new() { SongId = id, Songwriter = writer, OverallQuality = 40 }).Next;
        // The groups catch the skill and the level to aim for. The present level must be one of
        // the three set above: 10, 20 or 30.
        var told = Regex.Match(advice, $@"^For better songs, raise {whose}(\w+) skill from [123]0 to (\d+)\.$");
        Assert.True(told.Success, advice);
        // ForPoints is given no writer, so it has to find out by itself whose skill to name, and
        // must come to the same skill and level as the song's advice.
        Assert.Equal($"Raise Live for fame from gigs, or {named}{told.Groups[1]} toward {told.Groups[2]} for better songs.", SongAdvice.ForPoints());
    }

    /// <summary>Beginners spend all they have on the first thing that a song asks for.</summary>
    [Theory]
    [InlineData(0, 0, 25)]
    [InlineData(0, 25, 30)]
    [InlineData(50, 40, 45)]
    public void XP_spent_as_a_song_advises_makes_the_next_ones_as_good_as_it_says(int lyrics, int melody, int songwriting)
    {
        TestCareer.Save.Execute("UPDATE bandmembers SET lyrics = ?, melody = ?, songwriting = ?", lyrics, melody, songwriting);
        var (before, advice) = Write("Before");
        // The skill named here is the one raised below, and the second number is the level it is
        // raised to.
        var told = Regex.Match(advice, @"^For better songs, raise your (\w+) skill from \d+ to (\d+)\.$");
        Assert.True(told.Success, advice);
        // Genre, energy and length must be those the songs are written with, or the estimate and
        // the average below would be about different songs.
        var factor = SongAdvice.UsualFactor(Catalogue.QueryFirstRecord<Genres>("SELECT * FROM genres WHERE genre = 'Pop'")!, EnergyLevel.Balanced, SongLengthOption.Medium);
        Assert.Equal(SongAdvice.Typical(SongwriterOption.LoadAll().Find(writer => writer.IsPlayer)!, EnergyLevel.Balanced, factor), before.Average(), 1.5f);

        var skill = told.Groups[1].Value;
        // The advised level is meant to make songs better by 2. If they averaged 30 before, the
        // average must now lie between 30.5 and 33.5.
        Assert.Equal(before.Average() + 2, WriteAt(int.Parse(told.Groups[2].Value)), 1.5f);

        float WriteAt(int level)
        {
            // The word from the advice serves as the column's name, so the skills must be called
            // in the text what they are called in bandmembers, apart from upper and lower case.
            TestCareer.Save.Execute($"UPDATE bandmembers SET {skill} = ?", level);
            return Write("At " + level).Songs.Average();
        }

        (List<float> Songs, string Advice) Write(string title)
        {
            // The numbers keep the titles apart, because a title that is taken would be refused.
            // ToList writes all the songs at once, before the query below reads them.
            var ids = Enumerable.Range(0, 1_500).Select(number => PlayerActions.WriteSong(Song($"{title} {number}"))).ToList();
            // The title followed by a blank picks out this batch only, so songs written at the
            // former level don't enter the average.
            var songs = TestCareer.Save.Query<float>("SELECT WrittenQuality FROM Songs WHERE Song LIKE ? || ' %'", title);
            return (songs, SongAdvice.For(new() { SongId = ids[0], Songwriter = "Ana", OverallQuality = 40 }).Next);
        }
    }

    [Fact]
    public void The_writer_on_top_writes_the_best_songs_and_the_energy_that_a_genre_likes_suits_it()
    {
        // Bo is better in each skill, 60 against 40, while Cy has 100 in all five columns from
        // Commercial to Classical. Bo must still come first, so these columns don't outweigh the
        // skills.
        TestCareer.Save.Execute("""
            INSERT INTO Songwriters (SongwriterID, FirstName, LastName, LyricsSkill, MelodySkill, SongwritingSkill, Commercial, Indie, Urban, Popular, Classical, hasMet)
            VALUES (3, 'Bo', 'Lind', 60, 60, 60, 0, 0, 0, 0, 0, 1), (4, 'Cy', 'Marr', 40, 40, 40, 100, 100, 100, 100, 100, 1)
            """);
        using var wizard = new SongwritingPopupViewModel();
        wizard.SelectGenreCommand.Execute("Pop");
        Assert.Equal("Bo Lind", wizard.SongwriterCandidates.First(writer => writer.Kind == "Songwriter").DisplayName);
        foreach (var genre in Catalogue.Query<Genres>("SELECT * FROM genres"))
        {
            var energies = Enum.GetValues<EnergyLevel>()
                .ToDictionary(energy => energy, energy => SongAdvice.UsualFactor(genre, energy, SongLengthOption.Medium));
            // The advised energy needn't be the very best, only close to it: if the best factor
            // were 1.10, it would have to be above 1.04.
            Assert.True(energies[PlayerActions.EnergyFor(genre)] > energies.Values.Max() - 0.06f, $"{genre.genre}: {string.Join(", ", energies)}");
        }
    }

    [Fact]
    public void No_theme_is_proposed_whose_season_is_over()
    {
        ThemesManager.OnStartGame();
        // With all other themes down at 25, only one is left to propose, so neither the wizard nor
        // SongIdeas has anything else to draw.
        TestCareer.Save.Execute("UPDATE ThemeTrends SET ThemeRating = 25 WHERE Theme <> ?", theme);
        using var wizard = new SongwritingPopupViewModel();
        Assert.Equal((theme, theme), (wizard.SelectedTheme, SongIdeas.AnyTheme()));
    }

    [Fact]
    public void Of_two_writers_with_one_name_the_chosen_one_writes_and_is_found_again_by_name()
    {
        TestCareer.Save.Execute("""
            INSERT INTO Songwriters (SongwriterID, FirstName, LastName, LyricsSkill, MelodySkill, SongwritingSkill, isFavorite, hasMet)
            VALUES (3, 'Bo', 'Lind', 90, 90, 90, 0, 1), (4, 'Bo', 'Lind', 10, 10, 10, 0, 1), (5, 'Ana', '', 10, 10, 10, 0, 1), (6, 'Cy', 'Marr', 50, 50, 50, 1, 1);
            """);
        var wizard = new SongwritingPopupViewModel();
        wizard.Confirmed += (_, song) => PlayerActions.WriteSong(song.Data);
        // The weaker of the two is chosen by ID. Were he looked up by name on the way to the save,
        // the song could end up with the other one.
        wizard.SelectSongwriterFromOverlayCommand.Execute(wizard.Songwriters.Find(writer => writer.Who.Id == 4));
        Assert.Equal(4, wizard.SelectedSongwriterCandidate!.Writer.Who.Id);
        wizard.ConfirmCommand.Execute();
        // If no song was written the right side is the default pair, so the comparison fails
        // instead of an access to null.
        Assert.Equal((4, "Bo Lind"), TestCareer.Save.QueryFirstRecord<Songs>("SELECT SongwriterID, SongwriterName FROM Songs") is { } song
            ? (song.SongwriterID, song.SongwriterName) : default);

        // What older versions have kept.
        foreach (var (kept, id) in new[]
        {
            ("Bo Lind (Songwriter)", 3), ("⭐ Cy Marr (Songwriter)", 6), ("Cy Marr (Songwriter)", 6), ("Ana", 0), ("Somebody of another career", 0)
        })
        {
            // The star and the word in brackets don't matter to the search. "Ana" leads to the
            // player, ID 0, although a songwriter has the same name, and so does a name that
            // nobody has.
            Prefs.Set("LastUsedSongwriter", kept);
            Assert.Equal(id, new SongwritingPopupViewModel().SelectedSongwriter!.Who.Id);
        }

        // A friend comes by in a week without the band. Songwriters get known by what they write themselves.
        Prefs.Set("LastUsedSongwriter", "Cy Marr (Songwriter)");
        // Cy is kept as the last writer in all three cases. An artist who writes alone still gets
        // him, but in a songwriter's career the player is proposed, whatever the week's choice.
        foreach (var (kind, choice, id) in new[] { (CareerKind.Artist, PlayerActions.WriteAlone, 6), (CareerKind.Songwriter, PlayerActions.WriteAlone, 0), (CareerKind.Songwriter, "", 0) })
        {
            (AchievementManager.playerStats.CareerType, GameManager.Career.activity) = (kind, new() { Choice = choice });
            Assert.Equal(id, new SongwritingPopupViewModel().SelectedSongwriter!.Who.Id);
        }
    }

    [Fact]
    public void What_is_refused_leaves_no_song()
    {
        Assert.True(PlayerActions.NewSongWrittenFromMetadata(Song("Rain")) > 0);
        // In this order: no data, a title that is taken, a blank title, an unknown writer, an
        // unknown team, a name with quotes in it and an unknown theme. Each gives 0 instead of an
        // ID.
        foreach (var refused in (SongwritingMetadata?[])
            [null, Song("Rain"), Song(" "), Song("Sun", "Nobody (Songwriter)"), Song("Sun", "No team (Team)"),
                Song("Sun", "'; DROP TABLE Songs; --"), new() { Title = "Sun", Topic = "Rain", Theme = "no theme" }])
        {
            Assert.Equal(0, PlayerActions.NewSongWrittenFromMetadata(refused));
        }

        // Counting also shows that the table is still there after the name with SQL in it.
        Assert.Equal(1, TestCareer.Read<int>("SELECT COUNT(*) FROM Songs"));
        // Titles are compared with their case, so "rain" is free although "Rain" is taken.
        Assert.True(PlayerActions.NewSongWrittenFromMetadata(Song("rain")) > 0);
    }

    [Fact]
    public void A_song_that_cannot_be_kept_takes_no_ideas_and_its_wizard_can_be_left()
    {
        var main = new MainViewModel();
        Machine.Markup.DataContext = main;
        var creativity = Attributes.creativity = 50;
        // The table nowhere doesn't exist, so this trigger makes each new song fail at the moment
        // it is saved.
        TestCareer.Save.Execute("CREATE TRIGGER full BEFORE INSERT ON songs BEGIN INSERT INTO nowhere VALUES (1); END");
        XamlManager.ShowSongwritingPopup(PlayerActions.NewSongWrittenFromMetadata);
        var wizard = Assert.IsType<SongwritingPopupViewModel>(main.ActiveDialog);
        Assert.Throws<KEL.Data.DatabaseException>(() => wizard.ConfirmCommand.Execute());
        // After the failure the ideas are all still there and the wizard is open, so the player
        // can try again or leave.
        Assert.Equal((creativity, wizard), (Attributes.creativity, main.ActiveDialog));
        wizard.BackCommand.Execute();
        Assert.Null(main.ActiveDialog);
    }

    [Fact]
    public void A_title_is_lost_to_one_press_only_if_nobody_has_typed_it()
    {
        var isLeft = false;
        using var wizard = new SongwritingPopupViewModel();
        wizard.Cancelled += (_, _) => isLeft = true;
        // A title set like this counts as typed, and one press on Back doesn't leave. Once a drawn
        // title has taken its place, Back does.
        wizard.SongTitle = "Mine";
        wizard.BackCommand.Execute();
        Assert.False(isLeft);
        wizard.RandomizeTitleCommand.Execute();
        wizard.BackCommand.Execute();
        Assert.True(isLeft);
    }

    /// <summary>What is recorded next opens when no page is left that knows nothing of the song.</summary>
    [Fact]
    public void Who_wants_a_record_but_has_no_song_leaves_the_empty_pages_behind()
    {
        var main = new MainViewModel();
        Machine.Markup.DataContext = main;
        Shell.Open(new ReleaseWizardPopupViewModel(main));
        // With no song in the career the way leads from the release to the recording and on to the
        // writing, each page opening the next.
        Assert.IsType<ReleaseWizardPopupViewModel>(main.ActiveDialog).RecordCommand.Execute();
        Assert.IsType<RecordingPopupViewModel>(main.ActiveDialog).WriteCommand.Execute();
        Shell.Leave(Assert.IsType<SongwritingPopupViewModel>(main.ActiveDialog));
        // Had one of the earlier pages stayed below, it would be the active dialog now.
        Assert.Null(main.ActiveDialog);
    }

    /// <param name="ripe">How far the idea of the last day but one had come.</param>
    [Theory]
    [InlineData(0, "None of your ideas became a song. Under Profile, Songs, you can write one at any time.")]
    [InlineData(100, null)]
    public void A_week_of_writing_that_brings_no_song_says_so(float ripe, string? line)
    {
        var week = new SceneObject("Activity").Add<Item>();
        (week.ItemTag, week.DaysToIncrease, GameManager.Career.activity) = ("Writing", 7, week.Running);
        // LoopCount starts at 0, so 5 and 6 are the last two of seven days. The idea ripens on day
        // 5 or not at all, and day 6 decides whether the week has to report that nothing came of
        // it.
        foreach (var (day, idea) in new[] { (5, ripe), (6, 0) })
        {
            (week.LoopCount, GameManager.writingTrigger) = (day, idea);
            week.WritingDay();
        }
        // Null stands for no such line in the news: the song was written, so there is nothing to
        // explain.
        Assert.Equal(line, TurnNews.List.Find(news => news.Kind == TurnNews.Line)?.Text);
    }

    [Fact]
    public void No_door_leads_to_a_song_without_ideas()
    {
        TestCareer.Save.Execute("INSERT INTO Songwriters (SongwriterID, FirstName, LastName, hasMet) VALUES (3, 'Bo', 'Lind', 1)");
        var main = new MainViewModel();
        Machine.Markup.DataContext = main;
        Action[] doors =
        [
            () => new SongsCatalogViewModel(main).AddSongCommand.Execute(),
            () => new RecordingPopupViewModel().WriteCommand.Execute(),
            () => WorkTogether.Begin(ContactType.Songwriter, new(MakerKind.Songwriter, "Bo Lind", 3)),
        ];
        // Five is the least that a song needs, so 4.9 must keep each door shut and 5 must open it.
        foreach (var creativity in new[] { 4.9f, 5 })
        {
            Attributes.creativity = creativity;
            foreach (var open in doors)
            {
                open();
                Assert.Equal(creativity >= 5, main.ActiveDialog is SongwritingPopupViewModel);
                // Otherwise the wizard of one door would still be there when the next is tried,
                // and that door would seem to work.
                main.ActiveDialog = null;
            }
        }
    }

    [Fact]
    public void The_catalogue_finds_a_song_by_its_pages_number_and_by_more_than_one_filter()
    {
        AchievementManager.playerStats.CareerType = "Songwriter";
        int[] songs = [TestCareer.RecordedSong("Rain"), TestCareer.RecordedSong("Sun"), TestCareer.RecordedSong("Snow")];
        // Rain and Sun become songs for another act, and only Rain of these two stays recorded, as
        // the comparison gives 1 or 0. Snow is left as it was: recorded, and the player's own.
        TestCareer.Save.Execute(
            "UPDATE Songs SET Band = 'Vex', PlayerWritten = 1, SongwriterName = ?, Recorded = (Song = 'Rain') WHERE Song <> 'Snow'", TestCareer.Band);
        var main = new MainViewModel();
        var catalogue = new SongsCatalogViewModel(main) { SearchText = new SongDetailsViewModel(main, songs[1]).Song.CatalogId };
        Assert.Equal("Sun", Assert.Single(catalogue.Songs).Title);

        catalogue.SearchText = "";
        // The filters add up from step to step. "Recorded" and "For others" together leave Rain,
        // "All" lifts only the first of them, and a second press on "For others" lifts that too.
        // The newest songs come first.
        foreach (var (name, found) in new[] { ("Recorded", "Snow Rain"), ("For others", "Rain"), ("All", "Sun Rain"), ("For others", "Snow Sun Rain") })
        {
            catalogue.FilterCommand.Execute(catalogue.Filters.Single(filter => filter.Name == name));
            Assert.Equal(found, string.Join(' ', catalogue.Songs.Select(song => song.Title)));
        }
    }

    [Fact]
    public void Writers_bring_their_skills_and_come_closer()
    {
        TestCareer.Save.Execute("""
            INSERT INTO Songwriters (SongwriterID, FirstName, LastName, LyricsSkill, MelodySkill, SongwritingSkill, hasMet) VALUES (3, 'Bo', 'Lind', 90, 90, 90, 1), (4, 'Cy', 'Marr', 70, 70, 70, 1);
            INSERT INTO Teams (TeamID, TeamName, TeamType) VALUES (8, 'Night Shift', 'Songwriter');
            INSERT INTO TeamMembers (TeamID, MemberType, MemberEntityID) VALUES (8, 'Songwriter', 3), (8, 'Songwriter', 4);
            """);

        // Star, small letters and the word in brackets are no hindrance: the song gets the ID and
        // the name as Songwriters has it.
        var solo = PlayerActions.NewSongWrittenFromMetadata(Song("One", "⭐ bo lind (Songwriter)"));
        var team = PlayerActions.NewSongWrittenFromMetadata(Song("Two", "night shift (Team)"));
        // Bought lyrics are capped at 100, so 120 is saved as 100, while 40 stays. Of "Purchased
        // from Vee" only the name is kept.
        var bought = PlayerActions.NewSongWrittenFromMetadata(new()
        {
            Title = "Three", Theme = theme, Topic = "Rain", Genre = "Pop", Songwriter = "Purchased from Vee", OriginalLyrics = 120, OriginalMelody = 40,
        });

        Assert.Equal("Bo Lind",
            TestCareer.Read<string>("SELECT SongwriterName FROM Songs WHERE SongID = ? AND SongwriterID = 3 AND IsCollaboration = 1", solo));
        Assert.InRange(TestCareer.Read<int>("SELECT relationValue FROM relationships WHERE songwriterRowid = 3"), 53, 65);
        Assert.Equal(8, TestCareer.Read<int>("SELECT TeamID FROM TeamSongs WHERE SongID = ?", team));
        var shown = SongwriterOption.LoadAll().Find(writer => writer.Who.Kind == MakerKind.Team)!;
        // A team shows the mean of its members, (90 + 70) / 2 = 80 for the lyrics, and the face of
        // Bo.
        Assert.Equal(("Night Shift", 8, "Bo Lind", 80), (shown.Who.Name, shown.Who.Id, shown.Face, shown.Lyrics));
        Assert.Equal("100 40 50 Vee", TestCareer.Read<string>(
            "SELECT Lyrics || ' ' || Melody || ' ' || WrittenQuality || ' ' || SongwriterName FROM Songs WHERE SongID = ?", bought));
        Assert.Equal(65, Attributes.creativity);
    }
}
