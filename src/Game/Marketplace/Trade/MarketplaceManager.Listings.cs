/*
 * Creates new songs and samples in the traders' names and puts each on the market in the same
 * step. ListSongs and ListSamples both go through List, which rolls the dice for each active
 * trader and runs ListSong or ListSample in a transaction of its own. Write decides how good a
 * song is, within the ceiling that BestQuality sets for the player's career level, and MarketValue
 * sets the price. Samples need a song by the same trader in SongsMarketplace, so the weekly update
 * lists songs first. The methods share the traders list, which LoadTraders fills.
 */
namespace KEL;

/// <summary>What the traders put on the market each week.</summary>
public sealed partial class MarketplaceManager
{
    /// <summary>
    /// What Write hands to ListSong. Nothing is stored yet, and ListSong clamps the three scores
    /// once more before it uses them.
    /// </summary>
    private sealed record Written(int Lyrics, int Melody, int Energy, string Genre, string Title);

    /// <summary>
    /// Part is also the key for the sample's look and price, while Stat and Instrument only go into
    /// its row. First and Second supply the two halves of the name.
    /// </summary>
    private sealed record SampleKind(string Part, string Stat, string Instrument, string[] First, string[] Second);

    /// <summary>
    /// Every row is equally likely, and the halves of a name are drawn independently, which gives
    /// names such as "Trap Drum Kit".
    /// </summary>
    private static readonly SampleKind[] sampleKinds =
    [
        new("Beat", "Melody", "Drums", ["808", "Trap", "Hip Hop", "Lo-Fi", "Electronic", "Boom Bap", "Jersey", "Drill"],
            ["Beat Pack", "Drum Kit", "Drum Loop", "Percussion", "Rhythm", "Groove"]),
        new("Bassline", "Energy", "Bass", ["Deep", "Sub", "808", "Analog", "Moog", "Synth", "Electric", "Funk"],
            ["Bassline", "Bass Loop", "Bass Pack", "Low End", "Sub Bass"]),
        new("Guitar", "RockAppeal", "Guitar", ["Acoustic", "Electric", "Lo-Fi", "Jazz", "Blues", "Rock", "Funk", "Clean"],
            ["Guitar Loop", "Guitar Riff", "Guitar Pack", "Strum", "Pluck"]),
        new("Synthline", "IndieAppeal", "Synth", ["Synth", "Analog", "Digital", "FM", "Pad", "Pluck", "Lead", "Bass"],
            ["Synth Pack", "Synth Loop", "Pad", "Pluck", "Sequence", "Pattern"]),
        new("Singing", "Singing", "Vocals", ["Vocal", "Chop", "Harmony", "Ad-Lib", "Vox", "Choir", "Backing", "Lead"],
            ["Chop Pack", "Vocal Loop", "Vocal Collection", "Sample Pack", "Hook"]),
        new("LeadMelody", "PopAppeal", "Lead", ["Melodic", "Lead", "Synth", "Pluck", "Bell", "Pad", "Arp", "Sequence"],
            ["Melody", "Lead Loop", "Hook", "Riff", "Sequence", "Pattern"]),
    ];

    /// <summary>Young careers find a modest market.</summary>
    private static int BestQuality => LevelsManager.levelValue switch { < 4 => 60, < 8 => 80, _ => 100 };

    private void ListSongs()
    {
        // Read once for the whole round, so that the genres aren't queried again for each trader.
        var genres = AccessibleGenres();
        var listed = List(npcListingProbability, "song", trader => ListSong(trader, genres));
        if (listed > 0)
            Note($"NPCs created {listed} new songs this week");
    }

    private void ListSamples()
    {
        var listed = List(npcSampleListingProbability, "sample", ListSample);
        if (listed > 0)
            Note($"NPCs created {listed} new samples this week");
    }

    /// <summary>
    /// Returns how many traders really listed something. A trader whose list function returns
    /// false, such as one without a song to sample, isn't counted.
    /// </summary>
    private int List(float probability, string what, Func<NPCBehaviorProfile, bool> list)
    {
        if (traders.Count == 0)
            LoadTraders();
        var listed = 0;
        foreach (var trader in traders.Where(trader => trader.IsActive))
        {
            // The chance is the product of both numbers: at an activity of 0.5 and a probability
            // of 0.3 a trader lists in about 15 of 100 weeks.
            if (Rand.Real(0, 1) >= trader.MarketActivity * probability)
                continue;
            // The item and its listing are written in one transaction per trader, so what one
            // trader brings doesn't depend on the next one's success.
            Loop.Call(() => Db.InTransaction(() => listed += list(trader) ? 1 : 0), $"[MarketplaceManager] Error creating NPC {what}");
        }
        return listed;
    }

    private static List<string> AccessibleGenres()
    {
        // The player's own genre goes in even if the table lacks it. Distinct keeps it from being
        // drawn twice as often when the table has it too.
        List<string> genres = [.. Catalogue.Query<string>("SELECT genre FROM genres ORDER BY genre")
            .Prepend(Attributes.genre).Where(genre => !string.IsNullOrEmpty(genre)).Distinct()];
        // PickFrom can't draw from an empty list, so there is at least one genre here.
        return genres.Count > 0 ? genres : ["Pop"];
    }

    private bool ListSong(NPCBehaviorProfile trader, List<string> genres)
    {
        var best = BestQuality;
        var song = Write(trader, best, genres);
        // Lyrics and melody stop at the career's ceiling, but energy may go up to 100, because it
        // describes a style and doesn't count towards quality.
        var (lyrics, melody, energy) = (Math.Clamp(song.Lyrics, 0, best), Math.Clamp(song.Melody, 0, best), Math.Clamp(song.Energy, 0, 100));
        // Whole-number division drops the half: lyrics of 70 and a melody of 65 make 67.
        var quality = (lyrics + melody) / 2;
        Note($"Creating song with quality {quality} (max: {best} for career level {LevelsManager.levelValue})");

        var theme = Catalogue.ExecuteScalar<string>("SELECT ThemeName FROM Themes ORDER BY RANDOM() LIMIT 1");
        // The topic is drawn on its own, not by theme. Without themes it isn't looked up at all,
        // and the row gets "General" and "Love".
        var topic = theme is null ? null : Catalogue.ExecuteScalar<string>("SELECT Subject FROM Subjects ORDER BY RANDOM() LIMIT 1");
        var price = MarketValue.OfSong(quality, lyrics, melody, energy, song.Genre);
        // Numbered parameters are used twice here: ?3 fills Subject and Topic, and ?4 makes the
        // recorded quality equal to the written one.
        Db.Execute("""
            INSERT INTO SongsMarketplace (Title, Genre, Subject, WrittenQuality, RecordedQuality, Lyrics, Melody, Energy, SongLength,
                OriginalCreatorType, OriginalCreatorID, OriginalCreatorName, DateCreated, WeekCreated, YearCreated, Theme, Topic)
            VALUES (?1, ?2, ?3, ?4, ?4, ?5, ?6, ?7, ?8, ?9, ?10, ?11, ?12, ?13, ?14, ?15, ?3)
            """, song.Title, song.Genre, topic ?? "General", quality, lyrics, melody, energy, 180 + Draw(-30, 30),
            trader.NPCType, trader.NPCID, trader.Name, StoredDate.Today, GameManager.week, GameManager.year, theme ?? "Love");
        // The row id must be read before anything else is inserted, since it ties the listing to
        // the song just written. ?5 makes the asking price start at the suggested one.
        Db.Execute("""
            INSERT INTO MarketplaceSongListings (SongID, SellerType, SellerID, SellerName, ListPrice, SuggestedPrice, DateListed, WeekListed, YearListed)
            VALUES (?1, ?2, ?3, ?4, ?5, ?5, ?6, ?7, ?8)
            """, Db.getLastInsertRowId(), trader.NPCType, trader.NPCID, trader.Name, price, StoredDate.Today, GameManager.week, GameManager.year);
        Note($"{trader.Name} created and listed song: {song.Title}");
        return true;
    }

    private Written Write(NPCBehaviorProfile trader, int best, List<string> genres)
    {
        // Bands and solo artists have no row in Songwriters. They are rolled from their skill
        // level alone, and never from a level above 85.
        if (!trader.NPCType.Contains("Songwriter"))
            return Roll(trader.SkillLevel * 8, 40, 3, Math.Min(best, 85), 25, 20, 25);

        var writer = Db.QueryFirstRecord<Songwriter>("SELECT * FROM Songwriters WHERE SongwriterID = ?", trader.NPCID);
        if (writer is null)
            return Roll(trader.SkillLevel * 10, 35, 5, best, 20, 15, 20);

        // Skill lifts only the lower end of the draw. With a skill of 90 and a ceiling of 60 the
        // level lies between 20 and 60; with a skill of 30 it lies between 5 and 60.
        var level = Draw(Math.Max(Math.Min(writer.SongwritingSkill, best) - 40, 5), best);
        // Lyrics and melody are drawn separately around the level: a level of 40 under a ceiling
        // of 60 gives 15 to 55 for each.
        var (from, to) = (Math.Max(level - 25, 1), Math.Min(best, level + 15));
        var genre = writer.GenreSpecialty ?? "";
        // A specialty outside the accessible genres, or an empty one, is replaced at random, so a
        // listed song always has a genre from the list.
        if (!genres.Contains(genre))
        {
            var other = PickFrom(genres);
            Note($"Songwriter specialty '{genre}' not accessible, using '{other}' instead");
            genre = other;
        }
        return new(Draw(from, to), Draw(from, to), EnergyOf(writer), genre, Titles.ForSong(trader.Name));

        // Draws a level first and then the scores around it. An act of skill level 6 passes 48;
        // under a ceiling of 80 the level lies between 8 and 80, and a level of 50 gives scores
        // from 25 to 70 and an energy from 25 to 75. The least level of 3 or 5 keeps the energy's
        // upper end above its floor of 20.
        Written Roll(int skill, int below, int least, int top, int down, int up, int energyUp)
        {
            var level = Draw(Math.Max(Math.Min(skill, best) - below, least), top);
            var (from, to) = (Math.Max(level - down, 1), Math.Min(best, level + up));
            return new(Draw(from, to), Draw(from, to), Draw(Math.Max(level - down, 20), Math.Min(level + energyUp, 100)),
                PickFrom(genres), Titles.ForSong(trader.Name));
        }
    }

    private static int EnergyOf(Songwriter writer)
    {
        // The order of the checks settles ties: hype wins over rage, then balanced, lowkey and
        // chill. A writer whose five skills are equal therefore counts as hype, with an energy
        // from 75 to 90.
        var strongest = new[] { writer.skillChill, writer.skillLowkey, writer.skillBalanced, writer.skillHype, writer.skillRage }.Max();
        if (strongest == writer.skillHype)
            return 85 + Draw(-10, 5);
        if (strongest == writer.skillRage)
            return 90 + Draw(-5, 10);
        if (strongest == writer.skillBalanced)
            return 50 + Draw(-15, 15);
        return (strongest == writer.skillLowkey ? 35 : 25) + Draw(-10, 10);
    }

    /// <summary>
    /// Rand.Int leaves out its upper end, so the count itself is never drawn as an index.
    /// </summary>
    private static string PickFrom(IReadOnlyList<string> words) => words[Rand.Int(0, words.Count)];

    /// <summary>A sample is cut out of one of the trader's own songs.</summary>
    private bool ListSample(NPCBehaviorProfile trader)
    {
        // Ids repeat between kinds of traders, so the type must match as well. The song may be
        // sold or expired, or have been listed earlier in the same update.
        var song = Db.QueryFirstRecord<SongsMarketplace>(
            "SELECT * FROM SongsMarketplace WHERE OriginalCreatorID = ? AND OriginalCreatorType = ? ORDER BY RANDOM() LIMIT 1", trader.NPCID, trader.NPCType);
        if (song is null)
        {
            Note(trader.Name + " has no songs to sample from");
            return false;
        }
        var kind = sampleKinds[Rand.Int(0, sampleKinds.Length)];
        var look = SamplePart.Of(kind.Part);
        // The lower end rises with skill but stays between 10 and 20: level 5 or less gives 10 to
        // 25, level 6 gives 13 to 25, and level 9 or more gives 20 to 25.
        var boost = Draw(Math.Max(Math.Min(3 * trader.SkillLevel, 25) - 5, 10), 25);
        var duration = Draw(4, 8);
        // A sample is better than its song by the boost, up to 100: 67 and a boost of 22 make 89.
        var quality = Math.Min(song.WrittenQuality + boost, 100);
        var price = MarketValue.OfSample(quality, duration, kind.Part);
        var name = $"{PickFrom(kind.First)} {PickFrom(kind.Second)}";
        if (Rand.Real(0, 1) < 0.3f)
            name += $" Vol. {Draw(1, 9)}";

        Db.Execute("""
            INSERT INTO SamplesMarketplace (SampleName, PartType, StatBoosted, InstrumentType, IconGlyph, ColorHex, BoostAmount, Quality, SampleDuration, IsLegal,
                SourceSongID, SourceSongTitle, SourceArtistName, OriginalCreatorType, OriginalCreatorID, OriginalCreatorName, DateCreated, WeekCreated, YearCreated)
            VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, 1, ?, ?, ?, ?, ?, ?, ?, ?, ?)
            """, name, kind.Part, kind.Stat, kind.Instrument, look.IconGlyph, look.ColorHex, boost, quality, duration,
            song.SongID, song.Title, song.OriginalCreatorName, trader.NPCType, trader.NPCID, trader.Name, StoredDate.Today, GameManager.week, GameManager.year);
        // As with songs, the id of the row just inserted links the listing to its sample, so
        // nothing may be inserted in between.
        Db.Execute("""
            INSERT INTO MarketplaceSampleListings (SampleID, SellerType, SellerID, SellerName, ListPrice, SuggestedPrice, DateListed, WeekListed, YearListed)
            VALUES (?1, ?2, ?3, ?4, ?5, ?5, ?6, ?7, ?8)
            """, Db.getLastInsertRowId(), trader.NPCType, trader.NPCID, trader.Name, price, StoredDate.Today, GameManager.week, GameManager.year);
        Note($"{trader.Name} created and listed sample: '{name}' ({kind.Part}) from '{song.Title}' (boost: +{boost})");
        return true;
    }
}
