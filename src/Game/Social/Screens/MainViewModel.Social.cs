namespace KEL;

/// <summary>The feed's pages lead to each other: one that is open already is gone back to.</summary>
public partial class MainViewModel
{
    public void NavigateToVedizaHome()
    {
        if (ReturnTo<VedizaHomeViewModel>() is null)
            XamlManager.NavigateToVedizaHome();
    }

    /// <summary>The player's own page.</summary>
    public void NavigateToVedizaProfile(VedizaProfileViewModel? existingProfileViewModel)
    {
        if (ReturnTo<VedizaProfileViewModel>() is { } profile)
            profile.Refresh();
        else
            Shell.Open(new VedizaProfileViewModel(this));
    }

    public void NavigateToVedizaEditProfile(VedizaProfileViewModel? profile) => Shell.Open(new VedizaEditProfileViewModel(this, profile));
    public void NavigateToVedizaNewPost() => Shell.Open(new VedizaNewPostViewModel(this));
    public void NavigateToVedizaComments(VedizaPostViewModel post) => Shell.Open(new VedizaCommentsViewModel(this, post));
}
