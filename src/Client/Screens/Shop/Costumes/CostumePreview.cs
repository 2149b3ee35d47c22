using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows a star in a costume. When the costume changes, the old figure slides out while the new one slides in.
/// </summary>
sealed class CostumePreview : Widget
{
    public const float PreviewWidth = 700;

    const float FigureWidth = 350;
    const float FigureHeight = FigureWidth * StarPortrait.HeightToWidth;
    const float FigureY = 52;
    const float SlideDistance = 620;
    const float PlateHeight = 72;
    const float PlateMargin = 44;
    const float PlatePadding = 40;
    const string ChangeClip = "ChangeAnimation";

    readonly Shape background;
    readonly Image oldFigure = CreateFigure();
    readonly Image newFigure = CreateFigure();
    readonly Label name = Text("", Theme.FontSizes.Message, SKColors.White);
    readonly AnimationPlayer changeAnimation;

    public CostumePreview(float height)
    {
        SetSize(PreviewWidth, height);
        background = new Shape(PreviewWidth, height, SKColors.White, Theme.Popups.SheetRadius)
        {
            RoundedCorners = Corners.TopLeft | Corners.BottomLeft,
        }.WithGlow();
        var clippedArea = new Panel
        {
            Clipping = Clipping.Hard,
            Depth = 1,
            RegionSize = new(PreviewWidth, height),
        };
        var namePlate = new Row { Height = PlateHeight }
            .Padded(PlatePadding, 0)
            .WithBackground(new(0, 0, Theme.PrimaryGradient, Shape.Round) { Shadows = [Theme.Cards.Shadow] })
            .With(name);
        this.With(
            background,
            clippedArea.With(
                new Shape(380, 40, Theme.Night.WithAlpha(0x38)) { IsEllipse = true }.At(
                    0,
                    FigureY - FigureHeight / 2 + 14
                ),
                oldFigure.At(0, FigureY),
                newFigure.At(0, FigureY),
                namePlate.At(0, PlateMargin + PlateHeight / 2 - height / 2)
            )
        );
        changeAnimation = Object.Add<AnimationPlayer>();
        changeAnimation.Add(
            new Clip(ChangeClip, 0.5)
                .Slide(oldFigure, default, new(-SlideDistance, 0), Ease.InCubic, (0, 0.25))
                .Fade(oldFigure, 1, 0, Ease.InQuad, (0, 0.25))
                .Slide(newFigure, new(SlideDistance, 0), default, Ease.OutCubic, (0.08, 0.45))
                .Fade(newFigure, 0, 1, Ease.OutQuad, (0.08, 0.3))
                .Animate(scale => namePlate.Object.Scale = new(scale, 1, 1), 0, 1, Ease.OutBack, (0.2, 0.5))
        );
    }

    /// <summary>Replaces the costume with an animation.</summary>
    /// <param name="previous">The costume that was shown before, or null for the first one.</param>
    public void ChangeCostume(CostumeBase? previous, CostumeBase current)
    {
        if (VL2Util.Tables.CharacterManager.GetCharacterBase(current.CharacterId) is { } star)
            background.Fill = star.Element.GetColor();
        oldFigure.Object.Active = previous != null;
        if (previous != null)
            VL2Util.SetCharacterFullImage(oldFigure, previous);
        VL2Util.SetCharacterFullImage(newFigure, current);
        name.Text = current.UI.Name;
        changeAnimation.Play(ChangeClip);
    }

    static Image CreateFigure() => new() { Width = FigureWidth, Height = FigureHeight };
}
