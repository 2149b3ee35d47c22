/*
 * Builds and plays the looping hand gestures of the tutorial. Show turns the widget on or off by
 * note type, moves it to the note and plays the clip named after the type, which CreateGesture
 * makes on first use and the player then keeps. The clips share one hand and one ripple, so each
 * clip animates the scale and alpha of both and the position of the hand, instead of relying on
 * what the previous clip left. Build leaves the widget inactive until a gesture is shown.
 */
using System.Numerics;
using Orrik.Host;
using static Velmora.InGameTutorialTouchGuide.Type;

namespace Velmora;

/// <summary>An animated hand that repeats a gesture, such as a tap or a swipe.</summary>
sealed class TouchGestureHand : Widget
{
    const float HandSize = 132;
    const float PressSeconds = 0.16f;

    /// <summary>Distance by which the hand swings to each side.</summary>
    const float VibratoDistance = 88;
    const int VibratoCount = 5;

    /// <summary>Distance and direction in which the hand moves. Other gestures stay in place.</summary>
    static readonly Dictionary<InGameTutorialTouchGuide.Type, Vector2> movements = new()
    {
        [RightFlick] = new(130, 0),
        [LeftFlick] = new(-130, 0),
        [RightLineChange] = new(320, 0),
        [LeftLineChange] = new(-320, 0),
        [SlideLong] = new(214, 0),
        [SlideShort] = new(107, 0),
        [SlideShort2] = new(-107, 0),
    };

    readonly AnimationPlayer clips = new();
    readonly Shape ripple = new Shape(150, 84, null, Shape.Round).WithBorder(new(7, Theme.Gold));
    readonly PointingHand hand = new(HandSize);

    public void Show(Vector2 position, InGameTutorialTouchGuide.Type type)
    {
        // Relies on the order of the enum: SlideShort2 is the last gesture, so Reset and Hide
        // compare greater and hide the hand.
        Object.Active = type <= SlideShort2;
        if (!Object.Active)
            return;
        Object.Position = new(position, 0);
        if (!clips.Contains($"{type}"))
            clips.Add(CreateGesture(type));
        clips.Play($"{type}");
    }

    public void Prerender()
    {
        // The object is active during the preload. The saved state is put back afterwards, so a
        // hidden hand stays hidden and a visible one stays visible.
        bool isShown = Object.Active;
        Object.Active = true;
        AssetGPULoader.Instance.PreloadObject(Object);
        Object.Active = isShown;
    }

    protected override void Build()
    {
        this.With(clips, ripple, hand);
        ripple.IsTouchable = false;
        Object.Active = false;
    }

    Clip CreateGesture(InGameTutorialTouchGuide.Type type)
    {
        bool isLong = type is Long or Vibrato or SlideLong or SlideShort or SlideShort2;
        double length = type switch
        {
            Tap => 0.7,
            _ when isLong => 1.7,
            _ => 1,
        };
        // The last 0.2 s lift the hand. A tap presses until 0.16 s, holds until 0.5 s and lifts
        // until 0.7 s; a long gesture lifts from 1.5 to 1.7 s.
        double liftStart = length - 0.2;
        var clip = new Clip($"{type}", length, Repeat.Loop)
            .Scale(hand, 1.3f, 1, Ease.OutCubic, (0, PressSeconds))
            .Fade(hand, 0.3f, 1, during: (0, PressSeconds))
            .Scale(hand, 1, 1.3f, Ease.InCubic, (liftStart, length))
            .Fade(hand, 1, 0.3f, during: (liftStart, length));
        if (isLong)
            clip.Fade(ripple, 0, 1, during: (PressSeconds, PressSeconds + 0.1))
                .Scale(ripple, 0.8f, 1, Ease.OutBack, (PressSeconds, 0.4))
                .Fade(ripple, 1, 0, during: (liftStart, length));
        else
            clip.Fade(ripple, 1, 0, during: (PressSeconds, liftStart))
                .Scale(ripple, 0.6f, 1.4f, Ease.OutCubic, (PressSeconds, liftStart));
        // The curve swings around 0.5 between 0 and 1, which maps to -88 and 88, and makes five
        // full swings that start and end in the center. For the other types, one without an entry
        // in movements gets a zero vector, so its slide keeps the hand in place.
        if (type == Vibrato)
            clip.Slide(
                hand,
                new(-VibratoDistance, 0),
                new(VibratoDistance, 0),
                static progress => 0.5f + 0.5f * MathF.Sin(progress * VibratoCount * MathF.Tau),
                (PressSeconds, liftStart)
            );
        else
            clip.Slide(
                hand,
                default,
                movements.GetValueOrDefault(type),
                isLong ? Ease.InOutCubic : Ease.OutCubic,
                (isLong ? 0.5 : PressSeconds, liftStart)
            );
        return clip;
    }
}
