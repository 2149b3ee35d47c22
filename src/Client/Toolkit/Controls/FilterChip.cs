using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Button that switches a filter of a list on or off. It is colored while the filter is on.</summary>
public sealed class FilterChip : IconLabel
{
    readonly SKColor color;

    /// <param name="key">
    /// Key under which the player's choice is remembered until the game restarts. If it is empty, the choice is lost
    /// with the chip.
    /// </param>
    public FilterChip(string icon, string text, SKColor color, bool isOn, string key = "")
        : base(
            new(Theme.Controls.TabHeight, Left: 16, Right: 24, Gap: 10),
            color,
            new Icon(icon, Theme.BadgeStyles.ChipIconSize + 4),
            Layout.Text(text, Theme.FontSizes.Tab, SKColors.White)
        )
    {
        this.color = color;
        IsSelected = key == "" ? isOn : LocalSettingHolder.GetBool(key, isOn);
        this.OnClick(() =>
        {
            IsSelected = !IsSelected;
            if (key != "")
                LocalSettingHolder.SetBool(key, IsSelected);
            Changed.Run(this);
        });
    }

    /// <summary>Raised when the player has switched the filter on or off.</summary>
    public HandlerList Changed { get; } = new();

    public bool IsSelected
    {
        get;
        private set
        {
            field = value;
            var textColor = value ? Contrast.GetTextColor(color) : Theme.Controls.TabTextColor;
            Background.Fill = value ? color : Theme.Controls.DisabledColor;
            TextColor = textColor;
            Object.FindInChildren<Icon>(includeInactive: true)?.Color = textColor;
        }
    }
}
