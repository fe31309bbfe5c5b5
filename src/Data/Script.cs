using System.Text;
using SQLitePCL;

namespace KEL.Data;

/// <summary>A text of one or more statements, compiled one by one as they are reached: a later one may need what an earlier one creates.</summary>
internal sealed class Script(sqlite3 connection, string sql) : IDisposable
{
    private readonly byte[] text = Encoding.UTF8.GetBytes(sql + "\0");
    private readonly List<Statement> statements = [];
    private int compiledTo;

    /// <summary>A statement was left out: the text must be compiled anew the next time.</summary>
    public bool IsIncomplete { get; private set; }

    /// <summary>The statement at a position; none behind the last one.</summary>
    /// <param name="lenient">Leaves out statements that don't compile.</param>
    public Statement? At(int index, bool lenient = false)
    {
        while (statements.Count <= index && CompileNext(lenient))
        {
        }
        return index < statements.Count ? statements[index] : null;
    }

    public void Dispose()
    {
        foreach (var statement in statements)
            statement.Dispose();
    }

    private bool CompileNext(bool lenient)
    {
        var rest = text.AsSpan(compiledTo);
        if (rest.Length <= 1)
            return false;

        // SQLite itself says where a statement ends: a semicolon may stand in a literal or inside a trigger.
        var code = raw.sqlite3_prepare_v3(connection, rest, raw.SQLITE_PREPARE_PERSISTENT, out var handle, out var tail);
        if (code != raw.SQLITE_OK)
        {
            var refused = DatabaseException.Last(connection, code);
            if (!lenient)
                throw refused;
            Log.Error("[DB] Statement left out: " + refused.Message);
            compiledTo = EndOfStatement(text, compiledTo);
            IsIncomplete = true;
            return true;
        }
        compiledTo = text.Length - Math.Max(tail.Length, 1);
        if (!handle.IsInvalid)
            statements.Add(new Statement(connection, handle));
        return true;
    }

    private static int EndOfStatement(byte[] text, int start)
    {
        for (var end = start; end < text.Length - 1; end++)
        {
            if (text[end] == ';' && raw.sqlite3_complete(Encoding.UTF8.GetString(text, start, end + 1 - start)) != 0)
                return end + 1;
        }
        return text.Length - 1;
    }
}
