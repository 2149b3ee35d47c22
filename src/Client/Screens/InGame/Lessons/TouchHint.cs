/*
 * Loops a hand over a ripple to show how a note is touched. Show hides the widget for types past
 * SlideShort2; for the rest it places the widget and plays a clip that Gesture builds once for
 * each type. DrawAhead preloads the widget without changing whether it is shown.
 */
using System.Numerics;
using Orrik.Host;
using static Velmora.InGameTutorialTouchGuide.Type;

namespace Velmora;

/// <summary>A golden hand that taps, holds or strokes a circle, over and over.</summary>
sealed class TouchHint : Widget
{
    const float HandSize = 132;
    const float Down = 0.16f;

    /// <summary>How far it strokes.</summary>
    static readonly Dictionary<InGameTutorialTouchGuide.Type, Vector2> strokes = new()
    {
        [RightFlick] = new(130, 0),
        [LeftFlick] = new(-130, 0),
        [RightLineChange] = new(320, 0),
        [LeftLineChange] = new(-320, 0),
        [SlideLong] = new(214, 0),
        [SlideShort] = new(107, 0),
        [SlideShort2] = new(-107, 0),
    };

    readonly ClipPlayer clips = new();
    readonly Shape ripple = new Shape(150, 84, null, Shape.Round).Ringed(new(7, Theme.Gold));
    readonly PointingHand hand = new(HandSize);

    public void Show(Vector2 place, InGameTutorialTouchGuide.Type type)
    {
        Object.Active = type <= SlideShort2;
        if (!Object.Active)
            return;
        Object.Position = new(place, 0);
        // The enum name is the key of the clip here, in Play and in the Clip constructor, so all
        // three must agree.
        if (!clips.Has($"{type}"))
            clips.Add(Gesture(type));
        clips.Play($"{type}");
    }

    public void DrawAhead()
    {
        // Build leaves the widget inactive, so it is switched on for the preload and then set back
        // to what it was.
        bool isShown = Object.Active;
        Object.Active = true;
        AssetGPULoader.Instance.PreloadObject(Object);
        Object.Active = isShown;
    }

    protected override void Build()
    {
        this.With(clips, ripple, hand);
        ripple.Touchable = false;
        Object.Active = false;
    }

    Clip Gesture(InGameTutorialTouchGuide.Type type)
    {
        bool isLong = type is Long or Vibrato || type is SlideLong or SlideShort or SlideShort2;
        double length =
            type == Tap ? 0.7
            : isLong ? 1.7
            : 1;
        double up = length - 0.2;
        var clip = new Clip($"{type}", length, Repeat.Loop)
            .Scale(hand, 1.3f, 1, Ease.OutCubic, (0, Down))
            .Fade(hand, 0.3f, 1, during: (0, Down))
            .Scale(hand, 1, 1.3f, Ease.InCubic, (up, length))
            .Fade(hand, 1, 0.3f, during: (up, length));
        // In held gestures the ripple appears after the press and stays until the hand lifts; in
        // the others it spreads and fades out from the press on.
        if (isLong)
            clip.Fade(ripple, 0, 1, during: (Down, Down + 0.1))
                .Scale(ripple, 0.8f, 1, Ease.OutBack, (Down, 0.4))
                .Fade(ripple, 1, 0, during: (up, length));
        else
            clip.Fade(ripple, 1, 0, during: (Down, up)).Scale(ripple, 0.6f, 1.4f, Ease.OutCubic, (Down, up));
        // The width of the swing is in the curve, not in the end points: -1 + 2 * (0.5 + 44 * sin)
        // is 88 * sin, so the hand goes 88 units to each side, five times over. This needs Slide
        // to accept curve values outside 0 to 1.
        if (type == Vibrato)
            clip.Slide(
                hand,
                new(-1, 0),
                new(1, 0),
                static share => 0.5f + 44 * MathF.Sin(share * 10 * MathF.PI),
                (Down, up)
            );
        else
            clip.Slide(
                hand,
                default,
                strokes.GetValueOrDefault(type),
                isLong ? Ease.InOutCubic : Ease.OutCubic,
                (isLong ? 0.5 : Down, up)
            );
        return clip;
    }
}
