/*
 * Finds the tools by reflection, so a new subclass of DeveloperTool in the same assembly is listed
 * without being registered. The entries read only the type; the tool itself is created when its
 * page is opened.
 */
namespace KEL;

/// <summary>All tools for developers, a page each.</summary>
public sealed class DevToolsViewModel : ViewModelBase
{
    public DevToolsViewModel()
    {
        Tools = [.. typeof(DeveloperTool).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(DeveloperTool)))
            .OrderBy(type => type.Name).Select(type => new DevToolEntry(type))];
        OpenCommand = new DelegateCommand<DevToolEntry>(tool => Shell.Open(new DevToolViewModel(tool.Type)));
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
    }

    public IReadOnlyList<DevToolEntry> Tools { get; }
    public DelegateCommand<DevToolEntry> OpenCommand { get; }
    public DelegateCommand GoBackCommand { get; }
}

/// <summary>
/// Takes its command names from DevToolViewModel, so they match the tool's page.
/// </summary>
public sealed record DevToolEntry(Type Type)
{
    public string Name { get; } = XamlViewMenu.InWords(Type.Name);
    public string Detail { get; } = string.Join(", ", DevToolViewModel.CommandsOf(Type).Select(DevToolViewModel.NameOf));
}
