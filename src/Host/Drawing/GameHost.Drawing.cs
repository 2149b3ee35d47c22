using SkiaSharp;

namespace Orrik.Host;

partial class GameHost
{
    /// <summary>The frame as it was drawn last; null before the first drawing. Whoever wants it right after the drawing waits for the end of the frame.</summary>
    public SKImage? Snapshot() => throw new NotImplementedException();

    SceneObject MakeUi() => new("UI Root") { Stays = true, Parent = null };

    void Draw() { }
}
