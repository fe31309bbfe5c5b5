/*
 * Checks the feed popup and the paged view around it by calling their handlers directly on fresh
 * scene objects. The constructor sets the static account attributes that both read, and the career
 * supplies the database behind Feed. Results are checked in the texts and pages shown as well as
 * in what Feed returns.
 */
namespace KEL.Tests;

public sealed class FeedPopupTests : IDisposable
{
    private readonly TestCareer career = new();

    public FeedPopupTests() => (Attributes.gameID, Attributes.vedizaUsername, Attributes.vedizaDisplayName) = ("this-career", "@TheOHaras", "The O'Haras");

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_bio_is_made_up_from_the_latest_record()
    {
        Attributes.vedizaBio = "";
        Assert.Equal("", new SceneObject().Add<VedizaMessages>().VedizaBio.Text);
        // The title Night Drive turns into the tag #NightDrive. The bio is only made up for
        // display, as the stored one is still empty afterwards.
        TestCareer.Save.Execute("INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released) VALUES (?, 1, 'Night Drive', 'Single', 1)", TestCareer.Band);
        Assert.Contains("#NightDrive", new SceneObject().Add<VedizaMessages>().VedizaBio.Text, StringComparison.OrdinalIgnoreCase);
        Assert.Equal("", Attributes.vedizaBio);
    }

    [Fact]
    public void The_menu_works_on_the_post_it_was_opened_for()
    {
        var feed = new SceneObject().Add<VedizaMessages>();
        var (first, second) = (Feed.Add(new() { vedizaUser = "@a", vedizaMessage = "a" }), Feed.Add(new() { vedizaUser = "@b", vedizaMessage = "b" }));
        // The menu finds its post through this id, held as text. It stays set after Repost, so
        // ReportPost below works on the same post.
        feed.SelectedPost = $"{first}";
        feed.Repost();
        Assert.Equal((VedizaMessages.YourVedizaTab, 0), (UIMaster.VedizaView, feed.Tabs.Selected));
        feed.ReportPost();
        feed.SelectedPost = $"{second}";
        feed.BlockUser();
        // Blocking the author of the second post hides it from the feed, leaving only a.
        Assert.Equal("a", Assert.Single(Feed.Read(isPlayers: false)).vedizaMessage);
        Assert.True(Assert.Single(Feed.Read(isPlayers: true)).isReported);
        // With no post selected, DeletePost must do nothing; the second post is hidden by the
        // block but can still be found by its id.
        feed.SelectedPost = "";
        feed.DeletePost();
        Assert.NotNull(Feed.Find(second));
    }

    [Fact]
    public void The_pages_lead_back_to_where_they_were_opened()
    {
        (Attributes.vedizaWebsite, Attributes.vedizaLocation) = ("", "");
        var view = new SceneObject().Add<VedizaView>();
        // An empty website is filled from the display name: The O'Haras in lower case, without the
        // space and with .com added.
        Assert.Equal((VedizaView.FeedPage, "Joined January 2024", "theo'haras.com"), (view.CurrentView, view.Joined.Text, view.Link.Text));
        view.ShowProfile();
        // The comments are opened from the profile, so GoBack below has to return there and not to
        // the feed, bringing the navigation bar back too.
        view.ShowVedizaComments("7", new() { vedizaId = "7", DisplayName = "ChatBotX", Comments = 1 }, changeViewBefore: true);
        Assert.Equal((false, false, "7"), (view.Navbar.Active, view.Replies.mainCommentBadge.Active, view.Replies.ReplyToVedizaId));
        view.Replies.CloseButton();
        Assert.Equal((VedizaView.CommentsPage, "2"), (view.CurrentView, view.Replies.mainCommentComments.Text));
        view.Replies.GoBack();
        Assert.Equal((VedizaView.ProfilePage, true), (view.CurrentView, view.Navbar.Active));

        view.ShowPost();
        view.VedizaInputField.Text = "good morning";
        view.Post();
        Assert.Equal((VedizaView.ProfilePage, "good morning"), (view.CurrentView, Feed.Read(isPlayers: true)[0].vedizaMessage));
    }
}
