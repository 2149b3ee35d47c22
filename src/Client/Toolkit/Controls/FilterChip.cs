using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>A kind of things that a list shows or leaves out: the chip has its colour while it is on.</summary>
public sealed class FilterChip : Mark
{
    readonly SKColor color;

    /// <param name="key">
    /// Under which the player's choice is kept until the game starts afresh; without one it goes with the chip.
    /// </param>
    public FilterChip(string icon, string text, SKColor color, bool on, string key = "")
        : base(
            new(Theme.Controls.TabHeight, 16, 24, 10),
            color,
            new Icon(icon, Theme.Marks.ChipIcon + 4),
            Layout.Text(text, Theme.Text.Tab, SKColors.White)
        )
    {
        (this.color, IsChosen) = (color, key == "" ? on : LocalSettingHolder.GetBool(key, on));
        this.Then(() =>
        {
            IsChosen = !IsChosen;
            if (key != "")
                LocalSettingHolder.SetBool(key, IsChosen);
            Changed.Run(this);
        });
    }

    public HandlerList Changed { get; } = new();

    public bool IsChosen
    {
        get;
        private set
        {
            field = value;
            Plate.Fill = value ? color : Theme.Controls.Disabled;
            Ink = value ? SKColors.White : Theme.Controls.TabInk;
            Object.Below<Icon>(inactive: true)?.Color = value ? SKColors.White : Theme.Controls.TabInk;
        }
    }
}
