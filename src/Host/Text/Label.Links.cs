using System.Numerics;

namespace Orrik.Host;

partial class Label
{
    /// <summary>The value of the link under the last touch; null where there is none.</summary>
    public string? TouchedLink => Camera.Of(Object) is { } camera
        ? LinkAt(camera.ToWorld(new(Touches.LastPosition, camera.DistanceOf(Object.WorldPosition))))
        : null;

    /// <summary>The value of the link under a world point; null where there is none.</summary>
    public string? LinkAt(Vector3 world)
    {
        BuildRuns();
        var place = Object.ToLocal(world);
        return typesetting.Find(place.X, -place.Y) is { } letter && typesetting.StyleOf(letter).Link is { } link ? Text[link] : null;
    }
}
