/*
 * Builds the cards of the community screen from CommunityAddresses.Current and from what sign-in
 * and mail allow. The three lists are filled once, at construction, so addresses that change later
 * need a new instance to show up. Each card carries its own command, and links that lead outside
 * go through Open, which completes the address before the device gets it. HasCards is asked
 * separately, before there is an instance, to decide whether the screen is worth offering.
 */
namespace KEL;

/// <summary>A place where players meet or get help.</summary>
public sealed record CommunityLinkViewModel(string Title, string Description, string IconGlyph, string IconColor, DelegateCommand OpenCommand);

/// <summary>Where players meet each other and the makers, and where they get help.</summary>
public sealed class CommunityViewModel : ViewModelBase
{
    public CommunityViewModel() => CloseCommand = new DelegateCommand(() => Shell.Leave(this));

    /// <summary>More than the mail, which the settings offer anyway.</summary>
    public static bool HasCards =>
        CloudAuthManager.CanSignIn || Addresses.storePage != "" || Addresses.networks.Any(HasAddress) || Addresses.otherGames.Any(HasAddress);

    public IReadOnlyList<CommunityLinkViewModel> SocialLinks { get; } = [.. Addresses.networks.Where(HasAddress).Select(Outside)];
    public IReadOnlyList<CommunityLinkViewModel> SupportLinks { get; } = [.. Support()];
    public IReadOnlyList<CommunityLinkViewModel> OtherGames { get; } = [.. Addresses.otherGames.Where(HasAddress).Select(Outside)];
    public bool HasSocialLinks => SocialLinks.Count > 0;
    public bool HasOtherGames => OtherGames.Count > 0;

    public DelegateCommand CloseCommand { get; }

    private static CommunityAddresses Addresses => CommunityAddresses.Current;

    /// <summary>
    /// Yields cards in display order, leaving out what can't work: with sign-in, mail and store
    /// page there are four, with mail alone only "Send Feedback".
    /// </summary>
    private static IEnumerable<CommunityLinkViewModel> Support()
    {
        if (CloudAuthManager.CanSignIn)
        {
            yield return new("Support Portal", "View your submitted bug reports and replies",
                "life-ring", Tone.Plain, new(XamlManager.ShowSupportPortalScreen));
            yield return new("Submit Bug Report", "Tell us what broke (screenshots welcome)", "bug", Tone.Bad, new(XamlManager.ShowBugReportDialog));
        }
        if (EmailLinkOpener.SupportAddress != "")
            yield return new("Send Feedback", "Share your ideas with the dev team", "envelope", Tone.Good, new(EmailLinkOpener.Write));
        // The lambda reads the store page again at the press, whereas Outside keeps the place it
        // was given.
        if (Addresses.storePage != "")
            yield return new("Rate the Game", "Leave a review and help us grow", "star", Tone.Fair, new(() => Open(Addresses.storePage)));
    }

    private static CommunityLinkViewModel Outside(CommunityAddress place) =>
        new(place.title, place.description, place.icon, place.color, new(() => Open(place.url)));

    private static bool HasAddress(CommunityAddress place) => !string.IsNullOrWhiteSpace(place.url);

    internal static void Open(string address)
    {
        address = address.Trim();
        Machine.Device.OpenLink(address.Contains("://", StringComparison.Ordinal) ? address : "https://" + address);
    }
}
