/*
 * Feeds the JSON reader malformed or odd server answers and checks what survives, then checks that
 * a text field cuts typed text between whole characters. The readable answers go both through
 * Json.Read into small private records and to ApiException.ExtractCode, so the two must agree on
 * the code.
 */
using System.Text.Json;

namespace KEL.Tests;

/// <summary>Answers that somebody's server has put together badly, and texts that were cut anywhere.</summary>
public class AnswerTests
{
    private sealed record Task(string? title, int progress);

    private sealed record Answer(List<Task>? tasks, string? code);

    [Theory]
    [InlineData("""{"tasks": [null, {"title": "Sing"}, null]}""", "Sing", "")]
    [InlineData("""{"code": "a", "tasks": [{"title": "Sing", "title": "Dance"}], "code": "b"}""", "Dance", "b")]
    [InlineData("""{"tasks": [{"title": "Sing \ud83d"}, {"title": "\ud83c\udfb8 \\ud83c\udfb8!"}], "code": null}""", "Sing |🎸 \\ud83c!", "")]
    [InlineData("""{"tasks": null, "code": "c"}""", "", "c")]
    public void What_can_be_read_of_an_answer_is_read(string text, string titles, string code)
    {
        // Null tasks are dropped, the last of two equal names wins, and a lone half of a surrogate
        // pair vanishes. In the third text the doubled backslash makes ud83c plain letters, so the
        // udfb8 after it has no partner.
        var answer = Json.Read<Answer>(text)!;
        Assert.Equal((titles, code), (string.Join('|', (answer.tasks ?? []).Select(task => task.title)), answer.code ?? ""));
        Assert.Equal(code, ApiException.ExtractCode(text));
    }

    [Theory]
    [InlineData("")]
    [InlineData("<html>")]
    [InlineData("""{"tasks": [{"title": "Si""")]
    [InlineData("""{"tasks": {"title": "Sing"}}""")]
    [InlineData("[1, 2]")]
    public void What_is_no_answer_fails_in_one_way(string text) => Assert.ThrowsAny<JsonException>(() => Json.Read<Answer>(text));

    [Theory]
    [InlineData("Rock 🎸", 6, "Rock ")]
    [InlineData("Rock 🎸", 7, "Rock 🎸")]
    [InlineData("👩‍🎤👩‍🎤", 9, "👩‍🎤")]
    [InlineData("é\u0301e\u0301", 3, "é\u0301")]
    [InlineData("Rock {first}", 20, "Rock ")]
    [InlineData("{second}Rock{first}{first}{second}", 20, "Rock🎸")]
    [InlineData("", 3, "")]
    public void A_field_holds_whole_characters(string typed, int most, string held)
    {
        // Halves of a character don't come through the attribute.
        typed = typed.Replace("{first}", "🎸"[..1]).Replace("{second}", "🎸"[1..]);
        // The limit counts UTF-16 units: the guitar takes two, so a limit of 6 keeps the 5 units
        // of "Rock " rather than half a pair.
        var field = new UiInput { MaxLength = most };
        field.Text = typed;
        Assert.Equal(held, field.Text);
        field.Text = "";
        // Typing obeys the same rule as assigning and returns how many units were taken.
        Assert.Equal(held.Length, field.Type(typed));
        Assert.Equal(held, field.Text);
    }
}
