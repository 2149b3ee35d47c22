using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How often a star's notes were made better, on a plate that shines once a super boost has worked.</summary>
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
