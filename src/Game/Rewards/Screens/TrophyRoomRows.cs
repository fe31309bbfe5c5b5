using static KEL.ChallengeService;

namespace KEL;

/// <summary>The plaque of a claimed challenge.</summary>
public sealed class TrophyRoomPlaqueViewModel
{
    private TrophyRoomPlaqueViewModel() => InspectCommand = new(() => Shell.Open(TrophyInspectViewModel.FromPlaque(this)));

    public string ChallengeId { get; private init; } = "";
    public string Title { get; private init; } = "";
    public string Subtitle { get; private init; } = "";
    public string EarnedDate { get; private init; } = "";
    public string IconGlyph => ChallengeRewardItemViewModel.Trophy;
    public DelegateCommand InspectCommand { get; }

    internal static TrophyRoomPlaqueViewModel Of(ClaimHistoryData claim) => new()
    {
        ChallengeId = claim.challenge_id,
        Title = claim.challenge_title != "" ? claim.challenge_title : claim.challenge_id,
        Subtitle = claim.challenge_description != "" ? claim.challenge_description : claim.reward_bundle_id != "" ? claim.reward_bundle_id : "Reward",
        EarnedDate = TrophyViewModel.Date(claim.claimed_at),
    };
}

/// <summary>A badge, a title or a piece of attire.</summary>
/// <param name="icon">Where its picture is; empty for one without.</param>
public abstract class TrophyViewModel(EarnedData thing, string id, string glyph, string icon = "")
{
    public string DisplayName => thing.display_name != "" ? thing.display_name : id;
    public string Description => thing.description;
    public string Rarity => thing.rarity;
    public string EarnedDate => Date(thing.earned_at);
    public string IconGlyph => glyph;
    public string IconKey => icon;

    /// <summary>What can't be read is shown as it is.</summary>
    internal static string Date(string iso) => FormatDate(iso, "MMMM d, yyyy") ?? iso;
}

public sealed class TrophyRoomBadgeViewModel(BadgeData badge)
    : TrophyViewModel(badge, badge.badge_id, ChallengeRewardItemViewModel.Badge, badge.icon_url != "" ? badge.icon_url : badge.icon_path);

public sealed class TrophyRoomTitleViewModel(TitleData title) : TrophyViewModel(title, title.title_id, ChallengeRewardItemViewModel.Title);

public sealed class TrophyRoomAttireViewModel(AttireData attire)
    : TrophyViewModel(attire, attire.attire_id, ChallengeRewardItemViewModel.Attire, attire.icon_url != "" ? attire.icon_url : attire.icon_path);

/// <summary>What hangs on the wall of the trophy room.</summary>
/// <param name="Awardshow">Whose award it is; empty for the plaque of a challenge.</param>
public sealed record WallPrize(string Awardshow, string Glyph);
