namespace KEL;

/// <summary>Says of a new song what would make the next one better.</summary>
internal static class SongAdvice
{
    /// <summary>From this quality on nothing is advised.</summary>
    private const int Good = 85;

    /// <summary>By how much songs have to become better on average before a player notices.</summary>
    private const float Noticed = 2;

    /// <summary>A choice that makes less difference isn't worth a word.</summary>
    private const float WorthChoosing = 1.1f;

    /// <param name="Whose">Empty for the player's own.</param>
    private sealed record SkillGoal(string Whose, string Skill, int From, int To);

    /// <returns>What luck did to the song, and what would make the next one better; empty where there is nothing to say.</returns>
    public static (string Luck, string Next) For(SongResultsData result)
    {
        var order = PlayerActions.Commission;
        if (order is not null && result.Songwriter != PlayerActions.HiredWriter
            || Db.QueryFirstRecord<Songs>("SELECT SongID, Genre, Energy, SongLength, SongwriterID, WrittenQuality FROM Songs WHERE SongID = ?", result.SongId) is not { } song
            || Genres.Find(song.Genre) is not { } genre)
        {
            return ("", "");
        }
        var energy = SongEnergy.LevelOf(song.Energy);
        var factor = UsualFactor(genre, energy, LengthOf(song.SongLength, genre));
        if (order is not null)
            return (Luck(TypicalOrder(order.tVar, energy, factor)), "");
        if (Samples(song.SongID) is { Length: > 0 } told)
            return ("", told);
        var who = Maker.Read(result.Songwriter) with { Id = song.SongwriterID };
        return SongwriterOption.LoadAll().Find(writer => writer.Who.Is(who)) is not { } writer ? ("", "")
            : (Luck(Typical(writer, energy, factor)), result.OverallQuality >= Good ? "" : Next(song, genre, writer));

        // The same writer's songs come out at very different qualities.
        string Luck(float typical) => Performance.TellLuck(song.WrittenQuality - typical);
    }

    private static string Samples(int song) =>
        Db.ExecuteScalar<int>("SELECT CAST(COALESCE(SUM(QualityBoostApplied), 0) AS INTEGER) FROM SampleUsage WHERE SongID = ?", song) switch
        {
            > 0 and var gained => $"Samples added {gained} points.",
            < 0 and var lost => $"Samples cost {-lost} points: they don't always fit.",
            _ => ""
        };

    private static string Next(Songs song, Genres genre, SongwriterOption writer)
    {
        var (energy, wanted) = (SongEnergy.LevelOf(song.Energy), PlayerActions.EnergyFor(genre));
        if (energy != wanted && !PlayerActions.IsRightEnergy(song.Energy, genre))
            return $"{song.Genre} wants {(wanted > energy ? "more" : "less")} energy: try {wanted}.";
        var lengths = GoodLengths(genre);
        if (!lengths.Contains(LengthOf(song.SongLength, genre)))
            return $"{lengths[0]} songs suit {song.Genre} better.";
        if (writer.IsMember)
        {
            return Goal() is { } goal ? $"For better songs, raise {(goal.Whose == "" ? "your " : goal.Whose)}{goal.Skill} skill from {goal.From} to {goal.To}."
                : Attributes.BandChemistry() < 1 ? "Better chemistry in your band would help most."
                : "";
        }
        var weakest = SkillsFor(genre).MinBy(writer.SkillIn)!;
        return writer.SkillIn(weakest) < 100 ? $"The writer's weakest skill is {weakest} ({writer.SkillIn(weakest)})." : "";
    }

    /// <summary>What a performer's XP is best spent on; none where it helps neither gigs nor songs.</summary>
    internal static string? ForPoints() => (Db.ExecuteScalar<int>("SELECT live FROM bandmembers WHERE player = 1") < 100, Goal()) switch
    {
        (true, var (whose, skill, _, to)) => $"Raise Live for fame from gigs, or {whose}{skill} toward {to} for better songs.",
        (true, null) => "Raise Live for fame from gigs.",
        (false, var (whose, skill, _, to)) => $"For better songs, raise {whose}{skill} toward {to}.",
        _ => null
    };

    /// <summary>What the band's XP brings most for its songs: for whoever wrote the newest one. None where no XP helps.</summary>
    private static SkillGoal? Goal()
    {
        var newest = Db.ExecuteScalar<string>("SELECT SongwriterName FROM Songs WHERE Player = true AND Band = ? ORDER BY SongID DESC LIMIT 1", GameManager.bandName);
        var band = SongwriterOption.LoadAll().FindAll(writer => writer.IsMember);
        if (Genres.Find(Attributes.genre) is not { } genre
            || (band.Find(member => Credits.Of(member.Who.Name) == newest) ?? band.FirstOrDefault()) is not { } writer)
        {
            return null;
        }
        var (energy, factor, chemistry) = (PlayerActions.EnergyFor(genre), UsualFactor(genre), Attributes.BandChemistry());
        return Soonest(SkillsFor(genre), writer, one => Typical(one, energy, factor, chemistry));
    }

    /// <summary>Of skills that help alike, the first is the one that the genre asks for more. By the last song's halves, luck would change the advice each week.</summary>
    private static string[] SkillsFor(Genres genre) => genre.lyrics > genre.melody ? ["Lyrics", "Melody", "Songwriting"] : ["Melody", "Lyrics", "Songwriting"];

    /// <summary>The skill that needs the fewest points until songs become noticeably better, whose it is and how far it has to go.</summary>
    private static SkillGoal? Soonest(string[] skills, SongwriterOption writer, Func<SongwriterOption, float> typical)
    {
        var now = typical(writer);
        var (skill, points) = skills.Select(skill => (skill, Points: PointsUntil(now + Noticed, writer, skill, typical))).MinBy(way => way.Points);
        return points > 100 ? null
            : new(writer.IsPlayer ? "" : writer.Who.Name.Possessive() + " ", skill, writer.SkillIn(skill), writer.SkillIn(skill) + points);
    }

    /// <summary>How many points more in a skill it takes until somebody's songs average that; above 100 where no points do.</summary>
    private static int PointsUntil(float average, SongwriterOption writer, string skill, Func<SongwriterOption, float> typical) =>
        Enumerable.Range(1, 100 - writer.SkillIn(skill)).FirstOrDefault(points => typical(writer.With(skill, points)) >= average, 101);

    /// <summary>What the songs of this writer average, over all luck.</summary>
    /// <param name="factor">What length and energy make of the song.</param>
    internal static float Typical(SongwriterOption writer, EnergyLevel energy, float factor, float? chemistry = null)
    {
        var shape = (chemistry ?? Attributes.BandChemistry()) * writer.Closeness;
        return Average(Effort("Lyrics"), Effort("Melody"), writer.Energies[(int)energy], factor);

        float Effort(string skill) => PlayerActions.WritingSkill(writer.SkillIn(skill), writer.SkillIn("Songwriting")) * shape;
    }

    /// <summary>What songs average that are ordered from somebody of this craft, in the player's genre.</summary>
    internal static float TypicalOrder(float craft) =>
        Genres.Find(Attributes.genre) is { } genre ? TypicalOrder(craft, PlayerActions.EnergyFor(genre), UsualFactor(genre)) : 0;

    private static float TypicalOrder(float craft, EnergyLevel energy, float factor)
    {
        if (SongwriterOption.LoadAll().FirstOrDefault() is not { } player)
            return 0;
        var (lyrics, melody) = PlayerActions.OrderedSkill(craft);
        return Average(lyrics, melody, player.Energies[(int)energy], factor);
    }

    private static float Average(float lyrics, float melody, int energySkill, float factor) =>
        Math.Min((PlayerActions.TypicalQuality(lyrics) + PlayerActions.TypicalQuality(melody)) / 2 * PlayerActions.EnergySkillFactor(energySkill) * factor, 100);

    /// <summary>What this length and energy usually make of a song.</summary>
    internal static float UsualFactor(Genres genre, EnergyLevel energy, SongLengthOption length)
    {
        var (shortest, longest) = PlayerActions.SecondsOf(length, genre);
        var (from, to) = SongEnergy.RangeOf(energy);
        return Enumerable.Range(from, to - from + 1).Average(drawn => PlayerActions.LengthFactor(genre, length)
            * PlayerActions.CalculateEnergyDecayMultiplier(drawn, (shortest + longest) / 2) * PlayerActions.EnergyMatch(drawn, genre));
    }

    /// <summary>The same for a song as the genre likes it.</summary>
    private static float UsualFactor(Genres genre) => UsualFactor(genre, PlayerActions.EnergyFor(genre), LengthFor(genre, SongLengthOption.Medium));

    /// <summary>The lengths that suit a genre, the best first: any other makes its songs worse.</summary>
    internal static List<SongLengthOption> GoodLengths(Genres genre)
    {
        var options = Enum.GetValues<SongLengthOption>().OrderByDescending(option => PlayerActions.LengthFactor(genre, option)).ToList();
        return options.FindAll(option => PlayerActions.LengthFactor(genre, options[0]) / PlayerActions.LengthFactor(genre, option) < WorthChoosing);
    }

    /// <summary>The length that was drawn, where the genre doesn't mind it.</summary>
    internal static SongLengthOption LengthFor(Genres genre, SongLengthOption drawn) => GoodLengths(genre) is var good && good.Contains(drawn) ? drawn : good[0];

    private static SongLengthOption LengthOf(int seconds, Genres genre) => seconds <= genre.shortThresholdSeconds ? SongLengthOption.Short
        : seconds >= genre.mediumThresholdSeconds ? SongLengthOption.Long
        : SongLengthOption.Medium;
}
