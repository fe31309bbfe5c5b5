/*
 * Lists the media outlets on offer and takes a press on one to the hub's booking screen. Data
 * stays empty until FetchMethod is called, and each call replaces the whole list.
 */
namespace KEL;

/// <summary>The outlets that would have the player now.</summary>
public sealed class MediaAdapter : UiElement
{
    /// <summary>
    /// The hub is looked up at the press, not here; without one the press does nothing.
    /// </summary>
    public MediaAdapter(SceneObject screen) : base(nameof(MediaAdapter), screen) =>
        OnButtonClicked = new DelegateCommand<MediaItemModel>(outlet => ManagerHub.instance?.SetBookingScreenActive(outlet, false));

    public IReadOnlyList<MediaItemModel> Data { get; private set => Change(ref field, value); } = [];

    public DelegateCommand<MediaItemModel> OnButtonClicked { get; }

    public void FetchMethod() => Data = Media.Offers();
}

/// <summary>
/// Missing texts of the row read as empty. A medium other than TV, Radio or Magazine, an empty one
/// included, gets the globe and takes place by phone.
/// </summary>
public sealed class MediaItemModel(MediaOutlets row)
{
    public int id => row.id;
    public string media => row.media ?? "";
    public string mediaType => row.medium ?? "";
    public float popularity => row.popularity;
    public bool hasInterviews => row.interview;
    public bool hasPeformances => row.performance;
    public string genre => row.genre;
    public string location => row.location;
    public string schedule => row.schedule ?? "";

    /// <summary>A name of the icon font.</summary>
    public string Icon => mediaType switch { "TV" => "tv", "Radio" => "radio", "Magazine" => "newspaper", _ => "globe" };

    /// <summary>Where the player appears.</summary>
    public string Place => mediaType switch { "TV" => "television", "Radio" => "radio", "Magazine" => "press", _ => "phone" };
}
