/*
 * Finds static methods that open screens by reflection, lists them under readable names and calls
 * the chosen one. The list is gathered once when the menu is created, and each entry keeps its
 * method and parameters. A choice passes through OnViewButtonClicked, which fills the parameters
 * with neutral values or refuses if it can't. The menu hides itself after a successful opening and
 * stays open after a refusal or an error inside the opener.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace KEL;

/// <summary>All screens and dialogs that code can open, by the names of their openers. Only debug builds have a way here: F1.</summary>
[PopupTemplate("XamlViewMenu", Layer = "Highest2")]
public sealed partial class XamlViewMenu : SceneComponent
{
    /// <summary>
    /// A public static method declared in one of these types joins the menu by its name alone, so
    /// renaming one can add it or drop it.
    /// </summary>
    private static readonly Type[] openers = [typeof(XamlManager), typeof(UIMaster), typeof(Show)];

    public IReadOnlyList<ViewMethodInfo> availableViews { get; private set; } = [];

    public DelegateCommand<ViewMethodInfo> Choose { get; private set; } = null!;
    public UiButton Panel { get; private set; } = null!;
    public UiButton Tools { get; private set; } = null!;
    public UiButton Close { get; private set; } = null!;

    /// <summary>
    /// An open menu in the scene is the only state, so this can't get out of step with a menu
    /// closed another way.
    /// </summary>
    public static void ToggleMenu()
    {
        if (Scene.First<XamlViewMenu>() is { } menu)
            menu.HideMenu();
        else
            ShowMenu();
    }

    public static void ShowMenu() => Shell.Open<XamlViewMenu>();

    public void HideMenu() => Shell.Leave(this);

    public void CollectAvailableViews()
    {
        // Overloads each get an entry under the same name, as methods are listed and not names.
        availableViews =
        [
            .. openers.SelectMany(type => type.GetMethods(BindingFlags.Public | BindingFlags.Static | BindingFlags.DeclaredOnly))
                .Where(IsOpener).Select(method => new ViewMethodInfo(FormatMethodName(method.Name), method))
                .OrderBy(view => view.displayName, StringComparer.OrdinalIgnoreCase)
        ];
        Log.Info($"[XamlViewMenu] Found {availableViews.Count} available views");
    }

    /// <summary>"NavigateToDevPanel" is Dev Panel, "ShowReleaseWizardPopup" is Release Wizard.</summary>
    public static string FormatMethodName(string name)
    {
        // The 10 is the length of "NavigateTo", as the 4 below is that of "Show".
        if (name.StartsWith("NavigateTo"))
            name = name[10..];
        else if (name.StartsWith("Show"))
            name = Without(Without(name[4..], "Dialog"), "Popup");
        return InWords(name);

        // A name that is nothing but the ending stays whole, so "ShowPopup" becomes "Popup" and
        // not an empty label.
        static string Without(string name, string ending) => name != ending && name.EndsWith(ending) ? name[..^ending.Length] : name;
    }

    /// <summary>
    /// Each capital after the first letter gets a space, even within abbreviations: "DevPanel"
    /// gives "Dev Panel", but "MainUI" gives "Main U I".
    /// </summary>
    internal static string InWords(string name) => InnerCapital().Replace(name, " $0");

    /// <summary>Opens it with neutral values for whatever it asks for.</summary>
    public void OnViewButtonClicked(ViewMethodInfo view)
    {
        try
        {
            // An opener that takes just a game event has no neutral value, so the event card that
            // picks its own event is shown instead.
            if (view.parameters is [{ ParameterType: var only }] && only == typeof(GameEvent))
            {
                XamlManager.ShowEventCardDialogFromInspector();
            }
            else if (view.parameters.FirstOrDefault(parameter => !CanFill(parameter)) is { } open)
            {
                Log.Warn($"[XamlViewMenu] Cannot call {view.displayName}: parameter {open.Name} of type {open.ParameterType.Name} requires a value");
                return;
            }
            else
            {
                // The openers are static, so there is no object to call them on.
                view.method.Invoke(null, [.. view.parameters.Select(NeutralValue)]);
            }

            Log.Info("[XamlViewMenu] Opened view: " + view.displayName);
            HideMenu();
        }
        catch (TargetInvocationException e)
        {
            // Reflection wraps whatever the opener throws, so the useful message and stack are
            // those of the inner exception.
            Log.Error($"[XamlViewMenu] Error opening view {view.displayName}: {e.InnerException?.Message}\n{e.InnerException?.StackTrace}");
        }
    }

    protected override void Created()
    {
        Choose = new DelegateCommand<ViewMethodInfo>(OnViewButtonClicked);
        Panel = Object.AddButton(nameof(Panel), "Panel", () => LeaveFor(XamlManager.NavigateToDevPanel));
        Tools = Object.AddButton(nameof(Tools), "Tools", () => LeaveFor(XamlManager.NavigateToDevTools));
        Close = Object.AddButton(nameof(Close), "", HideMenu);
        CollectAvailableViews();
    }

    private void LeaveFor(Action open)
    {
        // The new screen opens before the menu goes, as with a chosen view.
        open();
        HideMenu();
    }

    /// <summary>
    /// Openers marked as inspector or delayed variants are left out by their names.
    /// </summary>
    private static bool IsOpener(MethodInfo method) => (method.Name.StartsWith("NavigateTo") || method.Name.StartsWith("Show"))
        && !method.Name.Contains("FromInspector") && !method.Name.Contains("AfterDelay");

    /// <summary>
    /// NeutralValue gives null both for "nothing fits" and for values where null is meant. A
    /// default of null and an Action are therefore let through by name here; an Action is then
    /// passed as null.
    /// </summary>
    private static bool CanFill(ParameterInfo parameter) =>
        parameter.HasDefaultValue || parameter.ParameterType == typeof(Action) || NeutralValue(parameter) is not null;

    /// <summary>
    /// A declared default wins over the neutral value: an int with default 5 gets 5, one without
    /// gets 0.
    /// </summary>
    private static object? NeutralValue(ParameterInfo parameter) =>
        parameter.HasDefaultValue ? parameter.DefaultValue
        : parameter.ParameterType == typeof(int) ? 0
        : parameter.ParameterType == typeof(string) ? ""
        : parameter.ParameterType == typeof(Func<SongwritingMetadata, int>) ? (Func<SongwritingMetadata, int>)(_ => 0)
        : null;

    [GeneratedRegex("(?<!^)[A-Z]")]
    private static partial Regex InnerCapital();
}

public sealed record ViewMethodInfo(string displayName, MethodInfo method)
{
    /// <summary>
    /// Read once when the entry is made, so later checks and the call see the same list.
    /// </summary>
    public IReadOnlyList<ParameterInfo> parameters { get; } = method.GetParameters();
    public bool requiresParameters => parameters.Count > 0;
    public string Detail => requiresParameters ? "requires params" : "";
}
