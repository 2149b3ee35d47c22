using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>What songs of her own element add to a star's notes.</summary>
public sealed class ElementBonusFrame : Row
{
    readonly Icon icon = new("", Theme.Marks.PillSize.Height * Theme.Marks.DotIcon);
    readonly Shape disc = new(
        Theme.Marks.PillSize.Height,
        Theme.Marks.PillSize.Height,
        Theme.Elements.None,
        Shape.Round
    );
    readonly Label element = Text("", Theme.Text.Input);
    readonly Label level = Small("");
    readonly Label bonus = Text("", Theme.Text.Title * 0.8f, Theme.Stars.GoodInk);

    public ElementBonusFrame(float width, float height) =>
        this.Spread(width)
            .Sized(width, height)
            .Padded(Theme.Cards.BoxPadding, 0)
            .On(new(0, 0, Theme.Box, Theme.Cards.BoxRadius))
            .With(Row(Theme.Lists.LineGap, disc.With(icon), Column(0, element, level).AlignStart()), bonus);

    public void UpdateUI(CharacterData star)
    {
        int points = star.GetElementMatchNoteBonus();
        Object.Active = points > 0;
        element.ApplyElementName(star, "STR_TYPE_BONUS".UiLocalize());
        level.Text = LevelText.Of(star.GetTypeLevel(), star.IsMaxTypeLevel());
        bonus.Text = $"+{points:N0}";
        (disc.Fill, icon.Name) = (star.GetElement().Color(), star.GetElement().Icon());
    }
}
