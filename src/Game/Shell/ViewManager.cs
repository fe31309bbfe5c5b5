namespace KEL;

/// <summary>Shows a view model as the root view model's active dialog, or closes it.</summary>
public class ViewManager
{
    public static ViewManager instance => field ??= new ViewManager();

    public void ShowView(ViewModelBase viewModel)
    {
        if (XamlManager.MainViewModel is not null) Shell.Open(viewModel);
        else Log.Error("[ViewManager] Cannot show view - MainViewModel not available");
    }

    public void CloseTopView()
    {
        if (XamlManager.MainViewModel is null) Log.Error("[ViewManager] Cannot close view - MainViewModel not available");
        else if (XamlManager.MainViewModel.ActiveDialog is { } top) Shell.Leave(top);
    }
}
