using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows the main star of a player in full size, in front of a light in the color of her element.
/// </summary>
public sealed class StarStage : Widget
{
    internal const float CardPadding = 48;
    internal const float StarX = -520;
    internal const float CardX = 300;

    const float FigureWidth = 440;
    const float LightRadius = 640;

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureWidth * StarPortrait.HeightToWidth,
        Halo = new(14, 26, Theme.Night.WithAlpha(0x66)),
    };
    readonly Shape shadow = new(450, 48, Theme.Night.WithAlpha(0x59)) { IsEllipse = true };
    readonly AlphaTween fadeIn;
    Spotlight? light;

    public StarStage()
    {
        SetSize(FigureWidth, figure.Height);
        fadeIn = figure.Object.Add<AlphaTween>();
        fadeIn.Seconds = 0.16;
        fadeIn.From = 0;
        fadeIn.To = 1;
        this.With(shadow.At(0, -Height / 2 + 12), figure);
    }

    /// <summary>Shows a star, or only the light if there is none.</summary>
    public void Show(CharacterData? star)
    {
        light?.Object.Destroy();
        light = new Spotlight(LightRadius, star?.GetElement().GetColor());
        this.With(light);
        light.Object.Index = 0;
        shadow.Object.Active = figure.Object.Active = star != null;
        if (star == null)
            return;
        figure.Alpha = 0;
        CharacterDataExtension.ApplyFullImage(figure, star, () => fadeIn.PlayFromStart());
    }

    /// <summary>Creates the large white card beside the star. It is as high as its contents.</summary>
    internal static Column CreateCard(float width) =>
        new Column
        {
            Width = width,
            Gap = Theme.Cards.Gap,
            Align = Align.Start,
            MainAlign = Align.Start,
        }
            .Padded(CardPadding, CardPadding)
            .WithBackground(
                new(0, 0, SkiaSharp.SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Popups.SheetShadow] }
            );
}
