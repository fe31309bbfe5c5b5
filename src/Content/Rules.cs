/*
 * Checks the content tables against the sentences in `rules.csv` and adds what breaks them to the
 * shared error list. The public Check expands a rule's column pattern into real columns and hands
 * each to the private Check, which picks the cells that fail. Tables are read on first use and
 * kept, since many rules can look at the same one. A broken rule is reported at the row of the
 * table, a rule that can't be applied at its own line in `rules.csv`.
 */
using System.IO.Enumeration;

namespace KEL.Content;

/// <summary>
/// Holds the tables to what the game relies on. Each line of `rules.csv` reads as a sentence: a column, what must be true
/// of it, and the words or columns it is compared with. A star in a column's name stands for anything.
/// </summary>
internal sealed class Rules(string content, List<ContentError> errors)
{
    private sealed record Cell(int Line, string Text);

    /// <summary>
    /// Keyed by folder and table without the ending, as in "game/Reviews".
    /// </summary>
    private readonly Dictionary<string, (string File, List<TableRow> Rows)> tables = [];

    public void Check()
    {
        var file = Path.Combine(content, "rules.csv");
        foreach (var rule in TableFile.Read(file))
        {
            var (table, column, sentence, value) = (rule.Text("table"), rule.Text("column"), rule.Text("rule"), rule.Text("value"));
            // Rows of a JSON table may name different columns, so the names are gathered from all
            // of them. A table without rows has no columns at all.
            var names = Table(table).Rows.Select(row => row.Columns).Distinct().SelectMany(columns => columns).Distinct()
                .Where(name => FileSystemName.MatchesSimpleExpression(column, name, ignoreCase: false)).ToList();
            // A column that no row names is as good as empty, so "is empty" holds for it.
            if (names.Count == 0 && sentence != "is empty")
                errors.Add(new ContentError(file, rule.Line, $"{table} has no column {column}"));
            foreach (var name in names)
            {
                if (!Check(table, name, sentence, value))
                    errors.Add(new ContentError(file, rule.Line, $"there is no rule \"{sentence}\""));
            }
        }
    }

    /// <summary>
    /// Returns false only for an unknown sentence; broken rules go to the error list. A row that
    /// doesn't name the column counts as an empty cell. Rules that look at `filled` let empty cells
    /// pass, those that look at `cells` judge them too.
    /// </summary>
    private bool Check(string table, string column, string rule, string value)
    {
        var cells = Cells(table, column).ToList();
        var filled = cells.Where(cell => cell.Text.Length > 0).ToList();
        var words = value.Split(';');

        void Refuse(IEnumerable<Cell> wrong, Func<Cell, string> why)
        {
            foreach (var cell in wrong)
                errors.Add(new ContentError(Table(table).File, cell.Line, $"{column} {why(cell)}"));
        }

        switch (rule)
        {
            case "is filled":
                Refuse(cells.Except(filled), _ => "is empty");
                break;
            case "is empty":
                Refuse(filled, cell => $"must be empty, not \"{cell.Text}\"");
                break;
            case "is unique":
                // Upper and lower case count as the same. The first of its kind stands and the
                // later ones are refused.
                Refuse(filled.GroupBy(cell => cell.Text, StringComparer.OrdinalIgnoreCase).SelectMany(same => same.Skip(1)),
                    cell => $"\"{cell.Text}\" stands here twice");
                break;
            case "counts from 1":
                // Only the first wrong cell is reported, as one gap would put the rest out of
                // step: of 1, 2, 4, 5 only the 4 is named.
                Refuse(cells.Where((cell, i) => cell.Text != (i + 1).ToString()).Take(1),
                    cell => $"must count from 1 without a gap, not go on with {cell.Text}");
                break;
            case "is between":
                var range = value.Split(' ').Select(Number).ToArray();
                // Text that is no number becomes NaN, for which both comparisons are false. Asking
                // for "not inside" instead of "outside" is what refuses it.
                Refuse(filled.Where(cell => !(Number(cell.Text) >= range[0] && Number(cell.Text) <= range[1])),
                    cell => $"{cell.Text} is not between {range[0]} and {range[1]}");
                break;
            case "is one of":
                // Empty cells are judged as well. A list that ends in a semicolon, such as
                // "yes;no;", has an empty last word and so admits them.
                Refuse(cells.Where(cell => !words.Contains(cell.Text)), cell => $"\"{cell.Text}\" is none of {value}");
                break;
            case "has no":
                Refuse(filled.Where(cell => cell.Text.Any(value.Contains)), cell => $"\"{cell.Text}\" has a character out of {value}");
                break;
            case "holds":
                var missing = words.Except(cells.Select(cell => cell.Text)).ToList();
                if (missing.Count > 0)
                    Refuse([new Cell(1, "")], _ => $"lacks {string.Join(", ", missing)}");
                break;
            case "refers to":
                // A word may be a column of another table or a plain value, and the two can be
                // mixed: "game/Songs Name;none". Case counts here, unlike in "is not in".
                var known = words.SelectMany(Known).ToHashSet();
                Refuse(filled.Where(cell => !known.Contains(cell.Text)), cell => $"\"{cell.Text}\" is not in {value}");
                break;
            case "is not in":
                var taken = Known(value).ToHashSet(StringComparer.OrdinalIgnoreCase);
                Refuse(filled.Where(cell => taken.Contains(cell.Text)), cell => $"\"{cell.Text}\" is in {value} too");
                break;
            case "is used in":
                var used = words.SelectMany(Known).ToHashSet();
                Refuse(filled.Where(cell => !used.Contains(cell.Text)), cell => $"\"{cell.Text}\" is never used in {value}");
                break;
            case "meets every":
                // Each value of this column must stand beside each value of the other one in some
                // row. With the rows (a, x), (a, y) and (b, x), b lacks y and is reported once, at
                // its first row.
                var others = Cells(table, value).Select(cell => cell.Text).ToList();
                var pairs = cells.Select(cell => cell.Text).Zip(others).ToHashSet();
                Refuse(cells.DistinctBy(cell => cell.Text).Where(cell => others.Exists(other => !pairs.Contains((cell.Text, other)))),
                    cell => $"\"{cell.Text}\" lacks a {value}");
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>The values of "folder/table column", or the word itself.</summary>
    private IEnumerable<string> Known(string word) =>
        word.Split(' ') is [var table, var column] && table.Contains('/') ? Cells(table, column).Select(cell => cell.Text) : [word];

    private IEnumerable<Cell> Cells(string table, string column) => Table(table).Rows.Select(row => new Cell(row.Line, row.Text(column)));

    private (string File, List<TableRow> Rows) Table(string name)
    {
        if (tables.TryGetValue(name, out var table))
            return table;
        // A .csv file is preferred to a .json file of the same name. When there is neither, First
        // throws and the check stops.
        var file = new[] { ".csv", ".json" }.Select(ending => Path.Combine(content, name + ending)).First(File.Exists);
        return tables[name] = (file, [.. TableFile.Read(file)]);
    }

    private static double Number(string text) => double.TryParse(text, out var number) ? number : double.NaN;
}
