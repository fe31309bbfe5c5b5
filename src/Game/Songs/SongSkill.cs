/*
 * Keeps one table of the skills that genres weigh, where each entry carries the functions that
 * read it from a genre, a band member and a songwriter. OfSongwriter is null for the five skills
 * from Singing to Producing, so callers have to check it before they call it. HowToTrain turns
 * skill names into advice by reading the band's roles from the database, and ColorAt gives a
 * colour for a place in a list.
 */
namespace KEL;

/// <summary>A skill that genres ask of whoever writes for them. Those of the stage are asked of band members only.</summary>
public sealed record SongSkill(string Name, Func<Genres, int> Weight, Func<BandMembers, int> OfMember, Func<Songwriter, int>? OfSongwriter)
{
    /// <summary>In the order in which screens list them.</summary>
    public static readonly SongSkill[] All =
    [
        new("Lyrics", genre => genre.lyrics, member => member.lyrics, writer => writer.LyricsSkill),
        new("Melody", genre => genre.melody, member => member.melody, writer => writer.MelodySkill),
        new("Songwriting", genre => genre.songwriting, member => member.songwriting, writer => writer.SongwritingSkill),
        new("Singing", genre => genre.singing, member => member.singing, null),
        new("Rapping", genre => genre.rapping, member => member.rapping, null),
        new("Screaming", genre => genre.screaming, member => member.screaming, null),
        new("Dancing", genre => genre.dancing, member => member.dancing, null),
        new("Producing", genre => genre.producing, member => member.producing, null),
        new("Commercial", genre => genre.commercial, member => member.commercial, writer => writer.Commercial),
        new("Indie", genre => genre.indie, member => member.indie, writer => writer.Indie),
        new("Urban", genre => genre.urban, member => member.urban, writer => writer.Urban),
        new("Classical", genre => genre.classical, member => member.classical, writer => writer.Classical),
        new("Popular", genre => genre.popular, member => member.popular, writer => writer.Popular),
    ];

    /// <summary>
    /// Ten colours for thirteen skills, so a list of them all repeats from the eleventh on.
    /// </summary>
    private static readonly string[] palette =
        ["#4361EE", "#10B981", "#F59E0B", "#EF4444", "#8B5CF6", "#EC4899", "#14B8A6", "#F97316", "#06B6D4", "#84CC16"];

    /// <summary>Playing an instrument has another name in the list of a member's skills: the instrument's.</summary>
    public static string HowToTrain(IEnumerable<string> skills)
    {
        // Jobs.Find can leave nulls in this list; the patterns below reject them, which is what
        // lets Instruments write job! later.
        var jobs = Db.Query<string>("SELECT role FROM bandmembers").ConvertAll(Jobs.Find);
        // Null marks a skill that has nothing to do with instruments and drops out; an empty text
        // means that nobody plays a fitting one. Grouping by the text joins skills with the same
        // answer: if no member's job is Popular or Classical, both skills yield "" and share one
        // sentence. A job that is both counts for Popular only.
        return string.Join(" ", skills.Select(skill => (Skill: skill, Played: skill switch
        {
            "Popular" => Instruments(job => job is { Popular: true }),
            "Classical" => Instruments(job => job is { Classical: true, Popular: false }),
            _ => null
        })).Where(answer => answer.Played is not null).GroupBy(answer => answer.Played, answer => answer.Skill).Select(group => About([.. group], group.Key!)));

        // Two members on the same instrument name it once.
        string Instruments(Func<Jobs?, bool> isTrainedBy) => string.Join(" and ", jobs.Where(isTrainedBy).Select(job => job!.Instrument).Distinct());

        static string About(IReadOnlyList<string> skills, string played)
        {
            var (are, them) = skills.Count > 1 ? ("are", "them") : ("is", "it");
            return $"{skills.Listed()} {are} about playing an instrument. "
                + (played == "" ? $"Nobody in your band plays one that counts for {them}, so XP can't raise {them}." : $"Under Profile, Band it's called {played}.");
        }
    }

    /// <summary>
    /// Wraps round: position 12 gets the colour at index 2. A negative position would throw.
    /// </summary>
    public static string ColorAt(int position) => palette[position % palette.Length];
}
