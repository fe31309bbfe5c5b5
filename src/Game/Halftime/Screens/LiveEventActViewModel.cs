/*
 * Holds what one act of a live show displays and how far it has got, and announces each changed
 * value through SetProperty. It decides nothing itself: LiveEventViewModel collects the acts and
 * has the choices in PossibleMoments tuned for them. That list is a plain one, so adding to it
 * later announces nothing.
 */
namespace KEL;

/// <summary>One act of a live show.</summary>
public class LiveEventActViewModel : ViewModelBase
{
    /// <summary>"Opening", "FirstSong", "GuestMoment", "SoloSpotlight", "BigMoment" or "Finale".</summary>
    public string? ActType { get; set => SetProperty(ref field, value); }

    /// <summary>
    /// The texts are null until whoever builds the act sets them.
    /// </summary>
    public string? ActTitle { get; set => SetProperty(ref field, value); }
    public string? ActDescription { get; set => SetProperty(ref field, value); }
    public string? ActIcon { get; set => SetProperty(ref field, value); }

    /// <summary>0 without a song.</summary>
    public int SongId { get; set => SetProperty(ref field, value); }

    public string? SongTitle { get; set => SetProperty(ref field, value); }
    public string? SongGenre { get; set => SetProperty(ref field, value); }

    /// <summary>The song's quality; 0 where the whole set counts in its place.</summary>
    public float SongPopularity { get; set => SetProperty(ref field, value); }

    public string? LightingTheme { get; set => SetProperty(ref field, value); }
    public bool ShowPyro { get; set => SetProperty(ref field, value); }
    public bool ShowLightBeams { get; set => SetProperty(ref field, value); }
    public bool ShowConfetti { get; set => SetProperty(ref field, value); }
    public bool ShowSparks { get; set => SetProperty(ref field, value); }
    public float DurationSeconds { get; set => SetProperty(ref field, value); }
    public bool RequiresPlayerInput { get; set => SetProperty(ref field, value); }
    /// <summary>
    /// Starts at 1, the neutral value for a multiplier, so an act that doesn't set it isn't left
    /// with 0.
    /// </summary>
    public float CrowdImpactMultiplier { get; set => SetProperty(ref field, value); } = 1;
    /// <summary>
    /// Independent of IsCompleted: setting one doesn't clear the other, so code that moves the show
    /// on has to set both.
    /// </summary>
    public bool IsActive { get; set => SetProperty(ref field, value); }
    public bool IsCompleted { get; set => SetProperty(ref field, value); }

    /// <summary>Only the first is shown.</summary>
    public List<MomentCardDefinition> PossibleMoments { get; init; } = [];
}
