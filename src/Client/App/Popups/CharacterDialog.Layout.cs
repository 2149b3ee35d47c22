using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class CharacterDialog
{
    const float Speaker = 220;
    const float SpeakerRing = 10;
    const float SpeakerIcon = 0.6f;
    const float SpeakerLeft = 40;
    const float Tail = 64;
    const float TailUp = 14;

    /// <summary>The star who speaks for the house.</summary>
    const int Guide = 70;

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
        var balloon = Column(
                ButtonsDown,
                contentLabel,
                Row(Theme.Popups.ButtonGap, centerButton, leftButton, rightButton)
            )
            .Padded(
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingBottom
            )
            .On(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] });
        balloon.Width = Theme.Popups.Width;
        closeButton = CloseButton(balloon);

        // The tail slides along the lower edge until it points at who speaks.
        var tail = new Shape(Tail, Tail, SKColors.White, 12);
        tail.Object.Angles = new(0, 0, 45);
        var way = new Widget().Sized(Tail, Tail);
        var edge = way.Object.Add<Anchors>();
        edge.Left = new(balloon.Object, 0.5f, (int)-Tail / 2);
        edge.Bottom = new(balloon.Object, 0, (int)-Tail / 2);
        ballonActor = balloon.With(way.With(tail.At(0, TailUp))).Object.Add<ZQ2_DialogBallonActor>();
        way.Object.Index = 1; // behind the buttons
        (ballonActor.o_ArrowObj, ballonActor.f_DirPosX) = (
            tail.Object,
            (Theme.Popups.Width - Speaker) / 2 - SpeakerLeft
        );

        Dress(Column(Tail, balloon, Row(0, Face(Speaker)).Padded(SpeakerLeft, 0, 0, 0)).AlignStart());
    }

    internal static NewCharacterBase? Speaking => VL2Util.tableDataManager?.CharacterManager.GetCharacterBase(Guide);

    /// <summary>The face of the star who speaks for the house, on a white disc.</summary>
    internal static Shape Face(float size)
    {
        float inner = size - 2 * SpeakerRing;
        var face = new StarPicture(inner, inner) { Radius = Shape.Round };
        if (Speaking is { } guide)
            face.Show(guide, costume: null);
        return new Shape(size, size, SKColors.White, Shape.Round) { Shadows = [Theme.Cards.Shadow] }.With(
            new Shape(inner, inner, Theme.Go, Shape.Round).With(new Icon("star", size * SpeakerIcon), face)
        );
    }
}
