namespace KEL;

/// <summary>Pages of it that are screens of their own.</summary>
public sealed partial class VedizaView
{
    public VedizaPostv2 NewPost { get; private set; } = null!;
    public VedizaEditProfilev2 ProfileEditor { get; private set; } = null!;

    /// <summary>Puts the composer on its page.</summary>
    private void AddComposer() => NewPost = Composer.Add<VedizaPostv2>();

    /// <summary>Tells it that it has been opened.</summary>
    private void OpenComposer() => NewPost.OnOpenCalled();

    /// <summary>Puts the profile's editor on its page.</summary>
    private void AddProfileEditor() => ProfileEditor = Editor.Add<VedizaEditProfilev2>();
}
