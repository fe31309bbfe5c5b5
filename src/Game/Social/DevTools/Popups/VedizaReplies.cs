/*
 * Shows one post in full and sends the player's answer to it. OnOpenCalled takes the item,
 * remembers it in Shown and fills the elements; GoBack returns to the page that VedizaView
 * remembers. An answer runs from PostReply through Send, which catches failures, to Reply, which
 * checks the player's data and posts it. After a success CloseButton raises the comment count and
 * has the same post shown again. ReplyToVedizaId is set from outside and must name the post before
 * an answer is sent.
 */
using System.Collections;
using System.Text.Json.Nodes;

namespace KEL;

/// <summary>A post above what others say to it, and the player's answer.</summary>
public sealed class VedizaReplies : SceneComponent
{
    /// <summary>
    /// Pictures by file path, filled by LoadImage and emptied when the component is destroyed.
    /// </summary>
    private readonly Dictionary<string, Picture> imagePool = [];

    public static VedizaReplies? instance { get => field.OrNone(); private set; }

    public string? ReplyToVedizaId { get; set; }
    public VedizaItemModelv2? Shown { get; private set; }
    public UiInput InputField { get; private set; } = null!;
    public UiButton SendReply { get; private set; } = null!;
    public UiText mainCommentMessage { get; private set; } = null!;
    public UiText mainCommentUser { get; private set; } = null!;
    public UiText mainCommentDisplayName { get; private set; } = null!;
    public UiText mainCommentLikes { get; private set; } = null!;
    public UiText mainCommentShares { get; private set; } = null!;
    public UiText mainCommentComments { get; private set; } = null!;
    public UiElement mainCommentBadge { get; private set; } = null!;
    public UiImage mainCommentPostImage { get; private set; } = null!;

    /// <summary>The path of a picture that moves.</summary>
    public UiText mainCommentGifImage { get; private set; } = null!;

    /// <summary>The post is the player's own, and so is the face.</summary>
    public UiElement mainCommentProfilePhoto { get; private set; } = null!;

    public void OnOpenCalled(VedizaItemModelv2 model)
    {
        Log.Info("OnOpenCalled - VedizaReplies");
        // A draft meant for the post shown before must not end up under this one.
        InputField.Text = "";
        Shown = model;
        DisplayMainComment(model);
        VedizaView.instance?.HideNavbar();
    }

    public void DisplayMainComment(VedizaItemModelv2 model)
    {
        (mainCommentMessage.Text, mainCommentDisplayName.Text) = (TextFormatter.FormatText(model.vedizaMessage) ?? "", model.DisplayName);
        mainCommentUser.Text = $"{model.vedizaUser} {model.vedizaTime}";
        (mainCommentLikes.Text, mainCommentShares.Text) = (NumberFormatter.FormatNumber(model.Likes, 1), NumberFormatter.FormatNumber(model.Shares, 1));
        mainCommentComments.Text = NumberFormatter.FormatNumber(model.Comments, 1);
        // One of three cases applies: a moving picture hands its path to a text element, another
        // picture is loaded, and without a picture both elements are hidden. A hidden element
        // keeps its old content, so the Active flags decide what is seen.
        var isGif = model.HasImage && FeedText.IsGif(model.ImageFile);
        (mainCommentPostImage.Active, mainCommentGifImage.Active) = (model.HasImage && !isGif, isGif);
        if (isGif)
            mainCommentGifImage.Text = model.ImageFile!;
        else if (model.HasImage)
            mainCommentPostImage.Picture = LoadImage(model.ImageFile ?? "");
        mainCommentProfilePhoto.Active = model.playerPosted;
        // The same rule as for the badge in the list, so a post looks alike in both places.
        mainCommentBadge.Active = model.playerPosted ? UIMaster.VedizaVerified
            : !model.isFan && !model.DisplayName.Contains("Bot", StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>Each file is read once; one that isn't there shows the usual cover.</summary>
    public Picture? LoadImage(string path)
    {
        // A stored picture that OrNone turns down is read again and replaces the old entry. The
        // default cover isn't stored under the path, so a file that turns up later is still found.
        if (imagePool.GetValueOrDefault(path).OrNone() is { } known)
            return known;
        return File.Exists(path) && ResourceImageConverter.Convert(path, "nullonerror")?.Picture is { } picture
            ? imagePool[path] = picture : Assets.Picture("Covers/Default_Cover");
    }

    public void ClearImagePool() => imagePool.Clear();

    public void GoBack()
    {
        if (VedizaView.instance is not { } container)
            return;
        // If the remembered page is the one already in front, going back would lead nowhere, so
        // the feed is chosen instead. A remembered page that is neither feed nor profile only
        // brings the navigation bar back.
        if (container.CurrentView == container.ViewBeforePost)
            container.ViewBeforePost = VedizaView.FeedPage;
        container.ShowNavbar();
        if (container.ViewBeforePost == VedizaView.FeedPage)
            container.ShowFeed();
        else if (container.ViewBeforePost == VedizaView.ProfilePage)
            container.ShowProfile();
    }

    /// <summary>Shows the same post again, with one answer more.</summary>
    public void CloseButton()
    {
        if (Shown is null)
            return;
        // Shown is the very object given to OnOpenCalled, so a count of 4 becomes 5 in that item
        // and goes along with it to ShowVedizaComments.
        Shown.Comments++;
        VedizaView.instance?.ShowVedizaComments(Shown.vedizaId, Shown, false);
    }

    public void PostReply() => Run(Send());

    protected override void Created()
    {
        instance = this;
        UiText Text(string name) => new(name, Object);
        (mainCommentMessage, mainCommentUser, mainCommentDisplayName) =
            (Text(nameof(mainCommentMessage)), Text(nameof(mainCommentUser)), Text(nameof(mainCommentDisplayName)));
        (mainCommentLikes, mainCommentShares, mainCommentComments) =
            (Text(nameof(mainCommentLikes)), Text(nameof(mainCommentShares)), Text(nameof(mainCommentComments)));
        mainCommentBadge = new UiElement(nameof(mainCommentBadge), Object);
        mainCommentPostImage = new UiImage(nameof(mainCommentPostImage), Object);
        mainCommentGifImage = Text(nameof(mainCommentGifImage));
        mainCommentProfilePhoto = new UiElement(nameof(mainCommentProfilePhoto), Object);
        InputField = new UiInput(nameof(InputField), Object) { Placeholder = "Your reply" };
        // Goes by way of VedizaView and not straight to PostReply below.
        SendReply = Object.AddButton(nameof(SendReply), "Reply", () => VedizaView.instance?.PostReply());
        // Answers need the service, so field and button are hidden when turns are handled locally.
        SendReply.Active = InputField.Active = !VedizaTurnService.IsLocal;
    }

    protected override void Destroyed() => ClearImagePool();

    private IEnumerator Send()
    {
        // Wait.Try hands an exception from Reply, such as one from parsing the player's state, to
        // the log.
        yield return Wait.Try(Reply(), failure => Log.Error($"Exception while replying to Vediza: {failure.Message}\nStack trace: {failure.StackTrace}"));
    }

    private IEnumerator Reply()
    {
        if (InputField.Text == "")
        {
            Log.Error("Reply text is empty");
            yield break;
        }
        // Told turns a missing member, or a state that is null, into an empty text, so one
        // comparison covers both. The three members checked next are required; CareerLevelString
        // isn't among them and may be sent empty.
        var state = JsonNode.Parse(PlayerStateJsonBuilder.BuildPlayerStateJson());
        string Told(string member) => state?[member]?.ToString() ?? "";
        if (Told("gameId") == "" || Told("vedizaUsername") == "" || Told("vedizaDisplay") == "")
        {
            Log.Error("Required player state fields are missing or empty");
            yield break;
        }
        var request = new FeedRequest("POST", "player-reply", new
        {
            game_id = Told("gameId"),
            vedizaUser = Told("vedizaUsername"),
            displayName = Told("vedizaDisplay"),
            vedizaMessage = InputField.Text,
            reply_to_vediza_id = ReplyToVedizaId,
            fame = Told("CareerLevelString"),
            tone = "neutral",
            time = VedizaTurnService.TimeData.Now
        });
        yield return request.Send();
        // On a failure the method ends before the field is cleared, so the player's text is still
        // there to send again.
        if (!request.Succeeded)
        {
            Log.Error($"Error replying to Vediza: {request.Error}\nResponse: {request.Text}");
            yield break;
        }
        Log.Info("Vediza reply successful!");
        InputField.Text = "";
        // Comes only after a success, because it counts one comment more.
        CloseButton();
    }
}
