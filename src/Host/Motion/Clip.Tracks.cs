using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The part of a clip in which something moves, in seconds.</summary>
public readonly record struct During(double From, double To)
{
    public static implicit operator During((double From, double To) span) => new(span.From, span.To);
}

// Tracks of one thing follow each other: each takes over at its start, and the first also holds what was before it.
partial class Clip
{
    readonly List<Track> tracks = [];

    public Clip Fade(Widget what, float from, float to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<Widget, float>(
                what,
                "alpha",
                static (widget, alpha) => widget.Alpha = alpha,
                Blend.Mix,
                from,
                to,
                ease
            ),
            during
        );

    public Clip Fade(Panel what, float from, float to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<Panel, float>(
                what,
                "alpha",
                static (panel, alpha) => panel.Alpha = alpha,
                Blend.Mix,
                from,
                to,
                ease
            ),
            during
        );

    public Clip Tint(Widget what, SKColor from, SKColor to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<Widget, SKColor>(
                what,
                "color",
                static (widget, color) => widget.Color = color,
                Blend.Mix,
                from,
                to,
                ease
            ),
            during
        );

    /// <summary>From one place to another, as the parent sees them.</summary>
    public Clip Move(SceneObject what, Vector3 from, Vector3 to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<SceneObject, Vector3>(
                what,
                "place",
                static (thing, place) => thing.Position = place,
                Blend.Mix,
                from,
                to,
                ease ?? Ease.OutCubic
            ),
            during
        );

    /// <summary>
    /// Moves it beside the place that the layout gives it: from (0, -40) to (0, 0) it rises into its place.
    /// </summary>
    public Clip Slide(SceneObject what, Vector2 from, Vector2 to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<SceneObject, Vector2>(what, "shift", Shift.Set, Blend.Mix, from, to, ease ?? Ease.OutCubic),
            during
        );

    public Clip Scale(SceneObject what, float from, float to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<SceneObject, float>(
                what,
                "scale",
                static (thing, scale) => thing.Scale = new(scale, scale, 1),
                Blend.Mix,
                from,
                to,
                ease ?? Ease.OutCubic
            ),
            during
        );

    /// <summary>Turns it, in degrees around x, y and z.</summary>
    public Clip Turn(SceneObject what, Vector3 from, Vector3 to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<SceneObject, Vector3>(
                what,
                "angles",
                static (thing, angles) => thing.Angles = angles,
                Blend.Mix,
                from,
                to,
                ease ?? Ease.OutCubic
            ),
            during
        );

    /// <summary>Turns it on its plane, in degrees against the clock.</summary>
    public Clip Turn(SceneObject what, float from, float to, Curve? ease = null, During? during = null) =>
        Turn(what, new Vector3(0, 0, from), new Vector3(0, 0, to), ease, during);

    public Clip Move(Component what, Vector3 from, Vector3 to, Curve? ease = null, During? during = null) =>
        Move(what.Object, from, to, ease, during);

    public Clip Slide(Component what, Vector2 from, Vector2 to, Curve? ease = null, During? during = null) =>
        Slide(what.Object, from, to, ease, during);

    public Clip Scale(Component what, float from, float to, Curve? ease = null, During? during = null) =>
        Scale(what.Object, from, to, ease, during);

    public Clip Turn(Component what, float from, float to, Curve? ease = null, During? during = null) =>
        Turn(what.Object, from, to, ease, during);

    /// <summary>Moves any number.</summary>
    public Clip Number(Action<float> set, float from, float to, Curve? ease = null, During? during = null) =>
        Add(
            new Track<Action<float>, float>(set, "", static (set, value) => set(value), Blend.Mix, from, to, ease),
            during
        );

    /// <summary>Switches it on at this second; before, it is off.</summary>
    public Clip Show(SceneObject what, double second = 0) => Switch(what, second, true);

    public Clip Show(Component what, double second = 0) => Switch(what.Object, second, true);

    /// <summary>Switches it off at this second; before, it is on.</summary>
    public Clip Hide(SceneObject what, double second = 0) => Switch(what, second, false);

    public Clip Hide(Component what, double second = 0) => Switch(what.Object, second, false);

    /// <summary>Puts all that it moves where it is at its present time.</summary>
    internal void Pose()
    {
        foreach (var track in tracks)
            if (Time >= track.Start || track.IsFirst)
                track.Set(Time);
    }

    Clip Switch(SceneObject what, double second, bool on) =>
        Add(
            new Track<SceneObject, bool>(
                what,
                "switch",
                static (thing, on) => thing.Active = on,
                static (from, to, share) => share < 1 ? from : to,
                !on,
                on,
                null
            ),
            new During(second, second)
        );

    Clip Add(Track added, During? during)
    {
        (added.Start, added.End) = during ?? new During(0, Length);
        int at = tracks.Count;
        while (at > 0 && tracks[at - 1].Start > added.Start)
            at--;
        tracks.Insert(at, added);
        for (int i = at; i < tracks.Count; i++)
            tracks[i].IsFirst = !tracks.Take(i).Any(tracks[i].MovesTheSameAs);
        return this;
    }

    abstract class Track(object what, string side)
    {
        public double Start;
        public double End;
        public bool IsFirst;

        public bool MovesTheSameAs(Track other) => what.Equals(other.What) && side == other.Side;

        public abstract void Set(double time);

        object What => what;
        string Side => side;
    }

    sealed class Track<TWhat, T>(
        TWhat what,
        string side,
        Action<TWhat, T> set,
        Func<T, T, float, T> mix,
        T from,
        T to,
        Curve? ease
    ) : Track(what, side)
        where TWhat : class
    {
        public override void Set(double time)
        {
            float share =
                time >= End ? 1
                : time <= Start ? 0
                : (float)((time - Start) / (End - Start));
            set(what, mix(from, to, ease?.Invoke(share) ?? share));
        }
    }
}
