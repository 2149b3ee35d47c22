using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>A star who tries on her costumes: the new look comes in while the old one leaves.</summary>
sealed class FittingRoom : Widget
{
    public const float RoomWidth = 700;

    const float FigureWidth = 366;
    const float FigureHeight = FigureWidth * 1278 / 568;
    const float FigureUp = 34;
    const float Way = 620;
    const float PlateHeight = 72;
    const float PlateUp = 44;
    const float PlatePadding = 40;
    const string Change_ = "ChangeAnimation";

    readonly Shape light;
    readonly Image before = Figure();
    readonly Image after = Figure();
    readonly Label name = Text("", Theme.Text.Message, SKColors.White);
    readonly ClipPlayer changeAnimation;

    public FittingRoom(float height)
    {
        SetSize(RoomWidth, height);
        light = new Shape(RoomWidth, height, SKColors.White, Theme.Popups.SheetRadius)
        {
            Rounded = Corners.TopLeft | Corners.BottomLeft,
        }.Lit();
        var cut = new Panel
        {
            Clipping = Clipping.Hard,
            Depth = 1,
            RegionSize = new(RoomWidth, height),
        };
        var plate = new Row { Height = PlateHeight }
            .Padded(PlatePadding, 0)
            .On(new(0, 0, Theme.Go, Shape.Round) { Shadows = [Theme.Cards.Shadow] })
            .With(name);
        this.With(
            light,
            cut.With(
                new Shape(380, 40, Theme.Night.WithAlpha(0x38)) { Oval = true }.At(0, FigureUp - FigureHeight / 2 + 14),
                before.At(0, FigureUp),
                after.At(0, FigureUp),
                plate.At(0, PlateUp + PlateHeight / 2 - height / 2)
            )
        );
        changeAnimation = Object.Add<ClipPlayer>();
        changeAnimation.Add(
            new Clip(Change_, 0.5)
                .Slide(before, default, new(-Way, 0), Ease.InCubic, (0, 0.25))
                .Fade(before, 1, 0, Ease.InQuad, (0, 0.25))
                .Slide(after, new(Way, 0), default, Ease.OutCubic, (0.08, 0.45))
                .Fade(after, 0, 1, Ease.OutQuad, (0.08, 0.3))
                .Number(share => plate.Object.Scale = new(share, 1, 1), 0, 1, Ease.OutBack, (0.2, 0.5))
        );
    }

    /// <param name="old">Null for the first one.</param>
    public void Change(CostumeBase? old, CostumeBase now)
    {
        if (VL2Util.Tables.CharacterManager.GetCharacterBase(now.CharacterId) is { } star)
            light.Fill = star.Element.Color();
        before.Object.Active = old != null;
        if (old != null)
            VL2Util.SetCharacterFullImage(before, old);
        VL2Util.SetCharacterFullImage(after, now);
        name.Text = now.UI.Name;
        changeAnimation.Play(Change_);
    }

    static Image Figure() => new() { Width = FigureWidth, Height = FigureHeight };
}
