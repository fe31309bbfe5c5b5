/*
 * Sends bug reports through the form and reads them back through the support service, with a test
 * server as the desk. Submit and Ask start their work inside the loop and run frames until it is
 * over. The server's troubles refuse, delay or garble single requests, to show what is repeated,
 * what is stopped and what reaches the player as an error.
 */
namespace KEL.Tests;

public sealed class SupportTests : IDisposable
{
    private readonly TestServer server = new();
    private readonly TestGame game = new();

    private Support Desk => server.Get<Support>();

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void A_report_takes_the_career_along_and_a_second_try_sends_only_what_is_missing()
    {
        game.Create(1, "Ana", "Lee", "Nightjar");
        // The desk may hold reports already, so the count is taken first and only those from this
        // index on are looked at later.
        var threads = Desk.Reports.Count;
        var form = new BugReportViewModel(XamlManager.MainViewModel!);
        Submit(form);
        Assert.Equal("Please add a bug description and select an issue type.", form.ErrorMessage);
        form.IssueType = "Display";
        Submit(form);
        Assert.Equal("Please add a bug description.", form.ErrorMessage);
        form.BugDescription = "The lamps are “off”.";
        Loop.Call(() => form.UploadSaveFileCommand.Execute());
        // The save gets through and only the report is refused, so the next Submit has just the
        // report left to send.
        using (server.Fail("POST /bug-reports", 500))
        {
            Submit(form);
            Assert.Equal("Failed to submit. Please try again.", form.ErrorMessage);
        }
        Submit(form);
        Assert.Equal("", form.ErrorMessage);

        // Single covers both attempts: had the second sent the save again, there would be two.
        var save = Assert.Single(Desk.Saves);
        // The save consists of the slot's files without the "-shm" and ".bak" ones. Both sides are
        // sorted, as the order of the parts does not matter.
        Assert.Equal(Directory.GetFiles(game.Folder, "Save 1.*").Select(Path.GetFileName).Where(name => !name!.EndsWith("-shm")
            && !name.EndsWith(".bak")).Order(), save.Where(part => part.Name == "save").Select(part => part.File).Order());
        Assert.Contains("\"band_name\":\"Nightjar\",\"save_slot\":1,", save.Single(part => part.Name == "metadata").Text);
        var report = Desk.Reports[threads..].Single();
        Assert.Equal(("The lamps are “off”.", "Display", "1"),
            (report["description"]!.ToString(), report["issue_type"]!.ToString(), report["save_id"]!.ToString()));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_leaves_the_report_stops_what_is_being_sent()
    {
        var form = new BugReportViewModel(XamlManager.MainViewModel!) { IssueType = "Sound", BugDescription = "Silence." };
        using var late = server.Trouble("POST /bug-reports", TroubleKind.Late);
        Loop.Call(() => form.SubmitCommand.Execute());
        // The form may be left only once the request has reached the server; otherwise there would
        // be nothing under way to stop.
        Assert.True(Loop.RunUntil(() => late.Seen == 1));
        Assert.True(form.IsSubmitting);
        form.Dispose();
        // The reply is still held back here, so only Dispose can have ended the sending.
        Assert.True(Loop.RunUntil(() => !form.IsSubmitting, sleep: 1));
    }

    [Fact]
    public void An_old_token_is_renewed_once()
    {
        Assert.Equal(Desk.Reports.Count, Ask(() => BugReportSupportService.ListReports(limit: 50)).Answer?.Count);
        server.Accounts.ExpireTokens();
        // The expired token is refused, renewed and the question repeated without the caller
        // noticing.
        Assert.Equal(3, Ask(() => BugReportSupportService.GetReport("report about Lost progress")).Answer?.comments?.Count);
        using var refused = server.Fail("GET /bug-reports", 401);
        // Two requests are seen, the first and one repeat; then the 401 is passed on, so a lasting
        // refusal cannot loop.
        Assert.Equal((401, 2), (Ask(() => BugReportSupportService.ListReports()).Error?.Status, refused.Seen));
        using var broken = server.Trouble("GET /bug-reports/{id}", TroubleKind.Broken);
        Assert.NotNull(Ask(() => BugReportSupportService.GetReport("report about Other")).Error);
    }

    private static void Submit(BugReportViewModel form)
    {
        Loop.Call(() => form.SubmitCommand.Execute());
        Assert.True(Loop.RunUntil(() => !form.IsSubmitting, sleep: 1));
    }

    /// <summary>
    /// Exactly one side is filled, and the default tuple means that nothing has come yet. Listen
    /// catches only SupportError, so any other exception leaves the tuple empty and the assertion
    /// fails when the frames run out.
    /// </summary>
    private static (T? Answer, SupportError? Error) Ask<T>(Func<Task<T>> question) where T : class
    {
        (T? Answer, SupportError? Error) got = default;
        Loop.Call(() => _ = Listen());
        Assert.True(Loop.RunUntil(() => got != default, sleep: 1));
        return got;

        async Task Listen()
        {
            try
            {
                got.Answer = await question();
            }
            catch (SupportError error)
            {
                got.Error = error;
            }
        }
    }
}
