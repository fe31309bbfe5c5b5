/*
 * Chooses a record's picture and hands it to the base class as a subject. GetSubject tries a
 * fetched picture first, then the player's own, and last composes a Cover to be drawn, filling
 * gaps in genre and year from what Sleeves and the act know. Setting Of copies its values into the
 * single properties; a change to one of those, or an event from OwnCovers or snapper, calls Renew,
 * and the choice is made anew at the next arrange.
 */
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Immutable;
using KEL.Art;

namespace KEL.Desktop;

using Act = KEL.Art.Act;

/// <summary>A record's cover: the picture that the player has chosen for it, or one made from its title, act and genre.</summary>
public sealed class CoverView : SquarePictureView
{
    public static readonly StyledProperty<IHasCover?> OfProperty = AvaloniaProperty.Register<CoverView, IHasCover?>(nameof(Of));
    public static readonly StyledProperty<string?> TitleProperty = AvaloniaProperty.Register<CoverView, string?>(nameof(Title));
    public static readonly StyledProperty<string?> ActProperty = AvaloniaProperty.Register<CoverView, string?>(nameof(Act));
    public static readonly StyledProperty<string?> GenreProperty = AvaloniaProperty.Register<CoverView, string?>(nameof(Genre));
    public static readonly StyledProperty<string?> FormatProperty = AvaloniaProperty.Register<CoverView, string?>(nameof(Format));
    public static readonly StyledProperty<int> YearProperty = AvaloniaProperty.Register<CoverView, int>(nameof(Year));
    public static readonly StyledProperty<int> MembersProperty = AvaloniaProperty.Register<CoverView, int>(nameof(Members));
    public static readonly StyledProperty<string?> GendersProperty = AvaloniaProperty.Register<CoverView, string?>(nameof(Genders));

    /// <summary>
    /// One immutable pen serves all covers. It is made once, when the class is first used, so the
    /// "Glass" brush must be available by then.
    /// </summary>
    private static readonly IPen edge = new ImmutablePen(((ISolidColorBrush)Look.Brush("Glass")).ToImmutable());

    public CoverView()
    {
        // Each subscription is paired with its removal, so that the events don't hold on to a view
        // that is closed.
        this.WhileOpen(() => OwnCovers.Changed += Renew, () => OwnCovers.Changed -= Renew);
        this.WhileOpen(() => snapper.FaceTaken += Renew, () => snapper.FaceTaken -= Renew);
    }

    /// <summary>Gives the title, act, genre, format and year, where all are known of one thing.</summary>
    public IHasCover? Of { get => GetValue(OfProperty); set => SetValue(OfProperty, value); }

    public string? Title { get => GetValue(TitleProperty); set => SetValue(TitleProperty, value); }
    public string? Act { get => GetValue(ActProperty); set => SetValue(ActProperty, value); }
    public string? Genre { get => GetValue(GenreProperty); set => SetValue(GenreProperty, value); }

    /// <summary>"Single", "EP", "Album", "Live", "Remix" or "Deluxe"; an edition named in the title counts too.</summary>
    public string? Format { get => GetValue(FormatProperty); set => SetValue(FormatProperty, value); }

    /// <summary>The calendar year of the release; 0 = new.</summary>
    public int Year { get => GetValue(YearProperty); set => SetValue(YearProperty, value); }

    /// <summary>How many they are; 0 = as the career knows it.</summary>
    public int Members { get => GetValue(MembersProperty); set => SetValue(MembersProperty, value); }

    /// <summary>What is known of the members, in order: "Female", "Male,Female" ...</summary>
    public string? Genders { get => GetValue(GendersProperty); set => SetValue(GendersProperty, value); }

    /// <summary>
    /// Of overwrites five properties, and a null Of empties them; Members and Genders stay as they
    /// are. Each value that changes calls Renew, which only marks the view, so the subject is still
    /// chosen once. The owner check leaves out properties such as the corner radius, which don't
    /// change the picture.
    /// </summary>
    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property == OfProperty)
            (Title, Act, Genre, Format, Year) = (Of?.Title, Of?.Artist, Of?.Genre, Of?.Format, Of?.Year ?? 0);
        else if (change.Property.OwnerType == typeof(CoverView))
            Renew();
    }

    protected override IPen? Edge => edge;

    protected override Subject? GetSubject()
    {
        if (Fetched() is { } fetched)
            return fetched;
        // Either of the two is enough for a cover; with neither, the view stays empty.
        if (string.IsNullOrWhiteSpace(Title) && string.IsNullOrWhiteSpace(Act))
            return null;
        // Both steps must succeed: a file that gives no picture falls through to the drawn cover.
        if (OwnCovers.Find(Title, Act, Format) is { } file && OwnPicture.Of(file) is { } own)
            return Own(own);
        var act = ActOf(Act ?? "", Genre, Members, Genders);
        // Only a record of the player's band is looked up, and only if genre or year is missing;
        // otherwise genre is null and year 0, which the fallbacks below pass over.
        var (genre, year) = (Genre is null || Year == 0) && Person.IsPlayersBand(act) ? Sleeves.PrintOf(Title ?? "", Format) : default;
        // The first genre that isn't null wins, so an empty Genre counts as given. For the year, 0
        // means missing: with Year 0 and a print of 2004 the cover gets 2004, and with neither it
        // gets Cover.FirstYear.
        var cover = new Cover(Title ?? "", act, Genre ?? genre ?? Sleeves.GenreOf(Title ?? "", act.Name) ?? act.Genre,
            Cover.FormatOf(Format, Title), Year > 0 ? Year : year > 0 ? year : Cover.FirstYear);
        // Whether people are shown depends on the finished cover, so their looks are added only
        // now and only where needed; acts other than the player's band pass an empty list.
        if (Pictures.ShowsPeople(cover))
            cover = cover with { Act = Person.With(act, Person.IsPlayersBand(act) ? Sleeves.Of(cover.Title, Format) : []) };
        // The cover's text is the key under which the picture is kept, so whatever changes the
        // drawing has to show in that text.
        return Drawn(cover.ToString(), Pictures.GroundOf(cover), () => Pictures.Cover(cover));
    }
}
