using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>How often a star's notes were made better, on a plate that shines once a super boost has worked.</summary>
public sealed class BoostMark : Row
{
    readonly Shape plate = new(0, 0, Theme.Cool, Shape.Round);
    readonly StarStatUpLevelComponent level;

    public BoostMark()
    {
        var label = Text("", color: SKColors.White);
        Height = Theme.Marks.PillSize.Height;
        this.Padded(Theme.Marks.PillSize.Right, 0).On(plate).With(label);
        level = Object.Add<StarStatUpLevelComponent>();
        level.StatUpLevelLabel = label;
    }

    public void Show(CharacterData star)
    {
        level.ApplyStatUpLevel(star);
        plate.Fill = star.UserCharacter.SuperStatUpLevel > 0 ? Theme.Stars.Rainbow : Theme.Cool;
    }
}
