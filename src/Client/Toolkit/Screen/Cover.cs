using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Keeps a background as large as the window needs it, in its own shape, and lets it drift behind something that moves.
/// </summary>
public sealed class Cover : Component
{
    Vector2 start;
    float ratio;

    /// <summary>What it follows, such as the contents of a list.</summary>
    public SceneObject? MovesWith { get; set; }

    /// <summary>How far it goes for each unit of that one's way.</summary>
    public float Share { get; set; }

    /// <summary>How far it may leave the middle.</summary>
    public float Reach { get; set; }

    /// <summary>It stands on the window's lower edge, and only what lies above is cut.</summary>
    public bool Stands { get; set; }

    protected override void Started()
    {
        start = Way;
        Fit();
    }

    protected override void LateFrame() => Fit();

    Vector2 Way => MovesWith is { Alive: true } other ? new(other.X, other.Y) : start;

    void Fit()
    {
        if (Object.Get<Widget>() is not { } background)
            return;
        // A picture that arrives later brings its own shape.
        if (background is Image { Sprite.Area: { Width: > 0, Height: > 0 } area })
            ratio = (float)area.Width / area.Height;
        else if (ratio == 0)
            ratio = background is { Width: > 0, Height: > 0 }
                ? background.Width / background.Height
                : (float)Screen.Width / Screen.Height;

        float height = Math.Max(Screen.VisibleHeight + 2 * Reach, (Screen.VisibleWidth + 2 * Reach) / ratio);
        background.SetSize(height * ratio, height);
        var way = Vector2.Clamp((Way - start) * Share, new(-Reach), new(Reach));
        float up = Stands ? (height - Screen.VisibleHeight) / 2 : 0;
        Object.Position = new(way + new Vector2(0, up), Object.Position.Z);
    }
}
