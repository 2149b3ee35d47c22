using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class CharacterDialog
{
    const float Speaker = 240, SpeakerRing = 12, SpeakerIcon = 150, Tail = 64;

    // A class with a layout of its own may do without any of them.
    protected Label? contentLabel { get; set; }
    protected VL2ButtonDirection? centerButton { get; set; }
    protected VL2ButtonDirection? rightButton { get; set; }
    protected VL2ButtonDirection? leftButton { get; set; }
    protected VL2ButtonDirection? closeButton { get; set; }
    protected ZQ2_DialogBallonActor? ballonActor { get; set; }

    protected override void Build()
    {
        contentLabel = Message("", InnerWidth);
        centerButton = Button("", Look.Go, Theme.Popups.ButtonWidth);
        leftButton = Button("", width: Theme.Popups.ButtonWidth);
        rightButton = Button("", Look.Go, Theme.Popups.ButtonWidth);
        var balloon = Column(ButtonsDown, contentLabel, Row(Theme.Popups.ButtonGap, centerButton, leftButton, rightButton))
            .Padded(Theme.Popups.PaddingSide, Theme.Popups.PaddingSide, Theme.Popups.PaddingSide, Theme.Popups.PaddingBottom)
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] });
        balloon.Width = Theme.Popups.Width;
        closeButton = CloseButton(balloon);

        // The tail points at who speaks.
        var tail = new Shape(Tail, Tail, SKColors.White, 12);
        tail.Object.Angles = new(0, 0, 45);
        var edge = tail.Object.Add<Anchors>();
        edge.Left = new(balloon.Object, 0, (int)-Tail / 2);
        edge.Bottom = new(balloon.Object, 0.5f, (int)-Tail / 2);
        ballonActor = balloon.With(tail).Object.Add<ZQ2_DialogBallonActor>();

        const float inner = Speaker - 2 * SpeakerRing;
        var speaker = new Shape(Speaker, Speaker, SKColors.White, Shape.Round) { Shadows = [Theme.Cards.Shadow] }.With(
            new Shape(inner, inner, Theme.Go, Shape.Round).With(new Icon("star", SpeakerIcon)));
        Dress(Row(Tail, speaker, balloon));
    }
}
