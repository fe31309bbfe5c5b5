/*
 * Lists the managers whom the player can hire or fire, and carries out either once a question is
 * confirmed. Hiring, firing and finding all end in FetchMethod, which reads the Managers table
 * again, rebuilds Data and decides whether Find is active. ManagerHiring makes the changes in the
 * database; the rows held here are only those last read.
 */
namespace KEL;

/// <summary>Everybody who could work for the player, whoever does first.</summary>
public sealed class ManagersAdapter : UiElement
{
    public ManagersAdapter(SceneObject screen) : base(nameof(ManagersAdapter), screen)
    {
        OnHireButtonClicked = new DelegateCommand<ManagersItemModel>(manager => ManagerHiring.AskToHire(manager.ManagerID, () => Hire(manager)));
        OnFireButtonClicked = new DelegateCommand<ManagersItemModel>(AskToFire);
        Find = this.AddButton(nameof(Find), "Look for a manager", FindFirst);
        // Comes last because it sets Find.Active, so the button must exist by now.
        FetchMethod();
    }

    public IReadOnlyList<ManagersItemModel> Data { get; private set => Change(ref field, value); } = [];

    public DelegateCommand<ManagersItemModel> OnHireButtonClicked { get; }
    public DelegateCommand<ManagersItemModel> OnFireButtonClicked { get; }

    /// <summary>Brings somebody whom a beginner can pay.</summary>
    public UiButton Find { get; }

    public void FetchMethod()
    {
        var managers = Db.Query<Manager>("SELECT * FROM Managers ORDER BY isHired DESC, ManagerID");
        // The query sorts a hired manager to the top, so a look at the first row is enough. An
        // empty table doesn't match and counts as nobody hired.
        var isAnyHired = managers is [{ IsHired: true }, ..];
        Data = [.. managers.Select(manager => new ManagersItemModel(manager) { CanBeHired = !isAnyHired })];
        Find.Active = ManagerHiring.IsFirstOneMissing;
    }

    private void Hire(ManagersItemModel manager)
    {
        ManagerHiring.Hire(manager.ManagerID);
        FetchMethod();
        UIMaster.ShowPopupNoPause("Manager Hired", manager.ManagerName + " has been hired!");
    }

    private void AskToFire(ManagersItemModel manager) => Shell.Question("Confirm Fire",
        $"Are you sure you want to fire {manager.ManagerName}? You will lose all their assigned tasks and campaigns. They get the {UIMaster.Dollars(ManagerPay.Owed)} you still owe them.",
        "Fire", "Cancel", () => OnFireConfirm(manager));

    private void OnFireConfirm(ManagersItemModel manager)
    {
        ManagerHiring.Fire(manager.ManagerID);
        FetchMethod();
        UIMaster.ShowPopupNoPause("Manager Fired", manager.ManagerName + " has been fired!");
    }

    private void FindFirst()
    {
        // False means that GenerateManager caught an exception and logged it. The list is read
        // again either way.
        if (!ManagerGenerator.GenerateManager(1))
            UIMaster.ShowPopupNoPause("No Manager", "Nobody is answering the phone today. Try again.");
        FetchMethod();
    }
}
