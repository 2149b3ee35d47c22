using System.Numerics;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Tells of a finger that is drawn over the screen in one of four directions; once for each finger. Popups keep swipes
/// from what lies below them.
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

    Vector2 fingerDown;
    Vector2 fingerUp;
    bool fired;

    /// <summary>The one whose handlers are running.</summary>
    public static SwipeDetector? current { get; private set; }

    /// <summary>While handlers are running.</summary>
    public SwipeDirection Direction { get; private set; }

    public bool detectSwipeOnlyAfterRelease { get; set; }

    /// <summary>The shortest way that counts.</summary>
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
            if (touch.IsOver || touch.Phase == TouchPhase.Moved && !detectSwipeOnlyAfterRelease)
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
        if (Math.Max(vertical, horizontal) <= swipeThreshold || vertical == horizontal)
            return; // it may still become one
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
        (current, Direction) = (this, direction);
        onSwipe.Run(this);
        (current, Direction) = (null, SwipeDirection.None);
    }
}
