using System.Reflection;

namespace KEL;

/// <summary>The component is the screen of the popup registered under this name.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class PopupTemplateAttribute(string name, string? objectName = null) : Attribute
{
    /// <summary>Registers every popup of the game.</summary>
    public static void RegisterAll()
    {
        var register = typeof(PopupTemplateAttribute).GetMethod(nameof(Register), BindingFlags.NonPublic | BindingFlags.Instance)!;
        foreach (var type in typeof(PopupTemplateAttribute).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(SceneComponent))))
            foreach (var template in type.GetCustomAttributes<PopupTemplateAttribute>(inherit: false))
                register.MakeGenericMethod(type).Invoke(template, null);
    }

    private void Register<T>() where T : SceneComponent, new() => Popups.Register<T>(name, objectName);
}
