namespace Orrik.Host;

/// <summary>Orientations of a mobile device.</summary>
[Flags]
public enum ScreenOrientations
{
    Portrait = 1,
    PortraitUpsideDown = 2,
    LandscapeLeft = 4,
    LandscapeRight = 8,
    Landscape = LandscapeLeft | LandscapeRight,
}

/// <summary>The orientation of the screen. A desktop only stores the values.</summary>
public sealed class Rotation
{
    public ScreenOrientations Current { get; set; } = ScreenOrientations.LandscapeLeft;

    /// <summary>The orientations to which the screen may rotate automatically.</summary>
    public ScreenOrientations Allowed { get; set; } = ScreenOrientations.Landscape;
}
