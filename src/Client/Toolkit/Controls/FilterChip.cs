using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A kind of things that a list shows or leaves out: the chip has its colour while it is on.</summary>
public sealed class FilterChip : IconLabel
{
    readonly SKColor color;

    /// <param name="key">
    /// Under which the player's choice is kept until the game starts afresh; without one it goes with the chip.
    /// </param>
    public FilterChip(string icon, string text, SKColor color, bool isOn, string key = "")
        : base(
            new(Theme.Controls.TabHeight, 16, 24, 10),
            color,
            new Icon(icon, Theme.BadgeStyles.ChipIconSize + 4),
            Layout.Text(text, Theme.FontSizes.Tab, SKColors.White)
        )
    {
        (this.color, IsSelected) = (color, key == "" ? isOn : LocalSettingHolder.GetBool(key, isOn));
        this.OnClick(() =>
        {
            IsSelected = !IsSelected;
            if (key != "")
                LocalSettingHolder.SetBool(key, IsSelected);
            Changed.Run(this);
        });
    }

    public HandlerList Changed { get; } = new();

    public bool IsSelected
    {
        get;
        private set
        {
            field = value;
            Background.Fill = value ? color : Theme.Controls.DisabledColor;
            TextColor = value ? SKColors.White : Theme.Controls.TabTextColor;
            Object
                .FindInChildren<Icon>(includeInactive: true)
                ?.Color = value ? SKColors.White : Theme.Controls.TabTextColor;
        }
    }
}
