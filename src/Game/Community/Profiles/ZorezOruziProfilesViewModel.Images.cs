/*
 * Lets the player replace or remove the avatar and the cover of the opened artist. A change
 * command first asks the server for its limits through FetchImageOptions, and only a usable answer
 * opens the editor. A picked file is decoded by Reading and becomes imageOriginal in SetSource;
 * RenewPreview then has Cutting encode it on another thread into imagePng and ImagePreview.
 * ConfirmImage hands both to the draft, and they stay there until SaveArtist sends them.
 * CloseImageEditor clears the state these steps share, so it has to run before another picture is
 * set up.
 */
using System.Collections;

namespace KEL;

/// <summary>The editor of a profile's pictures: chosen, cut as it will be uploaded, and put into the draft.</summary>
public sealed partial class ZorezOruziProfilesViewModel
{
    /// <summary>
    /// LargestFile caps a cut at 5,242,880 bytes even where the server would take more; LongestSide
    /// is the limit handed to the decoder when a file is read.
    /// </summary>
    private const int LargestFile = 5 * 1024 * 1024, LongestSide = 2048;
    private const float CropPause = 0.1f;
    private const string OptionsUnavailable = "Image settings are unavailable. Refresh this profile and try again.";

    private readonly ZorezOruziImageDraft avatarDraft = new("avatar", "pfp"), coverDraft = new("cover", "banner");

    /// <summary>What the server takes, of the profile as it is shown.</summary>
    private ZorezOruziImageOptions? imageOptions;
    /// <summary>
    /// Set together with editedImage by BeginImage and cleared with it, so while the editor is open
    /// the limits in upload can be read without a null check.
    /// </summary>
    private ZorezOruziImageOption? imageOption;

    /// <summary>For which picture the editor is open.</summary>
    private ZorezOruziImageDraft? editedImage;
    private Picture? imageOriginal;

    /// <summary>The cut that is shown, as it would be uploaded.</summary>
    private byte[]? imagePng;

    /// <summary>Pictures are worked on beside the game: a large one takes longer than a frame.</summary>
    private Routine? imageWork;
    /// <summary>
    /// X and Y run from 0 to 1 and Zoom from 1 to 4; the setters clamp to these ranges. The start
    /// value is the middle at no zoom.
    /// </summary>
    private (float X, float Y, float Zoom) crop = (0.5f, 0.5f, 1);

    /// <summary>
    /// A changed draft wins even when its preview is null; otherwise the published picture would
    /// still show after its removal was staged.
    /// </summary>
    public ImageSource? DraftAvatar => avatarDraft.IsChanged ? avatarDraft.Preview : Avatar;
    public ImageSource? DraftCover => coverDraft.IsChanged ? coverDraft.Preview : Cover;
    public bool MayEditImages => profile is { capabilities.edit_images: true };
    public bool CanEditImages => CanEdit && MayEditImages;
    public bool IsImageEditor => editedImage is not null;
    public bool IsAvatarImage => editedImage == avatarDraft;
    public bool IsBannerImage => editedImage == coverDraft;
    public string ImageEditorTitle => IsAvatarImage ? "Profile picture" : "Banner";
    public bool AllowsUpload => Allows("upload");
    public bool AllowsArtwork => Allows("game_artwork");
    public bool CanChooseImage => Ready && IsImageEditor && !profileReview;
    /// <summary>
    /// imagePng is null while a cut is under way, so saving waits until the crop on the sliders has
    /// been encoded.
    /// </summary>
    public bool CanSaveImage => CanChooseImage && imagePng is not null;
    public ImageSource? ImagePreview { get; private set; }
    public bool HasImagePreview => ImagePreview is not null;
    public double ImagePreviewHeight => IsAvatarImage ? 220 : 100;
    public string ImageResolutionText => ImagePreview is { } shown ? $"{shown.Width} × {shown.Height}" : "";
    public float CropX { get => crop.X; set => Crop(crop with { X = Math.Clamp(value, 0, 1) }); }
    public float CropY { get => crop.Y; set => Crop(crop with { Y = Math.Clamp(value, 0, 1) }); }
    public float CropZoom { get => crop.Zoom; set => Crop(crop with { Zoom = Math.Clamp(value, 1, 4) }); }

    public DelegateCommand ChangeAvatarCommand => field ??= new(() => BeginImage(avatarDraft), () => CanEditImages);
    public DelegateCommand ChangeCoverCommand => field ??= new(() => BeginImage(coverDraft), () => CanEditImages);
    public DelegateCommand RemoveAvatarCommand =>
        field ??= new(() => RemoveImage(avatarDraft), () => CanEditImages && (!string.IsNullOrEmpty(profile!.avatar_url) || avatarDraft.IsChanged));
    public DelegateCommand RemoveCoverCommand =>
        field ??= new(() => RemoveImage(coverDraft), () => CanEditImages && (!string.IsNullOrEmpty(profile!.cover_url) || coverDraft.IsChanged));
    public DelegateCommand UploadImageCommand => field ??= new(PickImage, () => CanChooseImage && AllowsUpload);
    public DelegateCommand ConfirmImageCommand => field ??= new(ConfirmImage, () => CanSaveImage);
    public DelegateCommand CancelImageCommand => field ??= new(() =>
    {
        if (busy)
            return;
        CloseImageEditor();
        Tell("");
    }, () => Alive && !busy && IsImageEditor);

    private bool Allows(string source) => imageOption?.sources?.Contains(source) == true;

    private void FetchImageOptions(ZorezOruziImageDraft image, Action<ZorezOruziImageOption> next)
    {
        if (!CanEditImages)
            return;
        // Kept from before the call, so that the answer is measured against the profile the
        // request was made for.
        var (id, revision) = (profile!.artist_id!, profile.revision);
        if (ZorezOruziImagePaths.Options(id, profile.image_options_path) is null)
        {
            Tell(OptionsUnavailable);
            return;
        }
        api.ImageOptions(id, profile.image_options_path, uid, Begin<RecordingApiResult<ZorezOruziImageOptions>>("Loading image choices…", answer =>
        {
            if (!answer.Succeeded)
            {
                Fail(answer);
                return;
            }
            // Limits count only for the revision on the page: with revision 7 shown, options for
            // revision 8 are refused, because the profile has changed since it was read.
            if (answer.Value is not { schema_version: 1 } options || !IsSame(options.artist_id, id) || options.revision != revision)
            {
                Tell("This profile changed. Refresh it before editing images.");
                return;
            }
            var option = options.images?.FirstOrDefault(option => option is not null && option.kind == image.Kind && option.slot == image.Slot);
            if (!IsValid(option, id, image.Kind))
            {
                Tell(OptionsUnavailable);
                return;
            }
            imageOptions = options;
            Tell("");
            next(option!);
        }));
    }

    /// <summary>
    /// The reset entry must be usable too, although a cut only reads the upload limits. A null
    /// option fails the pattern, so callers may pass what FirstOrDefault returned.
    /// </summary>
    private static bool IsValid(ZorezOruziImageOption? option, string artist, string kind) =>
        option is { upload: { method: "PUT", format: "png", encoding: "base64", max_bytes: > 0, max_width: > 0, max_height: > 0 } upload, reset: { method: "DELETE" } reset }
        && ZorezOruziImagePaths.Image(artist, upload.path, kind) is not null && ZorezOruziImagePaths.Image(artist, reset.path, kind) is not null;

    private void BeginImage(ZorezOruziImageDraft image) => FetchImageOptions(image, option =>
    {
        // Has to come before the assignment below, since it clears both of those fields along with
        // the last picture and its cut.
        CloseImageEditor();
        (imageOption, editedImage) = (option, image);
        LoadArtworkChoices();
        Tell("Choose an image source, then preview and use it.");
    });

    private void PickImage()
    {
        if (!CanChooseImage || !AllowsUpload || Machine.Device.PickerOpen)
            return;
        const string unavailable = "The image picker is unavailable. Please try again.";
        // Begin marks the page busy before the picker opens, and the answer ends that. An empty
        // path brings no new picture, so only the buttons are renewed and the earlier picture
        // stays.
        var answered = Begin<string?>("", path =>
        {
            if (string.IsNullOrEmpty(path))
                Notify();
            else
                Work(Reading(path));
        });
        try
        {
            Machine.Device.PickImage(IsAvatarImage ? "Choose profile picture" : "Choose banner", answered);
        }
        catch (Exception failure)
        {
            Log.Warn("[ZorezOruzi] The picker didn't open: " + failure.Message);
            // When the picker throws, no answer can be counted on to end the wait, so it is ended
            // here; otherwise the page would stay locked.
            busy = false;
            Tell(unavailable);
        }
    }

    private IEnumerator Reading(string path)
    {
        // Reading and decoding happen off the game's thread; the fields are touched only after the
        // wait, back in the routine.
        var reading = Task.Run(() => Pictures.Decode(File.ReadAllBytes(path), LongestSide));
        yield return Wait.For(reading);
        if (reading.Exception is { } failure)
            Log.Warn("[ZorezOruzi] The picture can't be read: " + failure.InnerException!.Message);
        // A failed read and a decoder that returns null end in the same message. In both cases
        // imageOriginal and its cut are left as they were.
        if (reading is { IsCompletedSuccessfully: true, Result: { } picture })
        {
            // Cleared first, because ConfirmImage stages artwork preferences whenever a source is
            // set, and a picked file has none.
            artworkSource = null;
            SetSource(picture, keepsCrop: false);
        }
        else
        {
            Tell("That image could not be prepared. Please choose another image.");
        }
    }

    /// <summary>
    /// The crop survives only if the caller asks for it and there was a picture before; otherwise
    /// it returns to the middle. The new picture is cut without a pause.
    /// </summary>
    private void SetSource(Picture picture, bool keepsCrop)
    {
        if (!keepsCrop || imageOriginal is null)
            crop = (0.5f, 0.5f, 1);
        (imageOriginal, ShowArtwork) = (picture, false);
        RenewPreview(0);
    }

    private void Crop((float X, float Y, float Zoom) wanted)
    {
        // Drops writes that change nothing, so they don't restart the encoding. Moving X from 0.5
        // to 0.500001 is ignored; moving it to 0.51 is a new crop.
        if (Math.Abs(wanted.X - crop.X) + Math.Abs(wanted.Y - crop.Y) + Math.Abs(wanted.Zoom - crop.Zoom) < 1e-5f)
            return;
        crop = wanted;
        RenewPreview(CropPause);
    }

    /// <param name="pause">While a slider is moved only its last place counts.</param>
    private void RenewPreview(float pause)
    {
        if (!CanChooseImage || imageOriginal is null)
            return;
        // The old bytes go at once, so that a cut for an earlier crop can't be confirmed.
        // ImagePreview stays until the new one is ready.
        imagePng = null;
        // The crop is a tuple and passed by value, so moving a slider later doesn't alter the cut
        // that is running.
        Work(Cutting(imageOriginal, imageOption!.upload!, IsBannerImage, crop, pause));
        Notify();
    }

    private IEnumerator Cutting(Picture source, ZorezOruziImageAction limits, bool isBanner, (float X, float Y, float Zoom) at, float pause)
    {
        // Work stops the previous routine, so a slider that moves again within 0.1 seconds ends
        // this wait before anything is encoded.
        if (pause > 0)
            yield return Wait.RealSeconds(pause);
        var cutting = Task.Run(() =>
        {
            var (width, height) = ZorezOruziImageEncoding.OutputSize(source.Width, source.Height, isBanner, limits.max_width, limits.max_height, at.Zoom);
            // The stricter limit holds: a server limit of 8,000,000 bytes becomes 5,242,880, while
            // one of 2,000,000 stays. The preview is decoded from these very bytes, so it shows
            // the upload itself and not the source.
            var png = ZorezOruziImageEncoding.EncodeExact(source, width, height, Math.Min(LargestFile, limits.max_bytes), at.X, at.Y, at.Zoom);
            return (Png: png, Preview: png is null ? null : Pictures.Decode(png));
        });
        yield return Wait.For(cutting);
        // A picture that is too small is refused like one that takes too many bytes.
        (imagePng, var preview) = cutting.Exception is null ? cutting.Result : default;
        // After an exception both values are default, so the preview disappears together with the
        // bytes. Result isn't read in that case, because it would throw again.
        ImagePreview = preview is null ? null : new(preview);
        Tell(imagePng is not null ? "Adjust the crop, then use this crop in your draft."
            : "This full-resolution crop exceeds the server image limit. Try a smaller crop or simpler image; its resolution was not silently reduced.");
    }

    private void Work(IEnumerator steps)
    {
        // Only one routine may write the preview. Stopping the old one keeps its result from
        // replacing a newer cut; a Task already started isn't cancelled, its result is just not
        // picked up.
        imageWork?.Stop();
        imageWork = ZorezOruziHttp.Ensure().Run(steps);
    }

    private void ConfirmImage()
    {
        // The cut was made to the limits of one revision. Show drops imageOptions whenever it puts
        // a profile on the page, so a cut can't be staged against limits that went with another
        // one.
        if (!CanSaveImage || imageOptions is null || imageOptions.revision != profile!.revision)
            return;
        editedImage!.Stage(imagePng, ImagePreview, artworkSource is null ? null : artworkPreferences.Serialize());
        CloseImageEditor();
        Tell("Image added to your draft. Save the profile to apply it.");
    }

    private void RemoveImage(ZorezOruziImageDraft image)
    {
        if (!CanEditImages)
            return;
        // Staging nulls records the removal as a change of the draft; the published picture stays
        // until the profile is saved.
        image.Stage(null, null, null);
        Tell("Image reset added to your draft.");
    }

    private void CloseImageEditor()
    {
        // Stopped before the fields are cleared, or a cut that ends later would put its picture
        // into a closed editor.
        imageWork?.Stop();
        (imageWork, editedImage, imageOption, imageOriginal, imagePng, ImagePreview) = (null, null, null, null, null, null);
        ForgetArtwork();
    }

    private void NotifyImages()
    {
        // Notify calls this on each change of state. A new property that depends on the image
        // fields must be named here or there, or the page keeps showing its old value.
        OnPropertiesChanged(
            nameof(IsArtworkComposition), nameof(IsAvatarImage), nameof(IsBannerImage), nameof(CanIncludeArtworkCharacter),
            nameof(IncludeArtworkCharacter), nameof(ArtworkBackgroundLabel), nameof(AllowsArtwork), nameof(AllowsUpload),
            nameof(MayEditImages), nameof(CanEditImages), nameof(IsImageEditor), nameof(HasImagePreview), nameof(ShowArtwork),
            nameof(CanChooseImage), nameof(CanSaveImage), nameof(ImageEditorTitle), nameof(ImagePreview),
            nameof(ImagePreviewHeight), nameof(ImageResolutionText), nameof(CropX), nameof(CropY), nameof(CropZoom));
        foreach (var command in (ReadOnlySpan<DelegateCommand>)
            [UploadImageCommand, ArtworkCommand, ConfirmImageCommand, CancelImageCommand,
                ChangeAvatarCommand, ChangeCoverCommand, RemoveAvatarCommand, RemoveCoverCommand])
        {
            command.RaiseCanExecuteChanged();
        }
    }
}
