using static KEL.VedizaNewPostViewModel;

namespace KEL;

/// <summary>What the composers of both popups have in common. What a post does is the same everywhere.</summary>
public abstract class PostComposer : SceneComponent
{
    protected const string NoneSelected = "None Selected";

    private List<string> known = [];
    private Record? record;

    public UiInput InputField { get; protected set; } = null!;

    /// <summary>Freestyle, compliment, insult or promotion.</summary>
    public UiDropDown PostCategory { get; private set; } = null!;

    /// <summary>Names for what is being typed, while the post speaks of somebody.</summary>
    public TagList combobox { get; private set; } = null!;

    /// <summary>Who the post speaks of.</summary>
    public ActCard ArtistTag { get; private set; } = null!;

    /// <summary>Shown as long as a compliment or insult speaks of nobody.</summary>
    public UiText TagInfo { get; private set; } = null!;

    public UiButton SelectRecord { get; private set; } = null!;
    public UiText SelectedRecord { get; private set; } = null!;
    public UiButton Post { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    protected VedizaPostType Type => (VedizaPostType)PostCategory.Selected;

    private bool SpeaksOfOthers => Type is VedizaPostType.Flatter or VedizaPostType.Insult;

    public void PostCategoryChange()
    {
        SelectRecord.Active = SelectedRecord.Active = Type == VedizaPostType.Promote;
        updateText(InputField.Text);
    }

    /// <summary>The act named last is the one that hears of the post.</summary>
    public void updateText(string value)
    {
        ArtistTag.Act = SpeaksOfOthers && ActTags.In(value, known) is [.., var last] ? TaggedAct.Of(last) : null;
        TagInfo.Active = SpeaksOfOthers && ArtistTag.Act is null;
        combobox.Options = SpeaksOfOthers ? ActTags.Offer(value, value.Length, known) : [];
    }

    public void SelectRecordButton() => UIMaster.ShowDiscsSelectionPopup(chosen => (record, SelectedRecord.Text) = (chosen, chosen.Title));

    public abstract void CloseButton();

    protected abstract void Send();

    protected override void Created()
    {
        InputField ??= new UiInput(nameof(InputField), Object) { Placeholder = "What's happening?" };
        PostCategory = new UiDropDown(nameof(PostCategory), Object) { Options = ["Freestyle", "Compliment", "Insult", "Promo"] };
        combobox = new TagList(Object, tag => InputField.Text = ActTags.Insert(tag, InputField.Text, InputField.Text.Length).Text);
        ArtistTag = new ActCard(Object);
        TagInfo = new UiText(nameof(TagInfo), Object) { Text = "Name an act with @" };
        SelectRecord = Object.AddButton(nameof(SelectRecord), "Select a record", SelectRecordButton);
        SelectedRecord = new UiText(nameof(SelectedRecord), Object);
        Post = Object.AddButton(nameof(Post), "Post", Send);
        Close = Object.AddButton(nameof(Close), "Cancel", CloseButton);
        known = ActTags.All();
        InputField.Changed.Add(updateText);
        PostCategory.Changed.Add(_ => PostCategoryChange());
        ForgetRecord();
        PostCategoryChange();
    }

    protected void ForgetRecord() => (record, SelectedRecord.Text) = (null, NoneSelected);

    /// <returns>None when a message says what it lacks.</returns>
    protected PlayerPost? Write(string picture = "")
    {
        if (SpeaksOfOthers && ArtistTag.Act is null)
            UIMaster.ShowPopupNoPause("Tag Required", "You must tag an artist to post a compliment or insult.");
        else if (Type == VedizaPostType.Promote && record is null)
            UIMaster.ShowPopupNoPause("Select a record", "You need to select a record to promote.");
        else
            return new(InputField.Text) { Type = Type, Tags = ArtistTag.Act is { } act ? ["@" + act.Name] : [], Record = Type == VedizaPostType.Promote ? record : null, Picture = picture };
        return null;
    }
}

/// <summary>Texts of which one can be chosen while they are there.</summary>
public sealed class TagList : UiElement
{
    public TagList(SceneObject parent, Action<string> choose) : base(nameof(TagList), parent) => Choose = new(choose);

    public IReadOnlyList<string> Options { get; set => Change(ref field, value); } = [];
    public DelegateCommand<string> Choose { get; }
}

/// <summary>An act and how it stands with the player; hidden while there is none.</summary>
public sealed class ActCard : UiElement
{
    public ActCard(SceneObject parent) : base(nameof(ActCard), parent) => Active = false;

    public TaggedAct? Act
    {
        get;
        set
        {
            Change(ref field, value);
            Active = value is not null;
        }
    }
}
