using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Creates the scenery of a theater stage: an evening sky above the floor, and the curtains in front.</summary>
static class TheaterScenery
{
    const float FloorFraction = 0.354f;
    const float ValanceHeight = 74;
    const float MinScallopWidth = 150;

    static readonly Gradient skyGradient = new(
        180,
        (0, Theme.Rgb(0x2a1466)),
        (0.7f, Theme.Rgb(0x9a4ab0)),
        (1, Theme.Rgb(0xff9fb8))
    );
    static readonly Gradient floorGradient = new(180, (0, Theme.Rgb(0xb56a72)), (1, Theme.Rgb(0x5a2f64)));
    static readonly Gradient valanceGradient = new(180, (0, Theme.Rgb(0x8a2148)), (1, Theme.Rgb(0xe0487c)));

    internal static readonly Gradient CurtainGradient = new(
        90,
        (0, Theme.Rgb(0x8a2148)),
        (0.3f, Theme.Rgb(0xd93a6e)),
        (0.55f, Theme.Rgb(0x9c2854)),
        (0.8f, Theme.Rgb(0xd93a6e)),
        (1, Theme.Rgb(0x8a2148))
    );

    /// <summary>Creates the sky and the floor, which belong behind the stars.</summary>
    public static Widget CreateBackdrop(float width, float height)
    {
        float floorHeight = height * FloorFraction;
        return new Shape(width, height, skyGradient).With(
            new Shape(width, floorHeight, floorGradient).At(0, (floorHeight - height) / 2),
            new Shape(width, 6, Theme.Rgb(0xffe3d6)).At(0, floorHeight - height / 2)
        );
    }

    /// <summary>Creates the curtains at both sides and the valance above, which belong in front of the stars.</summary>
    /// <param name="radius">Radius of the rounded corners.</param>
    public static Shape[] CreateCurtains(float width, float height, float curtainWidth, float radius, Corners rounded)
    {
        return
        [
            CreateCurtain(-1, Corners.TopLeft | Corners.BottomLeft),
            CreateCurtain(1, Corners.TopRight | Corners.BottomRight),
            CreateValance(width, height, radius),
        ];

        Shape CreateCurtain(int side, Corners outerCorners) =>
            new Shape(curtainWidth, height, CurtainGradient, radius) { RoundedCorners = outerCorners & rounded }.At(
                side * (width - curtainWidth) / 2,
                0
            );
    }

    static Shape CreateValance(float width, float stageHeight, float radius)
    {
        int scallopCount = (int)(width / MinScallopWidth);
        float scallopWidth = width / scallopCount;
        using var edge = new SKPathBuilder();
        edge.MoveTo(radius, 0);
        edge.QuadTo(0, 0, 0, ValanceHeight / 2);
        for (int i = 0; i < scallopCount; i++)
            edge.QuadTo((i + 0.5f) * scallopWidth, ValanceHeight * 1.5f, (i + 1) * scallopWidth, ValanceHeight / 2);
        edge.QuadTo(width, 0, width - radius, 0);
        edge.Close();
        return new Shape(width, ValanceHeight, valanceGradient)
        {
            Path = edge.Detach(),
            PathBox = SKRect.Create(width, ValanceHeight),
            Stroke = new(6, Theme.Gold),
        }.At(0, (stageHeight - ValanceHeight) / 2);
    }
}
