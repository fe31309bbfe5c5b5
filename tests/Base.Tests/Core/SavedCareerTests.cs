/*
 * Checks by reflection that the properties of a career survive saving, leaving and loading. Fill
 * moves them away from their start values, and Members lists them as paths and texts before the
 * save and after the load. Both walk the object through Kept, so they see the same properties, and
 * a newly added one is covered without a change here.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;

namespace KEL.Tests;

public sealed class SavedCareerTests
{
    /// <summary>What loading itself decides, or what decides how it goes on.</summary>
    private static readonly string[] decided =
    [
        "isGameLoading", "activity", "news", "dayLines", "TourActive", "DaysToIncrease", "LoopCount", "useDaririvCharacterModel", "age",
        "characterDisplayMode", "stepsOf", "stepsShown", "memberCount", "Talent", "sessionCost", "leagueLook", "version", "advancedSettingsChartUpdateFrequency"
    ];

    /// <summary>Whatever is added to the state of a career is saved with it.</summary>
    [Fact]
    public void Every_saved_number_comes_back()
    {
        using var game = new TestGame();
        game.Create(1, "Ana", "O'Hara");
        Fill(GameManager.Career, 0);
        (GameManager.day, GameManager.week, GameManager.year, GameManager.weekTotal) = (3, 20, 2, 72);
        var saved = Members(GameManager.Career).ToDictionary();
        // Guards against a comparison that passes because reflection found next to nothing.
        Assert.True(saved.Count > 250);
        GameManager.SaveGame();
        TestGame.Leave();

        game.Load(1);
        Assert.Equal([], Members(GameManager.Career).Where(member => saved.GetValueOrDefault(member.Key) != member.Value)
            .Select(member => $"{member.Key}: {saved.GetValueOrDefault(member.Key)} became {member.Value}"));
    }

    /// <summary>Gives every number, text and switch a value of its own, and every list and table an entry.</summary>
    private static void Fill(object owner, int from)
    {
        foreach (var member in Kept(owner).Where(member => member.CanWrite))
        {
            // Skipped members count too: if the third one holds 10, it becomes 13.
            from++;
            var value = member.GetValue(owner);
            // Texts that aren't empty, enums and other structs give null here and keep their
            // values.
            object? filled = value switch
            {
                bool isOn => !isOn,
                "" => member.Name,
                int number => number + from,
                long number => number + from,
                float number => number + from,
                double number => number + from,
                _ => null
            };
            if (filled is not null)
                member.SetValue(owner, filled);
            else if (value is IEnumerable and not string && !member.PropertyType.GetGenericArguments().Any(part => part.IsAbstract))
                member.SetValue(owner, Entry(member.PropertyType, from));
            else if (value is not (null or string or ValueType or IEnumerable))
                Fill(value, from);
        }
    }

    /// <summary>
    /// With number 7, a List&lt;int&gt; becomes [7], a Dictionary&lt;string, int&gt; {"7": 7} and a
    /// List&lt;List&lt;int&gt;&gt; [[7]]. Two type arguments are taken for a dictionary.
    /// </summary>
    private static object? Entry(Type type, int number)
    {
        var parts = type.GetGenericArguments().Select(part => part == typeof(string) ? $"\"{number}\""
            : part.IsPrimitive ? $"{number}"
            : typeof(IEnumerable).IsAssignableFrom(part) ? JsonSerializer.Serialize(Entry(part, number))
            : "{}").ToList();
        return JsonSerializer.Deserialize(parts.Count == 2 ? $"{{\"{number}\": {parts[1]}}}" : $"[{string.Concat(parts)}]", type);
    }

    /// <summary>
    /// Nested objects add their name and a dot to the path, and collections are compared as JSON.
    /// Null yields no entry.
    /// </summary>
    private static IEnumerable<KeyValuePair<string, string>> Members(object owner, string path = "") =>
        Kept(owner).SelectMany(member => member.GetValue(owner) switch
        {
            null => [],
            string or ValueType => [new(path + member.Name, Convert.ToString(member.GetValue(owner))!)],
            IEnumerable list => [new(path + member.Name, JsonSerializer.Serialize(list))],
            var part => Members(part, $"{path}{member.Name}."),
        });

    /// <summary>
    /// Indexers are left out, as they can't be read without an argument.
    /// </summary>
    private static IEnumerable<PropertyInfo> Kept(object owner) => owner.GetType().GetProperties(BindingFlags.Public | BindingFlags.Instance)
        .Where(member => member.GetIndexParameters().Length == 0 && !decided.Contains(member.Name));
}
