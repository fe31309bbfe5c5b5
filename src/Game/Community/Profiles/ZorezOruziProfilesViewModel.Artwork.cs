/*
 * Composes a profile picture from the game's artwork: the player's figure or a purple backdrop, on
 * a chosen ground. LoadArtworkChoices reads the remembered choices, ListArtwork offers the
 * sources, and ChooseArtwork, the colours and the switch for the figure all end in Compose.
 * Compose gathers the parts and hands them to Composing, which builds the picture on a worker task
 * and passes it to SetSource. KeepArtworkChoices stores the choices of the drafts, and
 * ForgetArtwork clears everything held here.
 */
using System.Collections;
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>Pictures for a profile that are made of the game's artwork. How they were made is remembered once they are saved.</summary>
public sealed partial class ZorezOruziProfilesViewModel
{
    private const int ArtworkSide = 1024;
    private const string Backdrop = "deep_blue_purple_abstract_gradient_background", PlainGround = "#292929";

    /// <summary>Which artwork is shown; none for a picture of the player's own.</summary>
    private string? artworkSource;
    /// <summary>
    /// Holds one layer for each source, so switching between them brings back the ground and figure
    /// chosen for each.
    /// </summary>
    private ZorezOruziArtworkPreferences artworkPreferences = new();
    /// <summary>
    /// Rendered when first needed and reused for every later composition, until ForgetArtwork lets
    /// go of it.
    /// </summary>
    private Picture? artworkCharacter;

    public ObservableCollection<ZorezOruziArtworkChoice> ArtworkChoices { get; } = [];
    public ObservableCollection<ZorezOruziArtworkColorChoice> ArtworkColors { get; } = [];
    public bool ShowArtwork { get; private set; }
    public bool IsArtworkComposition => artworkSource is not null;

    /// <summary>The player's figure can always be taken out, also where it can't be put in.</summary>
    public bool CanIncludeArtworkCharacter => CanChooseImage && IsArtworkComposition && (IsOfPlayedCareer || IncludeArtworkCharacter);
    /// <summary>
    /// First finds a match because Parse replaces unknown backgrounds with the original one, and
    /// the commands set only values from Colors.
    /// </summary>
    public string ArtworkBackgroundLabel =>
        artworkSource is null ? "" : "Background: " + ZorezOruziArtworkPreferences.Colors.First(color => color.Value == Layer.background).Name;

    public bool IncludeArtworkCharacter
    {
        get => artworkSource is not null && Layer.include_character;
        set
        {
            // Switching the figure on needs the played career; switching it off doesn't.
            // Remembered choices may include the figure while another career is played.
            if (!CanIncludeArtworkCharacter || value == IncludeArtworkCharacter || (value && !IsOfPlayedCareer))
                return;
            Layer.include_character = value;
            Compose(keepsCrop: true);
        }
    }

    public DelegateCommand ArtworkCommand => field ??= new(ListArtwork, () => CanChooseImage && AllowsArtwork);

    /// <summary>
    /// Any source but the character gives the purple layer, even none, so callers check
    /// artworkSource for null first.
    /// </summary>
    private ZorezOruziArtworkLayer Layer => artworkPreferences.For(artworkSource);

    private bool IsOfPlayedCareer => SongRecordingService.Instance is { } service
        && PlatformId.IsSame(service.StudioCareer(uid, SongRecordingService.SongCreditEnvironment, Attributes.gameID), profile?.career_id);

    /// <summary>
    /// Separate for each account, artist and kind of picture. Needs an open profile.
    /// </summary>
    private string ArtworkKey(ZorezOruziImageDraft image) => $"ZorezOruzi.ProfileArtwork.v1.{uid}.{profile!.artist_id}.{image.Kind}";

    private void LoadArtworkChoices()
    {
        // Choices staged in the draft but not yet saved go before the stored ones. Needs
        // editedImage to be set.
        artworkPreferences = ZorezOruziArtworkPreferences.Parse(editedImage!.Artwork ?? Prefs.Text(ArtworkKey(editedImage)));
        foreach (var (value, name, swatch) in ZorezOruziArtworkPreferences.Colors)
        {
            // Adds to the list without clearing it, so ForgetArtwork has to run before the choices
            // are loaded again, or each colour would appear twice.
            ArtworkColors.Add(new(name, swatch, new(() =>
        {
            if (!CanChooseImage || artworkSource is null)
                return;
            Layer.background = value;
            Compose(keepsCrop: true);
        })));
        }
    }

    private void ListArtwork()
    {
        if (!CanChooseImage || !AllowsArtwork)
            return;
        // Built anew each time, because whether the player's figure is offered depends on the
        // career played at that moment. ChooseArtwork checks it once more when the choice is made.
        ArtworkChoices.Clear();
        if (IsOfPlayedCareer)
            ArtworkChoices.Add(new("Your character", new(() => ChooseArtwork(ZorezOruziArtworkPreferences.Character))));
        ArtworkChoices.Add(new("Purple lights", new(() => ChooseArtwork(ZorezOruziArtworkPreferences.Purple))));
        ShowArtwork = true;
        Notify();
    }

    private void ChooseArtwork(string source)
    {
        if (!CanChooseImage || !AllowsArtwork || (source == ZorezOruziArtworkPreferences.Character && !IsOfPlayedCareer))
            return;
        // Compared before the source is overwritten: choosing the same artwork again keeps the
        // crop, another one starts afresh.
        var isSame = artworkSource == source;
        artworkSource = source;
        Compose(isSame);
    }

    private void Compose(bool keepsCrop)
    {
        if (!CanChooseImage || artworkSource is null)
            return;
        var (layer, isPurple) = (Layer, artworkSource == ZorezOruziArtworkPreferences.Purple);
        // The backdrop belongs only to the purple artwork with its original background. A chosen
        // colour takes its place.
        var hasBackdrop = isPurple && layer.background == ZorezOruziArtworkPreferences.Original;
        if (layer.include_character && IsOfPlayedCareer)
            artworkCharacter ??= UIMaster.RenderPlayerArtistTexture(1, ArtworkSide, ArtworkSide);
        var character = layer.include_character && IsOfPlayedCareer ? artworkCharacter : null;
        var backdrop = hasBackdrop ? Assets.Picture(Backdrop) : null;
        // A figure that is wanted but can't be had counts as a failure and is not silently left
        // out. Work under way is stopped too, so it can't bring back a picture after this message.
        if ((layer.include_character && character is null) || (hasBackdrop && backdrop is null))
        {
            imageWork?.Stop();
            (imagePng, ImagePreview) = (null, null);
            Tell("That artwork could not be prepared. Try another background or turn off the character.");
            return;
        }
        var ground = layer.background != ZorezOruziArtworkPreferences.Original ? MainViewModel.ParseHexColor(layer.background)
            : character is null ? MainViewModel.ParseHexColor(PlainGround)
            : default;
        imagePng = null;
        // Purple artwork is 2048 by 1024, the figure's 1024 by 1024. A chosen colour is the ground
        // in both; with the original background it is #292929 without a figure, and the default
        // colour value with one.
        Work(Composing(backdrop, character, ground, isPurple ? 2 * ArtworkSide : ArtworkSide, keepsCrop));
        Notify();
    }

    private IEnumerator Composing(Picture? backdrop, Picture? character, Rgba ground, int width, bool keepsCrop)
    {
        var composing = Task.Run(() =>
            ZorezOruziImageEncoding.Compose(backdrop is null ? null : ZorezOruziImageEncoding.Render(backdrop, width, ArtworkSide, 0.5f, 0.5f, 1),
                character, ground, width, ArtworkSide));
        // Result would block the calling thread if it were read before the task has ended.
        yield return Wait.For(composing);
        SetSource(composing.Result, keepsCrop);
    }

    /// <summary>The profile was saved: the next picture begins with the same choices.</summary>
    private void KeepArtworkChoices()
    {
        // Has to run before the drafts are dropped, as Drop clears Artwork. A picture of the
        // player's own has none, so the choices stored earlier stay as they are.
        var made = new[] { avatarDraft, coverDraft }.Where(image => image.Artwork is not null).ToArray();
        foreach (var image in made)
            Prefs.Set(ArtworkKey(image), image.Artwork!);
        if (made.Length > 0)
            Prefs.Save();
    }

    /// <summary>
    /// Clears only what is in memory; the stored choices remain. Changes that were neither staged
    /// nor saved are lost.
    /// </summary>
    private void ForgetArtwork()
    {
        (artworkSource, artworkCharacter, artworkPreferences, ShowArtwork) = (null, null, new(), false);
        ArtworkChoices.Clear();
        ArtworkColors.Clear();
    }
}
