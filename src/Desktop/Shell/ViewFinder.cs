using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Markup.Xaml;
using KEL.Engine;

namespace KEL.Desktop;

/// <summary>
/// Finds a view by its file's name, in any folder below Views: a view model's is called like it without "Model"
/// (SongsViewModel, SongsView), a legacy component's like it with "Panel" (AlertsUI, AlertsUIPanel).
/// </summary>
public sealed class ViewFinder : IDataTemplate
{
    private static readonly Lazy<Dictionary<string, Uri>> files = new(Read);

    public bool Match(object? data) => data is not null && Find(data.GetType()) is not null;

    public Control? Build(object? data) => data is null ? null : For(data);

    /// <summary>A new view bound to this object; null, and an error in the log, when there is none.</summary>
    public static Control? For(object data)
    {
        if (Find(data.GetType()) is not { } file)
        {
            Log.Error($"[ViewFinder] No view for {data.GetType().Name}");
            return null;
        }
        return Load(file, data);
    }

    public static Control Named(string name, object data) => Load(files.Value[name], data);

    public static Uri? Find(Type? type)
    {
        for (; type is not null && type != typeof(object); type = type.BaseType)
        {
            var name = type.Name.EndsWith("ViewModel") ? type.Name[..^"Model".Length]
                : type.Name.EndsWith("Panel") ? type.Name : type.Name + "Panel";
            if (files.Value.TryGetValue(name, out var file))
                return file;
        }
        return null;
    }

    private static Control Load(Uri file, object data)
    {
        var view = (Control)AvaloniaXamlLoader.Load(file);
        view.DataContext = data;
        return view;
    }

    private static Dictionary<string, Uri> Read()
    {
        using var list = new StreamReader(typeof(ViewFinder).Assembly.GetManifestResourceStream("views")!);
        return list.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(file => file.Replace('\\', '/'))
            .Where(file => file.StartsWith("Views/"))
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file), file => new Uri("avares://Backline/" + file));
    }
}
