namespace KEL;

/// <summary>Keeps its object out of the running game.</summary>
public class EditorOnly : SceneComponent
{
    public bool destroyInBuild { get; set; }

    protected override void Created() => Remove();

    protected override void Enabling() => Remove();

    private void Remove()
    {
        if (destroyInBuild) Object.Destroy();
        else Object.Active = false;
    }
}
