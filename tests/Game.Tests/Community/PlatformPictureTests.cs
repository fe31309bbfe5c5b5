using System.Text;

namespace KEL.Tests;

public sealed class PlatformPictureTests : PlatformTest
{
    private const string Id = "0f8fad5b-d9cb-469f-a165-70867728950e";

    [Theory]
    [InlineData($"/zorezoruzi/tracks/{Id}/cover?revision=3", true)]
    [InlineData($"https://backline.test/zorezoruzi/artists/{Id}/images/{Id}", true)]
    [InlineData($"/music/recordings/songs/{Id}/12/cover", true)]
    [InlineData($"/zorezoruzi/virtual-personas/{Id}/avatar", true)]
    [InlineData($"https://elsewhere.test/zorezoruzi/artists/{Id}/images/{Id}", false)]
    [InlineData($"https://backline.test:8443/zorezoruzi/tracks/{Id}/cover", false)]
    [InlineData($"https://me@backline.test/zorezoruzi/tracks/{Id}/cover", false)]
    [InlineData($"http://backline.test/zorezoruzi/tracks/{Id}/cover", false)]
    [InlineData("//elsewhere.test/zorezoruzi/a/cover", false)]
    [InlineData("/zorezoruzi/../users/cover", false)]
    [InlineData("/zorezoruzi/me", false)]
    [InlineData($"/music/recordings/songs/{Id}/0/cover", false)]
    [InlineData("/zorezoruzi/artists/0f8fad5bd9cb469fa16570867728950e/images/0f8fad5bd9cb469fa16570867728950e", false)]
    [InlineData("", false)]
    public void Only_the_platforms_own_pictures_are_fetched(string address, bool isAccepted) =>
        Assert.Equal(isAccepted, ZorezOruziProfileImageScope.TryPath(address, out _));

    [Theory]
    [InlineData("""<rect fill="#aa00FF"/><text>AB</text>""", true)]
    [InlineData("""<rect fill="#aa00FF"/><text>AB</text><text>CD</text>""", false)]
    [InlineData("""<rect fill="#aa00FF"/><text>ab</text>""", false)]
    [InlineData("""<rect fill="#a0F"/><text>AB</text>""", false)]
    [InlineData("""<rect fill="#aa00FF"/><text>AB<script/></text>""", false)]
    [InlineData("""<rect fill="#aa00FF"/>""", false)]
    public void A_drawing_is_two_letters_on_a_colour_or_nothing(string inside, bool isAccepted)
    {
        var drawing = $"""<svg xmlns="http://www.w3.org/2000/svg">{inside}</svg>""";
        Assert.Equal(isAccepted ? ("AB", "#aa00FF") : null, ZorezOruziProfileImageScope.ParseVirtualAvatar(Encoding.UTF8.GetBytes(drawing)) is { } image
            ? (image.Initials, image.Background) : ((string, string)?)null);
        Assert.Null(ZorezOruziProfileImageScope.ParseVirtualAvatar(Encoding.UTF8.GetBytes("<!DOCTYPE svg [<!ENTITY a \"AB\">]>" + drawing)));
    }

    [Fact]
    public void Covers_are_kept_for_one_account_and_asked_for_before_they_are_shown_again()
    {
        var cover = Platform.Tracks[0].cover_url!;
        const string route = "/zorezoruzi/tracks/{id}/cover";
        var scope = new ZorezOruziProfileImageScope(Uid, () => true);
        var first = Load(scope, cover)!;
        Assert.Equal(256, first.Texture!.Width);
        Assert.NotNull(Load(scope, cover));
        Assert.Equal((1, 1), (Server.Received("GET " + route).Count, Server.Received("HEAD " + route).Count));

        using (Server.Fail("HEAD " + route, 404))
            Assert.Null(Load(scope, cover));
        Assert.NotNull(Load(scope, cover));
        using (Server.Fail("HEAD " + route, 405))
            Assert.NotNull(Load(scope, cover));
        Assert.Equal(3, Server.Received("GET " + route).Count);

        scope.Dispose();
        Assert.False(first.Texture.IsAlive);
        Loop.Call(() => _ = Server.Accounts.SignInAnonymously());
        using var other = new ZorezOruziProfileImageScope(Uid, () => true);
        Assert.NotNull(Load(other, cover));
        Assert.Equal(4, Server.Received("GET " + route).Count);
        Assert.Matches("^[A-P]{2}$", Load(other, People.Comments.First(comment => comment.author_kind == "virtual").author!.avatar_url!)!.Initials);
    }

    [Fact]
    public void What_is_no_picture_or_too_large_is_not_shown()
    {
        using var scope = new ZorezOruziProfileImageScope(Uid, () => true);
        var artist = People.Enroll(Uid, Id, "Nightjar");
        foreach (var file in new[] { new byte[100], new byte[6 * 1024 * 1024], Pictures.EncodePng(new Picture(2049, 1)) })
        {
            var saved = Ask<RecordingApiResult<ZorezOruziProfile>>(done => new ZorezOruziProfilesApi()
                .UploadImage(artist.artist_id!, "avatar", artist.revision, Convert.ToBase64String(file), Uid, done));
            Assert.Null(Load(scope, saved.Value!.avatar_url!));
        }
    }

    private static ZorezOruziProfileImage? Load(ZorezOruziProfileImageScope scope, string address) =>
        Ask<ZorezOruziProfileImage?[]>(done => scope.Load(address, image => done([image])))[0];
}
