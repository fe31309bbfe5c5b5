namespace KEL;

/// <summary>Opens the bug report, also by its key.</summary>
public sealed class BugReportDialogTest : DeveloperTool
{
    public string TestKey { get; set; } = "B";

    public void OpenBugReportDialog() => XamlManager.ShowBugReportDialog();

    protected override void Frame()
    {
        if (Machine.Device.KeyPressed(TestKey)) OpenBugReportDialog();
    }
}
