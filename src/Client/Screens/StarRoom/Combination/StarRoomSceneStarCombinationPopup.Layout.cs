using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarRoomSceneStarCombinationPopup
{
    const string Start = "ani_RECOMBINE_Start";
    const float PlaceOut = 560;
    const float BeamLength = 1800;
    const float BeamHalf = 450;
    const float PlacesDown = 50;
    const float ButtonWidth = 380;
    const float LightReach = 760;

    readonly DuetPlace[] places;
    readonly Label charGold = Text("", Theme.Text.Title, SKColors.White);
    readonly VL2ButtonDirection btnCombination = new(
        "STARROOM_DUET".UiLocalize(),
        Look.Go,
        ButtonWidth,
        Theme.Buttons.MainHeight,
        "heart"
    )
    {
        Label = { Size = Theme.Buttons.MainText },
    };
    readonly Shape flash = new(0, 0, SKColors.White);
    readonly Spotlight light = new(LightReach);
    readonly Column middle;
    readonly ClipPlayer ani = new();

    public StarRoomSceneStarCombinationPopup()
    {
        places =
        [
            .. Enumerable
                .Range(0, invenList.Length)
                .Select(place => new DuetPlace(() => ChooseStar(place), () => SetStar(place, Nobody))),
        ];
        middle = Column(
            Theme.Gap,
            new Icon("heart", 120, Theme.Pink),
            Row(Theme.ListGap, Dot("G", Theme.Gold, 44), charGold),
            btnCombination
        );
    }

    protected override void Build()
    {
        btnCombination.Then(OnClickCombination);
        flash.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        (flash.Touchable, flash.Alpha, light.Alpha) = (false, 0, 0);
        ani.Add(
            new Clip(Start, 1.8, Repeat.Hold)
                .Fade(middle, 1, 0, during: (0, 0.25))
                .Fade(light, 0, 1, Ease.InQuad, (0.2, 1.2))
                .Scale(light, 0.4f, 1.2f, Ease.OutCubic, (0.2, 1.5))
                .Slide(places[0], default, new(PlaceOut, 0), Ease.InOutCubic, (0.1, 1.3))
                .Slide(places[1], default, new(-PlaceOut, 0), Ease.InOutCubic, (0.1, 1.3))
                .Fade(flash, 0, 1, Ease.InQuad, (1.2, 1.7))
        );
        Fill(
            new Widget().With(
                new Shape(
                    Screen.Width,
                    Screen.Height,
                    new Gradient(180, (0, Theme.Rgb(0x0d0628)), (0.75f, Theme.Rgb(0x2a1466)), (1, Theme.Rgb(0x4a2396)))
                ).Covering(),
                Beam(-1),
                Beam(1),
                new Sparkles { Touchable = false },
                light,
                places[0].At(-PlaceOut, -PlacesDown),
                places[1].At(PlaceOut, -PlacesDown),
                middle.At(0, -PlacesDown),
                TopBar(
                    RoundButton("back").Then(() => OnBack()),
                    "RECOMBINE_HELP_TITLE".UiLocalize(),
                    RoundButton("help", Look.Dark).Then(OnClickHelp)
                ),
                flash,
                ani
            )
        );
    }

    void ShowPrice()
    {
        (charGold.Text, charGold.Color) = (
            $"{combinationGold:N0}",
            Player.User.Asset.Gold < combinationGold ? Theme.Bad : SKColors.White
        );
        btnCombination.SetEnabled(AreBothThere && !combining);
    }

    Playback PlayCombination() => ani.Play(Start);

    void ResetShow() => ani.SnapToStart(Start);

    /// <summary>A light from above onto a place. It begins and ends outside of a window of any shape.</summary>
    static Shape Beam(int side)
    {
        using var beam = new SKPathBuilder();
        beam.AddPoly(
            [new(0, -BeamLength / 2), new(BeamHalf, BeamLength / 2), new(-BeamHalf, BeamLength / 2)],
            close: true
        );
        return new Shape
        {
            Path = beam.Detach(),
            Fill = new Gradient(180, (0, Theme.White(0x70)), (0.75f, Theme.White(0x18)), (1, Theme.White(0))),
            Touchable = false,
        }.At(side * PlaceOut, 0);
    }
}
