namespace KEL.Engine;

/// <summary>One row of a long list. A tap presses it; its elements are properties.</summary>
public class UiRow(string name = "", SceneObject? parent = null) : UiButton(name, parent)
{
    /// <summary>The item that the row shows, -1 while it shows none.</summary>
    public int ItemIndex { get; internal set => Change(ref field, value); } = -1;

    /// <summary>The height that code asks for; 0 leaves it to the view.</summary>
    public float Height { get; set => Change(ref field, value); }
}

/// <summary>A long list as its view knows it: rows exist only for what is in sight.</summary>
public abstract class UiList : SceneComponent
{
    public abstract int Count { get; }

    /// <summary>Items came, went or changed: the view gives its rows back and takes new ones.</summary>
    public event Action? Changed;

    /// <summary>A row filled with the item.</summary>
    public abstract UiRow Take(int itemIndex);

    /// <summary>Takes back a row that went out of sight.</summary>
    public abstract void Give(UiRow row);

    /// <summary>Fills all rows in sight anew.</summary>
    public void Refresh() => Changed?.Invoke();
}

public abstract class UiList<TItem, TRow> : UiList where TRow : UiRow
{
    private readonly Stack<TRow> spare = [];

    protected UiList() => Data.Changed += Refresh;

    public ItemStore<TItem> Data { get; } = new();

    public override int Count => Data.Count;

    public override UiRow Take(int itemIndex)
    {
        if (!spare.TryPop(out var row) || !row.IsAlive)
        {
            row = CreateViewsHolder(itemIndex);
            if (row.Parent is null)
                row.MoveTo(Object);
        }
        row.ItemIndex = itemIndex;
        row.Active = true;
        UpdateViewsHolder(row);
        return row;
    }

    public override void Give(UiRow row)
    {
        if (row is not TRow { ItemIndex: >= 0 } given)
            return;
        OnBeforeRecycleOrDisableViewsHolder(given);
        given.ItemIndex = -1;
        given.Active = false;
        spare.Push(given);
    }

    /// <summary>Makes one more row, empty.</summary>
    protected abstract TRow CreateViewsHolder(int itemIndex);

    /// <summary>Fills the whole row for its <see cref="UiRow.ItemIndex"/>. It may have shown another item: earlier listeners go first.</summary>
    protected abstract void UpdateViewsHolder(TRow row);

    protected virtual void OnBeforeRecycleOrDisableViewsHolder(TRow row)
    {
    }
}
