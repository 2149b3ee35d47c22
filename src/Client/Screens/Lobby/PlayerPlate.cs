using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows the player's main star, name, level and progress to the next level. A click opens the player's
/// profile.
/// </summary>
public sealed class PlayerPlate : Row
{
    const float PlateHeight = 96;
    const float FaceSize = 80;
    const float FaceBorder = 4;
    const float BarWidth = 150;

    readonly StarFaceImage face = new(FaceSize, FaceSize) { Radius = Shape.Round };

    public PlayerPlate()
    {
        Label name = new()
        {
            Size = Theme.FontSizes.Body,
            Color = SKColors.White,
            MaxWidth = 240,
        };
        Label level = Text("", Theme.FontSizes.Small, SKColors.White);
        var exp = ProgressBar(BarWidth, 0, trackColor: Theme.White(0x38));
        Gap = 18;
        this.Padded(FaceBorder, 0, 34, 0)
            .WithBackground(new(0, 0, Theme.BadgeStyles.PillColor, Shape.Round))
            .With(
                new Shape(FaceSize + 2 * FaceBorder, FaceSize + 2 * FaceBorder, SKColors.White, Shape.Round).With(
                    new Shape(FaceSize, FaceSize, Theme.Rgb(0xffd9ec), Shape.Round),
                    face
                ),
                Column(
                        2,
                        name,
                        Row(
                            14,
                            Row(6, Text("LOBBY_LEVEL".UiLocalize(), Theme.FontSizes.Small, SKColors.White), level),
                            exp
                        )
                    )
                    .AlignStart()
            );
        Height = PlateHeight;
        var status = Object.Add<UserStatusComponent>();
        status.UserNameLabel = name;
        status.UserLevelLabel = level;
        status.UserExpGaugeProgressBar = exp;
        Object.Add<Trigger>().Clicked.Add(status.OnClick);
        Object.Add<PressedEffect>();
    }

    public void ShowFace(VL2UserManager player) => face.ApplyThumbnail(player.User, player.CharacterManager);
}
