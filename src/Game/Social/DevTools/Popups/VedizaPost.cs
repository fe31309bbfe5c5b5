namespace KEL;

/// <summary>The composer of the popup "VedizaUI". What is written there stays in the career: no service hears of it, and a fan reacts at once.</summary>
[PopupTemplate("VedizaPost", Layer = "Foreground")]
public sealed class VedizaPost : PostComposer
{
    public static VedizaPost? instance { get => field.OrNone(); private set; }

    public override void CloseButton() => Shell.Leave(this);

    public void NewVedizaPost()
    {
        if (string.IsNullOrWhiteSpace(InputField.Text))
        {
            UIMaster.ShowPopupNoPause("New Post", "Enter text to submit a new post.");
            return;
        }
        if (Write() is not { } post)
            return;
        post.Keep(isReceivedAtOnce: true);
        if (post.Kept is not { } kept)
            return;
        LocalFeed.React(post, kept.rowid);
        CloseButton();
        VedizaMessages.instance?.VedizaFeedList.vedizaUpdate();
    }

    protected override void Send() => NewVedizaPost();

    protected override void Created()
    {
        instance ??= this;
        base.Created();
    }
}
