namespace KEL;

/// <summary>A column, as SQLite describes it.</summary>
public partial class TableColumnInfo
{
    public int cid { get; set; }
    public string name { get; set; } = "";
    public string? type { get; set; }
    public int notnull { get; set; }
    public string? dflt_value { get; set; }
    public int pk { get; set; }
}

/// <summary>A table, index, view or trigger of SQLite's own catalogue.</summary>
public partial class SQLiteMasterEntry
{
    public string? type { get; set; }
    public string name { get; set; } = "";
    public string? tbl_name { get; set; }
    public int root_page { get; set; }
    public string? sql { get; set; }
}

public partial class SQLiteIndexInfo
{
    public string name { get; set; } = "";
    public string? tbl_name { get; set; }
    public string? sql { get; set; }
}
