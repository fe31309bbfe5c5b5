namespace KEL;

/// <summary>Says of a new song what made it good or weak, and what would make the next one better.</summary>
internal static class SongAdvice
{
    /// <summary>From here on a writer knows.</summary>
    private const int Good = 85;

    /// <summary>A song so far from what its writer's skills give was made by luck.</summary>
    private const int Surprise = 10;

    /// <summary>A choice that makes less difference isn't worth a word.</summary>
    private const float WorthChoosing = 1.1f;

    public static string For(SongResultsData result)
    {
        if (PlayerActions.Commission is not null)
            return "Written to order: what you paid made more than half of it, your ideas the rest.";
        if (Db.QueryFirstRecord<Songs>("SELECT SongID, Genre, Energy, SongLength, Lyrics, Melody, SongwriterID FROM Songs WHERE SongID = ?", result.SongId) is not { } song
            || Catalogue.QueryFirstRecord<Genres>("SELECT * FROM genres WHERE genre = ? LIMIT 1", song.Genre) is not { } genre)
        {
            return "";
        }
        var name = PlayerActions.NormalizeSongwriterDisplayName(result.Songwriter);
        if (SongwriterOption.LoadAll().Find(writer => PlayerActions.NormalizeSongwriterDisplayName(writer.Name) == name) is not { } writer)
            return "";
        string[] lines = [Luck(song, genre, writer), Samples(song.SongID), result.OverallQuality < Good ? Next(song, genre, writer) : ""];
        return string.Join(' ', lines.Where(line => line != ""));
    }

    private static string Luck(Songs song, Genres genre, SongwriterOption writer)
    {
        var closeness = song.SongwriterID > 0 ? PlayerActions.GetRelationshipQualityMultiplier(PlayerActions.GetSongwriterRelationshipValue(song.SongwriterID)) : 1;
        float Typical(string skill) => PlayerActions.TypicalQuality(PlayerActions.WritingSkill(writer.SkillIn(skill), writer.SkillIn("Songwriting")) * Attributes.BandChemistry() * closeness);
        var factor = PlayerActions.EnergySkillFactor(writer.Energies[(int)LevelOf(song.Energy)]) * LengthFactor(genre, LengthOf(song.SongLength, genre))
            * PlayerActions.CalculateEnergyDecayMultiplier(song.Energy, song.SongLength) * PlayerActions.CalculateEnergyMatchMultiplier(song.Energy, song.Genre);
        var typical = Math.Min((Typical("Lyrics") + Typical("Melody")) / 2 * factor, 100);
        var luck = (song.Lyrics + song.Melody) / 2f - typical;
        var usual = $"with {(writer.Kind == "You" ? "your" : "these")} skills most songs come out around {typical:0}.";
        return luck > Surprise ? "A lucky day: " + usual : luck < -Surprise ? "An unlucky day: " + usual : "As good as could be expected: " + usual;
    }

    private static string Samples(int song) => Db.ExecuteScalar<int>("SELECT CAST(COALESCE(SUM(QualityBoostApplied), 0) AS INTEGER) FROM SampleUsage WHERE SongID = ?", song) switch
    {
        > 0 and var gained => $"The samples brought {gained} more.",
        < 0 and var lost => $"The samples cost it {-lost}: they don't always fit.",
        _ => ""
    };

    private static string Next(Songs song, Genres genre, SongwriterOption writer)
    {
        var energy = PlayerActions.EnergyOf(song.Genre);
        if (energy is { } wanted && PlayerActions.CalculateEnergyMatchMultiplier(song.Energy, song.Genre) < 1)
            return $"{song.Genre} wants {(wanted == EnergyLevel.Hype ? "more" : "less")} energy: try {wanted}.";
        var length = LengthOf(song.SongLength, genre);
        var best = Enum.GetValues<SongLengthOption>().MaxBy(option => LengthFactor(genre, option));
        if (LengthFactor(genre, best) / LengthFactor(genre, length) >= WorthChoosing)
            return $"{best} songs suit {song.Genre} better.";
        // Of skills that are about the same, the one is named whose half of the song came out worse.
        var worse = song.Lyrics < song.Melody ? "Lyrics" : "Melody";
        var weakest = new[] { "Lyrics", "Melody", "Songwriting" }.MinBy(skill => writer.SkillIn(skill) - (skill == worse ? Surprise : 0))!;
        if (writer.SkillIn(weakest) >= 100)
            return "";
        return writer.Kind == "You" ? $"Your {weakest} ({writer.SkillIn(weakest)}) holds it back most: with XP spent there, fewer songs fail."
            : $"{weakest} ({writer.SkillIn(weakest)}) holds it back most.";
    }

    /// <summary>None where another length does nearly as well.</summary>
    internal static SongLengthOption? BestLength(Genres genre)
    {
        var options = Enum.GetValues<SongLengthOption>().OrderByDescending(option => LengthFactor(genre, option)).ToList();
        return LengthFactor(genre, options[0]) / LengthFactor(genre, options[1]) >= WorthChoosing ? options[0] : null;
    }

    private static SongLengthOption LengthOf(int seconds, Genres genre) =>
        seconds <= genre.shortThresholdSeconds ? SongLengthOption.Short : seconds >= genre.mediumThresholdSeconds ? SongLengthOption.Long : SongLengthOption.Medium;

    private static float LengthFactor(Genres genre, SongLengthOption length) => length switch
    {
        SongLengthOption.Short => genre.lengthMultiplierShort,
        SongLengthOption.Long => genre.lengthMultiplierLong,
        _ => genre.lengthMultiplierMedium
    };

    private static EnergyLevel LevelOf(int energy) => energy switch { < 30 => EnergyLevel.Chill, < 50 => EnergyLevel.Lowkey, < 70 => EnergyLevel.Balanced, < 85 => EnergyLevel.Hype, _ => EnergyLevel.Rage };
}
