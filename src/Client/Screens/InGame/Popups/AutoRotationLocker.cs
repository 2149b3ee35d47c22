/*
 * Locks the screen to one landscape side, or restores the orientations that the last lock stored
 * in the static field; before any lock, that is Landscape.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Prevents the screen from rotating during a song when the player tilts the device.</summary>
public static class AutoRotationLocker
{
    static ScreenOrientations saved = ScreenOrientations.Landscape;

    public static void LockAutoRotation(bool flag)
    {
        var screen = Platform.Device.Rotation;
        Debug.Log($"LockAutoRotation({flag}) {screen.Current}, {screen.Allowed}");
        if (!flag)
        {
            screen.Allowed = saved;
            return;
        }
        saved = screen.Allowed & ScreenOrientations.Landscape;
        // Any current orientation other than LandscapeRight, even portrait, locks to
        // LandscapeLeft.
        screen.Allowed =
            screen.Current == ScreenOrientations.LandscapeRight
                ? ScreenOrientations.LandscapeRight
                : ScreenOrientations.LandscapeLeft;
    }
}
