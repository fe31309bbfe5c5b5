/*
 * Checks how songwriters and producers are generated, named and counted against the room in the
 * address book. The generators write their contacts to the save and return whether that worked, so
 * the tests read the rows back to see the values. Each test starts with its own TestCareer, and
 * the counts rely on no contacts being there before.
 */
namespace KEL.Tests;

public sealed class ContactTests : IDisposable
{
    private readonly TestCareer career = new();

    public void Dispose() => career.Dispose();

    [Fact]
    public void New_contacts_are_as_good_and_as_dear_as_their_level()
    {
        for (var level = 1; level <= 10; level++)
            Assert.True(SongwriterGenerator.GenerateSongwriter(level) && ProducerGenerator.GenerateProducer(level));
        // Levels outside 1 to 10 are refused with false and leave no row, which the counts of ten
        // below depend on.
        Assert.False(SongwriterGenerator.GenerateSongwriter(11) || ProducerGenerator.GenerateProducer(-1));

        var writers = TestCareer.Save.Query<Songwriter>("SELECT * FROM Songwriters ORDER BY Level");
        var producers = TestCareer.Save.Query<Producer>("SELECT * FROM Producers ORDER BY Level");
        Assert.Equal((10, 10), (writers.Count, producers.Count));
        Assert.All(writers, w => Assert.True(w.hasMet
            && w is { FirstName.Length: > 0, LastName.Length: > 0, Region.Length: > 0, GenreSpecialty.Length: > 0 } && w.FirstName != "Unknown"));
        // Ordered by level, index 0 is the weakest contact and index 9 the best. Values vary
        // within a level, so ranges are checked instead of single numbers.
        Assert.True(writers[0].SessionFee < 5000 && writers[9].SessionFee >= 90_000 && writers[9].RoyaltyPercentage is >= 27 and <= 35);
        Assert.True(producers[0].MixingSkill < 25 && producers[9].MixingSkill is >= 95 and < 100);
        // A beginner has at most one affinity above zero.
        Assert.InRange(new[] { writers[0].Commercial, writers[0].Indie, writers[0].Urban, writers[0].Classical, writers[0].Popular }
            .Count(affinity => affinity > 0), 0, 1);
        // The refused levels were asked for on purpose, so the collected faults are emptied before
        // Dispose runs.
        career.Faults.Clear();
    }

    [Fact]
    public void A_given_name_is_kept_unless_a_new_one_is_wanted()
    {
        ProducerGenerator.GenerateProducer(3, "Mara de Luz", "Artist", "Female", genreSpecialty: "Rock");
        ProducerGenerator.GenerateProducer(3, "Cher");
        ProducerGenerator.GenerateProducer(3, "Cher", gender: "Male", regenerateName: true);
        var names = TestCareer.Save.Query<Producer>("SELECT * FROM Producers ORDER BY ProducerID");
        // Only the first word becomes the first name, and the rest stays together as the last
        // name. A single word leaves the last name empty, not null.
        Assert.Equal(("Mara", "de Luz", "Artist", "Rock"), (names[0].FirstName, names[0].LastName, names[0].Affiliation, names[0].GenreSpecialty));
        Assert.Equal(("Cher", ""), (names[1].FirstName, names[1].LastName));
        Assert.NotEqual("Cher", names[2].FirstName);

        // Whom a story has named comes from where people are called so.
        foreach (var region in new[] { "South Korea", "Africa" })
        {
            // No region is handed to the generator, so it has to find the region from the name
            // alone.
            var (first, last) = PersonNames.From(region, "Female");
            SongwriterGenerator.GenerateSongwriter(1, $"{first} {last}", gender: "Female");
        }
        Assert.Equal(["South Korea", "Africa"], TestCareer.Save.Query<string>("SELECT Region FROM Songwriters ORDER BY SongwriterID"));
    }

    [Fact]
    public void The_address_book_has_room_for_so_many()
    {
        Assert.Equal((50, 50), (ContactLimitHelper.GetSongwriterLimit(), ContactLimitHelper.GetProducerLimit()));
        ContactLimitHelper.SetProducerLimit(2);
        ProducerGenerator.GenerateProducer(1);
        Assert.True(ContactLimitHelper.CanAddProducer());
        ProducerGenerator.GenerateProducer(1);
        Assert.False(ContactLimitHelper.CanAddProducer());
        // An exception passes the full limit, and the songwriters' limit is untouched by the
        // producers'.
        Assert.True(ContactLimitHelper.CanAddProducer(allowException: true) && ContactLimitHelper.CanAddSongwriter());
        TestCareer.Save.Execute("UPDATE Producers SET isDeleted = 1 WHERE ProducerID = (SELECT MIN(ProducerID) FROM Producers)");
        // Of two producers one is marked as deleted, and such rows no longer take up room.
        Assert.Equal(1, ContactLimitHelper.GetCurrentProducerCount());
    }
}
