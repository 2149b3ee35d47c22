using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>A hand that shows how a note is touched.</summary>
public sealed partial class InGameTutorialTouchGuide : Component
{
    /// <param name="lr">Whether it is the right side.</param>
    /// <param name="basePos">In units of the UI, from its middle.</param>
    public void PlayTutorialAnimation(bool lr, Vector2 basePos, int noteType) { }
}
