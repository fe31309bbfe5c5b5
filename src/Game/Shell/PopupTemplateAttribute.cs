using System.Reflection;

namespace KEL;

/// <summary>The component is the screen of the popup registered under this name.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class PopupTemplateAttribute(string name, string? objectName = null) : Attribute
{
    private readonly string name = name;

    /// <summary>The sorting layer; the lowest one without it. No popup lies below the one it was opened over.</summary>
    public string Layer { get; init; } = "";

    /// <summary>The template of a screen, the one of that name where it has several.</summary>
    internal static (string Name, string Layer) Find(Type screen, string? template) => screen.GetCustomAttributes<PopupTemplateAttribute>(inherit: false)
        .Where(candidate => template is null || candidate.name == template).Select(candidate => (candidate.name, candidate.Layer)).First();

    /// <summary>Registers every popup of the game.</summary>
    public static void RegisterAll()
    {
        var register = typeof(PopupTemplateAttribute).GetMethod(nameof(Register), BindingFlags.NonPublic | BindingFlags.Instance)!;
        foreach (var type in typeof(PopupTemplateAttribute).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(SceneComponent))))
        {
            foreach (var template in type.GetCustomAttributes<PopupTemplateAttribute>(inherit: false))
                register.MakeGenericMethod(type).Invoke(template, null);
        }
    }

    private void Register<T>() where T : SceneComponent, new() => Popups.Register<T>(name, objectName);
}
