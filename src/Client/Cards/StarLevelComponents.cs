using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the level of a star, or that it is the maximum level.</summary>
public class StarLevelComponent : Component
{
    public const int NoMaximum = -1;

    public SceneObject? NonMaxLvObject { get; set; }
    public SceneObject? MaxLvObject { get; set; }
    public Label? LevelLabel { get; set; }

    /// <summary>
    /// Whether the maximum level is written in <see cref="MaxLevelColor"/> instead of the label's color.
    /// </summary>
    public bool UseMaxLevelColor { get; set; }
    public SKColor MaxLevelColor { get; set; } = SKColors.White;

    /// <param name="max">Whether <paramref name="lv"/> is the maximum level.</param>
    /// <param name="maxLv">Written behind the level ("07/60"), unless it is <see cref="NoMaximum"/>.</param>
    public void Initialize(int lv, bool max, int maxLv = NoMaximum)
    {
        NonMaxLvObject?.Active = !max;
        MaxLvObject?.Active = max;
        if (LevelLabel == null)
            return;
        if (maxLv == NoMaximum)
        {
            LevelLabel.Text = LevelText.FormatNumber(lv, isMaxLevel: max);
            return;
        }
        var color = UseMaxLevelColor ? MaxLevelColor : LevelLabel.Color;
        string colorCode = $"{color.Red:X2}{color.Green:X2}{color.Blue:X2}{color.Alpha:X2}";
        LevelLabel.SetMarkup($"{lv:00}/[{colorCode}]{maxLv}[-]");
    }
}

/// <summary>
/// Shows how many boosts the note value of a star has received: the number of super boosts if there are any, otherwise
/// that of normal ones.
/// </summary>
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

/// <summary>Badge for the level of a star's type. It stays hidden, because the game doesn't show that level.</summary>
public class StarTypeLevelComponent : Component
{
    public void UpdateUI(int typeLevel) => Object.Active = false;
}
