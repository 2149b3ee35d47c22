using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarRoomSceneStarCombinationPopup
{
    const string StartClip = "ani_RECOMBINE_Start";
    const float SlotX = 560;
    const float BeamLength = 1800;
    const float BeamHalfWidth = 450;
    const float SlotsOffset = 50;
    const float ButtonWidth = 380;
    const float LightRadius = 760;

    readonly DuetSlot[] slots;
    readonly Label charGold = Text("", Theme.FontSizes.Title, SKColors.White);
    readonly VL2ButtonDirection btnCombination = new(
        "STARROOM_DUET".UiLocalize(),
        ButtonStyles.Primary,
        ButtonWidth,
        Theme.Buttons.MainHeight,
        "heart"
    )
    {
        Label = { Size = Theme.Buttons.MainFontSize },
    };
    readonly Shape flash = new(0, 0, SKColors.White);
    readonly Spotlight light = new(LightRadius);
    readonly Column centerColumn;
    readonly AnimationPlayer ani = new();

    public StarRoomSceneStarCombinationPopup()
    {
        slots =
        [
            .. Enumerable
                .Range(0, invenList.Length)
                .Select(slot => new DuetSlot(() => OpenStarList(slot), () => SetStar(slot, NoStar))),
        ];
        centerColumn = Column(
            Theme.Gap,
            new Icon("heart", 120, Theme.Pink),
            Row(Theme.ListGap, RoundIcon("G", Theme.Gold, 44), charGold),
            btnCombination
        );
    }

    protected override void Build()
    {
        btnCombination.OnClick(OnClickCombination);
        flash.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        flash.IsTouchable = false;
        flash.Alpha = 0;
        light.Alpha = 0;
        ani.Add(
            new Clip(StartClip, 1.8, Repeat.Hold)
                .Fade(centerColumn, 1, 0, during: (0, 0.25))
                .Fade(light, 0, 1, Ease.InQuad, (0.2, 1.2))
                .Scale(light, 0.4f, 1.2f, Ease.OutCubic, (0.2, 1.5))
                .Slide(slots[0], default, new(SlotX, 0), Ease.InOutCubic, (0.1, 1.3))
                .Slide(slots[1], default, new(-SlotX, 0), Ease.InOutCubic, (0.1, 1.3))
                .Fade(flash, 0, 1, Ease.InQuad, (1.2, 1.7))
        );
        SetPageContent(
            new Widget().With(
                new Shape(
                    Screen.Width,
                    Screen.Height,
                    new Gradient(180, (0, Theme.Rgb(0x0d0628)), (0.75f, Theme.Rgb(0x2a1466)), (1, Theme.Rgb(0x4a2396)))
                ).CoveringWindow(),
                CreateBeam(-1),
                CreateBeam(1),
                new Sparkles { IsTouchable = false },
                light,
                slots[0].At(-SlotX, -SlotsOffset),
                slots[1].At(SlotX, -SlotsOffset),
                centerColumn.At(0, -SlotsOffset),
                TopBar(
                    RoundButton("back").OnClick(() => OnBack()),
                    "RECOMBINE_HELP_TITLE".UiLocalize(),
                    RoundButton("help", ButtonStyles.Dark).OnClick(OnClickHelp)
                ),
                flash,
                ani
            )
        );
    }

    /// <summary>Shows the price, and enables the button if a duet can start.</summary>
    void UpdateButton()
    {
        charGold.Text = $"{combinationGold:N0}";
        charGold.Color = Player.User.Asset.Gold < combinationGold ? Theme.ErrorColor : SKColors.White;
        btnCombination.SetEnabled(AreBothSelected && !combining);
    }

    Playback PlayCombination() => ani.Play(StartClip);

    void ResetAnimation() => ani.SnapToStart(StartClip);

    /// <summary>Creates a beam of light from above onto a slot. Its ends are outside of windows of any shape.</summary>
    /// <param name="side">-1 for the left slot, 1 for the right one.</param>
    static Shape CreateBeam(int side)
    {
        var color = side < 0 ? Theme.Rgb(0xff8cc6) : Theme.Rgb(0x8fc4ff);
        using var beam = new SKPathBuilder();
        beam.AddPoly(
            [new(0, -BeamLength / 2), new(BeamHalfWidth, BeamLength / 2), new(-BeamHalfWidth, BeamLength / 2)],
            close: true
        );
        return new Shape
        {
            Path = beam.Detach(),
            Fill = new Gradient(
                180,
                (0, color.WithAlpha(0xa0)),
                (0.75f, color.WithAlpha(0x38)),
                (1, color.WithAlpha(0))
            ),
            IsTouchable = false,
        }.At(side * SlotX, 0);
    }
}
