using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Reports swipes in four directions, at most one for each touch. While a popup is open, only detectors on popups
/// report swipes.
/// </summary>
public class SwipeDetector : Component
{
    public enum SwipeDirection
    {
        None,
        Up,
        Down,
        Left,
        Right,
    }

    /// <summary>The current position of the finger.</summary>
    Vector2 fingerDown;

    /// <summary>The position at which the swipe has begun.</summary>
    Vector2 fingerUp;

    /// <summary>Whether a swipe has been reported for the current touch.</summary>
    bool fired;

    /// <summary>The detector whose handlers are running, or null.</summary>
    public static SwipeDetector? current { get; private set; }

    /// <summary>Direction of the swipe while the handlers are running.</summary>
    public SwipeDirection Direction { get; private set; }

    /// <summary>
    /// Whether a swipe is reported when the finger is lifted, instead of as soon as it is long enough.
    /// </summary>
    public bool detectSwipeOnlyAfterRelease { get; set; }

    /// <summary>A swipe has to be longer than this, in units of the virtual screen.</summary>
    public float swipeThreshold { get; set; } = 20;

    public HandlerList onSwipe { get; } = new();

    protected override void Frame()
    {
        foreach (var touch in Touches.All)
        {
            if (touch.Phase == TouchPhase.Began)
            {
                fired = false;
                fingerUp = touch.Position;
            }
            fingerDown = touch.Position;
            bool canSwipeWhileMoving = touch.Phase == TouchPhase.Moved && !detectSwipeOnlyAfterRelease;
            if (touch.IsOver || canSwipeWhileMoving)
                CheckSwipe();
            if (touch.IsOver)
                fired = false;
        }
    }

    void CheckSwipe()
    {
        var offset = fingerDown - fingerUp;
        float vertical = Math.Abs(offset.Y);
        float horizontal = Math.Abs(offset.X);
        // A touch that is too short or exactly diagonal may still become a swipe.
        if (Math.Max(vertical, horizontal) <= swipeThreshold || vertical == horizontal)
            return;
        if (vertical > horizontal)
            RaiseSwipe(offset.Y > 0 ? SwipeDirection.Up : SwipeDirection.Down);
        else
            RaiseSwipe(offset.X > 0 ? SwipeDirection.Right : SwipeDirection.Left);
        fingerUp = fingerDown;
    }

    bool IsCovered =>
        Object.FindInParents<Popup>() == null
        && SceneManager.GetCurrentScene() is SceneVL2 { ScenePopupTrack.Running: true };

    void RaiseSwipe(SwipeDirection direction)
    {
        if (fired || IsCovered)
            return;
        fired = true;
        current = this;
        Direction = direction;
        onSwipe.Run(this);
        current = null;
        Direction = SwipeDirection.None;
    }
}
