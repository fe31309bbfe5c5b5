/*
 * Lets the player edit the texts and pictures of their feed profile and the list of people they
 * have blocked. The constructor fills the fields through FeedProfile and remembers the texts, so
 * that leaving can tell whether something was changed. Save checks the two names, stores the
 * texts, refreshes the profile page if there is one and leaves. Pictures go through Pick and
 * unblocking through Feed, and both take effect without Save.
 */
namespace KEL;

/// <summary>Where the player says who they are in the feed. A picture is kept as soon as it is picked, texts when they are saved.</summary>
public sealed class VedizaEditProfileViewModel : ViewModelBase
{
    private const string Warning = "\uf071", Check = "\uf00c";

    private readonly MainViewModel main;
    private readonly VedizaProfileViewModel? profile;
    /// <summary>
    /// The texts as they were on opening. Tuples compare by value, so a text that is changed and
    /// then changed back counts as untouched.
    /// </summary>
    private readonly (string, string, string, string, string) kept;

    public VedizaEditProfileViewModel(MainViewModel main, VedizaProfileViewModel? profile)
    {
        (this.main, this.profile) = (main, profile);
        CancelCommand = new(() => Shell.LeaveWriting(Texts != kept, () => Shell.Leave(this)));
        SaveCommand = new(Save);
        UnblockCommand = new(handle => Unblock(handle as string));
        ChangeAvatarCommand = new(() => Pick("Vediza_Profile", FeedProfile.PictureSize, "Profile picture updated!", path =>
        {
            // The new picture can have the same path as the old one, and setting an equal value
            // would tell nobody. Going through null makes it a change.
            ProfileImageUrl = null;
            ProfileImageUrl = path;
        }));
        ChangeBannerCommand = new(() => Pick("Vediza_Header", FeedProfile.BannerSize, "Banner image updated!", path =>
        {
            // As with the profile picture, an empty path in between makes the same path count as
            // new, and Banner is raised again, too.
            BannerImageUrl = "";
            BannerImageUrl = path;
        }));
        (DisplayName, Username, Bio, Location) = (FeedProfile.DisplayName, FeedProfile.Username, Attributes.vedizaBio, Attributes.vedizaLocation);
        (WebsiteUrl, ProfileImageUrl, BannerImageUrl) = (FeedProfile.Website, FeedText.OwnPicture, FeedProfile.Banner);
        // Has to come after the fields are filled: taken earlier, it would differ from Texts and
        // an untouched page would look edited.
        kept = Texts;
    }

    public DelegateCommand CancelCommand { get; }
    public DelegateCommand SaveCommand { get; }
    public DelegateCommand UnblockCommand { get; }
    public DelegateCommand ChangeAvatarCommand { get; }
    public DelegateCommand ChangeBannerCommand { get; }

    public string DisplayName { get; set => SetProperty(ref field, value); } = "";
    public string Username { get; set => SetProperty(ref field, value); } = "";
    public string Bio { get; set => SetProperty(ref field, value); } = "";
    public string Location { get; set => SetProperty(ref field, value); } = "";
    public string WebsiteUrl { get; set => SetProperty(ref field, value); } = "";
    public string? ProfileImageUrl { get; private set => SetProperty(ref field, value); }

    public string BannerImageUrl
    {
        get;
        private set
        {
            // Banner is computed from this path and has no setter, so its change is told here.
            if (SetProperty(ref field, value))
                OnPropertyChanged(nameof(Banner));
        }
    } = FeedProfile.DefaultBanner;

    public ImageSource? Banner => FeedProfile.BannerPicture(BannerImageUrl);

    private (string, string, string, string, string) Texts => (DisplayName, Username, Bio, Location, WebsiteUrl);

    /// <summary>People whose posts the player has hidden. A service has no such list.</summary>
    public List<string> Blocked { get; private set => SetProperty(ref field, value); } = VedizaTurnService.IsLocal ? Feed.Blocked() : [];

    /// <param name="handle">None for everybody.</param>
    private void Unblock(string? handle)
    {
        if (handle is null)
            Feed.UnblockEverybody();
        else
            Feed.Unblock(handle);
        // Read again after the change, so that the page shows what is still blocked: nobody after
        // clearing, the others after a single handle.
        Blocked = Feed.Blocked();
        main.ShowToast(handle is null ? "You cleared your list of blocked users." : $"You'll see posts from {handle} again.", Check, Tone.Good, 3000);
    }

    private void Save()
    {
        // Only the first name that is missing is told, and the page stays open with what was
        // typed. The other texts may be blank.
        if (string.IsNullOrWhiteSpace(DisplayName))
        {
            main.ShowToast("You must have a display name for your profile.", Warning, Tone.Bad, 4000);
        }
        else if (string.IsNullOrWhiteSpace(Username))
        {
            main.ShowToast("You must have a username for your profile.", Warning, Tone.Bad, 4000);
        }
        else
        {
            // Stored before the refresh, so that the profile page reads the new values.
            FeedProfile.Save(DisplayName, Username, Bio, Location, WebsiteUrl);
            profile?.Refresh();
            Shell.Leave(this);
            main.ShowToast("Your profile has been updated successfully!", Check, Tone.Good, 3000);
        }
    }

    /// <summary>
    /// CurrImage and Save are static and tell the picker what the picture is for, so they are set
    /// before it opens. In the callback the cached file is dropped before show sets the path; the
    /// other way round, the old picture could be shown again.
    /// </summary>
    private void Pick(string what, int size, string done, Action<string> show)
    {
        (ImageController.CurrImage, ImageController.Save) = (what, true);
        ImageController.PickImageWithTextureReturned(size, null, path =>
        {
            // The file's name is the one it had before.
            ResourceImageConverter.InvalidateFileCache(path);
            show(path);
            profile?.Refresh();
            main.ShowToast(done, Check, Tone.Good, 3000);
        }, null);
    }
}
