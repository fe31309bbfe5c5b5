/*
 * Sends what the composer holds and manages its one picture. Post starts the routine Send, which
 * hands text, type, tags, record and picture to a PlayerPost and waits for it. On success the
 * composer is cleared and left, the player's profile opens and Tell reports the result; on failure
 * the composer stays open with its contents. AddImage and RemoveImage change AttachedImagePath,
 * from which the picture's other properties follow.
 */
using System.Collections;

namespace KEL;

/// <summary>The way out of the composer, with a picture if there is one.</summary>
public sealed partial class VedizaNewPostViewModel
{
    private const int PictureSize = 400;
    private const string NoRecord = "Please select a record to promote";

    public string AttachedImagePath
    {
        get;
        private set
        {
            if (!SetProperty(ref field, value))
                return;
            // Both are computed from the path and wouldn't be raised otherwise. The post is judged
            // again, too, since its picture has changed.
            OnPropertyChanged(nameof(HasAttachedImage));
            OnPropertyChanged(nameof(AttachedImage));
            JudgePost();
        }
    } = "";

    public bool HasAttachedImage => AttachedImagePath != "";
    public ImageSource? AttachedImage => HasAttachedImage ? ResourceImageConverter.Convert(AttachedImagePath, "nullonerror") : null;

    private void Post()
    {
        if (IsLoading || !CanPostContent)
            return;
        activeRoutine?.Stop();
        // Set before the routine starts, so that a second press returns above and the post isn't
        // sent twice.
        IsLoading = true;
        activeRoutine = XamlRoutineRunner.Start(Send());
    }

    private IEnumerator Send()
    {
        var post = new PlayerPost(PostContent) { Type = SelectedPostType, Tags = ArtistTags, Record = SelectedRecord, Picture = AttachedImagePath };
        yield return post.Send();
        // The composer may have been closed while the post was on its way; then nothing is
        // cleared, opened or told.
        if (isDisposed)
            yield break;
        IsLoading = false;
        if (post.Failure != "")
        {
            main.ShowErrorToast(post.Failure);
            yield break;
        }
        ClearAllData();
        Shell.Leave(this);
        main.NavigateToVedizaProfile(null);
        // Everything told comes from the PlayerPost, which holds its own record, so clearing the
        // composer first does no harm.
        Tell(post);
    }

    /// <summary>What has come of a promotion says that the post is out, too.</summary>
    private void Tell(PlayerPost post)
    {
        // Record is read only where a promotion was done or not sold. A post without a promotion
        // falls to the default.
        switch (post.Promotion)
        {
            case PostEffects.Promotion.Done: main.ShowSuccessToast($"Promoted {post.Record!.Title}! +{post.PromotedSales} estimated sales"); break;
            case PostEffects.Promotion.NotSold:
                main.ShowInfoToast(
                    $"{post.Record!.Title} can only be streamed, so your followers can't buy it. Promote a record that the digital store sells.");
                break;
            case PostEffects.Promotion.DoneBefore: main.ShowInfoToast("This record has already been promoted"); break;
            case PostEffects.Promotion.NotFound: main.ShowErrorToast("Record not found in database"); break;
            default: main.ShowSuccessToast("Post created successfully!"); break;
        }
    }

    private void AddImage()
    {
        if (HasAttachedImage)
        {
            main.ShowErrorToast("Remove the current image first");
            return;
        }
        (ImageController.CurrImage, ImageController.Save) = ("Vediza_Post", true);
        ImageController.PickImageWithTextureReturned(PictureSize, null, path =>
        {
            // The picker can answer after the composer has closed, and then the path is dropped.
            if (!isDisposed)
                AttachedImagePath = path;
        }, null);
    }

    private void RemoveImage()
    {
        var file = AttachedImagePath;
        // Cleared before the file is deleted, so the post lets go of the picture even if deleting
        // fails. The path is kept in file for that, and a failure changes only the message.
        AttachedImagePath = "";
        try
        {
            if (file != "")
                File.Delete(file);
            main.ShowSuccessToast("Image removed");
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Error("[VedizaNewPostViewModel] " + failure.Message);
            main.ShowInfoToast("Image removed (file cleanup failed)");
        }
    }
}
