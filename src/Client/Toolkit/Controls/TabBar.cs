using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Names or icons side by side, of which one is chosen.</summary>
public sealed class TabBar : Row
{
    readonly Toggle[] tabs;
    readonly ToggleGroup group = new();
    readonly bool isOnSky;

    public TabBar(params string[] names)
        : this(isOnSky: false, [.. names.Select(static name => ("", name))]) { }

    /// <summary>Icons in their own colours.</summary>
    public TabBar(params (string Icon, SKColor Color)[] icons)
        : this(isOnSky: false, icons.Select(static icon => (icon.Icon, "", icon.Color))) { }

    /// <param name="isOnSky">Dark, and the chosen one is pink.</param>
    /// <param name="tabs">With the icon before each name, if there is one.</param>
    public TabBar(bool isOnSky, params (string Icon, string Name)[] tabs)
        : this(
            isOnSky,
            tabs.Select(tab => (tab.Icon, tab.Name, isOnSky ? Theme.Controls.SkyTabInk : Theme.Controls.TabInk))
        ) { }

    public TabBar(bool isOnSky, string[] names)
        : this(isOnSky, [.. names.Select(static name => ("", name))]) { }

    TabBar(bool isOnSky, IEnumerable<(string Icon, string Name, SKColor Ink)> tabs)
    {
        this.isOnSky = isOnSky;
        Back = new Shape(0, 0, isOnSky ? Theme.Controls.SkyTabs : Theme.Controls.Tabs, Shape.Round);
        this.Padded(Theme.Controls.TabsPadding, Theme.Controls.TabsPadding);
        this.tabs = [.. tabs.Select(tab => Make(tab.Icon, tab.Name, tab.Ink))];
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

    Toggle Make(string icon, string name, SKColor ink)
    {
        var plate = new Shape(0, 0, isOnSky ? Theme.Go : Theme.Cool, Shape.Round)
        {
            Shadows = [Theme.Controls.TabShadow],
        };
        var label = Text(name, Theme.Text.Tab, ink);
        var picture = new Icon(icon, Theme.Buttons.Icon, ink);
        (picture.Object.Active, label.Object.Active) = (icon != "", name != "");
        var tab = new Row { Height = Theme.Controls.TabHeight, Gap = Theme.Controls.TabGap }
            .Padded(Theme.Controls.TabPadding, 0)
            .On(plate)
            .With(picture, label);
        this.With(tab);

        var toggle = tab.Object.Add<Toggle>();
        toggle.Group = group;
        toggle.ShownOn.Add(plate.Object);
        toggle.Changed.Add(() =>
        {
            label.Color = picture.Color = toggle.Value ? SKColors.White : ink;
            if (toggle.Value)
                Changed.Run(this);
        });
        return toggle;
    }
}
