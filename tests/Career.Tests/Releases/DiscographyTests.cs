/*
 * Drives the desktop client headlessly through the life of a record, from planned to charted, and
 * through the ways to give it a cover: chosen, uploaded or painted. A test gets its player from
 * Player.AtHome, writes records through Given, lets HearOut or PlayWeeks bring the game on, and
 * then presses visible labels, so the order of presses is the path through the pages. Asserts look
 * at the text shown, the database or files. Pages, database and career are reached through static
 * members, and the painting test also changes static web settings, which its nested handler clears
 * when disposed.
 */
using Avalonia.Headless.XUnit;
using Avalonia.Input;
using Avalonia.Media;
using Avalonia.VisualTree;
using KEL.Engine;

namespace KEL.Desktop.Tests;

/// <summary>A player releases records, sells them, and looks how they do.</summary>
public class DiscographyTests
{
    /// <summary>
    /// Seven titles; the album puts Paper Lanterns in front and so gets eight tracks. Window Seat
    /// is here as well as on a later single, which the search for "window" relies on.
    /// </summary>
    private static readonly string[] album =
    [
        "Window Seat", "Soft Alarm", "Northbound", "Half a Map", "Postcard Weather", "Small Hours", "Every Second Sunday"
    ];

    /// <summary>
    /// Walks one career through four records and looks at their pages before release, after one
    /// played week and after five.
    /// </summary>
    [AvaloniaFact]
    public void Every_record_tells_how_it_does()
    {
        using var player = Player.AtHome();

        player.Press("Profile");
        Assert.False(player.Sees("Releases"));  // its door comes with the first record
        // The profile has no button for it yet, so the page is opened on the engine's loop, and
        // WaitFor bridges the time until it is drawn.
        KEL.Engine.Loop.Call(UIMaster.ShowReleasesModal);
        player.WaitFor(() => player.Sees("No records yet"), "the empty discography");
        player.Rest();
        player.Save("releases-empty");
        player.Press("Back");

        Given.Fame(70);
        // The rising numbers bring the records out one after another: the album is still looked at
        // as scheduled, and after one played week Paper Lanterns is out but has no figures.
        // Singles get an empty title and are found later under their song's name.
        Given.Plan("Single", "", 1, "Paper Lanterns");
        Given.Plan("Single", "", 2, "Cold Coffee Summer");
        Given.Plan("Album", "Nothing Is Far", 3, ["Paper Lanterns", .. album]);
        Given.Plan("Single", "", 5, "Window Seat");
        player.HearOut();
        player.Press("Home");
        player.Press("Profile");
        player.Press("Releases");
        player.Press("Nothing Is Far");
        player.Rest();
        player.Save("release-scheduled");
        // The shop beside the page leaves no gap in a window that is made narrow.
        player.Resize(1280, 800);
        player.Resize(375, 812);
        // The tree is walked in order, so Last takes the page found last among the visible ones.
        // The wide size has to come first, because it is the way back from 1280 to 375 that could
        // leave space above the page; it must return to 0.
        Assert.Equal(0, player.Window.GetVisualDescendants().OfType<Page>().Last(page => page.IsEffectivelyVisible).Above);
        player.Press("Back");
        player.Press("Back");
        player.PlayWeeks(1);

        player.Press("Profile");
        player.Press("Releases");
        player.Press("Paper Lanterns");
        player.Press("Charts");
        // The window is this tall for two pictures only and goes back to 812 before the walk goes
        // on.
        player.Resize(375, 1400);
        player.Save("release-new-charts");
        Assert.True(player.Sees("Figures come in after the first full week."));
        player.Press("Details");
        player.Save("release-new-details");
        player.Resize(375, 812);
        player.Press("Back");
        player.Press("Back");
        player.Press("Digital store");
        player.Rest();
        player.Save("store-signup");
        player.Press("Join now");
        player.Save("store-home-early");
        player.Press("Back");
        player.PlayWeeks(4);

        player.Press("Profile");
        player.Press("Releases");
        player.Rest();
        player.Save("releases");
        player.Press("List");
        player.Save("releases-list");
        player.Press("Search");
        // The query is set on the field itself instead of being typed, so Rest has to give the
        // list time to follow.
        Releasesv2.instance!.SearchInputField.Text = "window";
        player.Rest();
        player.Save("releases-search");
        player.Press("Sort");
        player.Press("Most sales");
        // The query must still hold after sorting and after the change to covers. Nothing Is Far
        // has no "window" in its title, yet it stays because its track Window Seat matches.
        Assert.False(player.Sees("Cold Coffee Summer"));
        player.Press("Covers");
        Assert.True(player.Sees("Nothing Is Far"));
        player.Press("Search");
        player.Press("Sort");
        player.Save("releases-sort");
        player.Press("Oldest");
        player.Press("Nothing Is Far");
        player.Rest();
        player.Save("release-album");
        var figures = Scene.First<ReleaseInfov2>()!.Figures;
        // Compares the page object's figures with the text read beside the two labels, as a pair,
        // so a failure shows both values.
        Assert.Equal((figures.Streams, figures.Sales), (player.Reads("Streams"), player.Reads("Sales")));
        // Has to end on the album's page again, since the next press is a button there.
        SharePictures(player);
        player.Press("Week by week");
        player.Save("release-weeks");
        player.Press("Larger");
        player.Save("release-weeks-large");
        player.Press("Back");
        player.Press("Streams");
        player.Press("USA");
        player.Save("release-weeks-streams");
        player.Press("All weeks");
        player.Save("release-weeks-table");
        player.Press("Back");
        player.Press("Back");
        player.Press("Tracks");
        player.Save("release-album-tracks");
        // The title is read from the list, so the test doesn't depend on which track stands first.
        player.Press(ReleaseInfov2.instance!.SongsList.Data[0].Title);
        Assert.True(player.Sees("Appears on"));
        player.Save("release-album-song");
        player.Press("Back");
        player.Press("Streams and deals by platform");
        player.Rest();
        player.Save("streaming-release");
        player.Press("Ruveveriv");
        player.Rest();
        player.Save("ruveveriv");
        player.Press("Profile");
        player.Save("ruveveriv-profile");
        player.Press("Back");
        player.Press("Back");
        player.Press("Details");
        player.Save("release-album-details");
        player.Press("Price and reviews");
        player.Rest();
        player.Save("store-release");
        player.Press("Reviews");
        player.Save("store-reviews");
        player.Press("Change price");
        player.Save("store-price");
        player.Press("Cancel");
        player.Press("Back");
        player.Press("Charts");
        player.Rest();
        player.Save("store-charts");
        // Goes straight to the charts by navigation instead of pressing back through the store.
        XamlManager.NavigateToZeroRiziCharts();
        player.Press("Your chart history");
        player.Save("chart-history");
        Assert.True(player.Sees("Cold Coffee Summer"));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Opens the story, the recap of last week and the share card in turn and takes a picture from
    /// each. It expects the album's page to be open at 375 by 812 and leaves the same page and size
    /// behind.
    /// </summary>
    private static void SharePictures(Player player)
    {
        player.Press("Watch its story");
        player.Rest();
        player.Save("release-story");
        player.Press("Next");
        player.Rest();
        player.Save("release-story-chart");
        // Photograph returns where the picture went; only the start is compared, as the test
        // doesn't fix what follows the last underscore.
        Assert.StartsWith("Backline/Results_Nothing Is Far_", player.Photograph("Share"));
        player.Strike(Key.Escape);
        player.Press("Share last week's streams");
        player.Save("recap-album");
        Assert.StartsWith("Backline/StreamRecap_Nothing Is Far_", player.Photograph("Save picture"));
        player.Press("Back");
        XamlManager.NavigateToShareCard();
        player.Rest();
        player.Save("share-card");
        player.Resize(1280, 800);
        player.Save("share-card-wide");
        player.Resize(375, 812);
        Assert.StartsWith("Backline/ShareCard_Mara Quill_", player.Photograph("Save picture"));
        player.Press("Back");
    }

    /// <summary>A picture of the player's is the cover wherever the record is seen, in the next career no more.</summary>
    [AvaloniaFact]
    public void An_own_cover_takes_the_place_of_the_drawn_one()
    {
        using var player = Player.AtHome();
        Given.Plan("Single", "", 2, "Paper Lanterns");
        player.HearOut();
        player.Press("Profile");
        player.Press("Releases");
        player.Press("Paper Lanterns");
        var photo = new Picture(300, 200);
        // With all bytes at 255 the picture is plain opaque white, the colour the covers are
        // compared with below.
        Array.Fill(photo.Pixels, (byte)255);
        player.Pick("Choose a cover", photo);
        player.Rest();
        player.Save("release-own-cover");
        player.Press("Back");
        player.Rest();
        // Looks at the page behind the record, after going back. Hidden covers and those of other
        // titles are left out.
        var covers = player.Window.GetVisualDescendants().OfType<CoverView>()
            .Where(cover => cover.IsEffectivelyVisible && cover.Title == "Paper Lanterns").ToList();
        // TrueForAll is true for an empty list, so without this check the next wait would pass
        // with no cover on the screen.
        Assert.NotEmpty(covers);
        // The views were collected once and are asked again until their ground has turned white.
        // The cast expects a solid brush and throws on another kind.
        player.WaitFor(() => covers.TrueForAll(cover => ((ISolidColorBrush)cover.Ground!).Color == Colors.White), "the player's own picture on every cover");
        // Picking a picture fills the hash but must leave the record marked as not uploaded.
        Assert.Equal(1, Db.ExecuteScalar<int>("SELECT COUNT(*) FROM Discs WHERE Title = 'Paper Lanterns' AND last_cover_hash <> '' AND cover_uploaded = 0"));

        GameManager.ReturnToMainMenu();
        // Title, artist and format are the same as before, so what makes the difference is that
        // the career has been left.
        Assert.Null(OwnCovers.Find("Paper Lanterns", "Mara Quill", "Single"));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Goes from a refused upload to an accepted one, then takes the cover away again. The state on
    /// the page, the number of files on the server and the file on disk are checked on the way.
    /// </summary>
    [AvaloniaFact]
    public void An_own_cover_is_shown_to_others_once_the_player_has_an_account()
    {
        // Declared before the player, so it is disposed after it and still there while the player
        // closes.
        using var server = new TestServer();
        using var player = Player.AtHome();
        Given.Plan("Single", "", 2, "Paper Lanterns");
        player.HearOut();
        player.Press("Profile");
        player.Press("Releases");
        player.Press("Paper Lanterns");
        // Without a picture of the player's own there is nothing to upload, so the button must be
        // missing.
        Assert.False(player.Sees("Upload its cover"));
        player.Pick("Choose a cover", new Picture(300, 200));
        player.WaitFor(() => player.Sees("Cover not uploaded"), "the cover's state");
        player.Press("Upload its cover");
        player.WaitFor(() => player.Sees("You need to be logged in to upload cover art."), "the refusal");
        player.Press("OK");
        // The returned task is dropped, so the next line has to wait for the account itself. Being
        // logged in isn't enough there: IsAnonymous has to be false too.
        KEL.Engine.Loop.Call(() => _ = CloudAuthManager.Instance.RegisterUser("mara@home.test", "secret-1"));
        player.WaitFor(() => CloudAuthManager.Instance is { IsLoggedIn: true, IsAnonymous: false }, "the account");
        player.Save("release-cover-upload");
        player.Press("Upload its cover");
        player.WaitFor(() => player.Sees("Cover art uploaded successfully."), "the upload");
        player.Press("OK");
        Assert.True(player.Sees("Cover uploaded") && !player.Sees("Upload its cover"));
        player.Save("release-cover-uploaded");
        // The cover of a record that was open before comes while this one is.
        KEL.Engine.Loop.Call(ReleaseInfov2.instance!.OnCoverImageChanged);
        player.Rest();
        Assert.True(player.Sees("Cover uploaded"));
        // The late cover message must not send the picture a second time, so there is still one
        // file.
        Assert.Single(server.Store.Files);

        // The service keeps a picture of the song, too. It doesn't come back.
        var (record, studio) = (ReleaseInfov2.instance!.CoverImage_Main.Disc.DiscID, server.Get<Studio>());
        // songsdiscs links records to songs; this single has one song, so one value is enough.
        var song = Db.ExecuteScalar<int>("SELECT SongID FROM songsdiscs WHERE DiscID = ?", record);
        (studio[song].Cover, studio[song].CoverRevision) = (Pictures.EncodePng(new Picture(64, 64)), 1);
        player.Press("Use the drawn cover");
        player.Press("Yes");
        player.Press("Back");
        // Opening the record anew gives the page the chance to fetch the song's picture, which has
        // revision 1 by now.
        player.Press("Paper Lanterns");
        player.Rest();
        // Both halves have to be false: a file left on disk, or a button to remove the cover,
        // would mean that a picture came back.
        Assert.False(File.Exists(GridUtil.GetDiscCoverPath(record)) || player.IsOffered("Use the drawn cover"));
        Assert.Empty(player.Errors);
    }

    /// <summary>The service is asked until it has painted; what it sent is the cover then.</summary>
    [AvaloniaFact]
    public void A_cover_is_painted_from_words()
    {
        using var player = Player.AtHome();
        Given.Plan("Single", "", 2, "Paper Lanterns");
        player.HearOut();
        // Made after the player and thus disposed before it, which clears the static address and
        // handler first.
        using var service = new PaintingService();
        player.Press("Profile");
        player.Press("Releases");
        player.Press("Paper Lanterns");
        player.Press("Have a cover painted");
        player.Press("From the release");
        player.Save("cover-art");
        player.Press("Paint");
        player.WaitFor(() => player.IsOffered("Use as cover"), "the picture");
        player.Rest();
        player.Save("cover-art-result");
        player.Press("Use as cover");
        // The stored file must equal the sent bytes exactly, so the picture can't have been
        // encoded again on the way.
        Assert.Equal(service.Picture, File.ReadAllBytes(OwnCovers.Find("Paper Lanterns", GameManager.bandName, "Single")!));
        Assert.Contains("Promotional Photo for Pop Single Paper Lanterns by artist called Mara Quill", service.Order);
        // Three questions, two answered with processing and the third with succeeded, must count
        // as one painting in the statistics.
        Assert.Equal((3, 1), (service.Questions, AchievementManager.playerStats.ImagineCount));
        Assert.Empty(player.Errors);
    }

    /// <summary>
    /// Answers the client's web calls within the process: it remembers the order, counts the
    /// questions and serves one picture. Because it hangs on static settings, only one can be in
    /// use at a time.
    /// </summary>
    private sealed class PaintingService : HttpMessageHandler
    {
        private const string Address = "https://backline.test";

        /// <summary>
        /// Creating the object is enough to redirect the calls, since both statics are set here.
        /// </summary>
        public PaintingService() => (CoverArtAIReplicate.Address, WebCall.Handler) = (Address, this);

        /// <summary>
        /// Encoded once when the object is made, so the test compares with the same bytes that were
        /// sent.
        /// </summary>
        public byte[] Picture { get; } = Pictures.EncodePng(Painters.Paint("Merch/Poster")!);
        public string Order { get; private set; } = "";
        public int Questions { get; private set; }

        /// <summary>
        /// Chooses the answer by path. An order gets the id 7. A question raises the count before
        /// it is compared, so 1 and 2 give processing, while 3 gives succeeded with a link to
        /// /7.png. That path matches neither of the named ones and gets the picture's bytes.
        /// </summary>
        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
        {
            // A request without a body leaves the stored order alone, so it survives the questions
            // that follow.
            if (request.Content is not null)
                Order = await request.Content.ReadAsStringAsync(stop);
            return new HttpResponseMessage
            {
                Content = request.RequestUri!.AbsolutePath switch
                {
                    "/v1/predictions" => new StringContent("""{"id":"7","status":"starting"}"""),
                    "/v1/predictions/7" => new StringContent(++Questions < 3 ? """{"id":"7","status":"processing"}"""
                        : $$"""{"id":"7","status":"succeeded","output":["{{Address}}/7.png"]}"""),
                    _ => new ByteArrayContent(Picture)
                }
            };
        }

        /// <summary>
        /// Clears both settings, so that later calls don't end up at a disposed handler.
        /// </summary>
        protected override void Dispose(bool disposing)
        {
            (CoverArtAIReplicate.Address, WebCall.Handler) = ("", null);
            base.Dispose(disposing);
        }
    }
}
