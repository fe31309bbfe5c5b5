using SQLitePCL;

namespace KEL.Data;

/// <summary>Keeps compiled scripts by their text. What hasn't been used for a whole generation goes, so texts made for one row don't pile up.</summary>
internal sealed class ScriptCache(sqlite3 connection) : IDisposable
{
    private const int GenerationSize = 256;

    private Dictionary<string, Script> recent = [];
    private Dictionary<string, Script> older = [];

    public Script Get(string sql)
    {
        if (recent.TryGetValue(sql, out var script))
            return script;
        if (!older.Remove(sql, out script))
            script = new Script(connection, sql);
        if (recent.Count == GenerationSize)
            Age();
        recent.Add(sql, script);
        return script;
    }

    public void Forget(string sql)
    {
        if (recent.Remove(sql, out var script))
            script.Dispose();
    }

    public void Dispose()
    {
        Age();
        Age();
    }

    private void Age()
    {
        foreach (var script in older.Values)
            script.Dispose();
        (older, recent) = (recent, older);
        recent.Clear();
    }
}
