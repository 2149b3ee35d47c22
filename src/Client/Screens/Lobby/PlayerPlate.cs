using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Who the player is: the face of her star, her name, and how far she has come. It leads to her profile.
/// </summary>
public sealed class PlayerPlate : Row
{
    const float PlateHeight = 96;
    const float Face = 80;
    const float FaceRing = 4;
    const float BarWidth = 150;

    readonly StarPicture face = new(Face, Face) { Radius = Shape.Round };

    public PlayerPlate()
    {
        Label name = new()
        {
            Size = Theme.Text.Body,
            Color = SKColors.White,
            MaxWidth = 240,
        };
        Label level = Text("", Theme.Text.Small, SKColors.White);
        var exp = Progress(BarWidth, 0);
        exp.Track = new Shape(0, Theme.Marks.BarHeight, Theme.White(0x38), Shape.Round);
        Gap = 18;
        this.Padded(FaceRing, 0, 34, 0)
            .On(new(0, 0, Theme.Marks.Pill, Shape.Round))
            .With(
                new Shape(Face + 2 * FaceRing, Face + 2 * FaceRing, SKColors.White, Shape.Round).With(
                    new Shape(Face, Face, Theme.Rgb(0xffd9ec), Shape.Round),
                    face
                ),
                Column(
                        2,
                        name,
                        Row(14, Row(6, Text("LOBBY_LEVEL".UiLocalize(), Theme.Text.Small, SKColors.White), level), exp)
                    )
                    .AlignStart()
            );
        Height = PlateHeight;
        var status = Object.Add<UserStatusComponent>();
        (status.UserNameLabel, status.UserLevelLabel, status.UserExpGuageProgressBar) = (name, level, exp);
        Object.Add<Trigger>().Clicked.Add(status.OnClick);
        Object.Add<HeldLook>();
    }

    public void ShowFace(VL2UserManager player) => face.ApplyThumbnail(player.User, player.CharacterManager);
}
