/*
 * Turns a schema and rows of content into a finished database file. The constructor empties the
 * file, runs the schema and asks SQLite which tables and columns came of it; Fill checks rows
 * against these and inserts them; Finish belongs after the last Fill and before Dispose. Mistakes
 * go to the caller's list of errors and the work goes on, so one build can report many of them.
 */
namespace KEL.Content;

/// <summary>Builds one database: the structure that its folder gives, then the rows of files named after their tables.</summary>
internal sealed class DatabaseBuilder : IDisposable
{
    private sealed class Column
    {
        /// <summary>
        /// Worked out once, after the query has set Name and Type. INTEGER holds numbers, while
        /// VARCHAR(20) and DATETIME don't, for they contain CHAR and DATE.
        /// </summary>
        private bool? holdsNumbers;

        public string Name { get; set; } = "";
        public string Type { get; set; } = "";
        public string Default { get; set; } = "";

        /// <summary>What a row gets that says nothing here.</summary>
        public string? Unsaid { get; set; }

        // What belongs to a key, such as a setting's value, may be anything.
        public bool HoldsNumbers => holdsNumbers ??=
            Type.Length > 0 && !Name.EndsWith("Value") && !textTypes.Any(type => Type.Contains(type, StringComparison.OrdinalIgnoreCase));

        public bool IsClock => Default.Contains("CURRENT_TIMESTAMP") || Default.Contains("'now'");
    }

    private const string TimeOfBuilding = "2025-01-01 00:00:00";

    private static readonly string[] textTypes = ["TEXT", "CHAR", "DATE", "BLOB"];

    private readonly DataService data;
    private readonly List<ContentError> errors;
    private readonly Dictionary<string, Dictionary<string, Column>> tables = new(StringComparer.OrdinalIgnoreCase);

    public DatabaseBuilder(string databaseFile, string key, string schemaFile, List<ContentError> errors)
    {
        this.errors = errors;
        File.Create(databaseFile).Dispose();
        data = new DataService(databaseFile);
        data.OpenInEditor(databaseFile, databaseFile, key);
        try
        {
            data.Execute(File.ReadAllText(schemaFile));
        }
        catch (DatabaseException refused)
        {
            errors.Add(new ContentError(schemaFile, 1, refused.Message));
        }
        foreach (var table in data.Query<string>("SELECT name FROM sqlite_master WHERE type = 'table'"))
        {
            // Columns are found whatever the case of a file's headings. A default is SQL text, so
            // 'Pop' still has its quotes here; selecting it below gives the bare Pop that a cell
            // needs.
            tables[table] = data.Query<Column>("SELECT name, type, dflt_value AS \"Default\" FROM pragma_table_info(?)", table)
                .ToDictionary(column => column.Name, StringComparer.OrdinalIgnoreCase);
            // The hour of a build must not show in what it builds.
            foreach (var column in tables[table].Values.Where(column => column.Default.Length > 0))
                column.Unsaid = column.IsClock ? TimeOfBuilding : data.ExecuteScalar<string>("SELECT " + column.Default);
        }
    }

    /// <summary>Adds rows that stand in a file. Of one written for another database only the columns that this one has too are taken.</summary>
    public void Fill(string table, string file, IEnumerable<TableRow> rows, bool writtenForAnother = false)
    {
        if (!tables.TryGetValue(table, out var columns))
        {
            errors.Add(new ContentError(file, 1, "there is no table of this name"));
            return;
        }
        foreach (var row in rows)
            Insert(file, table, columns, row, writtenForAnother);
    }

    public void Finish()
    {
        // SQLite refuses VACUUM within a transaction, so Save goes first.
        data.Save();
        data.Execute("VACUUM");
    }

    public void Dispose() => data.Dispose();

    private void Insert(string file, string table, Dictionary<string, Column> columns, TableRow row, bool writtenForAnother)
    {
        var names = new List<string>();
        var values = new List<object?>();
        for (var i = 0; i < row.Columns.Count; i++)
        {
            if (!columns.TryGetValue(row.Columns[i], out var column))
            {
                // A foreign column costs only its cell; otherwise an unknown one costs the whole
                // row.
                if (writtenForAnother)
                    continue;
                errors.Add(new ContentError(file, row.Line, $"there is no column {row.Columns[i]}"));
                return;
            }
            // SQLite would by default keep "12a" in an INTEGER column as text. Null cells pass,
            // and so do cells that already hold a number instead of text.
            if (row.Values[i] is string text && column.HoldsNumbers && !double.TryParse(text, out _))
            {
                errors.Add(new ContentError(file, row.Line, $"{column.Name} must be a number, not \"{text}\""));
                return;
            }
            // Rows of a file then share one statement, whatever their empty cells.
            names.Add($"\"{column.Name}\"");
            values.Add(row.Values[i] ?? column.Unsaid);
        }

        // Left out of the statement, such a column would get the time of the build from SQLite.
        // Other columns that the file lacks keep the schema's default.
        foreach (var clock in columns.Values.Where(column => column.IsClock && !names.Contains($"\"{column.Name}\"")))
        {
            names.Add($"\"{clock.Name}\"");
            values.Add(clock.Unsaid);
        }

        // Two names give ("a", "b") VALUES (?, ?), with the values in the same order. With no
        // names at all, SQL wants DEFAULT VALUES instead of empty brackets.
        var target = names.Count == 0 ? "DEFAULT VALUES" : $"({string.Join(", ", names)}) VALUES ({string.Join(", ", names.Select(_ => "?"))})";
        try
        {
            data.ExecuteScalar<long>($"INSERT INTO \"{table}\" {target} RETURNING rowid", [.. values]);
        }
        catch (DatabaseException refused)
        {
            errors.Add(new ContentError(file, row.Line, refused.Message));
        }
    }
}
