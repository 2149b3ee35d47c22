using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Badge with the number of boosts that a star's note value has received. It has rainbow colors if one of them was a
/// super boost.
/// </summary>
public sealed class BoostBadge : Row
{
    readonly Shape plate = new(0, 0, Theme.SecondaryGradient, Shape.Round);
    readonly StarStatUpLevelComponent level;

    public BoostBadge()
    {
        var label = Text("", color: SKColors.White);
        Height = Theme.BadgeStyles.PillSize.Height;
        this.Padded(Theme.BadgeStyles.PillSize.Right, 0).WithBackground(plate).With(label);
        level = Object.Add<StarStatUpLevelComponent>();
        level.StatUpLevelLabel = label;
    }

    public void Show(CharacterData star)
    {
        level.ApplyStatUpLevel(star);
        plate.Fill = star.UserCharacter.SuperStatUpLevel > 0 ? Theme.Stars.RainbowFrame : Theme.SecondaryGradient;
    }
}
