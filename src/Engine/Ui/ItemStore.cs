using System.Collections;

namespace KEL.Engine;

/// <summary>The items of a long list. Each change, however many items it concerns, is one notice.</summary>
public sealed class ItemStore<TItem> : IReadOnlyList<TItem>
{
    private readonly List<TItem> items = [];

    public event Action? Changed;

    public int Count => items.Count;

    public TItem this[int index] => items[index];

    public void InsertAtEnd(params IEnumerable<TItem> added) => InsertAt(items.Count, added);

    public void InsertAt(int index, params IEnumerable<TItem> added)
    {
        items.InsertRange(index, added);
        Changed?.Invoke();
    }

    public void Remove(int index, int count = 1)
    {
        items.RemoveRange(index, count);
        Changed?.Invoke();
    }

    public void Reset(IEnumerable<TItem>? next = null)
    {
        // The new items may be computed from the old ones.
        TItem[] held = next is null ? [] : [.. next];
        items.Clear();
        items.AddRange(held);
        Changed?.Invoke();
    }

    public IEnumerator<TItem> GetEnumerator() => items.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
