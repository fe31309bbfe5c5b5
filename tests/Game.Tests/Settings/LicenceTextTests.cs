/*
 * Checks how LicenceText.ParagraphsOf turns hard-wrapped licence text into paragraphs, dropping
 * rulers, lone dots and comment marks.
 */
namespace KEL.Tests;

public class LicenceTextTests
{
    [Fact]
    public void Lines_that_were_broken_because_they_were_full_run_on()
    {
        const string Text = """
            Copyright: 2016 Somebody with a name that fills the whole line of it
            License: Free
             -----------------------------------------------------------
             .
             PREAMBLE
             The fonts may be used, studied, modified and redistributed
             freely, as long as they are not sold by themselves.
            ################################
            // Permission is granted.

            """;
        Assert.Equal(
        [
            "Copyright: 2016 Somebody with a name that fills the whole line of it\nLicense: Free",
            "PREAMBLE\nThe fonts may be used, studied, modified and redistributed freely, as long as they are not sold by themselves.",
            "Permission is granted.",
        ], LicenceText.ParagraphsOf(Text));
    }
}
