/*
 * Asks the player a question with buttons and acts on the button pressed. The caller sets
 * tCategory and trowid and then calls Ask, which creates the buttons and lets Open fill in the
 * text of a feature request. A press goes to PlayerResponse, which closes the popup and passes the
 * label to getResponse. A feature that is accepted goes to the FeatureRequest; the other answers
 * go to Invites by trowid.
 */
namespace KEL;

/// <summary>An invitation as a plain question with up to three answers. Its text comes from the catalogue, filled for the act that asks.</summary>
[PopupTemplate("PopupInvite", Layer = "Foremost")]
public sealed class InvitePopup : SceneComponent
{
    /// <summary>
    /// These texts, here and on the next line, are compared with the category and the button
    /// labels, so they must match them letter for letter.
    /// </summary>
    private const string Feature = "Feature Request", AwardShow = "Award Show";
    private const string Accept = "Accept Offer", Decline = "Decline";

    /// <summary>
    /// Stays null unless Open has found a feature request; without it, accepting a feature does
    /// nothing.
    /// </summary>
    private FeatureRequest? request;

    public static InvitePopup? instance { get => field.OrNone(); private set; }

    public string tCategory { get; set; } = "";
    public int trowid { get; set; }

    public UiText Title { get; private set; } = null!;
    public UiText Message { get; private set; } = null!;

    /// <summary>A button for each answer; one without a text isn't there.</summary>
    public UiElement Options { get; private set; } = null!;

    public UiButton Close { get; private set; } = null!;

    public void Ask(string title, string message, params string[] options)
    {
        (Title.Text, Message.Text) = (title, message);
        // The label is both the caption and the answer that is passed on, so changing an option's
        // wording also changes which case it meets.
        foreach (var option in options.Where(option => !string.IsNullOrWhiteSpace(option)))
            Options.AddButton(option, option, () => PlayerResponse(option));
        // Comes after Message is set, because Open replaces the placeholders in that very text.
        Open();
    }

    /// <summary>A request to be on a record says who asks, for which song, and what they pay.</summary>
    public void Open()
    {
        // Other categories keep the message as it was passed in, as does a request that can't be
        // loaded.
        if (tCategory != Feature || FeatureRequest.Load(trowid) is not { } found)
            return;
        request = found;
        var act = found.Act;
        var areMany = act.members > 1;
        // More than one member makes the verbs plural and gives "their". A single act gets "his"
        // if the gender is "Male", otherwise "her".
        var text = Message.Text.WithVerbs(areMany).Replace("[Artist]", act.name)
            .Replace("[his/her/their]", areMany ? "their" : act.gender == "Male" ? "his" : "her")
            .Replace("[Genre]", $"<color={Tone.Name}>{act.genre}</color>")
            .Replace("[Popularity]", UIMaster.getColorHtml($"{found.Popularity}", found.Popularity)).Replace("[Song]", found.Song);
        // Without a fee the whole sentence about the offer is exchanged, which works only if the
        // template has it word for word.
        Message.Text = found.Fee == 0
            ? text.Replace("They're willing to offer [Amount] for the feature.", "Because you're on the same label, fees are waived.")
            : text.Replace("[Amount]", UIMaster.Dollars(found.Fee));
    }

    public void PlayerResponse(string buttonText)
    {
        Shell.Leave(this);
        // For any other category a press merely closes the popup.
        if (tCategory is not (AwardShow or Feature))
            return;
        // The answer is carried out before the menu and the home screen are shown again.
        getResponse(buttonText);
        UIMaster.showActivitiesMenu(1);
        UIMaster.HomeUI();
    }

    protected override void Created()
    {
        instance ??= this;
        Title = new UiText(nameof(Title), Object);
        Message = new UiText(nameof(Message), Object);
        Options = new UiElement(nameof(Options), Object);
        Close = Object.AddButton(nameof(Close), "", () => Shell.Leave(this));
    }

    private void getResponse(string label)
    {
        // Category and label decide together, and a pair that meets no case has no effect.
        // Declining is handled alike for both categories.
        switch (tCategory, label)
        {
            case (Feature, Accept) when request is not null:
                var (title, text) = request.Accept()
                    ? ("Success", "The collaboration was a success!  " + request.Outlook)
                    : ("Mixed Results", "The song is finished, but you two didn't get along during the collaboration process.");
                UIMaster.ShowPopupFromQueue(title, text);
                break;
            case (_, Decline): Answer(false, label); break;
            case (AwardShow, "Attend Only" or "Accept invitation" or "Perform"):
                Answer(true, label);
                UIMaster.ShowPopup("Invitation Accepted", "The award show is just a few weeks away!");
                break;
        }
    }

    private void Answer(bool accepts, string response) => Invites.Answer(trowid, accepts, response);
}
