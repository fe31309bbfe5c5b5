namespace KEL;

/// <summary>Who stands behind the act's name; first on the profile.</summary>
public sealed class PersonCard(HeaderBar header, SceneObject parent) : UiElement(nameof(PersonCard), parent)
{
    public UiText FullName => header.FullNameText;
    public UiText Age => header.AgeYearsOldText;
}
