using System.Text.RegularExpressions;

namespace KEL;

/// <summary>The instrument parts that a sample can be.</summary>
public sealed record SamplePart(string Code, string Name, string IconGlyph, string ColorHex, string SlotLabel, string StatBoosted)
{
    public static readonly SamplePart[] All =
    [
        new("LeadMelody", "Lead", "&#xf001;", "#F59E0B", "LEAD MELODY", "Singing"),
        new("Singing", "Vocals", "&#xf130;", "#EF4444", "SINGING", "Singing"),
        new("Synthline", "Synth", "&#xf11b;", "#6366F1", "SYNTHLINE", "IndieAppeal"),
        new("Guitar", "Guitar", "&#xf7a6;", "#10B981", "GUITAR", "IndieAppeal"),
        new("Bassline", "Bass", "&#xf7a6;", "#8B5CF6", "BASSLINE", "UrbanAppeal"),
        new("Beat", "Drums", "&#xf569;", "#EC4899", "BEAT", "UrbanAppeal"),
    ];

    /// <summary>What a sample itself lifts: a melody counts as singing only by its place in the song.</summary>
    public string StatOfSample => Code == "LeadMelody" ? "IndieAppeal" : StatBoosted;

    public static SamplePart Of(string? code) =>
        All.FirstOrDefault(part => part.Code == code) ?? new(code ?? "", code ?? "", "&#xf001;", "#6366F1", "", "");
}

/// <summary>One sample as screens show and drag it.</summary>
public partial class SampleItem : Observable
{
    public bool IsOwned { get; set => Change(ref field, value); }
    public bool IsDragging { get; set => Change(ref field, value); }

    /// <summary>The sample has a place in the song that is being made.</summary>
    public bool IsInSong { get; set => Change(ref field, value); }
    public int SampleID { get; set; }
    public int SourceSongRowID { get; set; }
    public string? SourceSongTitle { get; set; }
    public string? SourceArtistName { get; set; }
    public string? PartType { get; set; }
    public string? StatBoosted { get; set; }
    public int BoostAmount { get; set; }
    public int LicenseCost { get; set; }
    public bool WasLicensed { get; set; }
    public int DateAcquired { get; set; }
    public int YearAcquired { get; set; }
    public int SourcePopularity { get; set; }
    public string? IconGlyph { get; set; }
    public string? ColorHex { get; set; }
    public bool IsActive { get; set; }
    public bool IsForSale { get; set; }

    /// <summary>A sample of the player's library.</summary>
    public static SampleItem Of(SampleLibrary row) => new()
    {
        IsOwned = true,
        SampleID = row.SampleID,
        SourceSongRowID = row.SourceSongRowID,
        SourceSongTitle = row.SourceSongTitle,
        SourceArtistName = row.SourceArtistName,
        PartType = row.PartType,
        StatBoosted = row.StatBoosted,
        BoostAmount = row.BoostAmount,
        LicenseCost = row.LicenseCost,
        WasLicensed = row.WasLicensed == 1,
        DateAcquired = row.DateAcquired,
        YearAcquired = row.YearAcquired,
        SourcePopularity = row.SourcePopularity,
        IconGlyph = IconText.Read(string.IsNullOrWhiteSpace(row.IconGlyph) ? SamplePart.Of(row.PartType).IconGlyph : row.IconGlyph),
        ColorHex = row.ColorHex,
        IsActive = row.IsActiveLibrary == 1,
        IsForSale = row.IsListedForSale,
    };

    /// <summary>Goes with a license's price, before it is paid for the first time.</summary>
    public const string CostNote = "You pay this price again for each song.";

    public string DisplayName => SourceSongTitle + " - " + SourceArtistName;
    public string Detail => SourceArtistName + (IsForSale ? " • for sale" : "");

    /// <summary>What a song costs that is written with it.</summary>
    public string CostText => !WasLicensed ? "Unlicensed" : LicenseCost == 0 ? "Free" : $"{UIMaster.Dollars(LicenseCost)} a song";
    public string PartTypeDisplay => SamplePart.Of(PartType).Name;
    public string PartTypeColor => ColorHex ?? "#6B7280";
    public string? StatBoostedDisplay => StatBoosted is null ? null : Spell(StatBoosted);

    /// <summary>In percent. It grows with the song's popularity, and is a little lower the further the player has come.</summary>
    public float CalculateCatchChance(int playerCareerStage) => Math.Max(5, SourcePopularity - playerCareerStage * 50 / 100f);

    public int CalculateSettlementAmount(int playerPopularity, int songSales, int songStreams)
    {
        var popularity = playerPopularity / 100f * 1.5f + 1.5f;
        var success = Math.Min(songSales * 0.0001f + 1 + songStreams * 0.00001f, 5);
        return Math.Max((int)(popularity * LicenseCost * success), 50_000);
    }

    /// <summary>What its owner wants who finds it in a new song.</summary>
    public int LeastSettlement => CalculateSettlementAmount((int)Regions.Codes.Average(Attributes.PopularityIn), 0, 0);

    /// <summary>A skill's name as players read it.</summary>
    internal static string Spell(string stat) => Capitals().Replace(stat, " $0").TrimStart();

    [GeneratedRegex("[A-Z]")]
    private static partial Regex Capitals();
}

/// <summary>A place in a song's sample rack.</summary>
public class SampleSlot : Observable
{
    public SampleItem? Sample
    {
        get;
        set
        {
            if (!Change(ref field, value))
                return;
            Notify(nameof(IsFilled));
            Notify(nameof(IsEmpty));
        }
    }

    public bool IsDropAllowed { get; set => Change(ref field, value); }
    public bool IsHoveringOver { get; set => Change(ref field, value); }
    public string SlotType { get; set; } = "";
    public string DisplayLabel { get; set; } = "";
    public string StatBoosted { get; set; } = "";
    public string EmptyIconGlyph { get; set; } = "";
    public string Color { get; set; } = "";
    public string Icon => IconText.Read(EmptyIconGlyph);

    public bool IsFilled => Sample is not null;
    public bool IsEmpty => Sample is null;

    public bool CanAcceptSample(SampleItem? sample) => sample is not null
        && (sample.PartType == SlotType || (SlotType, sample.PartType) is ("LeadMelody", "Singing") or ("Synthline", "Guitar") or ("Bassline", "Beat"));
}
