using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>The level of a star, or that it is the highest.</summary>
public class StarLevelComponent : Component
{
    public const int NoMaximum = -1;

    public SceneObject? NonMaxLvObject { get; set; }
    public SceneObject? MaxLvObject { get; set; }
    public Label? LevelLabel { get; set; }

    /// <summary>The highest level has a colour of its own, not that of the label.</summary>
    public bool UseMaxLevelColor { get; set; }
    public SKColor MaxLevelColor { get; set; } = SKColors.White;

    /// <param name="maxLv">Stands behind the level, unless it is <see cref="NoMaximum"/>.</param>
    public void Initialize(int lv, bool max, int maxLv = NoMaximum)
    {
        NonMaxLvObject?.Active = !max;
        MaxLvObject?.Active = max;
        if (LevelLabel == null)
            return;
        if (maxLv == NoMaximum)
        {
            LevelLabel.Text = LevelText.FormatNumber(lv, isLast: max);
            return;
        }
        if (!UseMaxLevelColor)
            MaxLevelColor = LevelLabel.Color;
        var color = MaxLevelColor;
        LevelLabel?.SetMarkup($"{lv:00}/[{color.Red:X2}{color.Green:X2}{color.Blue:X2}{color.Alpha:X2}]{maxLv}[-]");
    }
}

/// <summary>How often the notes of a star were made better. Super steps come after all others and hide them.</summary>
public class StarStatUpLevelComponent : Component
{
    public Label? StatUpLevelLabel { get; set; }
    public SceneObject? Normal { get; set; }
    public SceneObject? Super { get; set; }

    public void UpdateUI(IUserCharacter star)
    {
        bool isSuper = star.SuperStatUpLevel > 0;
        Object.Active = star.StatUpLevel > 0;
        StatUpLevelLabel?.Text = isSuper ? $"S{star.SuperStatUpLevel}" : $"+{star.StatUpLevel}";
        Normal?.Active = !isSuper;
        Super?.Active = isSuper;
        if (Normal == null && Super == null)
            Object.FindInChildren<Image>()?.SpriteName = isSuper ? "Superstatup_bg" : "statup_bg";
    }
}

/// <summary>The level of a star's type is not shown.</summary>
public class StarTypeLevelComponent : Component
{
    public void UpdateUI(int typeLevel) => Object.Active = false;
}
