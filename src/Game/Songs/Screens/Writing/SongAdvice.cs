namespace KEL;

/// <summary>Says of a new song what made it good or weak, and what would make the next one better.</summary>
internal static class SongAdvice
{
    /// <summary>From here on a writer knows.</summary>
    private const int Good = 85;

    /// <summary>A song so far from what its writer's skills give was made by luck.</summary>
    private const int Surprise = 10;

    /// <summary>How far a song usually is from what its writer's songs average.</summary>
    internal const int Luck = 15;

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
        var who = Maker.Read(result.Songwriter) with { Id = song.SongwriterID };
        if (SongwriterOption.LoadAll().Find(writer => writer.Who.Is(who)) is not { } writer)
            return "";
        string[] lines = [Day(song, genre, writer, result.Expected), Samples(song.SongID), result.OverallQuality < Good ? Next(song, genre, writer) : ""];
        return string.Join(' ', lines.Where(line => line != ""));
    }

    /// <summary>What the songs of this writer average, over all luck.</summary>
    /// <param name="factor">What length and energy make of the song.</param>
    internal static float Typical(SongwriterOption writer, EnergyLevel energy, float factor)
    {
        var shape = Attributes.BandChemistry() * writer.Closeness;
        float Half(string skill) => PlayerActions.TypicalQuality(PlayerActions.WritingSkill(writer.SkillIn(skill), writer.SkillIn("Songwriting")) * shape);
        return Math.Min((Half("Lyrics") + Half("Melody")) / 2 * PlayerActions.EnergySkillFactor(writer.Energies[(int)energy]) * factor, 100);
    }

    /// <summary>What this length and energy usually make of a song.</summary>
    internal static float UsualFactor(Genres genre, EnergyLevel energy, SongLengthOption length)
    {
        var (shortest, longest) = PlayerActions.SecondsOf(length, genre);
        var (from, to) = SongEnergy.RangeOf(energy);
        return Enumerable.Range(from, to - from + 1).Average(drawn => Factor(genre, drawn, (shortest + longest) / 2, length));
    }

    private static float Factor(Genres genre, int energy, int seconds, SongLengthOption length) =>
        LengthFactor(genre, length) * PlayerActions.CalculateEnergyDecayMultiplier(energy, seconds) * PlayerActions.EnergyMatch(energy, genre);

    /// <summary>What songs average that are ordered from somebody of this craft, in the player's genre.</summary>
    internal static float TypicalOrder(float craft)
    {
        if (Catalogue.QueryFirstRecord<Genres>("SELECT * FROM genres WHERE genre = ? LIMIT 1", Attributes.genre) is not { } genre || SongwriterOption.LoadAll().FirstOrDefault() is not { } player)
            return 0;
        var energy = PlayerActions.EnergyFor(genre);
        var (lyrics, melody) = PlayerActions.OrderedSkill(craft);
        return Math.Min((PlayerActions.TypicalQuality(lyrics) + PlayerActions.TypicalQuality(melody)) / 2
            * PlayerActions.EnergySkillFactor(player.Energies[(int)energy]) * UsualFactor(genre, energy, LengthFor(genre, SongLengthOption.Medium)), 100);
    }

    private static string Day(Songs song, Genres genre, SongwriterOption writer, int expected)
    {
        var energy = SongEnergy.LevelOf(song.Energy);
        var typical = expected > 0 ? expected : Typical(writer, energy, UsualFactor(genre, energy, LengthOf(song.SongLength, genre)));
        var luck = (song.Lyrics + song.Melody) / 2f - typical;
        var usual = $"with {(writer.IsPlayer ? "your" : "these")} skills songs average {typical:0}, luck moves each by {Luck} or so.";
        return luck > Surprise ? "A lucky day: " + usual : luck < -Surprise ? "An unlucky day: " + usual : "A day like most: " + usual;
    }

    private static string Samples(int song) => Db.ExecuteScalar<int>("SELECT CAST(COALESCE(SUM(QualityBoostApplied), 0) AS INTEGER) FROM SampleUsage WHERE SongID = ?", song) switch
    {
        > 0 and var gained => $"The samples brought {gained} more.",
        < 0 and var lost => $"The samples cost it {-lost}: they don't always fit.",
        _ => ""
    };

    private static string Next(Songs song, Genres genre, SongwriterOption writer)
    {
        var wanted = PlayerActions.EnergyFor(genre);
        if (SongEnergy.LevelOf(song.Energy) != wanted && PlayerActions.EnergyMatch(song.Energy, genre) < PlayerActions.EnergyMatch((genre.preferredEnergyMin + genre.preferredEnergyMax) / 2, genre))
            return $"{song.Genre} wants {(wanted > SongEnergy.LevelOf(song.Energy) ? "more" : "less")} energy: try {wanted}.";
        var length = LengthOf(song.SongLength, genre);
        var best = Enum.GetValues<SongLengthOption>().MaxBy(option => LengthFactor(genre, option));
        if (LengthFactor(genre, best) / LengthFactor(genre, length) >= WorthChoosing)
            return $"{best} songs suit {song.Genre} better.";
        var (worse, better) = song.Lyrics < song.Melody ? ("Lyrics", "Melody") : ("Melody", "Lyrics");
        // Of skills that are about the same, the one is named whose half of the song came out worse.
        var weakest = new[] { worse, "Songwriting", better }.MinBy(skill => writer.SkillIn(skill) - (skill == worse ? Surprise : 0))!;
        var level = writer.SkillIn(weakest);
        if (level >= 100)
            return "";
        // What luck has saved this time isn't what the player sees in the figures.
        if (weakest == better && Math.Abs(song.Lyrics - song.Melody) > Surprise)
            return $"This time the {worse.ToLowerInvariant()} let it down. With {weakest} at {level}, next time it may be the {better.ToLowerInvariant()}.";
        if (writer.IsPlayer && PlayerActions.FirstNoticed(weakest == "Songwriting", writer.SkillIn(weakest == "Songwriting" ? worse : "Songwriting")) is var noticed && noticed > level)
            return noticed > 100 ? "Your band's chemistry holds it back most: songs get better as it grows." : $"Your {weakest} ({level}) holds it back most: from {noticed} on each point helps a little.";
        return writer.IsPlayer ? $"Your {weakest} ({level}) holds it back most: with XP spent there, fewer songs fail." : $"{weakest} ({level}) holds it back most.";
    }

    /// <summary>The lengths that suit a genre, the best first: any other makes its songs worse.</summary>
    internal static List<SongLengthOption> GoodLengths(Genres genre)
    {
        var options = Enum.GetValues<SongLengthOption>().OrderByDescending(option => LengthFactor(genre, option)).ToList();
        return options.FindAll(option => LengthFactor(genre, options[0]) / LengthFactor(genre, option) < WorthChoosing);
    }

    /// <summary>The length that was drawn, where the genre doesn't mind it.</summary>
    internal static SongLengthOption LengthFor(Genres genre, SongLengthOption drawn) =>
        Enum.GetValues<SongLengthOption>().MaxBy(option => LengthFactor(genre, option)) is var best && LengthFactor(genre, best) / LengthFactor(genre, drawn) >= WorthChoosing ? best : drawn;

    private static SongLengthOption LengthOf(int seconds, Genres genre) =>
        seconds <= genre.shortThresholdSeconds ? SongLengthOption.Short : seconds >= genre.mediumThresholdSeconds ? SongLengthOption.Long : SongLengthOption.Medium;

    private static float LengthFactor(Genres genre, SongLengthOption length) => length switch
    {
        SongLengthOption.Short => genre.lengthMultiplierShort,
        SongLengthOption.Long => genre.lengthMultiplierLong,
        _ => genre.lengthMultiplierMedium
    };
}
