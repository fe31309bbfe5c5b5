/*
 * Checks how TableFile turns CSV and JSON text into rows of values with the line each row starts
 * on, and how a malformed text reports its line through ContentFormatException.
 */
using System.Text;
using KEL.Content;

namespace KEL.Tests;

public class TableFileTests
{
    [Fact]
    public void Cells_may_hold_commas_quotes_and_lines()
    {
        var rows = TableFile.ReadCsv("Name,Note,Age\r\n\"Smith, \"\"Zed\"\"\",,5\n\n\"two\nlines\",\"\",7\nlast,x,8").ToList();
        Assert.Equal([2, 4, 6], rows.Select(row => row.Line));
        // An empty cell without quotes reads as null, a quoted one (next row) as an empty text.
        Assert.Equal(["Smith, \"Zed\"", null, "5"], rows[0].Values);
        Assert.Equal(["two\nlines", "", "7"], rows[1].Values);
        Assert.Equal(["last", "x", "8"], rows[2].Values);
    }

    [Fact]
    public void Structured_cells_become_texts()
    {
        var rows = TableFile.ReadJson(Encoding.UTF8.GetBytes(
            "[\n {\"A\": 1, \"B\": [{\"icon\": \"ä '\\\"\"}], \"C\": null},\n\n {\"A\": true, \"B\": 1.5}\n]"));
        Assert.Equal([2, 4], rows.Select(row => row.Line));
        Assert.Equal(new object?[] { 1L, "[{\"icon\":\"ä '\\\"\"}]", null }, rows[0].Values);
        Assert.Equal(new object?[] { 1, 1.5 }, rows[1].Values);
    }

    [Theory]
    [InlineData("A,B\n1,2\n1,2,3", 3)]
    [InlineData("A,B\n1,\"2\n3,4", 2)]
    [InlineData("[\n{\"A\": 1},\n{\"A\" 1}\n]", 3)]
    [InlineData("[\n{\"A\": 1},\n5\n]", 3)]
    public void A_mistake_is_found_by_its_line(string text, int line) => Assert.Equal(line,
        Assert.Throws<ContentFormatException>(() => text[0] == '[' ? TableFile.ReadJson(Encoding.UTF8.GetBytes(text)) : [.. TableFile.ReadCsv(text)]).Line);
}
