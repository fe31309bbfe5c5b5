/*
 * Adds shoes, four body shapes and further garment kinds to the character editor, for a wardrobe
 * that works on the live figure. Choices come in as commands whose parameter is turned into an
 * index, checked against the options and passed to the caller's delegate. Shape values run through
 * SetShape, which clamps them and tells ShapeChanged. The Sync methods go the other way and bring
 * the marks and sliders in line with the figure without telling those delegates.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>What a wardrobe on the live figure adds: its build, shoes and further kinds of garments.</summary>
public class KELLiveWardrobeViewModel : CharacterEditorViewModel
{
    /// <summary>
    /// In the order ShapeChanged reports: the index here is the index the listener gets.
    /// </summary>
    private readonly float[] shapes = new float[4];

    public KELLiveWardrobeViewModel(Action? close, Action<int> equip, IReadOnlyList<string>? shoeNames, bool requestCameraOwnership)
        : base(close, requestCameraOwnership)
    {
        FullScreenCommand = new(() => FullScreenRequested?.Invoke());
        // Null brings the two built-in names, while an empty list leaves no shoes to choose. An
        // option's index is its place in the list.
        foreach (var name in shoeNames ?? ["Default Shoes", "Steel Glide Boots"])
            ShoeOptions.Add(new(ShoeOptions.Count, name));
        SelectShoesCommand = new(parameter =>
        {
            if (IndexOf(parameter) is not { } index || index < 0 || index >= ShoeOptions.Count)
                return;
            // The mark moves after equip has returned, so it stays where it was if equip throws.
            equip(index);
            SyncShoes(index);
        });
    }

    /// <summary>The person who is being dressed.</summary>
    public Node? Figure { get; internal set; }

    /// <summary>Told by the place of the shape: lean, soft, muscle, heavy.</summary>
    public Action<int, float>? ShapeChanged { get; set; }
    public Action? FullScreenRequested { get; set; }

    public DelegateCommand FullScreenCommand { get; }
    public Visibility FullScreenButtonVisibility => FullScreenRequested is null ? Visibility.Collapsed : Visibility.Visible;

    /// <summary>All that can be chosen, one kind after the other.</summary>
    public IReadOnlyList<WardrobeRow> Rows =>
    [
        new("Hair", HairOptions, SelectHairCommand), new("Hair color", HairColorOptions, SelectHairColorCommand),
        new("Eye color", EyeColorOptions, SelectEyeColorCommand), new("Skin tone", SkinToneOptions, SelectSkinToneCommand),
        new("Shirt", ShirtOptions, SelectShirtCommand), new("Pants", PantsOptions, SelectPantsCommand), new("Shoes", ShoeOptions, SelectShoesCommand),
        .. AdditionalCategories.Select(category => new WardrobeRow(category.Name, category.Options, category.SelectCommand)),
    ];

    /// <summary>
    /// Rows is built anew at each reading and puts these after the shoes, so a kind added later
    /// appears at the next reading.
    /// </summary>
    public ObservableCollection<KELWardrobeCategory> AdditionalCategories { get; } = [];
    public ObservableCollection<SelectionItem> ShoeOptions { get; } = [];
    public DelegateCommand SelectShoesCommand { get; }

    // 0 to 100
    public float Skinny { get => shapes[0]; set => SetShape(0, value, nameof(Skinny)); }
    public float Fat { get => shapes[1]; set => SetShape(1, value, nameof(Fat)); }
    public float Muscle { get => shapes[2]; set => SetShape(2, value, nameof(Muscle)); }
    public float Obese { get => shapes[3]; set => SetShape(3, value, nameof(Obese)); }

    public void SyncShapes(float skinny, float fat, float muscle, float obese)
    {
        // The listener is taken off while the values are set, so values read from the figure are
        // not sent back to it as edits.
        var listener = ShapeChanged;
        ShapeChanged = null;
        (Skinny, Fat, Muscle, Obese) = (skinny, fat, muscle, obese);
        ShapeChanged = listener;
    }

    /// <summary>
    /// An index outside the list, such as -1, leaves no shoes marked.
    /// </summary>
    public void SyncShoes(int selected)
    {
        for (var index = 0; index < ShoeOptions.Count; index++)
            ShoeOptions[index].IsSelected = index == selected;
    }

    /// <summary>
    /// select gets a place in names, so the caller must keep its own list in the same order.
    /// </summary>
    public void AddCategory(string label, IReadOnlyList<string> names, Action<int> select) => AdditionalCategories.Add(new(label, names, select));

    private void SetShape(int shape, float value, string name)
    {
        // Clamping comes before the comparison: with 100 held, 120 comes in as 100. Where
        // SetProperty answers false, the listener hears nothing.
        if (!SetProperty(ref shapes[shape], Math.Clamp(value, 0, 100), name))
            return;
        ShapeChanged?.Invoke(shape, shapes[shape]);
    }
}

/// <summary>Things of one kind, and what chooses one by its index.</summary>
public sealed record WardrobeRow(string Name, IEnumerable<SelectionItem> Options, DelegateCommand ChooseCommand);

/// <summary>Garments of one kind.</summary>
public sealed class KELWardrobeCategory
{
    public KELWardrobeCategory(string name, IReadOnlyList<string> options, Action<int> select)
    {
        Name = name;
        for (var index = 0; index < options.Count; index++)
            Options.Add(new(index, options[index]));
        // Choosing does not move the mark here; that is left to Sync.
        SelectCommand = new(parameter =>
        {
            if (CharacterEditorViewModel.IndexOf(parameter) is { } index && index >= 0 && index < Options.Count)
                select(index);
        });
    }

    public string Name { get; }
    public ObservableCollection<SelectionItem> Options { get; } = [];
    public DelegateCommand SelectCommand { get; }

    /// <summary>
    /// Goes by name, so options with the same name are marked together.
    /// </summary>
    public void Sync(Func<string, bool> selected)
    {
        foreach (var option in Options)
            option.IsSelected = selected(option.Name);
    }
}
