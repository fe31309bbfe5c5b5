using System.Globalization;

namespace KEL;

/// <summary>What a story does to the player: money, fame, wellbeing, skills and people.</summary>
public static partial class OutcomesManager
{
    internal static bool AdjustSkill(EffectData data)
    {
        if (data.value == 0)
            return false;
        Attributes.UpdatePlayerSkills(data.effectType!, data.value);
        return true;
    }

    /// <summary>The card tells what arrives: a manager takes a share of what comes in.</summary>
    internal static bool AddCash(EffectData data)
    {
        if (data.value == 0)
            return false;
        var isRequest = data.outcomeContext?.ChosenOption?.positiveOutcome?.workRequestOutcome is not null;
        data.value = (int)MathF.Round(Attributes.AddToMoney(data.value, isRequest ? Finances.SongRequest : null));
        return true;
    }

    /// <summary>A gain is a draw up to the value, a loss is exact.</summary>
    internal static bool AdjustPopularity(EffectData data, string region)
    {
        if (data.value == 0)
            return false;
        if (data.outcomeContext!.AffectsOneRegion)
        {
            if (regionAlreadyAffected)
                return false;
            if (AffectedRegion(data.outcomeContext) is not { } place)
                return false;
            regionAlreadyAffected = true;
            region = place;
            data.effectType = data.key = (region switch { "Local" => "la", "USA" => "us", _ => region.ToLowerInvariant() }) + "Pop";
        }
        if (data.value > 0)
            data.value = Rand.Int(1, data.value + 1);
        var before = Attributes.PopularityIn(region);
        Attributes.AddToPopularity(Regions.Name(region), data.value);
        return HasChanged(data, Attributes.PopularityIn(region) - before);
    }

    /// <summary>How known the player is as a "Songwriter" or "Producer": word of it travels to all regions.</summary>
    internal static Func<EffectData, bool> AddingFame(string career, Action<float> add) => data =>
    {
        if (data.value == 0)
            return false;
        var before = Known();
        add(data.value);
        return HasChanged(data, Known().Zip(before, (now, then) => now - then).MaxBy(MathF.Abs));

        float[] Known() => [.. Regions.Codes.Select(code => Attributes.CareerPopularity(career, code))];
    };

    /// <summary>The card tells what was really won or lost: whom nobody knows can't become less known.</summary>
    private static bool HasChanged(EffectData data, float change)
    {
        data.value = (int)MathF.Round(change);
        return data.value != 0;
    }

    /// <summary>Where the media outlet of the story is, or the tour; else the player's home.</summary>
    private static string? AffectedRegion(Outcome outcome)
    {
        var location = outcome.ChosenOption is { usesMediaContext: true }
            ? Context.GetValue<MediaOutlets>("Media")?.location : PlayerActions.RegionOfTour() ?? Attributes.location;
        if (Regions.Code(location) is { } code)
            return code;
        Log.Warn("No popularity adjustment logic defined for region: " + location);
        return null;
    }

    internal static bool ModifyPublicOpinion(EffectData data)
    {
        switch (data.textValue)
        {
            case "Thief": PublicOpinionsManager.TriggerThiefOpinion(); return true;
            case "Clown": PublicOpinionsManager.TriggerClownOpinion(); return true;
            default: return false;
        }
    }

    internal static bool FireBandMember(EffectData data)
    {
        if (Context.GetValue<string>("Member") is not ({ } member and not "No Member"))
            return false;
        if (Db.QueryFirstRecord<BandMembers>("SELECT * FROM bandmembers WHERE name = ? AND player = 0", member) is { } fired)
            Bandmate.Leave(fired);
        Attributes.getAbility();
        UIMaster.updateHeaderUI();
        data.textValue = member;
        return true;
    }

    /// <summary>-1 leaves the level to the career's stage.</summary>
    internal static bool MeetSongwriter(EffectData data)
    {
        if (data.value is < -1 or > 10)
            Log.Warn($"[MeetSongwriter] Invalid songwriter level: {data.value}. Using level 1.");
        var level = data.value switch { -1 or 0 => MeetProducerEvent.LevelOfStage(), >= 1 and <= 10 => data.value, _ => 1 };
        return MeetSongwriterEvent.Meet(level, "hasMetSongwriter", gender: data.outcomeContext?.gender);
    }

    /// <summary>Whoever has no room for a number is told how to make some.</summary>
    internal static bool HasRoom(bool isThere)
    {
        if (!isThere)
            TurnNews.TellLine("address-book", "You met somebody, but your address book is full. Remove a contact to make room.");
        return isThere;
    }

    /// <summary>A lesson, written as "lyrics:3".</summary>
    internal static bool SongwriterTeachSkill(EffectData data)
    {
        if (data.textValue?.Split(':') is not [var skill, var number]
            || !int.TryParse(number.Trim(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var points) || points <= 0)
        {
            Log.Warn($"SongwriterTeachSkill: Invalid format '{data.textValue}'. Expected 'skill:value' format (e.g., 'songwriting:5')");
            return false;
        }
        Attributes.UpdatePlayerSkills(skill.Trim().ToLowerInvariant() == "production" ? "producing" : "songwriting", points);
        return true;
    }
}
