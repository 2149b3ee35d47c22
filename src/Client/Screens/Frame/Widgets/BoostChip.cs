using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>What costumes add, as a chip on a card.</summary>
static class BoostChip
{
    public static BoostInfoComponent Make()
    {
        var label = Text("", Theme.Text.Chip, SKColors.White);
        var boost = new Mark(
            Theme.Marks.ChipSize,
            Theme.Cool,
            new Icon("dress", Theme.Marks.ChipIcon),
            label
        ).Object.Add<BoostInfoComponent>();
        boost.TimeLabel = label;
        return boost;
    }
}
