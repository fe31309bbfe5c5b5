namespace KEL;

/// <summary>Whose profile it is, how the act stands on the platform, and what the player has put there.</summary>
public sealed class PlatformHeader : UiElement
{
    private const string NoBio = "Tap to edit bio";

    /// <summary>Platforms that leave room for words.</summary>
    private static readonly string[] withBio = ["Ruveveriv", "Didazoz", "Rudido", "Pandora's Box"];

    private readonly PlatformPage page;

    public PlatformHeader(PlatformPage page, SceneObject panel) : base("Header", panel)
    {
        this.page = page;
        EditImage = this.AddButton(nameof(EditImage), "", page.ShowChangeImage);
        EditBio = this.AddButton(nameof(EditBio), "", page.ShowChangeBio);
    }

    public string ProfileName { get; private set => Change(ref field, value); } = "";
    public string Genre { get; private set => Change(ref field, value); } = "";

    /// <summary>Where a platform tells how many listen; empty elsewhere.</summary>
    public string MonthlyListenersText { get; private set => Change(ref field, value); } = "";

    /// <summary>The place in the world, "-" for none; empty where the platform doesn't tell.</summary>
    public string RankingText { get; private set => Change(ref field, value); } = "";

    /// <summary>The player's picture for this platform, if there is one.</summary>
    public ImageSource? BackgroundImage { get; private set => Change(ref field, value); }

    /// <summary>The artist stands before the picture.</summary>
    public bool IsInFront { get; private set => Change(ref field, value); }

    public UiButton EditImage { get; }

    /// <summary>Shows what the player has written.</summary>
    public UiButton EditBio { get; }

    public void Show(string artist)
    {
        var (isOwn, tag) = (artist == GameManager.bandName, page.Platform.Tag);
        (ProfileName, Genre) = (artist, (isOwn ? Attributes.genre : Db.ExecuteScalar<string>("SELECT genre FROM bands WHERE name = ?", artist)) ?? "");
        if (page.Platform.Name == "Ruveveriv")
        {
            var rank = Releases.getWorldRank(artist, out _);
            (MonthlyListenersText, RankingText) = (ListenersOf(artist), rank < 1 ? "-" : UIMaster.AddOrdinal(rank));
        }
        var image = isOwn ? PlatformPictures.Find(tag) : null;
        BackgroundImage = PlatformPictures.Load(image);
        IsInFront = BackgroundImage is not null && image!.OverlayCharacter;
        EditImage.Active = isOwn;
        EditBio.Active = isOwn && withBio.Contains(tag);
        EditBio.Text = Db.ExecuteScalar<string>("SELECT BioText FROM PlayerBios WHERE Platform = ?", tag) ?? NoBio;
    }

    private static string ListenersOf(string artist)
    {
        var listeners = Releases.getMonthlyListeners(artist);
        return (listeners < 1000 ? "<1000" : listeners.ToString("N0")) + " monthly listeners";
    }
}
