/*
 * Builds a page for any tool from its type by reflection. The constructor puts the tool on a
 * SceneObject of its own, and makes settings from its properties and commands from its methods.
 * Run carries out a command and marks the time it takes, in which Listen accepts all log lines;
 * otherwise only those with the tool's tag. Commands and changed settings end in Refresh, which
 * reads the tool again. Dispose stops listening and destroys the SceneObject.
 */
using System.Collections.ObjectModel;
using System.ComponentModel;
using System.Reflection;

namespace KEL;

/// <summary>A tool at work: its settings, its commands, and what it has told the log.</summary>
public sealed class DevToolViewModel : ViewModelBase
{
    private const int MostLines = 200;

    private readonly SceneObject place;
    private readonly Func<ImageSource?> image;
    private bool isCommandRunning;

    public DevToolViewModel(Type type)
    {
        place = new SceneObject(type.Name);
        // The type is known only at run time, so the generic Add is closed over it by reflection
        // and called on the place with a single null argument.
        var tool = (DeveloperTool)typeof(SceneObject).GetMethod(nameof(SceneObject.Add))!.MakeGenericMethod(type).Invoke(place, [null])!;
        var shown = type.GetProperties().FirstOrDefault(property => property.PropertyType == typeof(ImageSource));
        // Reads the property at each call, so a new picture is found without being stored here; a
        // tool without such a property gives null.
        image = () => (ImageSource?)shown?.GetValue(tool);
        Title = XamlViewMenu.InWords(type.Name);
        // DeclaredOnly leaves out what the tool inherits, so only its own properties become
        // settings.
        Settings = [.. type.GetProperties(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
            .Where(DevToolSetting.CanShow).Select(property => new DevToolSetting(tool, property, Refresh))];
        Commands = [.. CommandsOf(type)
            .Select(command => new DevToolCommand(NameOf(command), new DelegateCommand(() => Run(() => command.Invoke(tool, null)))))];
        GoBackCommand = new DelegateCommand(() => Shell.Leave(this));
        tool.ImageChanged += () => OnPropertyChanged(nameof(Image));
        // Must be undone in Dispose, or the log would keep a closed page alive and go on sending
        // it lines.
        Log.Written += Listen;
    }

    public string Title { get; }
    public IReadOnlyList<DevToolSetting> Settings { get; }
    public IReadOnlyList<DevToolCommand> Commands { get; }

    /// <summary>What the tool has to show, if anything.</summary>
    public ImageSource? Image => image();

    /// <summary>The latest first.</summary>
    public ObservableCollection<string> Lines { get; } = [];

    public DelegateCommand GoBackCommand { get; }

    internal static IEnumerable<MethodInfo> CommandsOf(Type tool) => tool.GetMethods(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        .Where(method => !method.IsSpecialName && method.ReturnType == typeof(void) && method.GetParameters().Length == 0);

    /// <summary>One that says more than its name has a <see cref="DisplayNameAttribute"/>.</summary>
    internal static string NameOf(MethodInfo command) => command.GetCustomAttribute<DisplayNameAttribute>()?.DisplayName ?? XamlViewMenu.InWords(command.Name);

    protected override void Dispose(bool disposing)
    {
        Log.Written -= Listen;
        place.Destroy();
        base.Dispose(disposing);
    }

    private void Run(Action command)
    {
        isCommandRunning = true;
        try
        {
            command();
        }
        catch (TargetInvocationException e)
        {
            // Invoke wraps what the command threw, so the inner exception is the one worth
            // logging.
            Log.Fault($"[{place.Name}]", e.InnerException ?? e);
        }
        finally
        {
            // Reset even after a failure, or lines from the whole game would go on filling the
            // list.
            isCommandRunning = false;
            Refresh();
        }
    }

    private void Refresh()
    {
        foreach (var setting in Settings)
            setting.Refresh();
        OnPropertyChanged(nameof(Image));
    }

    /// <summary>What a command says at once, and what the tool says later.</summary>
    private void Listen(LogLevel level, string line)
    {
        if (!isCommandRunning && !line.StartsWith($"[{place.Name}]", StringComparison.Ordinal))
            return;
        // The test above has already run when this is posted, so a line isn't lost if the command
        // ends before the list changes.
        Loop.Post(() =>
        {
            Lines.Insert(0, line);
            // One line comes in at a time, so removing one is enough: at 201 lines, index 200 is
            // the oldest.
            if (Lines.Count > MostLines)
                Lines.RemoveAt(MostLines);
        });
    }
}

public sealed record DevToolCommand(string Name, DelegateCommand Command);
