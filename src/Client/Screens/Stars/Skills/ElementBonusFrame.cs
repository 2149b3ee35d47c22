using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows how much songs with the element of a star increase her note value. Hidden if there is no bonus.
/// </summary>
public sealed class ElementBonusFrame : Row
{
    readonly Icon icon = new("", Theme.BadgeStyles.PillSize.Height * Theme.BadgeStyles.RoundIconGlyphFraction);
    readonly Shape disc = new(
        Theme.BadgeStyles.PillSize.Height,
        Theme.BadgeStyles.PillSize.Height,
        Theme.Elements.None,
        Shape.Round
    );
    readonly Label element = Text("", Theme.FontSizes.Input);
    readonly Label level = SmallText("");
    readonly Label bonus = Text("", Theme.FontSizes.Title * 0.8f, Theme.Stars.GoodTextColor);

    public ElementBonusFrame(float width, float height) =>
        this.Spread(width)
            .Sized(width, height)
            .Padded(Theme.Cards.BoxPadding, 0)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.BoxRadius))
            .With(Row(Theme.Lists.ListRowGap, disc.With(icon), Column(0, element, level).AlignStart()), bonus);

    public void UpdateUI(CharacterData star)
    {
        int points = star.GetElementMatchNoteBonus();
        Object.Active = points > 0;
        element.ApplyElementName(star, "STR_TYPE_BONUS".UiLocalize());
        level.Text = LevelText.Format(star.GetTypeLevel(), star.IsMaxTypeLevel());
        bonus.Text = $"+{points:N0}";
        disc.Fill = star.GetElement().GetColor();
        icon.Name = star.GetElement().GetIcon();
    }
}
