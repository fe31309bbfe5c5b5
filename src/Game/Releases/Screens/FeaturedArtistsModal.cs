/*
 * Lists acts to choose from in four modes, told apart by the template of the popup: guests on a
 * song, acts for a tour, directors, and acts whose songs can be covered. Each change of the search
 * text or the order runs RetrieveData, which queries the acts anew, prices them for the mode and
 * hands them to Artists. A pick goes through onButtonClick to the popup that needs it: CollabPopup
 * for guests and tour acts, EditVideo for directors. For covers it stays in selectedBand, and the
 * cover songs are shown.
 */
using System.Text.Json;

namespace KEL;

/// <summary>The acts that can be guests on a song, play before the player on a tour, or direct a video, with their price.</summary>
[PopupTemplate("Features", Layer = "Foremost3")]
[PopupTemplate(OpeningArtists, Layer = "OpenersPopup")]
[PopupTemplate(Directors, Layer = "Foremost2")]
[PopupTemplate(CoverArtists, Layer = "Foremost2")]
public sealed class FeaturedArtistsModal : SceneComponent
{
    public const string OpeningArtists = "OpeningArtists", Directors = "Directors", CoverArtists = "CoverArtists";

    /// <summary>
    /// The columns go into the query as plain text, so they must come from here and not from input.
    /// The direction is added at the end and so touches only the last term: under "Label", turning
    /// the list round reverses the names, while the player's labelmates stay on top.
    /// </summary>
    private static readonly (string Key, string Column)[] orders =
    [
        ("Name", "b.name COLLATE Alphabet"), ("Rating", "b.talent"), ("Popularity", "worldpop"), ("Label", "b.company = ?1 DESC, b.name COLLATE Alphabet")
    ];

    private string sortKey = "Name";
    private bool isDescending;

    public FeaturedArtistsModal()
    {
        Pick = new DelegateCommand<FeaturedArtistsModel>(onButtonClick);
        Rename = new DelegateCommand<FeaturedArtistsModel>(onNameChangeClick);
    }

    /// <summary>
    /// The choice is static and would otherwise outlive the career it was made in.
    /// </summary>
    static FeaturedArtistsModal() => GameManager.OnLeaveCareer(() => selectedBand = "");

    /// <summary>The act whose songs can be covered.</summary>
    public static string selectedBand { get; private set; } = "";

    public static FeaturedArtistsModal? instance { get => field.OrNone(); private set; }

    public string Title => IsForCovers ? "Whose song?" : IsOfDirectors ? "Directors" : "Artists";

    public UiInput SearchName { get; private set; } = null!;

    /// <summary>Holds a toggle for each order. Pressed again, it turns the list round.</summary>
    public UiElement Sorts { get; private set; } = null!;

    public FeaturedArtists Artists { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;
    public DelegateCommand<FeaturedArtistsModel> Pick { get; }
    public DelegateCommand<FeaturedArtistsModel> Rename { get; }

    private bool IsForCovers => Object.Get<UiPopup>()?.Template == CoverArtists;
    private bool IsForStage => Object.Get<UiPopup>()?.Template == OpeningArtists;
    private bool IsOfDirectors => Object.Get<UiPopup>()?.Template == Directors;

    /// <summary>As JSON, for a query, which knows no letters but its own.</summary>
    private string FoundWithoutAccents() => JsonSerializer.Serialize(
        Db.Query<string>("SELECT name FROM bands WHERE name GLOB '*[^ -~]*'").Where(name => name.Holds(SearchName.Text.Trim())));

    public void RetrieveData()
    {
        // "Rating" means another skill in each mode: directing for directors, live for tour acts,
        // talent for the rest.
        var column = sortKey == "Rating" && IsOfDirectors ? "b.directing"
            : sortKey == "Rating" && IsForStage ? "b.live"
            : orders.First(order => order.Key == sortKey).Column;
        var order = column + (isDescending ? " DESC" : " ASC");
        var traits = Attributes.GetManagerTraits();
        // The text has to start the name, a later word of it, or the genre; empty text becomes "%"
        // and finds everybody. LIKE in SQLite ignores case only for ASCII letters, so names with
        // other characters are matched in C# and come in as ?5. Acts without a relationship count
        // as 0, and the grouping leaves one row for each act.
        var artists = Db.Query<FeaturedArtistsModel>($"""
            SELECT b.*, ({Market.Each(region => $"b.{region}Pop", " + ")}) / 9 AS worldpop, COALESCE(r.relationValue, 0) AS relationVal
            FROM bands b LEFT JOIN relationships r ON r.bandRowid = b.rowid
            WHERE {(IsOfDirectors ? "b.director" : "b.performer")} = 1 AND b.name <> ?2 AND (b.name LIKE ?3 OR b.name LIKE '% ' || ?3 OR b.genre LIKE ?3 OR b.genre IN (SELECT value FROM json_each(?4))
                    OR b.name IN (SELECT value FROM json_each(?5)))
                {(IsForCovers ? "AND EXISTS (SELECT 1 FROM AllSongs s WHERE s.Band = b.name AND +s.Released = 1)" : "")} GROUP BY b.rowid ORDER BY {order}
            """, Attributes.recordLabel, GameManager.bandName, SearchName.Text.Trim() + "%", GenreSearch.GenresFor(SearchName.Text), FoundWithoutAccents());
        if (IsOfDirectors)
        {
            foreach (var director in artists)
                director.SetPriceAsDirector();
            Artists.Data = artists;
            return;
        }
        // Covers get no price, which leaves CostText empty.
        if (IsForCovers)
        {
            Artists.Data = artists;
            return;
        }
        // Keeps an act from filling two slots. The act in the slot being filled stays in the list.
        artists.RemoveAll(artist => CollabPopup.instance?.HasElsewhere(artist.name) == true);
        // Null for guests on a song, who cost the full fee. On a tour the first slot takes half
        // and later ones one and a half: 100,000 becomes 50,000 or 150,000 before discounts.
        float? part = IsForStage ? FeaturedArtistsModel.StagePart(CollabPopup.instance?.ActiveButtonNo ?? 0) : null;
        foreach (var artist in artists)
            artist.SetPrice(traits, part);
        // Comes after the pricing, because a Price set later would not be reported to the list.
        Artists.Data = artists;
    }

    protected override void Created()
    {
        instance ??= this;
        SearchName = new UiInput(nameof(SearchName), Object) { Placeholder = "Name or genre" };
        SearchName.Changed.Add(_ => RetrieveData());
        Sorts = new UiElement(nameof(Sorts), Object);
        // Sorting by label makes sense only if the player has one, and it isn't offered for
        // directors.
        foreach (var (key, _) in orders.Where(order => order.Key != "Label" || (Attributes.recordLabel != "" && !IsOfDirectors)))
            new UiToggle(key, Sorts) { Text = key, Group = Sorts, IsOn = key == sortKey }.Clicked.Add(() => SortBy(key));
        Artists = new FeaturedArtists(Object);
        Close = new UiButton(nameof(Close), Object) { Text = "Back" };
        Close.Clicked.Add(Hide);
        // Has to come last, as it reads SearchName and fills Artists.
        RetrieveData();
    }

    /// <summary>
    /// The same key again flips the direction. A new key starts with the highest for "Rating" and
    /// "Popularity", and from A for the others. The right side is worked out before anything is
    /// assigned, so it still compares with the old key.
    /// </summary>
    private void SortBy(string key)
    {
        (isDescending, sortKey) = (key == sortKey ? !isDescending : key is "Rating" or "Popularity", key);
        RetrieveData();
    }

    /// <summary>
    /// Covers skip the objections of the label and the act. For the rest the label comes first,
    /// then the act, which declines below -10, so -10 itself still accepts. After a refusal the
    /// list stays open for another pick.
    /// </summary>
    private void onButtonClick(FeaturedArtistsModel artist)
    {
        if (IsForCovers)
        {
            selectedBand = artist.name;
            UIMaster.ShowCoverSongs();
        }
        else if (PettyLabel.IsInTheWay(20, RecordDeal.Current().Label))
        {
            UIMaster.ShowPopupNoPause("Petty Label", "Your record label has blocked your attempt to work with this artist.");
        }
        else if (artist.Declines)
        {
            UIMaster.ShowPopup(artist.name + " Declines", artist.name + " declines the offer to work with you because you're on bad terms.");
        }
        else
        {
            if (IsOfDirectors)
                EditVideo.instance?.UpdateDirectorCost(artist.name, artist.CostText);
            else
                CollabPopup.instance?.UpdateSelection(artist);
            Hide();
        }
    }

    private static void onNameChangeClick(FeaturedArtistsModel artist)
    {
        // The popup takes no argument, so the name has to be in place before it opens.
        UIMaster.currentAI = artist.name;
        UIMaster.ShowAINameChangePopup();
    }

    private void Hide() => Shell.Leave(this);
}

public sealed class FeaturedArtists(SceneObject parent) : UiElement(nameof(FeaturedArtists), parent)
{
    private const int PlacesOnStage = 5;

    public IReadOnlyList<FeaturedArtistsModel> Data
    {
        get;
        set
        {
            Change(ref field, value);
            // Follows the order of the list, so sorting or searching changes who is on stage. A
            // shorter list gives fewer than five names.
            Foremost = [.. value.Take(PlacesOnStage).Select(artist => artist.name)];
        }
    } = [];

    /// <summary>The acts at the top of the list, which stand on the stage.</summary>
    public IReadOnlyList<string> Foremost { get; private set => Change(ref field, value); } = [];
}
