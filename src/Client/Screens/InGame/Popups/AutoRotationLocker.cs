using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>The picture keeps its side during a song, however the player turns her hands.</summary>
public static class AutoRotationLocker
{
    static ScreenSides saved = ScreenSides.Landscape;

    public static void LockAutoRotation(bool flag)
    {
        var screen = Machine.Device.Rotation;
        Debug.Log($"LockAutoRotation({flag}) {screen.Side}, {screen.Allowed}");
        if (!flag)
        {
            screen.Allowed = saved;
            return;
        }
        saved = screen.Allowed & ScreenSides.Landscape;
        screen.Allowed =
            screen.Side == ScreenSides.LandscapeRight ? ScreenSides.LandscapeRight : ScreenSides.LandscapeLeft;
    }
}
