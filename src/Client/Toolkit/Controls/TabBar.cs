using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Names side by side, of which one is chosen.</summary>
public sealed class TabBar : Row
{
    readonly Toggle[] tabs;
    readonly ToggleGroup group = new();

    readonly bool isOnSky;

    public TabBar(params string[] names) : this(isOnSky: false, names) { }

    /// <param name="isOnSky">It stands on no card: it is dark, and the chosen name shines.</param>
    public TabBar(bool isOnSky, string[] names)
    {
        this.isOnSky = isOnSky;
        Back = new Shape(0, 0, isOnSky ? Theme.Marks.Pill : Theme.Controls.Tabs, Shape.Round);
        this.Padded(Theme.Controls.TabsPadding, Theme.Controls.TabsPadding);
        tabs = [.. names.Select(Make)];
        Chosen = 0;
    }

    /// <summary>The player, or code, has chosen another one.</summary>
    public HandlerList Changed { get; } = new();

    public int Chosen
    {
        get => group.Chosen is { } tab ? Array.IndexOf(tabs, tab) : -1;
        set => tabs[value].Value = true;
    }

    /// <summary>The widget of one tab, for badges.</summary>
    public Widget this[int index] => tabs[index].Object.Get<Widget>()!;

    Toggle Make(string name)
    {
        var ink = isOnSky ? Theme.Controls.SkyTabInk : Theme.Controls.TabInk;
        var plate = new Shape(0, 0, isOnSky ? Theme.Go : Theme.Cool, Shape.Round) { Shadows = [Theme.Controls.TabShadow] };
        var label = Text(name, Theme.Text.Tab, ink);
        var tab = new Row { Height = Theme.Controls.TabHeight }.Padded(Theme.Controls.TabPadding, 0).On(plate).With(label);
        this.With(tab);

        var toggle = tab.Object.Add<Toggle>();
        toggle.Group = group;
        toggle.ShownOn.Add(plate.Object);
        toggle.Changed.Add(() =>
        {
            label.Color = toggle.Value ? SKColors.White : ink;
            if (toggle.Value) Changed.Run(this);
        });
        return toggle;
    }
}
