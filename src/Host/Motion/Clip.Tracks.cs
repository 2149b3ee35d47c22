using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The period of a clip in which something is animated, in seconds.</summary>
public readonly record struct TimeRange(double From, double To)
{
    public static implicit operator TimeRange((double From, double To) span) => new(span.From, span.To);
}

// The tracks of a clip. Several tracks may animate the same property of an object one after another: each one applies
// from its start on. The first one also applies before its start.
partial class Clip
{
    readonly List<Track> tracks = [];

    /// <summary>Animates the opacity of a widget, from 0 to 1.</summary>
    public Clip Fade(Widget target, float from, float to, Curve? ease = null, TimeRange? during = null) =>
        Add(target, "alpha", static (widget, alpha) => widget.Alpha = alpha, Blend.Lerp, from, to, ease, during);

    /// <summary>Animates the opacity of a panel, from 0 to 1.</summary>
    public Clip Fade(Panel target, float from, float to, Curve? ease = null, TimeRange? during = null) =>
        Add(target, "alpha", static (panel, alpha) => panel.Alpha = alpha, Blend.Lerp, from, to, ease, during);

    /// <summary>Animates the color of a widget.</summary>
    public Clip Tint(Widget target, SKColor from, SKColor to, Curve? ease = null, TimeRange? during = null) =>
        Add(target, "color", static (widget, color) => widget.Color = color, Blend.Lerp, from, to, ease, during);

    /// <summary>Animates the position of an object, relative to its parent.</summary>
    public Clip Move(SceneObject target, Vector3 from, Vector3 to, Curve? ease = null, TimeRange? during = null) =>
        Add(
            target,
            "position",
            static (sceneObject, position) => sceneObject.Position = position,
            Blend.Lerp,
            from,
            to,
            ease ?? Ease.OutCubic,
            during
        );

    /// <summary>
    /// Animates the offset of an object from the position that its layout gives it. From (0, -40) to (0, 0), it rises
    /// to its position.
    /// </summary>
    public Clip Slide(SceneObject target, Vector2 from, Vector2 to, Curve? ease = null, TimeRange? during = null) =>
        Add(target, "offset", AnimationOffset.Set, Blend.Lerp, from, to, ease ?? Ease.OutCubic, during);

    /// <summary>Animates the width and height of an object by the same factor.</summary>
    public Clip Scale(SceneObject target, float from, float to, Curve? ease = null, TimeRange? during = null) =>
        Add(
            target,
            "scale",
            static (sceneObject, scale) => sceneObject.Scale = new(scale, scale, 1),
            Blend.Lerp,
            from,
            to,
            ease ?? Ease.OutCubic,
            during
        );

    /// <summary>Animates the rotation of an object around the x, y and z axes, in degrees.</summary>
    public Clip Rotate(SceneObject target, Vector3 from, Vector3 to, Curve? ease = null, TimeRange? during = null) =>
        Add(
            target,
            "rotation",
            static (sceneObject, angles) => sceneObject.EulerAngles = angles,
            Blend.Lerp,
            from,
            to,
            ease ?? Ease.OutCubic,
            during
        );

    /// <summary>Animates the rotation of an object on its plane, counterclockwise in degrees.</summary>
    public Clip Rotate(SceneObject target, float from, float to, Curve? ease = null, TimeRange? during = null) =>
        Rotate(target, new Vector3(0, 0, from), new Vector3(0, 0, to), ease, during);

    public Clip Move(Component target, Vector3 from, Vector3 to, Curve? ease = null, TimeRange? during = null) =>
        Move(target.Object, from, to, ease, during);

    public Clip Slide(Component target, Vector2 from, Vector2 to, Curve? ease = null, TimeRange? during = null) =>
        Slide(target.Object, from, to, ease, during);

    public Clip Scale(Component target, float from, float to, Curve? ease = null, TimeRange? during = null) =>
        Scale(target.Object, from, to, ease, during);

    public Clip Rotate(Component target, float from, float to, Curve? ease = null, TimeRange? during = null) =>
        Rotate(target.Object, from, to, ease, during);

    /// <summary>Animates any number, which the given action receives in every frame.</summary>
    public Clip Animate(Action<float> set, float from, float to, Curve? ease = null, TimeRange? during = null) =>
        Add(set, "", static (action, value) => action(value), Blend.Lerp, from, to, ease, during);

    /// <summary>Activates an object at this time of the clip. Before that, it is inactive.</summary>
    public Clip Show(SceneObject target, double second = 0) => SetActive(target, second, true);

    public Clip Show(Component target, double second = 0) => SetActive(target.Object, second, true);

    /// <summary>Deactivates an object at this time of the clip. Before that, it is active.</summary>
    public Clip Hide(SceneObject target, double second = 0) => SetActive(target, second, false);

    public Clip Hide(Component target, double second = 0) => SetActive(target.Object, second, false);

    /// <summary>Applies the values of all tracks at the current time.</summary>
    internal void Pose()
    {
        foreach (var track in tracks)
            if (Time >= track.Start || track.IsFirst)
                track.Set(Time);
    }

    Clip SetActive(SceneObject target, double second, bool active) =>
        Add(
            target,
            "active",
            static (sceneObject, isActive) => sceneObject.Active = isActive,
            static (from, to, fraction) => fraction < 1 ? from : to,
            !active,
            active,
            null,
            new TimeRange(second, second)
        );

    Clip Add<TTarget, T>(
        TTarget target,
        string property,
        Action<TTarget, T> set,
        Func<T, T, float, T> lerp,
        T from,
        T to,
        Curve? ease,
        TimeRange? during
    )
        where TTarget : class
    {
        var (start, end) = during ?? new TimeRange(0, Length);
        var track = new Track<TTarget, T>(target, property, set, lerp, from, to, ease) { Start = start, End = end };
        int index = tracks.Count;
        while (index > 0 && tracks[index - 1].Start > track.Start)
            index--;
        tracks.Insert(index, track);
        for (int i = index; i < tracks.Count; i++)
            tracks[i].IsFirst = !tracks.Take(i).Any(tracks[i].AnimatesSamePropertyAs);
        return this;
    }

    /// <summary>Animates one property of one object.</summary>
    abstract class Track(object target, string property)
    {
        public double Start;
        public double End;

        /// <summary>Whether this is the first track of its property.</summary>
        public bool IsFirst;

        public bool AnimatesSamePropertyAs(Track other) => target.Equals(other.Target) && property == other.Property;

        public abstract void Set(double time);

        object Target => target;
        string Property => property;
    }

    sealed class Track<TTarget, T>(
        TTarget target,
        string property,
        Action<TTarget, T> set,
        Func<T, T, float, T> lerp,
        T from,
        T to,
        Curve? ease
    ) : Track(target, property)
        where TTarget : class
    {
        public override void Set(double time)
        {
            float fraction = GetFraction(time);
            set(target, lerp(from, to, ease?.Invoke(fraction) ?? fraction));
        }

        /// <summary>Returns the position within the track, from 0 (start) to 1 (end).</summary>
        float GetFraction(double time)
        {
            if (time >= End)
                return 1;
            if (time <= Start)
                return 0;
            return (float)((time - Start) / (End - Start));
        }
    }
}
