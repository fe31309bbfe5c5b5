/*
 * Checks that building the game's databases from the content folder reports mistakes and keeps the
 * identity of cards. The constructor copies the whole content into a temporary folder, Replace
 * puts one mistake or edit into a copied file, and Build turns the copy into databases in a
 * "shipped" folder beside it. A test has to edit before it builds. The content itself is only
 * read.
 */
using KEL.Content;

namespace KEL.Tests;

/// <summary>Mistakes in texts and cards that the build has to find, since players would find them otherwise.</summary>
public sealed class ContentCheckTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("backline").FullName;

    public ContentCheckTests()
    {
        foreach (var file in Directory.EnumerateFiles(ShippedWorld.Content, "*", SearchOption.AllDirectories))
        {
            // The relative path keeps the subfolders, such as game/GameEvents, in which the build
            // looks for its files.
            var copy = Path.Combine(folder, "content", Path.GetRelativePath(ShippedWorld.Content, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Each row names a file, a text in it, what replaces it and a part of the expected message.
    /// Some mistakes lie between two fields: with cashMin lowered from 250000 to 50000, a choice
    /// that may cost 60000 is open to players who can't pay it.
    /// </summary>
    [Theory]
    [InlineData("GameEvents/artist.json", "\"optionText\": \"", "\"optionText\": \"[Nobody] ", "[Nobody]")]
    [InlineData("GameEvents/artist.json", "\"happiness\":", "\"happines\":", "unknown effect happines")]
    [InlineData("GameEvents/releases.json", "\"activeFlags\":", "\"activeFlag\":", "asks for activeFlag")]
    [InlineData("GameEvents/releases.json", "\"optionText\": \"Refresh again", "\"optionText\": \"Ask the producer", "choice of career")]
    [InlineData("GameEvents/releases.json", "Your co-writer asks", "[OtherArtist] asks", "[OtherArtist] names somebody else")]
    [InlineData("GameEvents/artist.json", "\"happiness\": 3", "\"happiness\": 0.5", "can't read $[")]
    [InlineData("GameEvents/artist.json", "\"careerTypeAny\": [\"Artist\"", "\"careerTypeAny\": [\"Singer\"", "can't compare careerTypeAny")]
    [InlineData("GameEvents/companions.json", "\"introducedToProducer\": 1",
        "\"effects\": {\"introducedToProducer\": 1}", "write \"introducedToProducer\": 1 outside of")]
    [InlineData("GameEvents/fame.json", "\"cashMin\": 250000", "\"cashMin\": 50000", "may cost 60000")]
    [InlineData("GameEvents/lateartists.json", "Promote him, and risk $25,000", "Promote him", "may cost 25000")]
    [InlineData("GameEvents/everyday.json", "for the neighbour", "for your manager", "speaks of \"your manager\"")]
    [InlineData("GameEvents/releases.json", "[{\"activeFlags\": [\"newSingle\"]}, {\"careerStageMin\": 3}]",
        "[{\"activeFlags\": [\"newSingle\"]}, {\"careerStageMin\": 3}, {\"yearMin\": 2}]", "as soon as one of")]
    [InlineData("randevents.json", "[discFormat]", "[discformat]", "[discformat]")]
    [InlineData("Reviews.csv", "{artist_name}", "{artist}", "{artist}")]
    [InlineData("ShopItems.csv", ",Home,150,", ",Home,-150,", "BaseCost -150")]
    [InlineData("artists.csv", ",Guitarist,", ",Guitarrist,", "game/jobs")]
    [InlineData("venues.csv", "UK,UK,Stadiums", "UK,Ukraine,Stadiums", "lacks a Size")]
    public void A_mistake_is_named_with_its_file_and_line(string name, string right, string wrong, string named)
    {
        var lines = Replace(name, right, wrong);
        // One mistake must give exactly one error; others that merely follow from it would fail
        // the test.
        var error = Assert.Single(Build());
        Assert.Contains(named, error.Message);
        Assert.Equal(Path.Combine(folder, "content", "game", name), error.File);
        // The error may name an earlier line than the edited one, for instance where the card
        // begins, but neither zero nor a later line.
        Assert.InRange(error.Line, 1, lines);
    }

    [Fact]
    public void An_edited_card_keeps_its_id_and_has_a_version_of_its_own()
    {
        Replace("GameEvents/releases.json", "Refresh again", "Refresh once more");
        Assert.Empty(Build());
        using var edited = ShippedWorld.Open(Path.Combine(folder, "shipped"), "GameData.db");
        // The databases of the installation are attached as "before", so that one query can
        // compare old and new cards.
        ShippedWorld.Attach(edited, Folders.Shipped, "GameData.db", "before");
        // The join pairs cards whose Id, UniqueID and name are unchanged; of these only the edited
        // one may differ in version.
        Assert.Equal(["Out Today"], edited.Query<string>(
            "SELECT EventName FROM GameEvents JOIN before.GameEvents old USING (Id, UniqueID, EventName) WHERE GameEvents.EventVers <> old.EventVers"));
        // A card that got a new Id would drop out of the join above unseen, so it is looked for
        // here.
        Assert.Equal(0, edited.ExecuteScalar<int>("SELECT COUNT(*) FROM GameEvents WHERE Id NOT IN (SELECT Id FROM before.GameEvents)"));
    }

    private IReadOnlyList<ContentError> Build() => new World(Path.Combine(folder, "content"), Path.Combine(folder, "shipped")).Build();

    /// <returns>The line in which it stood.</returns>
    private int Replace(string name, string right, string wrong)
    {
        var file = Path.Combine(folder, "content", "game", name);
        var text = File.ReadAllText(file);
        // Only the first occurrence is replaced. If the text is no longer in the content, the
        // index is -1 and the slice below throws before anything is written, so an outdated row
        // can't pass unnoticed.
        var at = text.IndexOf(right, StringComparison.Ordinal);
        File.WriteAllText(file, text[..at] + wrong + text[(at + right.Length)..]);
        return text[..at].Count(c => c == '\n') + 1;
    }
}
