namespace KEL;

/// <summary>Who stands behind the act's name; first on the profile.</summary>
public sealed class PersonCard : UiElement
{
    private readonly HeaderBar header;

    public PersonCard(HeaderBar header, SceneObject parent) : base(nameof(PersonCard), parent)
    {
        this.header = header;
        SaveProfilePicButton = new UiButton(nameof(SaveProfilePicButton), this) { Text = "Save picture" };
        SaveProfilePicButton.Clicked.Add(UIMaster.SaveProfilePicButton);
    }

    /// <summary>Puts the player's face into their own album.</summary>
    public UiButton SaveProfilePicButton { get; }

    public UiText FullName => header.FullNameText;
    public UiText Age => header.AgeYearsOldText;
}
