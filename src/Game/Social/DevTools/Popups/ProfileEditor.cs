/*
 * Lets the player edit the profile shown in the feed, in two popups that share one form.
 * ProfileEditor builds the fields, fills them in OnOpen and checks them in SaveProfile, which then
 * calls Keep to store and Leave to close, both left to the subclasses. The base's Created ends
 * with OnOpen, whose overrides fill the subclass's own fields, so those must exist before
 * base.Created runs.
 */
namespace KEL;

/// <summary>What the profile editors of both popups have in common.</summary>
public abstract class ProfileEditor : SceneComponent
{
    public UiInput Name { get; private set; } = null!;
    public UiInput Username { get; private set; } = null!;
    public UiInput Bio { get; private set; } = null!;
    public UiImage ProfilePhoto { get; private set; } = null!;
    public UiImage ProfileHeader { get; private set; } = null!;
    public UiButton ChangePhoto { get; private set; } = null!;
    public UiButton ChangeHeader { get; private set; } = null!;
    public UiButton Unblock { get; private set; } = null!;
    public UiButton Save { get; private set; } = null!;
    public UiButton Cancel { get; private set; } = null!;

    /// <summary>As the profile stands now.</summary>
    public virtual void OnOpen()
    {
        (Name.Text, Username.Text, Bio.Text) = (Attributes.vedizaDisplayName, Attributes.vedizaUsername, Attributes.vedizaBio);
        ImageController.LoadImageSprite(ImageController.PathOf("Vediza/profile.png"), FeedProfile.PictureSize, ProfilePhoto);
        ImageController.LoadImage(ImageController.PathOf("Vediza/header.png"), FeedProfile.BannerSize, ProfileHeader);
    }

    /// <summary>
    /// Name is checked before Username, so only one message appears at a time; after either,
    /// nothing is kept and the editor stays open with what was typed.
    /// </summary>
    public void SaveProfile()
    {
        if (string.IsNullOrWhiteSpace(Name.Text))
        {
            UIMaster.ShowPopupNoPause("Display Name", "You must have a display name for your profile.");
        }
        else if (string.IsNullOrWhiteSpace(Username.Text))
        {
            UIMaster.ShowPopupNoPause("Username", "You must have a username for your profile.");
        }
        else
        {
            Keep();
            Leave();
        }
    }

    /// <summary>
    /// Works at once, apart from Save, so Cancel does not bring the blocks back.
    /// </summary>
    public void UnblockUsers()
    {
        Feed.UnblockEverybody();
        UIMaster.ShowPopupNoPause("Users Unblocked", "You cleared your list of blocked users.");
    }

    /// <summary>
    /// Stores the fields; SaveProfile calls it only when Name and Username hold more than white
    /// space.
    /// </summary>
    protected abstract void Keep();

    /// <summary>
    /// Cancel calls it too, without Keep, so an override must not store anything.
    /// </summary>
    protected abstract void Leave();

    protected override void Created()
    {
        (Name, Username, Bio) = (new(nameof(Name), Object), new(nameof(Username), Object), new(nameof(Bio), Object));
        (ProfilePhoto, ProfileHeader) = (new(nameof(ProfilePhoto), Object), new(nameof(ProfileHeader), Object));
        ChangePhoto = Object.AddButton(nameof(ChangePhoto), "Change the picture", () => Pick("Vediza_Profile", FeedProfile.PictureSize, ProfilePhoto));
        ChangeHeader = Object.AddButton(nameof(ChangeHeader), "Change the banner", () => Pick("Vediza_Header", FeedProfile.BannerSize, ProfileHeader));
        Unblock = Object.AddButton(nameof(Unblock), "Unblock everybody", UnblockUsers);
        Save = Object.AddButton(nameof(Save), "Save", SaveProfile);
        Cancel = Object.AddButton(nameof(Cancel), "Cancel", Leave);
        OnOpen();
    }

    /// <summary>
    /// ImageController keeps what is being picked in static state, so it has to be set before
    /// PickImage starts; a new pick overwrites it.
    /// </summary>
    private static void Pick(string what, int size, UiImage shown)
    {
        (ImageController.CurrImage, ImageController.Save) = (what, true);
        ImageController.PickImage(size, shown);
    }
}

/// <summary>The editor of the popup "VedizaUI", where the feed can be dark or light.</summary>
[PopupTemplate("VedizaEditProfile", Layer = "Foreground")]
public sealed class VedizaEditProfile : ProfileEditor
{
    private const string Dark = "Dark Mode", Light = "Light Mode";

    public UiChoice DisplayMode { get; private set; } = null!;

    public override void OnOpen()
    {
        base.OnOpen();
        // The index follows the order of Options in Created: Light is 0, Dark is 1. Keep goes by
        // the caption instead, so a changed order has to be matched only here.
        DisplayMode.Selected = UIMaster.VedizaDarkmode ? 1 : 0;
        Bio.Placeholder = FeedProfile.LatestRecord is { } title ? $"#{VedizaMessages.Dense(title)} available now"
            : "Enter bio here. Leave this field blank to display latest release.";
    }

    protected override void Created()
    {
        // Made before base.Created, whose OnOpen already sets Selected and would meet null.
        DisplayMode = new UiChoice(nameof(DisplayMode), Object) { Options = [Light, Dark] };
        base.Created();
    }

    protected override void Keep()
    {
        // Set before the feed is refreshed, so that the refresh finds the new mode.
        UIMaster.VedizaDarkmode = DisplayMode.Caption == Dark;
        FeedProfile.Save(Name.Text, Username.Text, Bio.Text);
        VedizaMessages.instance?.VedizaFeedList.vedizaUpdate();
        VedizaMessages.instance?.RefreshProfile();
    }

    protected override void Leave() => Shell.Leave(this);
}

/// <summary>The editor of the popup "Vedizav2", a page of it.</summary>
public sealed class VedizaEditProfilev2 : ProfileEditor
{
    public UiInput Location { get; private set; } = null!;
    public UiInput Website { get; private set; } = null!;

    public override void OnOpen()
    {
        base.OnOpen();
        (Location.Text, Website.Text) = (Attributes.vedizaLocation, Attributes.vedizaWebsite);
    }

    protected override void Created()
    {
        (Location, Website) = (new(nameof(Location), Object), new(nameof(Website), Object));
        base.Created();
    }

    protected override void Keep() => FeedProfile.Save(Name.Text, Username.Text, Bio.Text, Location.Text, Website.Text);

    /// <summary>
    /// After a save this runs behind Keep, so the page opens on the stored values; without a
    /// VedizaView nothing happens.
    /// </summary>
    protected override void Leave() => VedizaView.instance?.ShowProfile();
}
