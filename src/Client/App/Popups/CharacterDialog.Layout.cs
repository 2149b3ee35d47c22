using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

partial class CharacterDialog
{
    const float FaceSize = 220;
    const float FaceRingWidth = 10;
    const float FaceIconScale = 0.6f;
    const float FaceOffsetX = 40;
    const int TailSize = 64;
    const float TailOffsetY = 14;

    /// <summary>Character ID of the star who presents the game's messages.</summary>
    const int GuideCharacterId = 70;

    // Derived classes with a layout of their own may leave these null.
    protected Label? contentLabel { get; set; }
    protected VL2ButtonDirection? centerButton { get; set; }
    protected VL2ButtonDirection? rightButton { get; set; }
    protected VL2ButtonDirection? leftButton { get; set; }
    protected VL2ButtonDirection? closeButton { get; set; }
    protected ZQ2_DialogBallonActor? ballonActor { get; set; }

    protected override void Build()
    {
        contentLabel = Message("", ContentWidth);
        centerButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth);
        leftButton = Button("", width: Theme.Popups.ButtonWidth);
        rightButton = Button("", ButtonStyles.Primary, Theme.Popups.ButtonWidth);
        var balloon = Column(
                GapAboveButtons,
                contentLabel,
                Row(Theme.Popups.ButtonGap, centerButton, leftButton, rightButton)
            )
            .Padded(
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingSide,
                Theme.Popups.PaddingBottom
            )
            .WithBackground(new(0, 0, SKColors.White, Theme.Popups.Radius) { Shadows = [Theme.Cards.Shadow] });
        balloon.Width = Theme.Popups.Width;
        closeButton = CloseButton(balloon);

        // ZQ2_DialogBallonActor moves the tail along the lower edge of the balloon until it points at the speaker.
        var tail = new Shape(TailSize, TailSize, SKColors.White, 12);
        tail.Object.EulerAngles = new(0, 0, 45);
        var tailAnchor = new Widget().Sized(TailSize, TailSize);
        var anchors = tailAnchor.Object.Add<Anchors>();
        anchors.Left = new(balloon.Object, 0.5f, -TailSize / 2);
        anchors.Bottom = new(balloon.Object, 0, -TailSize / 2);
        ballonActor = balloon.With(tailAnchor.With(tail.At(0, TailOffsetY))).Object.Add<ZQ2_DialogBallonActor>();
        tailAnchor.Object.Index = 1; // Behind the buttons.
        ballonActor.o_ArrowObj = tail.Object;
        ballonActor.f_DirPosX = (Theme.Popups.Width - FaceSize) / 2 - FaceOffsetX;

        var face = Row(0, CreateFace(FaceSize)).Padded(FaceOffsetX, 0, 0, 0);
        SetContent(Column(TailSize, balloon, face).AlignStart());
    }

    /// <summary>The star who presents the game's messages, or null before the tables are loaded.</summary>
    internal static NewCharacterBase? GuideCharacter =>
        VL2Util.tableDataManager?.CharacterManager.GetCharacterBase(GuideCharacterId);

    /// <summary>Creates a round portrait of the star who presents the game's messages.</summary>
    internal static Shape CreateFace(float size)
    {
        float innerSize = size - 2 * FaceRingWidth;
        var face = new StarFaceImage(innerSize, innerSize) { Radius = Shape.Round };
        if (GuideCharacter is { } guide)
            face.Show(guide, costume: null);
        var portrait = new Shape(innerSize, innerSize, Theme.PrimaryGradient, Shape.Round).With(
            new Icon("star", size * FaceIconScale),
            face
        );
        return new Shape(size, size, SKColors.White, Shape.Round) { Shadows = [Theme.Cards.Shadow] }.With(portrait);
    }
}
