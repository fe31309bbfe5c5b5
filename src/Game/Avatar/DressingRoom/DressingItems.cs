/*
 * Bindable entries of the dressing room: tabs, item tiles, rows of colour swatches, and sliders.
 * Tiles, swatches and sliders keep no copy of what is chosen; they ask their delegates each time a
 * property is read. A view therefore learns of a changed look only when Refresh names the
 * properties to read again. KELDressingRoomViewModel does this for its whole stock in
 * RefreshSelections, whereas a tab stores its selection and announces it itself.
 */
using System.Collections.ObjectModel;
using System.Windows.Input;

namespace KEL;

/// <summary>Something that the dressing room shows.</summary>
public abstract class DressingEntry : ViewModelBase
{
    /// <summary>What is chosen, and what is written on it.</summary>
    internal const string Amber = "#F7B84B", OnAmber = "#1A1408";

    protected static Visibility Seen(bool isSeen) => isSeen ? Visibility.Visible : Visibility.Collapsed;
}

/// <summary>A group, or one of its tabs.</summary>
public sealed class DressingTab(string name, string icon) : DressingEntry
{
    public string Name => name;
    public string Icon => icon;

    public bool Selected
    {
        get;
        set
        {
            field = value;
            OnPropertiesChanged(nameof(Selected));
        }
    }
}

/// <summary>What a tile of the face stands for.</summary>
/// <param name="setNull">Nothing of its kind is worn.</param>
public sealed record BaseItem(SceneObject objectReference, string objectType, bool setNull = false);

/// <summary>A tile: a garment, a haircut, a tattoo.</summary>
public sealed class DressingOption : DressingEntry
{
    public string Name { get; set; } = "";
    /// <summary>Stays the same from one opening to the next; pictures are kept under it.</summary>
    public string Id { get; set; } = "";
    public string SubLabel { get; set; } = "";
    public string Icon { get; set; } = "\uf007";
    public bool CoverageTop { get; set; }
    public bool CoverageBottoms { get; set; }
    public bool CoverageShoes { get; set; }
    public Func<bool>? Selected { get; set; }
    /// <summary>Why it can't be chosen now.</summary>
    public Func<string?>? Blocked { get; set; }
    public ICommand? ChooseCommand { get; set; }

    public bool IsSaved { get; private set; }
    public bool IsSelected => Selected?.Invoke() ?? false;
    /// <summary>
    /// Null and an empty text both leave the tile free to choose; only a reason with characters in
    /// it blocks the tile and dims it to 0.55.
    /// </summary>
    public bool IsBlocked => !string.IsNullOrEmpty(Blocked?.Invoke());

    /// <summary>
    /// Announces the placeholder too, since that shows only while this is null: a picture that
    /// arrives after the tile is on screen takes its place.
    /// </summary>
    public ImageSource? Thumbnail
    {
        get;
        set
        {
            field = value;
            OnPropertiesChanged(nameof(Thumbnail), nameof(PlaceholderVisibility));
        }
    }

    public Visibility CoverageVisibility => Seen(CoverageTop || CoverageBottoms || CoverageShoes);
    public string TopBrush => Covering(CoverageTop);
    public string BottomBrush => Covering(CoverageBottoms);
    public string ShoesBrush => Covering(CoverageShoes);
    public Visibility SelectedVisibility => Seen(IsSelected);
    /// <summary>
    /// Shows where the saved look was once the choice has moved on: with A saved and B chosen, A
    /// carries this mark and B the selected one.
    /// </summary>
    public Visibility SavedVisibility => Seen(IsSaved && !IsSelected);
    public Visibility BlockedVisibility => Seen(IsBlocked);
    public double TileOpacity => IsBlocked ? 0.55 : 1;
    public string BorderColor => IsSelected ? Amber : "#22FFFFFF";
    public string NameColor => IsSelected ? Amber : "#F4F1EA";
    public Visibility PlaceholderVisibility => Seen(Thumbnail is null);

    /// <summary>
    /// Names what follows from Selected, Blocked and IsSaved. A new property that depends on them
    /// has to be added here, or the view keeps its old value.
    /// </summary>
    public void Refresh() => OnPropertiesChanged(nameof(IsSelected), nameof(IsBlocked), nameof(SelectedVisibility), nameof(SavedVisibility),
        nameof(BlockedVisibility), nameof(TileOpacity), nameof(BorderColor), nameof(NameColor));

    /// <summary>
    /// Freezes the present selection as the saved one, so it has to run while Selected still
    /// answers for the look that was saved.
    /// </summary>
    public void MarkSaved()
    {
        IsSaved = IsSelected;
        Refresh();
    }

    private static string Covering(bool isCovered) => isCovered ? Amber : "#44FFFFFF";
}

public sealed class DressingSwatchRow : DressingEntry
{
    public string Name { get; set; } = "";
    public string Note { get; set; } = "";
    /// <summary>Whether it means anything for what is worn; without it always.</summary>
    public Func<bool>? Available { get; set; }
    public ObservableCollection<DressingColor> Options { get; } = [];

    public bool IsAvailable => Available?.Invoke() ?? true;
    public double RowOpacity => IsAvailable ? 1 : 0.45;

    /// <summary>
    /// Passes on to the swatches, so refreshing a row is enough for all its colours.
    /// </summary>
    public void Refresh()
    {
        OnPropertiesChanged(nameof(IsAvailable), nameof(RowOpacity));
        foreach (var color in Options)
            color.Refresh();
    }
}

public sealed class DressingColor : DressingEntry
{
    public string Name { get; set; } = "";
    public string Color { get; set; } = "";
    /// <summary>Leads to all other colours.</summary>
    public bool IsCustom { get; set; }
    public required Func<bool> Selected { get; set; }
    public ICommand? ChooseCommand { get; set; }

    public bool IsSelected => Selected();
    public bool IsChosenPreset => IsSelected && !IsCustom;
    public string Ring => IsSelected ? Amber : "#33FFFFFF";
    /// <summary>
    /// Weighs the fill's channels, green the most, and puts dark ink on a light fill. #F7B84B gives
    /// about 0.29 + 0.42 + 0.03 = 0.75, above 0.55, so its ink is dark. A colour that can't be read
    /// gets white ink.
    /// </summary>
    public string CheckInk => HexColor.Read(Color.TrimStart('#')) is { } fill && 0.299 * fill.R + 0.587 * fill.G + 0.114 * fill.B > 0.55 ? OnAmber : "#FFFFFF";

    public void Refresh() => OnPropertiesChanged(nameof(IsSelected), nameof(IsChosenPreset), nameof(Ring));
}

public sealed class DressingSlider : DressingEntry
{
    public string Name { get; set; } = "";
    public string Low { get; set; } = "";
    public string High { get; set; } = "";
    public required Func<float> Read { get; set; }
    public required Action<float> Write { get; set; }

    public float Value
    {
        get => Read();
        set
        {
            // Differences under 0.01 are dropped, so a view that writes back what it has just read
            // causes no new write.
            if (MathF.Abs(Read() - value) < 0.01f)
                return;
            // The value is clamped before it is written, and the refresh lets the view show what
            // was kept: 120 comes back as 100.
            Write(Math.Clamp(value, 0, 100));
            Refresh();
        }
    }

    public string Label => MathF.Round(Read()).ToString();

    public void Refresh() => OnPropertiesChanged(nameof(Value), nameof(Label));
}
