namespace KEL;

/// <summary>Keeps its object out of the running game.</summary>
public class EditorOnly : SceneComponent
{
    public bool destroyInBuild { get; set; }

    protected override void Enabling()
    {
        if (destroyInBuild) Object.Destroy();
        else Object.Active = false;
    }
}
