using System.Text;
using SQLitePCL;

namespace KEL;

/// <summary>A text of one or more statements, compiled one by one as they are reached: a later one may need what an earlier one creates.</summary>
internal sealed class Script(sqlite3 connection, string sql) : IDisposable
{
    private readonly byte[] text = Encoding.UTF8.GetBytes(sql + "\0");
    private readonly List<Statement> statements = [];
    private int compiledTo;

    /// <summary>The statement at a position; none behind the last one.</summary>
    public Statement? At(int index)
    {
        while (statements.Count <= index && CompileNext()) { }
        return index < statements.Count ? statements[index] : null;
    }

    public void Dispose()
    {
        foreach (var statement in statements) statement.Dispose();
    }

    private bool CompileNext()
    {
        var rest = text.AsSpan(compiledTo);
        if (rest.Length <= 1) return false;

        // SQLite itself says where a statement ends: a semicolon may stand in a literal or inside a trigger.
        var code = raw.sqlite3_prepare_v3(connection, rest, raw.SQLITE_PREPARE_PERSISTENT, out var handle, out var tail);
        if (code != raw.SQLITE_OK) throw DatabaseException.Last(connection, code);
        compiledTo = text.Length - Math.Max(tail.Length, 1);
        if (!handle.IsInvalid) statements.Add(new Statement(connection, handle));
        return true;
    }
}
