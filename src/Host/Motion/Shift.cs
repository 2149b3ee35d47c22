using System.Numerics;
using System.Runtime.CompilerServices;

namespace Orrik.Host;

/// <summary>
/// Keeps the place that an object has in its layout apart from the way that clips move it beside that place.
/// </summary>
static class Shift
{
    static readonly ConditionalWeakTable<SceneObject, Places> all = [];

    /// <summary>Moves the object so far beside its place.</summary>
    public static void Set(SceneObject thing, Vector2 shift)
    {
        var places = all.GetOrCreateValue(thing);
        if (thing.Position != places.Shown)
            places.Home = thing.Position; // somebody else has placed it
        places.Shift = new(shift, 0);
        thing.Position = places.Shown = places.Home + places.Shift;
    }

    /// <summary>Gives the object another place; a clip that moves it goes on beside the new one.</summary>
    public static void Place(SceneObject thing, Vector3 home)
    {
        if (!all.TryGetValue(thing, out var places) || thing.Position != places.Shown)
        {
            thing.Position = home;
            return;
        }
        places.Home = home;
        thing.Position = places.Shown = home + places.Shift;
    }

    /// <summary>The object's own place, without the way that a clip moves it.</summary>
    public static Vector3 Home(SceneObject thing) =>
        all.TryGetValue(thing, out var places) && thing.Position == places.Shown ? places.Home : thing.Position;

    sealed class Places
    {
        public Vector3 Home;
        public Vector3 Shift;
        public Vector3 Shown = new(float.NaN);
    }
}
