/*
 * Runs the navigation, search, dialogs and save state of the dressing room, and passes each real
 * action to its owner through callbacks. The owner fills Items, Colors and ShapeControls by tab
 * name and then calls InitializeNavigation. Choosing a group chooses its first tab, which fills
 * the visible lists, filters the items and reports TabChanged. A save goes out through
 * SaveLookRequested and stays pending until the owner answers with SaveCompleted. While it is
 * pending, or while the colour picker is open, CanEdit bars navigation, saving and reset.
 */
using System.Collections.ObjectModel;

namespace KEL;

/// <summary>
/// The dressing room as it is shown: groups and tabs, what can be chosen there, and whether the look is saved. What is
/// chosen, and what that does to the figure, comes from whoever opens it.
/// </summary>
public sealed class KELDressingRoomViewModel : KELLiveWardrobeViewModel
{
    /// <summary>
    /// The names are keys as well as labels. Tab names look up Items, Colors and ShapeControls, and
    /// Summary, IsFace and Pose compare against some of the names, so a renamed one has to be
    /// changed there too.
    /// </summary>
    private static readonly (string Name, string Icon, string[] Tabs)[] groups =
    [
        ("Face & Hair", "\uf118", ["Hairstyle", "Hair Color", "Beard", "Eyebrows", "Nose", "Eyes", "Eye Shape", "Face Shape"]),
        ("Body", "\uf183", ["Skin Tone", "Body Shape"]),
        ("Wardrobe", "\uf553", ["Tops", "Bottoms", "Shoes", "Dresses", "Tuxedos", "Full Outfits", "Accessories"]),
        ("Tattoos", "\uf005", ["Chest", "Face", "Left Arm", "Right Arm", "Left Hand", "Right Hand"]),
    ];

    /// <summary>
    /// An empty text means that no dialog, notice or toast is shown. The dialog is otherwise one of
    /// the keys "Reset", "Exit" and "Failed".
    /// </summary>
    private string group = groups[0].Name, tab = groups[0].Tabs[0], search = "", dialog = "", notice = "", toast = "";
    private bool dirty, saving, searchOpen, rotated;

    public KELDressingRoomViewModel(Action? close, Action<int> selectShoe, IReadOnlyList<string>? shoeNames, bool requestCameraOwnership)
        : base(close, selectShoe, shoeNames, requestCameraOwnership)
    {
        // CanEdit depends on whether the picker is open, and the picker can't announce a property
        // of this class itself.
        CustomColor.StateChanged = () => OnPropertyChanged(nameof(CanEdit));
        SelectGroupCommand = new(name => SelectGroup(name?.ToString()));
        SelectTabCommand = new(name => SelectTab(name?.ToString()));
        SaveLookCommand = new(() => RequestSave(close: false));
        RequestCloseCommand = new(RequestClose);
        RequestResetCommand = new(() =>
        {
            if (CanEdit)
                ShowDialog("Reset");
        });
        DialogPrimaryCommand = new(AnswerFirst);
        DialogSecondaryCommand = new(() =>
        {
            // Read before the dialog is cleared, which would otherwise wipe out which question was
            // answered. Only leaving discards; for "Reset" and "Failed" this button just goes back
            // to editing.
            var isLeaving = dialog == "Exit";
            ShowDialog("");
            if (isLeaving)
                DiscardRequested?.Invoke();
        });
        DialogCancelCommand = new(() => ShowDialog(""));
        ToggleSearchCommand = new(() =>
        {
            searchOpen = !searchOpen;
            // Cleared both on opening and on closing, so a hidden search box can't go on filtering
            // the tiles.
            SearchText = "";
            OnPropertiesChanged(nameof(SearchVisibility), nameof(SummaryVisibility));
        });
        ClearSearchCommand = new(() => SearchText = "");
        DismissNoticeCommand = new(() => ShowNotice(""));
        BeginCommand = new(() => BeginRequested?.Invoke());
    }

    public ObservableCollection<DressingTab> Groups { get; } = [.. groups.Select(known => new DressingTab(known.Name, known.Icon))];
    public ObservableCollection<DressingTab> Tabs { get; } = [];
    public ObservableCollection<DressingOption> VisibleItems { get; } = [];
    public ObservableCollection<DressingSwatchRow> SwatchRows { get; } = [];
    public ObservableCollection<DressingSlider> Sliders { get; } = [];

    // What there is, by tab.
    public Dictionary<string, List<DressingOption>> Items { get; } = [];
    /// <summary>
    /// Like the sliders below, these are copied into the visible collection when a tab is chosen;
    /// rows added later for the open tab appear once it is chosen again.
    /// </summary>
    public Dictionary<string, List<DressingSwatchRow>> Colors { get; } = [];
    public Dictionary<string, List<DressingSlider>> ShapeControls { get; } = [];

    public KELDressingCustomColorPicker CustomColor { get; } = new();

    public Action<string>? TabChanged { get; set; }
    /// <summary>Told whether the room closes afterwards.</summary>
    public Action<bool>? SaveLookRequested { get; set; }
    public Action? ResetLookRequested { get; set; }
    public Action? DiscardRequested { get; set; }
    public Action? CloseRequested { get; set; }
    public Action<float>? RotateRequested { get; set; }
    /// <summary>The artist is new: they have no clothes to choose from, and this begins their career.</summary>
    public Action? BeginRequested { get; set; }

    public DelegateCommand SelectGroupCommand { get; }
    public DelegateCommand SelectTabCommand { get; }
    public DelegateCommand SaveLookCommand { get; }
    public DelegateCommand RequestCloseCommand { get; }
    public DelegateCommand RequestResetCommand { get; }
    public DelegateCommand DialogPrimaryCommand { get; }
    public DelegateCommand DialogSecondaryCommand { get; }
    public DelegateCommand DialogCancelCommand { get; }
    public DelegateCommand ToggleSearchCommand { get; }
    public DelegateCommand ClearSearchCommand { get; }
    public DelegateCommand DismissNoticeCommand { get; }
    public DelegateCommand BeginCommand { get; }

    /// <summary>
    /// Outlives a failed save, so that "Try again" still leaves the room if the first attempt was
    /// meant to. A successful save clears it, and each new request sets it afresh.
    /// </summary>
    public bool CloseAfterSave { get; private set; }
    public string CharacterName { get; set; } = "Your character";
    /// <summary>
    /// Follows from the callback alone; the title, place, step and pose all turn on it.
    /// </summary>
    public bool IsNewArtist => BeginRequested is not null;

    public string Title => IsNewArtist ? "Your artist" : "Dressing room";
    public string Place => IsNewArtist ? "ring-lamp" : "dressing-room";

    /// <summary>A new artist's face fills the lamp while it is made.</summary>
    public string Step => !IsNewArtist ? "" : IsFace ? "face" : "body";
    /// <summary>
    /// The second test catches the tattoo tab of that name, which lies outside the first group:
    /// Tattoos with "Chest" gives the step "body", with "Face" it gives "face".
    /// </summary>
    internal bool IsFace => group == groups[0].Name || tab == "Face";

    /// <summary>A new artist plays with their hair while it is chosen.</summary>
    public string Pose => IsNewArtist && tab.StartsWith("Hair") ? "handInHair" : Scenery.HomePose;

    /// <summary>What of the figure is seen, and how near.</summary>
    public Closeness Closeness { get; internal set => SetProperty(ref field, value); }

    /// <summary>Pictures of garments that hang beside the mirror.</summary>
    public ImageSource?[] Rail { get; private set => SetProperty(ref field, value); } = new ImageSource?[7];

    // A view reads the places of another array only.
    internal void Hang(int place, ImageSource? garment) => Rail = [.. Rail.Select((hung, at) => at == place ? garment : hung)];

    public string SelectedTab => tab;
    public bool IsDirty => dirty;
    public bool IsSaving => saving;
    /// <summary>
    /// SelectGroup, SelectTab and RequestSave return without effect while this is false, so a look
    /// that is being saved can't be submitted twice.
    /// </summary>
    public bool CanEdit => !saving && !CustomColor.IsOpen;
    public string SaveLabel => saving ? "Saving…" : "Save";
    /// <summary>
    /// Saving is tested first, because the look stays dirty until the save has succeeded.
    /// </summary>
    public string StatusLabel => saving ? "Saving your look…" : dirty ? "● Unsaved changes" : CharacterName;
    public string StatusColor => dirty ? DressingEntry.Amber : "#A19FA9";
    public string SaveBackground => dirty || saving ? DressingEntry.Amber : "#2A2A32";
    public string SaveForeground => dirty || saving ? DressingEntry.OnAmber : "#7C7A85";

    public string SearchText
    {
        get => search;
        set
        {
            // Null counts as empty, and an unchanged text doesn't rebuild the list.
            if ((value ?? "") == search)
                return;
            search = value ?? "";
            OnPropertyChanged();
            Filter();
        }
    }

    public Visibility SearchVisibility => Seen(searchOpen);
    public Visibility SummaryVisibility => Seen(!searchOpen);
    public Visibility SearchButtonVisibility => Seen(Items.ContainsKey(tab));
    public Visibility GridVisibility => Seen(Items.ContainsKey(tab) && VisibleItems.Count > 0);
    /// <summary>
    /// Needs the tab to have an item list at all, so tabs with only swatches or sliders show
    /// neither the grid nor the empty message.
    /// </summary>
    public Visibility EmptyVisibility => Seen(Items.ContainsKey(tab) && VisibleItems.Count == 0);
    public string EmptyTitle => IsSearching ? "No matches" : "No owned items";
    public string EmptyMessage => IsSearching ? "Try another name or clear your search." : "Items you own will appear here.";
    public Visibility ClearSearchVisibility => Seen(IsSearching);

    /// <summary>
    /// Sliders win over swatches, and swatches over a count. The count is taken after the search:
    /// 12 tattoos of which 3 match read "3 designs".
    /// </summary>
    public string Summary => Sliders.Count > 0 ? "Drag to adjust"
        : !Items.ContainsKey(tab) ? "Tap a swatch"
        : VisibleItems.Count + group switch { "Wardrobe" => " available items", "Tattoos" => " designs", _ => " styles" };

    public string Notice => notice;
    public Visibility NoticeVisibility => Seen(notice != "");
    public string Toast => toast;
    public Visibility ToastVisibility => Seen(toast != "");
    public Visibility RotateHintVisibility => Seen(!rotated);

    public Visibility DialogVisibility => Seen(dialog != "");
    /// <summary>
    /// The last case serves "Failed", but also the empty key, when the dialog is collapsed and its
    /// text isn't seen. A new key needs its own case here and in the body and labels below.
    /// </summary>
    public string DialogTitle => dialog switch { "Reset" => "Reset your look?", "Exit" => "Save your changes?", _ => "Couldn't save your look" };
    public string DialogBody => dialog switch
    {
        "Reset" => "Return to the look you had when you opened the Dressing Room. Your changes since then will be lost.",
        "Exit" => "Save your new look before leaving, or discard your unsaved changes.",
        _ => "Your changes are still here. Try saving again or keep editing."
    };
    public string DialogPrimaryLabel => dialog switch { "Reset" => "Reset to opening look", "Exit" => "Save changes", _ => "Try again" };
    public string DialogSecondaryLabel => dialog == "Exit" ? "Discard changes" : "Keep editing";
    public Visibility DialogCancelVisibility => Seen(dialog == "Exit");

    /// <summary>The first answer gives something up: the other one lies near.</summary>
    public bool IsLoss => dialog == "Reset";

    private bool IsSearching => !string.IsNullOrWhiteSpace(search);

    /// <summary>Once all is there to choose from. Groups without anything aren't offered.</summary>
    public void InitializeNavigation()
    {
        // Copied to an array first, since removing from a collection while it is being enumerated
        // throws.
        foreach (var empty in Groups.Where(entry => !TabsOf(entry.Name).Any()).ToArray())
            Groups.Remove(empty);
        SelectGroup(group);
    }

    public void SelectGroup(string? name)
    {
        // The check also protects TabsOf, which throws for a name that no group has. Null matches
        // no group and is ignored.
        if (!CanEdit || !Groups.Any(known => known.Name == name))
            return;
        group = name!;
        foreach (var entry in Groups)
            entry.Selected = entry.Name == group;
        // The tabs are refilled before one is chosen, because SelectTab accepts only names that
        // are in this list.
        Tabs.Clear();
        foreach (var known in TabsOf(group))
            Tabs.Add(new(known, ""));
        if (Tabs.Count > 0)
            SelectTab(Tabs[0].Name);
    }

    public void SelectTab(string? name)
    {
        // Returns before anything is touched, so an unknown tab or a locked room leaves the
        // present tab, search and lists as they are.
        if (!CanEdit || !Tabs.Any(known => known.Name == name))
            return;
        (tab, search, searchOpen) = (name!, "", false);
        foreach (var entry in Tabs)
            entry.Selected = entry.Name == tab;
        SwatchRows.Clear();
        // A tab without an entry yields an empty list, so the rows of the tab before are gone in
        // any case.
        foreach (var row in Colors.GetValueOrDefault(tab, []))
            SwatchRows.Add(row);
        Sliders.Clear();
        foreach (var slider in ShapeControls.GetValueOrDefault(tab, []))
            Sliders.Add(slider);
        // Comes after the sliders are filled, because the Summary it announces depends on their
        // count.
        Filter();
        // The search text was reset through its field, which neither filters nor announces; this
        // makes up for the announcement.
        OnPropertiesChanged(nameof(SearchText), nameof(SelectedTab), nameof(Step), nameof(Pose), nameof(SearchVisibility), nameof(SummaryVisibility));
        // Told last, so the owner finds the new tab's lists complete. It is told again when the
        // same tab is chosen anew.
        TabChanged?.Invoke(tab);
    }

    /// <summary>
    /// Goes through the stock of all tabs, not just the visible one. Call it after the look has
    /// changed from outside, since the entries don't notice that themselves.
    /// </summary>
    public void RefreshSelections()
    {
        foreach (var option in Items.Values.SelectMany(options => options))
            option.Refresh();
        foreach (var row in Colors.Values.SelectMany(rows => rows))
            row.Refresh();
        foreach (var slider in ShapeControls.Values.SelectMany(sliders => sliders))
            slider.Refresh();
    }

    public void MarkSavedItems()
    {
        foreach (var option in Items.Values.SelectMany(options => options))
            option.MarkSaved();
    }

    public void SetDirty(bool value)
    {
        dirty = value;
        OnPropertiesChanged(nameof(IsDirty), nameof(StatusLabel), nameof(StatusColor), nameof(SaveBackground), nameof(SaveForeground));
    }

    public void SaveCompleted(bool success)
    {
        // Ends the saving state before anything else, for both outcomes: while it lasts,
        // RequestSave would refuse a "Try again" from the dialog.
        SetSaving(false);
        if (!success)
        {
            // The look stays dirty and CloseAfterSave is kept, so a retry has what it needs.
            ShowDialog("Failed");
            return;
        }
        // Cleared before the room may close, so that a close request finds nothing unsaved to ask
        // about.
        SetDirty(false);
        MarkSavedItems();
        ShowToast("✓ Saved");
        if (CloseAfterSave)
            CloseRequested?.Invoke();
        CloseAfterSave = false;
    }

    /// <summary>
    /// An empty key hides the dialog. All of its texts are announced each time, as every one of
    /// them is chosen by the key.
    /// </summary>
    public void ShowDialog(string key)
    {
        dialog = key;
        OnPropertiesChanged(nameof(DialogVisibility), nameof(DialogTitle), nameof(DialogBody),
            nameof(DialogPrimaryLabel), nameof(DialogSecondaryLabel), nameof(DialogCancelVisibility), nameof(IsLoss));
    }

    public void ShowNotice(string text)
    {
        if (text == notice)
            return;
        notice = text;
        OnPropertiesChanged(nameof(Notice), nameof(NoticeVisibility));
    }

    /// <summary>
    /// The text stays until another one is given, or an empty one to hide it. A second "✓ Saved"
    /// while the first is still up announces nothing.
    /// </summary>
    public void ShowToast(string text)
    {
        if (text == toast)
            return;
        toast = text;
        OnPropertiesChanged(nameof(Toast), nameof(ToastVisibility));
    }

    public void Rotate(float degrees)
    {
        // Nothing sets this back, so the hint is gone for good after the first turn, whatever its
        // angle.
        rotated = true;
        OnPropertyChanged(nameof(RotateHintVisibility));
        RotateRequested?.Invoke(degrees);
    }

    /// <summary>The figure may have been posed meanwhile.</summary>
    public override void ComeBack() => OnPropertyChanged(nameof(Pose));

    /// <summary>Whoever plays without a player keeps the look they have.</summary>
    public override void AnswerItself(Func<int, int> choose) => (BeginRequested ?? CloseRequested)?.Invoke();

    /// <summary>
    /// Having a key is enough, even with an empty list behind it: such a tab is offered and shows
    /// the empty message. The order is that of the table above, not of the dictionaries.
    /// </summary>
    private IEnumerable<string> TabsOf(string name) => groups.First(known => known.Name == name).Tabs
        .Where(known => Items.ContainsKey(known) || Colors.ContainsKey(known) || ShapeControls.ContainsKey(known));

    /// <summary>
    /// Undoes one layer at a time. With the picker open and unsaved changes, the first request
    /// closes the picker, the second asks about saving, and nothing closes until that is answered.
    /// During a save it is ignored.
    /// </summary>
    private void RequestClose()
    {
        if (saving)
            return;
        if (CustomColor.IsOpen)
            CustomColor.Close();
        else if (dirty)
            ShowDialog("Exit");
        else
            CloseRequested?.Invoke();
    }

    private void AnswerFirst()
    {
        if (dialog == "")
            return;
        if (dialog != "Reset")
        {
            // "Exit" saves and leaves. After a failure the earlier intention is repeated, so a
            // plain save that failed doesn't close the room on the second try.
            RequestSave(dialog == "Exit" || CloseAfterSave);
            return;
        }
        ShowDialog("");
        ResetLookRequested?.Invoke();
    }

    private void RequestSave(bool close)
    {
        // Without unsaved changes nothing is sent, and SaveCompleted isn't to be expected.
        if (!CanEdit || !dirty)
            return;
        CloseAfterSave = close;
        ShowDialog("");
        // Set before the owner is told, because the owner may answer with SaveCompleted within the
        // call; set afterwards, it would leave the room locked.
        SetSaving(true);
        SaveLookRequested?.Invoke(close);
    }

    /// <summary>
    /// Announces what reads this flag. StatusColor is left out, as it depends on the unsaved
    /// changes alone.
    /// </summary>
    private void SetSaving(bool value)
    {
        saving = value;
        OnPropertiesChanged(nameof(IsSaving), nameof(CanEdit), nameof(SaveLabel), nameof(StatusLabel), nameof(SaveBackground), nameof(SaveForeground));
    }

    /// <summary>
    /// Rebuilds the visible tiles in the order of the stock. A search of only spaces counts as none
    /// and lets everything through.
    /// </summary>
    private void Filter()
    {
        VisibleItems.Clear();
        foreach (var option in Items.GetValueOrDefault(tab, []))
        {
            if (!IsSearching || option.Name.Holds(search))
                VisibleItems.Add(option);
        }

        // Announced after the loop, since these depend on the finished count.
        OnPropertiesChanged(nameof(Summary), nameof(GridVisibility), nameof(EmptyVisibility), nameof(EmptyTitle),
            nameof(EmptyMessage), nameof(ClearSearchVisibility), nameof(SearchButtonVisibility));
    }

    private static Visibility Seen(bool isSeen) => isSeen ? Visibility.Visible : Visibility.Collapsed;
}
