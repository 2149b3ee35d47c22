using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Creates a chip for cards that shows the bonus from costumes.</summary>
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
