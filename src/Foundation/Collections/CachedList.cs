/*
 * Each add method takes a node that the base pool has already linked at the requested place, then
 * stores the value in it through Set.
 */
namespace Orrik.Foundation;

/// <summary>A linked list of values that reuses its nodes.</summary>
public sealed class CachedList<T>(int capacity = CachedPool<T>.DEFAULT_CAPACITY)
    : CachedPool<T>(capacity, _ => default!)
{
    public LinkedListNode<T> AddFirst(T value) => Set(AllocFirst(), value);

    public LinkedListNode<T> AddLast(T value) => Set(AllocLast(), value);

    public LinkedListNode<T> AddAfter(LinkedListNode<T> node, T value) => Set(AllocAfter(node), value);

    public LinkedListNode<T> AddBefore(LinkedListNode<T> node, T value) => Set(AllocBefore(node), value);

    static LinkedListNode<T> Set(LinkedListNode<T> node, T value)
    {
        // A reused node still holds its previous value, so it is overwritten here.
        node.Value = value;
        return node;
    }
}
