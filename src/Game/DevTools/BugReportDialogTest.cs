/*
 * Shows the bug report dialog through XamlManager, on command or when Frame finds TestKey pressed,
 * which is "B" unless set otherwise.
 */
namespace KEL;

/// <summary>Opens the bug report, also by its key.</summary>
public sealed class BugReportDialogTest : DeveloperTool
{
    public string TestKey { get; set; } = "B";

    public void OpenBugReportDialog()
    {
        Log.Info("[BugReportDialogTest] Opening Bug Report dialog...");
        XamlManager.ShowBugReportDialog();
    }

    protected override void Frame()
    {
        if (Machine.Device.KeyPressed(TestKey))
            OpenBugReportDialog();
    }
}
