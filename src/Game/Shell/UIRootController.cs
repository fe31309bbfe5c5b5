namespace KEL;

/// <summary>Makes the root view model and gives it to the markup layer.</summary>
public class UIRootController : SceneComponent
{
    protected override void Started() => Machine.Markup.DataContext = new MainViewModel();
}
