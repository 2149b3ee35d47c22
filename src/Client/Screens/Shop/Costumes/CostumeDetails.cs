/*
 * Stacks a portrait, the star's name with her element, and a box with the costume's effect. The
 * constructor fixes the layout for a given width, and Show can then be called again for each
 * costume to replace the contents.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the star who wears a costume from close up, and what the costume does for her.</summary>
sealed class CostumeDetails : Column
{
    const float PortraitHeight = 440;
    const float FigureWidth = 440;
    const float FigureTop = 20;
    const float NameSize = 96;
    const float BoxPadding = 32;
    const float IconSize = 112;

    readonly StarPortrait portrait;
    readonly StarElementComponent element = new(isLarge: true);
    readonly Label name;
    readonly Label effect;
    readonly Row effectBox;

    public CostumeDetails(float width)
    {
        portrait = new(width, PortraitHeight, Theme.Elements.None, FigureWidth, FigureTop, Corners.All);
        name = new()
        {
            Size = NameSize,
            Italic = true,
            Color = Theme.TextColor,
        };
        // The text gets what remains of the box after both paddings (2 * 32), the icon (112) and
        // one gap. It has to follow changes to effectBox, or long texts no longer fit beside the
        // icon.
        effect = new()
        {
            Size = Theme.FontSizes.Message,
            Color = Theme.TextColor,
            Align = TextAlign.Left,
            Width = width - 2 * BoxPadding - IconSize - Theme.Gap,
            Overflow = Overflow.GrowVertically,
        };
        effectBox = new Row
        {
            Width = width,
            Gap = Theme.Gap,
            MainAlign = Align.Start,
        }
            .Padded(BoxPadding, BoxPadding)
            .WithBackground(new(0, 0, Theme.BoxColor, Theme.Cards.Radius))
            .With(
                RoundIcon("dress", Theme.SecondaryGradient, IconSize),
                Column(Theme.Buttons.TileGap, SmallText("STAR_SKILL_COSTUME".UiLocalize()), effect).AlignStart()
            );
        Gap = Theme.Gap;
        this.AlignStart().With(portrait, Row(Theme.Gap, name, element), effectBox);
    }

    public void Show(CostumeBase costume)
    {
        // If the character is not in the tables, colour, element and name keep their previous
        // values, while the portrait and effect below still change.
        if (VL2Util.Tables.CharacterManager.GetCharacterBase(costume.CharacterId) is { } row)
        {
            portrait.Fill = row.Element.GetColor();
            element.UpdateUI(row);
            name.Text = row.Name;
        }
        portrait.Show(costume);
        // Hides the whole box for a costume without a skill, so that no heading stands above an
        // empty text.
        effectBox.Object.Active = costume.Skill != null;
        effect.Text = costume.Skill?.SkillDesc ?? "";
    }
}
