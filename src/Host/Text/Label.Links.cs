using System.Numerics;

namespace Orrik.Host;

partial class Label
{
    /// <summary>The value of the link under the last touch; null where there is none.</summary>
    public string? TouchedLink => LinkAt(OnPlane(Touches.LastPosition));

    /// <summary>The value of the link under a world point; null where there is none.</summary>
    public string? LinkAt(Vector3 world) => LinkAt(OnPlane(world));

    /// <summary>The character in front of which a touch of this place sets the caret.</summary>
    internal int CharacterAt(Vector2 place)
    {
        BuildRuns();
        return typesetting.CharacterAt(place.X, place.Y) ?? Text.Length;
    }

    /// <summary>The upper end of the caret in front of a character, and its height.</summary>
    internal (Vector2 Top, float Height) CaretAt(int index)
    {
        BuildRuns();
        var foot = typesetting.CaretAt(index);
        return (
            new(foot.X, foot.Y - Typesetting.BaseLine * typesetting.Size),
            Typesetting.LineHeight * typesetting.Size
        );
    }

    /// <summary>
    /// A place of the field as <see cref="Paint"/> sees it; far away where no camera draws the label.
    /// </summary>
    internal Vector2 OnPlane(Vector2 touch) =>
        Camera.Of(Object) is { } camera
            ? OnPlane(camera.ToWorld(new(touch, camera.DistanceOf(Object.WorldPosition))))
            : new(float.MaxValue);

    Vector2 OnPlane(Vector3 world)
    {
        var place = Object.ToLocal(world);
        return new(place.X, -place.Y);
    }

    string? LinkAt(Vector2 place)
    {
        BuildRuns();
        return typesetting.Find(place.X, place.Y) is { } letter && typesetting.StyleOf(letter).Link is { } link
            ? Text[link]
            : null;
    }
}
