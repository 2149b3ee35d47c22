namespace Orrik.Host;

/// <summary>Ways to hold a screen.</summary>
[Flags]
public enum ScreenOrientations
{
    Portrait = 1,
    PortraitUpsideDown = 2,
    LandscapeLeft = 4,
    LandscapeRight = 8,
    Landscape = LandscapeLeft | LandscapeRight,
}

/// <summary>
/// How the player holds the screen, and to which sides the picture may turn by itself. A desktop only remembers it.
/// </summary>
public sealed class Rotation
{
    public ScreenOrientations Current { get; set; } = ScreenOrientations.LandscapeLeft;
    public ScreenOrientations Allowed { get; set; } = ScreenOrientations.Landscape;
}
