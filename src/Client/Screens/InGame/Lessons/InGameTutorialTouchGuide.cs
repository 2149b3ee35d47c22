using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>A hand for each side, which shows how a note is played.</summary>
public sealed class InGameTutorialTouchGuide : Component
{
    readonly TouchGestureHand left = new();
    readonly TouchGestureHand right = new();

    public enum Type
    {
        Tap,
        Long,
        RightFlick,
        SlideLong,
        SlideShort,
        LeftFlick,
        RightLineChange,
        Vibrato,
        LeftLineChange,
        SlideShort2,
        Reset,
        Hide,
    }

    /// <param name="lr">Whether it is the right side.</param>
    /// <param name="basePos">In units of the UI, from its middle.</param>
    /// <param name="noteType">One that has no gesture takes the hand away.</param>
    public void PlayTutorialAnimation(bool lr, Vector2 basePos, int noteType) =>
        (lr ? right : left).Show(basePos, (Type)noteType);

    protected override void Build() => Object.With(left, right);

    /// <summary>Nothing shall stall the song when the first one comes.</summary>
    protected override void Started() => left.Prerender();
}
