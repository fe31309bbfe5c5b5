namespace KEL;

/// <summary>A message with a button that closes it.</summary>
[PopupTemplate("Popup(NoPause)")]
[PopupTemplate("ReviewHelp")]
[PopupTemplate("SongsHelp")]
[PopupTemplate("ContractHelp")]
[PopupTemplate("GoalsHelp")]
[PopupTemplate("InterestHelp")]
[PopupTemplate("TrendingThemesHelp")]
public class MessagePopup : SceneComponent
{
    public UiText Title { get; private set; } = null!;
    public UiText Message { get; private set; } = null!;

    /// <summary>The one that agrees.</summary>
    public UiButton Yes { get; private set; } = null!;

    protected override void Created()
    {
        Title = new UiText("Title", Object);
        Message = new UiText("Message", Object);
        Yes = AddButton("Yes", "OK");
    }

    /// <summary>What the opener adds to the button happens after the popup has begun to close.</summary>
    protected UiButton AddButton(string name, string caption)
    {
        var button = new UiButton(name, Object) { Text = caption };
        button.Clicked.Add(Close);
        return button;
    }

    private void Close() => Shell.Leave(this);
}

/// <summary>A message that stops the days of a running turn.</summary>
[PopupTemplate("Popup")]
[PopupTemplate("QueuedPopup", "Queued Popup")]
public sealed class PausingPopup : MessagePopup
{
    private bool hasPaused;

    protected override void Created()
    {
        base.Created();
        hasPaused = FrameClock.Scale > 0;
        if (hasPaused)
            UIMaster.PauseGame();
    }

    protected override void Destroyed()
    {
        if (hasPaused)
            UIMaster.ResumeGame();
    }
}

/// <summary>A question with two answers, which <see cref="Shell.Question"/> asks. Several may be alive, as they wait for each other.</summary>
[PopupTemplate("PopupTwoButtonsHome", "Popup Two Buttons Home")]
public class QuestionPopup : MessagePopup
{
    public UiButton No { get; private set; } = null!;

    /// <summary>A yes gives something up for good: its button warns, and "No" is the answer that lies near.</summary>
    public bool IsLoss { get; internal set; }

    /// <summary>It comes up by itself: neither Enter nor Escape, meant for something else, answers it.</summary>
    public bool IsUnasked { get; internal set; }

    /// <summary>A yes binds the player, as one about money does anyway.</summary>
    public bool IsPromise { get => field || Message.Text.NamesMoney() || Yes.Text.NamesMoney(); internal set; }

    /// <summary>Enter alone says yes.</summary>
    public bool IsYesNear => !IsLoss && !IsUnasked && !IsPromise;

    protected override void Created()
    {
        base.Created();
        Yes.Text = "Yes";
        No = AddButton("No", "No");
    }
}
