using Orrik.Host;

namespace Velmora;

/// <summary>The star by whom a player shows herself, whole, before her light.</summary>
public sealed class StarStage : Widget
{
    const float FigureWidth = 440;
    const float Reach = 640;

    readonly Image figure = new()
    {
        Width = FigureWidth,
        Height = FigureWidth * FigurePlate.Tallness,
        Halo = new(14, 26, Theme.Night.WithAlpha(0x66)),
    };
    readonly Shape ground = new(450, 48, Theme.Night.WithAlpha(0x59)) { Oval = true };
    readonly AlphaTween appear;
    Spotlight? light;

    public StarStage()
    {
        SetSize(FigureWidth, figure.Height);
        appear = figure.Object.Add<AlphaTween>();
        (appear.Seconds, appear.From, appear.To) = (0.16, 0, 1);
        this.With(ground.At(0, -Height / 2 + 12), figure);
    }

    /// <summary>Without a star the light alone is there.</summary>
    public void Show(CharacterData? star)
    {
        light?.Object.Destroy();
        this.With(light = new Spotlight(Reach, star?.GetElement().Color()));
        light.Object.Index = 0;
        ground.Object.Active = figure.Object.Active = star != null;
        if (star == null)
            return;
        figure.Alpha = 0;
        CharacterDataExtension.ApplyFullImage(figure, star, () => appear.FromBeginning());
    }

    /// <summary>A large white card beside her.</summary>
    internal static Column CardBeside(float width, float height) =>
        new Column
        {
            Gap = Theme.Cards.Gap,
            Align = Align.Start,
            Along = Align.Start,
        }
            .Padded(Inner, Inner)
            .Sized(width, height)
            .On(new(0, 0, SkiaSharp.SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Popups.SheetShadow] });

    internal const float Inner = 48;
    internal const float StarX = -520;
    internal const float CardX = 300;
}
