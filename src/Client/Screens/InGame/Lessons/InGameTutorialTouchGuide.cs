using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>Demonstrates how to play a note, with an animated hand for each side of the lanes.</summary>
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

    /// <summary>Shows the gesture for a type of note.</summary>
    /// <param name="lr">True for the right side, false for the left one.</param>
    /// <param name="basePos">Position of the note, in UI units from the center of the screen.</param>
    /// <param name="noteType">A value of <see cref="Type"/>. Those without a gesture hide the hand.</param>
    public void PlayTutorialAnimation(bool lr, Vector2 basePos, int noteType) =>
        (lr ? right : left).Show(basePos, (Type)noteType);

    protected override void Build() => Object.With(left, right);

    /// <summary>Draws a hand in advance, so that its first appearance does not delay the song.</summary>
    protected override void Started() => left.Prerender();
}
