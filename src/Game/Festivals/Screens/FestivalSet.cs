namespace KEL;

/// <summary>The player's set at an edition, with all that belongs to it.</summary>
public sealed record FestivalSet(Festival Festival, FestivalInstance Edition, FestivalLineupSlot Slot, FestivalLineupInstance Booking)
{
    public string SlotText => $"{Slot.StageName} - {Slot.SlotName}";

    public string StageText => Slot.StageName is { } name && name.EndsWith("stage", StringComparison.OrdinalIgnoreCase) ? name : $"{Slot.StageName} stage";

    /// <summary>How far the crowd reaches, as texts and pictures of the field tell it.</summary>
    public string Crowd => Festival.MaxVenueCapacity switch { <= 5_000 => "small", <= 30_000 => "medium", _ => "large" };

    /// <summary>What the pictures show before the stage: the field with its crowd, or a room.</summary>
    public string View => Festival.Room ?? Crowd;

    /// <summary>"Rain", "Sun" or "Clouds", as the result will have it.</summary>
    public string Weather => Edition.WeatherCondition switch { < FestivalManager.RainyBelow => "Rain", FestivalManager.RainyBelow => "Clouds", _ => "Sun" };

    /// <summary>Whether it is night when the set begins; none in the evening.</summary>
    public bool? IsNight => Slot.Start.Hour switch { >= 20 => true, < 17 => false, _ => null };

    public string DateText => StoredDate.Show(Booking.PerformanceDate, "MMMM d, yyyy");

    /// <summary>None when the player isn't on the bill.</summary>
    public static FestivalSet? Of(int instanceId) =>
        FestivalDatabaseHelper.GetPlayerLineupInstance(instanceId) is { } booking && FestivalDatabaseHelper.GetFestivalInstanceById(instanceId) is { } edition
        && FestivalDatabaseHelper.GetFestivalById(edition.FestivalID) is { } festival
        && FestivalDatabaseHelper.GetFestivalLineupSlotById(booking.SlotID) is { } slot
            ? new(festival, edition, slot, booking) : null;
}

public partial class Festival
{
    /// <summary>What it is played in: "hall" or "club"; none for a field.</summary>
    public string? Room => FestivalType switch { "Warehouse Festival" => "hall", "Basement Festival" => "club", _ => null };

    /// <summary>Town and region.</summary>
    public string Where => string.Join(", ", new[] { Location, Region }.Where(part => !string.IsNullOrEmpty(part)).Distinct());
}
