using System.Numerics;
using System.Runtime.CompilerServices;

namespace Orrik.Host;

/// <summary>
/// Keeps the place that an object has in its layout apart from the way that clips move it beside that place.
/// </summary>
static class AnimationOffset
{
    static readonly ConditionalWeakTable<SceneObject, Entry> entries = [];

    /// <summary>Moves the object so far beside its place.</summary>
    public static void Set(SceneObject target, Vector2 offset)
    {
        var entry = entries.GetOrCreateValue(target);
        if (target.Position != entry.LastPosition)
            entry.BasePosition = target.Position; // somebody else has placed it
        entry.Offset = new(offset, 0);
        target.Position = entry.LastPosition = entry.BasePosition + entry.Offset;
    }

    /// <summary>Gives the object another place; a clip that moves it goes on beside the new one.</summary>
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

    /// <summary>The object's own place, without the way that a clip moves it.</summary>
    public static Vector3 GetBasePosition(SceneObject target) =>
        entries.TryGetValue(target, out var entry) && target.Position == entry.LastPosition
            ? entry.BasePosition
            : target.Position;

    sealed class Entry
    {
        public Vector3 BasePosition;
        public Vector3 Offset;
        public Vector3 LastPosition = new(float.NaN);
    }
}
