namespace KEL;

/// <summary>Explains what somebody of the business is like, for good or ill.</summary>
public sealed class TraitDialogViewModel(string traitName, string description, string effectsDesc, bool isPositive) : ViewModelBase, IDialog
{
    public string TraitName => traitName;
    public string Description => description;
    public string EffectsDesc => effectsDesc;
    public string IconColor => isPositive ? Tone.Good : Tone.Bad;
    public string TraitIcon { get; } = ManagerTraits.IconOf(traitName);
    public DelegateCommand CloseCommand => field ??= new(() => Shell.Leave(this));
}
