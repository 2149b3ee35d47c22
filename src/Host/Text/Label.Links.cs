using System.Numerics;

namespace Orrik.Host;

partial class Label
{
    /// <summary>The value of the link under the last touch; null where there is none.</summary>
    public string? TouchedLink => FindLink(ToPaintPoint(Touches.LastPosition));

    /// <summary>The value of the link under a world point; null where there is none.</summary>
    public string? FindLink(Vector3 world) => FindLink(ToPaintPoint(world));

    /// <summary>The character in front of which a touch of this place sets the caret.</summary>
    internal int FindCharacter(Vector2 position)
    {
        UpdateRuns();
        return typesetting.FindCharacter(position.X, position.Y) ?? Text.Length;
    }

    /// <summary>The upper end of the caret in front of a character, and its height.</summary>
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
    /// A place of the field as <see cref="Paint"/> sees it; far away where no camera draws the label.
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
        return
            typesetting.FindLetter(position.X, position.Y) is { } letter
            && typesetting.GetStyle(letter).Link is { } link
            ? Text[link]
            : null;
    }
}
