using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// The system lacks something that the game needs. The message is a single line that says what to install.
/// </summary>
public sealed class MissingDependencyException(string message) : Exception(message);

/// <summary>Creates errors for missing system components, with the names of the packages to install.</summary>
static class SystemRequirements
{
    public static MissingDependencyException NoScreen(string? reason) =>
        new(
            $"There is no screen ({reason}). Start the game on a desktop; if you are on one, install libxkbcommon0 "
                + "and, for X, libx11-6 libxext6 libxcursor1 libxi6 libxfixes3 libxrandr2 or, "
                + "for Wayland, libwayland-client0 libwayland-cursor0 libwayland-egl1."
        );

    public static MissingDependencyException NoOpenGl(string? reason) =>
        new(
            $"There is no OpenGL 3.3 ({reason}). "
                + "Install libgl1, libegl1 and libgl1-mesa-dri, or the driver of your graphics card."
        );

    /// <summary>Checks that the system has fonts.</summary>
    /// <exception cref="MissingDependencyException">There are no fonts.</exception>
    public static void CheckFonts()
    {
        try
        {
            if (SKFontManager.Default.FontFamilyCount > 0)
                return;
        }
        catch (Exception error) when (error is DllNotFoundException or TypeInitializationException)
        {
            throw new MissingDependencyException("The system can't look for fonts. Install fontconfig.");
        }
        throw new MissingDependencyException("There is no font. Install fonts-noto-core and fonts-noto-cjk.");
    }
}
