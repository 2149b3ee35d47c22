using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What costumes add, as a chip on a card.</summary>
static class BoostChip
{
    public static BoostInfoComponent Create()
    {
        var label = Text("", Theme.FontSizes.Chip, SKColors.White);
        var boost = new IconLabel(
            Theme.BadgeStyles.ChipSize,
            Theme.SecondaryGradient,
            new Icon("dress", Theme.BadgeStyles.ChipIconSize),
            label
        ).Object.Add<BoostInfoComponent>();
        boost.TimeLabel = label;
        return boost;
    }
}
