using System.Numerics;

namespace Velmora;

/// <summary>
/// Converts positions between the coordinate systems of the screen: pixels (from the upper left corner, y downwards),
/// game positions (from the lower left corner, y upwards), and local and world positions of the UI (from the center, y
/// upwards). World positions range from -1 to 1 over the height of the screen.
/// </summary>
public static class WidgetPosition
{
    static WidgetPosition() => SetUpResolution(640, 480);

    public static float AspectRatio { get; private set; }
    public static float AspectRatioInv { get; private set; }
    public static float ScreenHalfW { get; private set; }
    public static float ScreenHalfH { get; private set; }
    public static float ScreenHalfWInv { get; private set; }
    public static float ScreenHalfHInv { get; private set; }

    public static void SetUpResolution(float screenWidth, float screenHeight)
    {
        AspectRatio = screenWidth / screenHeight;
        AspectRatioInv = 1 / AspectRatio;
        ScreenHalfW = screenWidth * 0.5f;
        ScreenHalfH = screenHeight * 0.5f;
        ScreenHalfWInv = 1 / ScreenHalfW;
        ScreenHalfHInv = 1 / ScreenHalfH;
    }

    public static Vector2 PixelPosToWidgetLocalPos(float x, float y) => new(x - ScreenHalfW, ScreenHalfH - y);

    public static Vector2 GamePosToWidgetLocalPos(float x, float y) =>
        WidgetScreen.RateScaleHeightReverse * new Vector2(x - ScreenHalfW, y - ScreenHalfH);

    public static Vector2 WidgetLocalPosToPixelPos(float x, float y) => new(ScreenHalfW + x, ScreenHalfH - y);

    /// <summary>
    /// Does not scale. Therefore it only reverses <see cref="GamePosToWidgetLocalPos(float, float)"/> if the screen is
    /// as high as the UI.
    /// </summary>
    public static Vector2 WidgetLocalPosToGamePos(float x, float y) => new(ScreenHalfW + x, ScreenHalfH + y);

    public static Vector2 ConvertWidgetWorldPosToLocalPos(float x, float y) =>
        new(AspectRatioInv * x * ScreenHalfW, ScreenHalfH * y);

    public static Vector2 ConvertWidgetLocalPosToWorldPos(float x, float y) =>
        new(AspectRatio * x * ScreenHalfWInv, ScreenHalfHInv * y);

    public static Vector2 WidgetWorldPosToPixelPos(float x, float y) =>
        WidgetLocalPosToPixelPos(ConvertWidgetWorldPosToLocalPos(x, y));

    public static Vector2 WidgetWorldPosToGamePos(float x, float y) =>
        WidgetLocalPosToGamePos(ConvertWidgetWorldPosToLocalPos(x, y));

    public static Vector2 PixelPosToWidgetLocalPos(Vector2 position) =>
        PixelPosToWidgetLocalPos(position.X, position.Y);

    public static Vector2 GamePosToWidgetLocalPos(Vector2 position) => GamePosToWidgetLocalPos(position.X, position.Y);

    public static Vector2 WidgetLocalPosToPixelPos(Vector2 position) =>
        WidgetLocalPosToPixelPos(position.X, position.Y);

    public static Vector2 WidgetLocalPosToGamePos(Vector2 position) => WidgetLocalPosToGamePos(position.X, position.Y);

    public static Vector2 ConvertWidgetWorldPosToLocalPos(Vector2 position) =>
        ConvertWidgetWorldPosToLocalPos(position.X, position.Y);

    public static Vector2 ConvertWidgetLocalPosToWorldPos(Vector2 position) =>
        ConvertWidgetLocalPosToWorldPos(position.X, position.Y);

    public static Vector2 WidgetWorldPosToPixelPos(Vector2 position) =>
        WidgetWorldPosToPixelPos(position.X, position.Y);

    public static Vector2 WidgetWorldPosToGamePos(Vector2 position) => WidgetWorldPosToGamePos(position.X, position.Y);
}
