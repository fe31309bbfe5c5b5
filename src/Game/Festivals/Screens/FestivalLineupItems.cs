namespace KEL;

/// <summary>Kinds of slots, in the order in which a stage's acts are listed.</summary>
public enum SlotCategory { Headliner, CoHeadliner, Support, Discovery, Contest, Afterparty, Nostalgia, Panel }

/// <summary>What was said of a set, from 0 to 100.</summary>
public sealed record FestivalRating(float Score, int Audience, int Critics, int PublicPrestige)
{
    private const int Disagreement = 10;

    public string Grade => FestivalManager.GetPerformanceGrade(Score);

    public string Color => Grade switch
    {
        "A+" or "A" or "A-" or "B+" => Tone.Good,
        "B" or "B-" => Tone.Waiting,
        "C+" or "C" => Tone.Poor,
        _ => Tone.Bad
    };

    public string Details => string.Join(" • ", new[]
    {
        Audience > 0 ? $"Audience: {Audience}" : "", Critics > 0 ? $"Critics: {Critics}" : "",
        PublicPrestige > 0 ? $"+{PublicPrestige} Public Prestige" : ""
    }
        .Where(part => part != ""));

    /// <param name="result">Only the player's set has one.</param>
    public static FestivalRating? Of(FestivalLineupInstance set, FestivalPerformanceResult? result)
    {
        if (set.IsPlayer)
        {
            return result is { OverallRating: > 0 }
                ? new(result.OverallRating, (int)MathF.Round(result.AudienceEngagement),
                    (int)MathF.Round((result.AudioQuality + result.StagePresence) / 2), result.PublicPrestigeGained)
                : null;
        }

        var score = set.PerformanceRating * 10;
        // Critics see it a little otherwise, and always the same.
        var critics = Math.Clamp((int)MathF.Round(score) + set.LineupInstanceID % Disagreement - Disagreement / 2, 0, 100);
        return score > 0 ? new(score, (int)MathF.Round(score), critics, (int)MathF.Round(score / 2)) : null;
    }
}

/// <summary>One act in its slot.</summary>
/// <param name="rating">None before the festival.</param>
public sealed class FestivalArtistViewModel(FestivalLineupInstance set, FestivalLineupSlot slot, string genre, FestivalRating? rating)
{
    public string ArtistName => set.IsPlayer ? GameManager.bandName : set.PerformerName ?? "";
    public bool IsPlayer => set.IsPlayer;
    public string StageName => slot.StageName ?? "";
    public string StageColor => slot.StageColor;
    public string TimeSlot => slot.TimeSlot ?? "";
    public DateTime Start => slot.Start;
    public int Day => slot.Day;
    public SlotCategory SlotCategory { get; } = Enum.TryParse<SlotCategory>(slot.SlotCategory, ignoreCase: true, out var category)
        ? category : SlotCategory.Support;

    /// <summary>The player reads what the slot is, of the others what they play.</summary>
    public string Detail => IsPlayer ? SlotCategory.ToString() : genre;

    public FestivalRating? Rating => rating;

    /// <summary>What the player's slot brings, until they have played.</summary>
    public string BonusInfoText => !IsPlayer || rating is not null ? "" : InlineImageTextConverter.Convert(string.Join("  ", new[]
    {
        slot.Fame.Public > 0 ? $"{{img:public}} +{slot.Fame.Public}" : "",
        slot.Fame.Industry > 0 ? $"{{img:classical-building_1f3db-fe0f}} +{slot.Fame.Industry}" : "",
        slot.Fame.Hype > 0 ? $"{{img:fire_1f525}} +{slot.Fame.Hype}" : ""
    }.Where(bonus => bonus != "")));
}

public sealed record FestivalStageViewModel(string StageName, string StageColor, IReadOnlyList<FestivalArtistViewModel> Artists);

/// <summary>One day of the bill, stage by stage.</summary>
public sealed class FestivalDayViewModel(int day, IEnumerable<FestivalArtistViewModel> acts, Action<FestivalDayViewModel> select) : ViewModelBase
{
    public string DayName => $"Day {day}";
    public bool HasPlayer => Stages.Any(stage => stage.Artists.Any(act => act.IsPlayer));

    public IReadOnlyList<FestivalStageViewModel> Stages { get; } =
    [
        .. acts.GroupBy(act => act.StageName).OrderBy(stage => stage.Key)
            .Select(stage => new FestivalStageViewModel(stage.Key, stage.First().StageColor,
                [.. stage.OrderBy(act => act.SlotCategory).ThenByDescending(act => act.Start)]))
    ];

    public bool IsSelected { get; set => SetProperty(ref field, value); }
    public DelegateCommand SelectCommand => new(() => select(this));
}
