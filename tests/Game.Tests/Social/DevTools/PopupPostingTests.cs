/*
 * Checks composing, promoting and profile editing in the popups against the same database and
 * static settings that the feed uses. Each test builds the popups it needs and works them through
 * their fields and handlers. The composer, the record list and the feed views are separate
 * objects, so a choice or a post made in one must turn up in another. The constructor also picks a
 * rival act for the tests that tag somebody.
 */
namespace KEL.Tests;

/// <summary>The popups' composers, lists and editors: what they do is what the newer screens do.</summary>
public sealed class PopupPostingTests : IDisposable
{
    private readonly TestCareer career = new(withRivals: true);
    private readonly string act;

    public PopupPostingTests()
    {
        (Attributes.gameID, Attributes.vedizaUsername, Attributes.vedizaDisplayName) = ("this-career", "@TheOHaras", TestCareer.Band);
        // The name must contain a space because a test types only its first word, and the act must
        // have no relationship yet so that the later range starts from nothing. Sorting makes the
        // choice repeatable.
        act = TestCareer.Read<string>(
            "SELECT name FROM bands WHERE name LIKE '% %' AND rowid NOT IN (SELECT bandRowid FROM relationships) ORDER BY name LIMIT 1");
    }

    public void Dispose() => career.Dispose();

    [Fact]
    public void A_post_is_kept_at_once_and_a_fan_answers()
    {
        var feed = new SceneObject().Add<VedizaMessages>();
        feed.YourVediza();
        var composer = new SceneObject().Add<VedizaPost>();
        composer.PostCategory.Selected = 1;
        composer.InputField.Text = "hello";
        Assert.True(composer.TagInfo.Active);
        // This category needs a tagged act; without one the hint stays up and nothing is posted.
        composer.NewVedizaPost();
        Assert.Empty(feed.VedizaFeedList.Data);

        // Typing @ and the first word is enough for the list to offer the full name.
        composer.InputField.Text = "hello @" + act.Split(' ')[0];
        Assert.Contains("@" + act, composer.combobox.Options);
        composer.combobox.Choose.Execute("@" + act);
        Assert.Equal(act, composer.ArtistTag.Act?.Name);
        composer.NewVedizaPost();
        Assert.InRange(PlayerActions.getRelationship(act), 8, 16);
        // Choosing completes the mention and adds a space after it, which is why the post ends in
        // one.
        Assert.Equal($"hello @{act} ", Assert.Single(feed.VedizaFeedList.Data).vedizaMessage);

        feed.VedizaFeedList.Rows[0].Menu!.Execute();
        // On the player's own post just the first three menu entries are offered.
        Assert.Equal([true, true, true, false, false, false], feed.tContextMenu.Children.Select(entry => entry.Active));
        feed.VedizaFeed();
        // The fan's answer goes to the general feed and opens with the player's handle.
        Assert.StartsWith("@TheOHaras ", Assert.Single(feed.VedizaFeedList.Data).vedizaMessage);
    }

    [Fact]
    public void A_record_is_chosen_from_the_list_and_promoted()
    {
        Db.Execute("INSERT INTO Discs (Artist, Player, Title, DiscFormat, Released, Genre, yearRelease) VALUES (?1, 1, 'Night Drive', 'Album', 1, 'Pop', 1), (?1, 1, 'First', 'Album', 1, 'Pop', 1)", TestCareer.Band);
        // What only streams can be promoted later.
        Assert.Equal(PostEffects.Promotion.NotSold, PostEffects.Promote(Db.ExecuteScalar<int>("SELECT DiscID FROM Discs WHERE Title = 'Night Drive'"), out _));
        DatabaseSetting.Write("hasDigitalSalesUnlocked", "1");
        var view = new SceneObject().Add<VedizaView>();
        view.ShowPost();
        var composer = view.NewPost;
        composer.PostCategory.Selected = 3;
        composer.InputField.Text = "Out now!";
        // No record is chosen yet, so this must not post; the single post counted at the end
        // proves it.
        composer.PostVediza();
        composer.SelectRecordButton();
        var list = new SceneObject().Add<SongSelectionPopup>();
        // Marking the row is not enough: the composer learns of the record when the choice is
        // confirmed.
        list.tSongListView.Items.Single(record => record.Song == "Night Drive").ItemSelected = true;
        list.OnClickConfirm();
        Assert.Equal("Night Drive", composer.SelectedRecord.Text);
        composer.PostVediza();
        // Posting takes some frames, after which the view has moved to the profile by itself.
        Assert.True(Loop.RunUntil(() => view.CurrentView == VedizaView.ProfilePage && view.VedizaProfileList.Data.Count == 1));
        Assert.Equal("Night Drive", TestCareer.Read<string>("SELECT Title FROM Discs WHERE VedizaPromo = 1"));
        Assert.Equal(("", false), (composer.InputField.Text, UIMaster.isVedizaPromoActive));
    }

    [Fact]
    public void An_age_has_one_unit_or_two()
    {
        // Minutes follow hours, but larger units stand alone: 61 gives 1h 1m, while 10079, a
        // minute short of a week, gives 6d. A month is 28 days (40320 minutes) and a year 52 weeks
        // (524160).
        foreach (var (minutes, text) in new[] { (0, "1s"), (59, "59m"), (60, "1h"), (61, "1h 1m"), (1439, "23h 59m"), (1440, "1d"), (10079, "6d"), (10080, "1w"), (40320, "1mo"), (524160, "1y") })
            Assert.Equal(text, VedizaAdapterv2.FormatTimePassed(minutes));
    }

    [Fact]
    public void A_profile_is_saved_whole_or_not_at_all()
    {
        var view = new SceneObject().Add<VedizaView>();
        view.ShowEditProfile();
        var editor = view.ProfileEditor;
        (editor.Name.Text, editor.Username.Text, editor.Website.Text) = ("Ana", " ", "ana.test");
        // The blank username stops the whole save, so the valid name is not taken over either.
        editor.SaveProfile();
        Assert.Equal((TestCareer.Band, VedizaView.EditProfilePage), (Attributes.vedizaDisplayName, view.CurrentView));
        editor.Username.Text = "a@na";
        editor.SaveProfile();
        Assert.Equal(("Ana", "@ana", "ana.test", VedizaView.ProfilePage),
            (Attributes.vedizaDisplayName, Attributes.vedizaUsername, Attributes.vedizaWebsite, view.CurrentView));
    }
}
