using System.Reflection;

namespace KEL;

/// <summary>A public property of a tool: a text, a number or a switch. One that can't be set is only shown.</summary>
public sealed class DevToolSetting(DeveloperTool tool, PropertyInfo property, Action changed) : Observable
{
    private static readonly Type[] shown = [typeof(string), typeof(int), typeof(long), typeof(float), typeof(double), typeof(bool)];

    public string Name { get; } = XamlViewMenu.InWords(char.ToUpperInvariant(property.Name[0]) + property.Name[1..]);
    public bool IsSwitch => property.PropertyType == typeof(bool);
    public bool IsText => !IsSwitch;
    public bool CanChange => property.SetMethod is { IsPublic: true };

    /// <summary>It doesn't read as a number; the tool keeps the last one that did.</summary>
    public bool IsWrong { get; private set => Change(ref field, value); }

    public bool IsOn
    {
        get => property.GetValue(tool) is true;
        set => Set(value);
    }

    public string Text
    {
        get => Convert.ToString(property.GetValue(tool)) ?? "";
        set
        {
            try
            {
                Set(Convert.ChangeType(value, property.PropertyType));
                IsWrong = false;
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                IsWrong = true;
            }
        }
    }

    internal static bool CanShow(PropertyInfo property) => shown.Contains(property.PropertyType);

    internal void Refresh()
    {
        Notify(nameof(IsOn));
        if (!IsWrong)
            Notify(nameof(Text));
    }

    private void Set(object value)
    {
        if (Equals(property.GetValue(tool), value))
            return;
        property.SetValue(tool, value);
        changed();
    }
}
