/*
 * Reads .csv and .json files into rows that know their line, and writes rows back as CSV. Read
 * chooses by the ending: ReadCsv hands out rows while CsvLines scans the text, ReadJson collects
 * the whole list first. Null and empty text are kept apart in both directions. Malformed rows
 * raise a ContentFormatException with the line to look at; for CSV this happens only while the
 * rows are enumerated, so a caller must go through them to find out.
 */
using System.Text;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace KEL.Content;

/// <summary>One row of a table as it stands in a file: the columns it names and their values.</summary>
public sealed record TableRow(int Line, IReadOnlyList<string> Columns, object?[] Values)
{
    /// <summary>The cell of a column as text, empty when the row doesn't name it.</summary>
    public string Text(string column)
    {
        // Case counts, and the first column of that name wins. A null cell reads as empty too, so
        // whoever must tell the two apart has to look at Values.
        for (var i = 0; i < Columns.Count; i++)
        {
            if (Columns[i] == column)
                return Convert.ToString(Values[i]) ?? "";
        }
        return "";
    }
}

/// <summary>A file that holds the rows of the table it is named after.</summary>
public static class TableFile
{
    /// <summary>
    /// Keeps letters such as é as they are in nested JSON, where the default encoder would write
    /// escape codes.
    /// </summary>
    private static readonly JsonSerializerOptions plainText = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };
    private static readonly JsonReaderOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static IEnumerable<TableRow> Read(string path) => Path.GetExtension(path) switch
    {
        ".csv" => ReadCsv(File.ReadAllText(path)),
        ".json" => ReadJson(File.ReadAllBytes(path)),
        var other => throw new FormatException($"rows stand in .csv or .json files, not in {other}"),
    };

    /// <summary>First the columns, then a row a line. An empty cell is NULL, "" an empty text; quoted cells may hold commas and line breaks.</summary>
    public static IEnumerable<TableRow> ReadCsv(string text)
    {
        string[]? columns = null;
        foreach (var (line, cells) in CsvLines(text))
        {
            // The first line that isn't blank names the columns; later ones must have exactly as
            // many cells.
            if (columns is null)
                columns = [.. cells.Select(cell => cell ?? "")];
            else if (cells.Count == columns.Length)
                yield return new TableRow(line, columns, [.. cells]);
            else
                throw new ContentFormatException(line, $"{cells.Count} cells for {columns.Length} columns");
        }
    }

    public static void Write(string path, IReadOnlyList<string> columns, IEnumerable<IEnumerable<string?>> rows) =>
        File.WriteAllLines(path, rows.Prepend(columns).Select(row => string.Join(',', row.Select(CsvCell))));

    /// <summary>
    /// Null is written as nothing and empty text as a pair of quotation marks, which CsvLines reads
    /// back as the same two values. Marks inside a text are doubled: a "b" becomes "a ""b""".
    /// </summary>
    private static string? CsvCell(string? text) =>
        text is "" || text?.IndexOfAny(['"', ',', '\n']) >= 0 ? $"\"{text.Replace("\"", "\"\"")}\"" : text;

    /// <summary>A list of rows; lists and objects inside a row are stored as JSON texts.</summary>
    public static List<TableRow> ReadJson(byte[] json)
    {
        var rows = new List<TableRow>();
        var reader = new Utf8JsonReader(json, lenient);
        var (line, counted) = (1, 0);
        try
        {
            reader.Read();
            if (reader.TokenType != JsonTokenType.StartArray)
                throw new ContentFormatException(1, "the file must be a list of rows");
            while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            {
                var start = (int)reader.TokenStartIndex;
                // Counts only the line breaks since the previous row, so the file is gone through
                // once. The reader's positions are in bytes, and so is the count.
                line += json.AsSpan(counted, start - counted).Count((byte)'\n');
                counted = start;
                if (reader.TokenType != JsonTokenType.StartObject)
                    throw new ContentFormatException(line, "a row must be an object");
                // ParseValue leaves the reader on the closing brace, so the next Read reaches the
                // next row or the end of the list.
                var cells = JsonElement.ParseValue(ref reader).EnumerateObject().ToList();
                rows.Add(new TableRow(line, [.. cells.Select(cell => cell.Name)], [.. cells.Select(cell => Value(cell.Value))]));
            }
        }
        catch (JsonException broken)
        {
            // The parser counts lines from 0, the errors here from 1.
            throw new ContentFormatException((int)(broken.LineNumber ?? 0) + 1, broken.Message);
        }
        return rows;
    }

    /// <summary>
    /// Truth values become 1 and 0, whole numbers stay long. Without the cast to object, the
    /// conditional would turn them into double.
    /// </summary>
    private static object? Value(JsonElement cell) => cell.ValueKind switch
    {
        JsonValueKind.Null => null,
        JsonValueKind.True => 1,
        JsonValueKind.False => 0,
        JsonValueKind.String => cell.GetString(),
        JsonValueKind.Number => cell.TryGetInt64(out var whole) ? (object)whole : cell.GetDouble(),
        _ => JsonSerializer.Serialize(cell, plainText),
    };

    /// <summary>
    /// Goes through the text a character at a time. `line` is the current line and `start` the one
    /// on which the row began; they differ once a quoted cell holds a line break.
    /// </summary>
    private static IEnumerable<(int Line, List<string?> Cells)> CsvLines(string text)
    {
        var cells = new List<string?>();
        var cell = new StringBuilder();
        var (line, start, quoted, wasQuoted) = (1, 1, false, false);
        // Takes one step past the end and treats it as a line break, so that a last line without
        // one is still handed out.
        for (var i = 0; i <= text.Length; i++)
        {
            var end = i == text.Length;
            var c = end ? '\n' : text[i];
            if (quoted)
            {
                if (end)
                    throw new ContentFormatException(start, "a quotation mark is never closed");
                if (c == '\n')
                    line++;
                // Inside quotes, two marks stand for one and the second is skipped; a single mark
                // closes the quotes.
                if (c != '"')
                    cell.Append(c);
                else if (i + 1 < text.Length && text[i + 1] == '"')
                    cell.Append(text[++i]);
                else
                    quoted = false;
            }
            else if (c == '"' && cell.Length == 0)
            {
                // A mark opens quotes only while the cell is empty. In 5"x it is an ordinary
                // character.
                quoted = wasQuoted = true;
            }
            else if (c is ',' or '\n')
            {
                // `wasQuoted` is what tells "" from a cell with nothing in it.
                cells.Add(cell.Length == 0 && !wasQuoted ? null : cell.ToString());
                cell.Clear();
                wasQuoted = false;
                if (c == ',')
                    continue;
                // A blank line is a single null cell and is left out, whereas a line with only ""
                // is a row.
                if (cells.Count > 1 || cells[0] is not null)
                    yield return (start, cells);
                // The old list now belongs to the caller, so a new one is begun instead of
                // clearing it.
                cells = [];
                start = ++line;
            }
            else if (c != '\r')
            {
                // Outside quotes a carriage return is dropped, so Windows line ends leave nothing
                // behind in the last cell.
                cell.Append(c);
            }
        }
    }
}

/// <summary>A file that can't be read as rows.</summary>
public sealed class ContentFormatException(int line, string message) : FormatException(message)
{
    public int Line { get; } = line;
}
