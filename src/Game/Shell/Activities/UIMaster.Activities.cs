namespace KEL;

/// <summary>The activity whose turn runs.</summary>
public partial class UIMaster
{
    /// <summary>Keeps the button whose turn runs, when the menu that made it is rebuilt.</summary>
    public static SceneObject ActiveButton => field.OrNone() ?? (field = new SceneObject("ActiveButton"));

    /// <summary>The button of the last turn has done its work. A running turn keeps its own.</summary>
    public static void ClearActiveItem()
    {
        if (GameManager.currentState == GameManager.State.Loading)
            return;
        GameManager._Item = null;
        foreach (var button in ActiveButton.Children)
            button.DestroyNow();
    }
}
