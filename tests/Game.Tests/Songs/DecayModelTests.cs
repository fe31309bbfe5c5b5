/*
 * Checks how songs lose their listeners over time and how traits change that. The tests write
 * songs and trait rows straight into the career's database, run a step of DecayModel on them and
 * read the columns or the news that result. AssignDecayProfiles works on songs just released, with
 * Weeks at 0, and CheckTraitReveals on songs that have been out for a while, so each test sets
 * Released and Weeks before it calls either.
 */
namespace KEL.Tests;

public sealed class DecayModelTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    /// <summary>
    /// An empty and an unknown genre both end at 56 days, the fallback.
    /// </summary>
    [Theory]
    [InlineData("Hip Hop", 123)]
    [InlineData("Reggaeton", 105)]
    [InlineData("K-Pop", 152)]
    [InlineData("Indie Pop", 135)]
    [InlineData("", 56)]
    [InlineData("Polka", 56)]
    public void A_genre_fades_at_its_own_pace(string genre, float days) => Assert.Equal(days, DecayModel.GenreBaseHalfLife(genre));

    /// <summary>What hasn't come to light says nothing.</summary>
    [Theory]
    [InlineData("Big Splash", true, 1)]
    [InlineData("Big Splash", false, 0)]
    [InlineData("Deep Cut", true, -1)]
    [InlineData("Clunker", true, -1)]
    public void What_is_known_of_a_song_speaks_for_or_against_it_as_a_single(string trait, bool isKnown, int sign)
    {
        var song = TestCareer.RecordedSong("Plain", 50);
        TestCareer.Save.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID, IsRevealed) VALUES (?, ?, ?)",
            song, DecayModel.GetRollableTraits().Find(t => t.Name == trait)!.SongTraitID, isKnown);
        // KnownAsSingle is a factor around 1. Subtracting 1 turns it into a sign, and a trait that
        // isn't revealed must leave it at exactly 1 to give 0.
        Assert.Equal(sign, Math.Sign(DecayModel.KnownAsSingle(song) - 1));
    }

    /// <summary>What is told as good news is good for the best of songs, too.</summary>
    [Theory]
    [InlineData("Intricate Lyrics")]
    [InlineData("Radio Darling")]
    [InlineData("Collector's Item")]
    public void What_people_come_back_for_takes_no_listeners_from_a_good_song(string trait)
    {
        var song = TestCareer.RecordedSong("Tide", 95);
        TestCareer.Save.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID) VALUES (?, ?)",
            song, DecayModel.GetRollableTraits().Find(t => t.Name == trait)!.SongTraitID);
        TestCareer.Save.Execute("UPDATE Songs SET Released = 1, Weeks = 0, maxRudidoUSA = 1000");

        DecayModel.AssignDecayProfiles();

        // The upper limit is what quality 95 gives without a trait, so a trait may lower the cap
        // but not raise it. The 0.001 allows for rounding.
        Assert.InRange(TestCareer.Read<double>("SELECT FloorCap FROM Songs"), 1, DecayModel.DefaultFloorCap / DecayModel.SuccessFloorModifier(95) + 0.001);
        // From 1000 the maximum has to rise by at least one listener and may at most double.
        Assert.InRange(TestCareer.Read<int>("SELECT maxRudidoUSA FROM Songs"), 1001, 2000);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_card_tells_of_the_radio_only_where_it_has_played_the_song(bool isPlayed)
    {
        var song = TestCareer.RecordedSong("Plain", 50);
        TestCareer.Save.Execute("UPDATE Songs SET Released = 1, Single = 1, Weeks = 8");
        TestCareer.Save.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID) VALUES (?, ?)",
            song, DecayModel.GetRollableTraits().Find(t => t.Name == "Radio Darling")!.SongTraitID);
        // The archive holds a row in both cases. With song + 1 it belongs to another id, so an
        // archive that merely isn't empty must not count as airplay.
        TestCareer.Save.Execute("INSERT INTO DiscsRadioArchive (DiscID, SongID) VALUES (900001, ?)", isPlayed ? song : song + 1);
        DecayModel.CheckTraitReveals();
        // One piece of news comes either way, and airplay decides whether it has a card.
        Assert.Equal(isPlayed, Assert.Single(TurnNews.List).Card is not null);
    }

    [Fact]
    public void Every_new_song_gets_one_profile_and_its_traits_shape_it()
    {
        var plain = TestCareer.RecordedSong("Plain", 50);
        var timeless = TestCareer.RecordedSong("Timeless", 50);
        // Switched off so that no random trait is rolled and the plain song stays plain. The trait
        // inserted by hand below takes effect all the same.
        GameManagerAdvancedSettings.SongTraitsEnabled = false;
        var trait = DecayModel.GetRollableTraits().Find(t => t.Name == "Timeless")!;
        TestCareer.Save.Execute("INSERT INTO PlayerSongTraits (SongID, SongTraitID) VALUES (?, ?)", timeless, trait.SongTraitID);
        TestCareer.Save.Execute("UPDATE Songs SET Released = 1, Weeks = 0, maxRudidoUSA = 1000");

        DecayModel.AssignDecayProfiles();

        // The lower bound comes from the longer half-life: a song that fades over 400 days has the
        // smaller factor, one that fades over 14 days the larger. The plain song's own value may
        // lie anywhere between.
        Assert.InRange(TestCareer.Read<double>("SELECT PostRampDecayFactor FROM Songs WHERE SongID = ?", plain),
            DecayModel.FactorFromHalfLife(400) - 0.001, DecayModel.FactorFromHalfLife(14) + 0.001);
        Assert.Equal(10, TestCareer.Read<double>("SELECT FloorCap FROM Songs WHERE SongID = ?", plain));
        Assert.Equal(1000, TestCareer.Read<int>("SELECT maxRudidoUSA FROM Songs WHERE SongID = ?", plain));
        // The trait multiplies the maximum and rounds it to whole listeners. The plain song has
        // kept its 1000.
        Assert.Equal((int)Math.Round(1000 * trait.MagnitudeModifier), TestCareer.Read<int>("SELECT maxRudidoUSA FROM Songs WHERE SongID = ?", timeless));
        // A trait may leave the half-life open. If it names one, that replaces the pace the song
        // would have had from its genre.
        if (trait.HalfLifeDays is { } days)
            Assert.Equal(DecayModel.FactorFromHalfLife((float)days), TestCareer.Read<float>("SELECT PostRampDecayFactor FROM Songs WHERE SongID = ?", timeless), 0.0001f);

        // The edge of the reveal: at 25 weeks the trait stays hidden, at 26 it shows. The update
        // hits both songs, but the table has a single trait row, so the sum is at most 1.
        TestCareer.Save.Execute("UPDATE Songs SET Weeks = 25");
        DecayModel.CheckTraitReveals();
        Assert.Equal(0, TestCareer.Read<int>("SELECT SUM(IsRevealed) FROM PlayerSongTraits"));
        TestCareer.Save.Execute("UPDATE Songs SET Weeks = 26");
        DecayModel.CheckTraitReveals();
        Assert.Equal(1, TestCareer.Read<int>("SELECT SUM(IsRevealed) FROM PlayerSongTraits"));
        Assert.Equal("27", TurnNews.List.Single().Values!["weeksCharting"]);  // with the week that ends
    }
}
