/*
 * Plants one mistake in a copy of the shipped content, builds it and expects a single error that
 * names the mistake, the file and a fitting line. A row gives the file under `content/game`, the
 * passage to replace, its replacement and what the message must contain. The real content is only
 * read, and the copy is deleted even if the test fails.
 */
using KEL.Content;

namespace KEL.Tests;

/// <summary>Mistakes in texts and cards that the build has to find, since players would find them otherwise.</summary>
public sealed class ContentCheckTests
{
    [Theory]
    [InlineData("GameEvents.json", "\"optionText\": \"", "\"optionText\": \"[Nobody] ", "[Nobody]")]
    [InlineData("GameEvents.json", "\"happiness\":", "\"happines\":", "unknown effect happines")]
    [InlineData("GameEvents.json", "\"activeFlags\":", "\"activeFlag\":", "asks for activeFlag")]
    [InlineData("GameEvents.json", "\"optionText\": \"Refresh again", "\"optionText\": \"Ask the producer", "choice of career")]
    [InlineData("GameEvents.json", "Your co-writer asks", "[OtherArtist] asks", "[OtherArtist] names somebody else")]
    [InlineData("randevents.json", "[discFormat]", "[discformat]", "[discformat]")]
    [InlineData("Reviews.csv", "{artist_name}", "{artist}", "{artist}")]
    [InlineData("artists.csv", ",Guitarist,", ",Guitarrist,", "game/jobs")]
    [InlineData("venues.csv", "UK,UK,Stadiums", "UK,Ukraine,Stadiums", "lacks a Size")]
    public void A_mistake_is_named_with_its_file_and_line(string name, string right, string wrong, string named)
    {
        var folder = Directory.CreateTempSubdirectory("backline").FullName;
        try
        {
            foreach (var file in Directory.EnumerateFiles(ShippedWorld.Content, "*", SearchOption.AllDirectories))
            {
                var copy = Path.Combine(folder, "content", Path.GetRelativePath(ShippedWorld.Content, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            var broken = Path.Combine(folder, "content", "game", name);
            var text = File.ReadAllText(broken);
            // The passage has to occur in the file: for -1 the slicing below throws. When content
            // is reworded, its row here has to follow.
            var at = text.IndexOf(right, StringComparison.Ordinal);
            // Replaces the first occurrence alone, since `Assert.Single` allows no second error.
            File.WriteAllText(broken, text[..at] + wrong + text[(at + right.Length)..]);

            var error = Assert.Single(new World(Path.Combine(folder, "content"), Path.Combine(folder, "shipped")).Build());
            Assert.Contains(named, error.Message);
            Assert.Equal(broken, error.File);
            // The error may point to an earlier line, but not to one after the mistake. With 41
            // line breaks before the change, the last line allowed is 42.
            Assert.InRange(error.Line, 1, text[..at].Count(c => c == '\n') + 1);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }
}
