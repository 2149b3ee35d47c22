/*
 * Shows a star as a square image on a plate in the color of her element, with her name below. The
 * constructor arranges the widgets once, and OnSetData replaces color, image and name together, so
 * nothing of a previous star remains.
 */
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Small image of a star with her name, for the friends of another star.</summary>
public sealed class StarRelationSlot : SceneHostSlot<NewCharacterBase, StarRelationSlot>
{
    public const float Size = 92;
    const float NameHeight = 24;

    readonly Shape plate = new(Size, Size, Theme.BoxColor, Theme.BadgeStyles.RewardRadius);
    readonly Image CharacterDotImage = new Image().Sized(Size, Size);
    /// <summary>
    /// In this initializer, the Size on the left is the label's font size, while MaxWidth takes the
    /// constant 92 of the slot.
    /// </summary>
    readonly Label CharacterNameLabel = new()
    {
        Size = Theme.FontSizes.Smallest,
        Color = Theme.TextColor,
        MaxWidth = Size,
    };

    /// <summary>
    /// The slot is 92 + 24 = 116 high. Moving the plate up by 12 aligns it with the top and leaves
    /// the lowest 24 for the name.
    /// </summary>
    public StarRelationSlot() =>
        Object
            .Add<Widget>()
            .Sized(Size, Size + NameHeight)
            .With(plate.With(CharacterDotImage).At(0, NameHeight / 2), CharacterNameLabel.At(0, -Size / 2 - 2));

    public override void OnSetData(NewCharacterBase star)
    {
        plate.Fill = star.Element.GetColor();
        CharacterDotImage.ApplyDotImage(star, costume: null);
        CharacterNameLabel.ApplyName(star);
    }
}
