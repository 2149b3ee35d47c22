using System.Numerics;

namespace Orrik.Host;

// Finds links and characters by position.
partial class Label
{
    /// <summary>The value of the link under the last touch, or null.</summary>
    public string? TouchedLink => FindLink(ToPaintPoint(Touches.LastPosition));

    /// <summary>Returns the value of the link at a point in world coordinates, or null.</summary>
    public string? FindLink(Vector3 world) => FindLink(ToPaintPoint(world));

    /// <summary>Returns the index of the character before which a touch at this position places the caret.</summary>
    internal int FindCharacter(Vector2 position)
    {
        UpdateRuns();
        return typesetting.FindCharacter(position.X, position.Y) ?? Text.Length;
    }

    /// <summary>Returns the top of the caret before a character, and the height of the caret.</summary>
    internal (Vector2 Top, float Height) GetCaret(int index)
    {
        UpdateRuns();
        var start = typesetting.GetCharacterStart(index);
        return (
            new(start.X, start.Y - Typesetting.Baseline * typesetting.Size),
            Typesetting.LineHeight * typesetting.Size
        );
    }

    /// <summary>
    /// Converts a point of the virtual screen to the coordinates of <see cref="Paint"/>. If no camera draws the label,
    /// the result is far outside.
    /// </summary>
    internal Vector2 ToPaintPoint(Vector2 point) =>
        Camera.FindFor(Object) is { } camera
            ? ToPaintPoint(camera.ToWorld(new(point, camera.GetDistance(Object.WorldPosition))))
            : new(float.MaxValue);

    Vector2 ToPaintPoint(Vector3 world)
    {
        var position = Object.ToLocal(world);
        return new(position.X, -position.Y);
    }

    string? FindLink(Vector2 position)
    {
        UpdateRuns();
        if (typesetting.FindLetter(position.X, position.Y) is not { } letter)
            return null;
        return typesetting.GetStyle(letter).Link is { } link ? Text[link] : null;
    }
}
