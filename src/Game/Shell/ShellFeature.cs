namespace KEL;

/// <summary>Nothing that is open or waits to open outlives its career.</summary>
internal sealed class ShellFeature : Feature
{
    public override void Join() => GameManager.OnLeaveCareer(() =>
    {
        XamlManager.MainViewModel?.LeaveCareer();
        XamlManager.SwitchToUGUI(skipAnimations: true);
        UIMaster.ForgetDeferredRefreshes();
        (UIMaster.currentMenuLevel, UIMaster.menuLink) = (1, "");
    });

    public override void ChangeUndone() => UIMaster.RequestHeaderRefresh("change undone");
}
