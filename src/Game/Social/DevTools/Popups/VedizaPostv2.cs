/*
 * Lets the player write a post with an optional picture and sends it. PostVediza checks the text,
 * has the base class make the post and runs Deliver, which waits for the sending and clears the
 * composer only if the post was kept. ImagePath is the mark of an attached picture: AttachImage
 * sets it, CancelPicture empties it, and the preview and the remove button appear and vanish with
 * it.
 */
using System.Collections;

namespace KEL;

/// <summary>The composer of the popup "Vedizav2", with a picture if there is one.</summary>
public sealed class VedizaPostv2 : PostComposer
{
    private const string Platform = "Vediza";
    private const int PictureSize = 400;

    private bool isProcessing;

    public static VedizaPostv2? instance { get => field.OrNone(); private set; }

    public string ImagePath { get; private set; } = "";
    public UiImage PreviewImage { get; private set; } = null!;
    public UiButton Attach { get; private set; } = null!;
    public UiButton RemovePicture { get; private set; } = null!;

    public void OnOpenCalled()
    {
        isProcessing = false;
        ForgetRecord();
        CancelPicture();
        PostCategory.Selected = 0;
        PostCategoryChange();
    }

    public void PostVediza()
    {
        // Deliver holds this flag while it sends, so a second press can't send the same text
        // twice.
        if (isProcessing)
            return;
        if (string.IsNullOrWhiteSpace(InputField.Text))
            UIMaster.ShowPopupNoPause("Empty Post", "Write something first.");
        else if (Write(ImagePath) is { } post)
            Run(Deliver(post));
    }

    public void AttachImage()
    {
        (ImageController.CurrImage, ImageController.Save) = ("Vediza_Post", true);
        ImageController.PickImageWithTextureReturned(PictureSize, PreviewImage, path =>
        {
            // The picker answers later, when the composer may already be gone.
            if (!Object.IsAlive)
                return;
            ImagePath = path;
            // Cuts the save slot's directory off the front: with a directory of 20 characters, a
            // path of 35 leaves its last 15. The path must therefore lie below that directory.
            PlatformPictures.Save(Platform, path[GameManager.GetSaveSlotDirectoryPath(0).Length..], overlayCharacter: false);
            PreviewImage.Active = RemovePicture.Active = true;
        }, null);
    }

    /// <summary>The file stays: a post may show it.</summary>
    public void CancelPicture()
    {
        if (ImagePath != "")
            PlatformPictures.Remove(Platform);
        ImagePath = "";
        PreviewImage.Active = RemovePicture.Active = false;
    }

    public override void CloseButton() => VedizaView.instance?.ShowProfile();

    protected override void Send() => PostVediza();

    protected override void Created()
    {
        instance = this;
        // The field belongs to VedizaView, which has to exist by now, and it is set before the
        // base class does its own setup.
        InputField = VedizaView.instance!.VedizaInputField;
        base.Created();
        PreviewImage = new UiImage(nameof(PreviewImage), Object);
        Attach = Object.AddButton(nameof(Attach), "Add a picture", AttachImage);
        RemovePicture = Object.AddButton(nameof(RemovePicture), "Remove the picture", CancelPicture);
        CancelPicture();
    }

    private IEnumerator Deliver(PlayerPost post)
    {
        isProcessing = true;
        yield return post.Send();
        isProcessing = false;
        // A post that wasn't kept leaves text and picture in place for another try, which the flag
        // cleared above allows.
        if (post.Kept is null)
            yield break;
        InputField.Text = "";
        CancelPicture();
        CloseButton();
    }
}
