using System.Numerics;
using System.Runtime.CompilerServices;

namespace Orrik.Host;

/// <summary>
/// Moves objects relative to the position that their layout gives them. Layout and animation can then both set the
/// position of an object without overwriting each other.
/// </summary>
static class AnimationOffset
{
    static readonly ConditionalWeakTable<SceneObject, Entry> entries = [];

    /// <summary>
    /// Places an object at this offset from its base position. If something else has moved the object since the last
    /// call, its current position becomes the base position.
    /// </summary>
    public static void Set(SceneObject target, Vector2 offset)
    {
        var entry = entries.GetOrCreateValue(target);
        if (target.Position != entry.LastPosition)
            entry.BasePosition = target.Position;
        entry.Offset = new(offset, 0);
        target.Position = entry.LastPosition = entry.BasePosition + entry.Offset;
    }

    /// <summary>Sets the base position of an object. A running animation continues relative to it.</summary>
    public static void SetPosition(SceneObject target, Vector3 basePosition)
    {
        if (!entries.TryGetValue(target, out var entry) || target.Position != entry.LastPosition)
        {
            target.Position = basePosition;
            return;
        }
        entry.BasePosition = basePosition;
        target.Position = entry.LastPosition = basePosition + entry.Offset;
    }

    /// <summary>Returns the position of an object without the offset of an animation.</summary>
    public static Vector3 GetBasePosition(SceneObject target) =>
        entries.TryGetValue(target, out var entry) && target.Position == entry.LastPosition
            ? entry.BasePosition
            : target.Position;

    /// <summary>The position of one object, as this class has last set it.</summary>
    sealed class Entry
    {
        public Vector3 BasePosition;
        public Vector3 Offset;

        /// <summary>
        /// The base position plus the offset. If the object is elsewhere, something else has moved it.
        /// </summary>
        public Vector3 LastPosition = new(float.NaN);
    }
}
