using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Row of tabs with names or icons, one of which is selected.</summary>
public sealed class TabBar : Row
{
    readonly Toggle[] toggles;
    readonly ToggleGroup group = new();
    readonly bool isDark;

    /// <summary>Whether another tab was visible before the selected one.</summary>
    bool hasPreviousTab;

    public TabBar(params string[] names)
        : this(onDarkBackground: false, [.. names.Select(static name => ("", name))]) { }

    /// <summary>Creates tabs that show only icons, each in its own color.</summary>
    public TabBar(params (string Icon, SKColor Color)[] icons)
        : this(onDarkBackground: false, icons.Select(static icon => (icon.Icon, "", icon.Color))) { }

    /// <param name="onDarkBackground">Whether to use the style for dark backgrounds.</param>
    /// <param name="tabs">Icon and name of each tab. An empty icon or name is omitted.</param>
    public TabBar(bool onDarkBackground, params (string Icon, string Name)[] tabs)
        : this(
            onDarkBackground,
            tabs.Select(tab =>
                (tab.Icon, tab.Name, onDarkBackground ? Theme.Controls.DarkTabTextColor : Theme.Controls.TabTextColor)
            )
        ) { }

    public TabBar(bool onDarkBackground, string[] names)
        : this(onDarkBackground, [.. names.Select(static name => ("", name))]) { }

    TabBar(bool onDarkBackground, IEnumerable<(string Icon, string Name, SKColor Color)> tabs)
    {
        isDark = onDarkBackground;
        BackgroundWidget = new Shape(
            0,
            0,
            onDarkBackground ? Theme.Controls.DarkTabBarColor : Theme.Controls.TabBarColor,
            Shape.Round
        );
        this.Padded(Theme.Controls.TabBarPadding, Theme.Controls.TabBarPadding);
        toggles = [.. tabs.Select(tab => CreateTab(tab.Icon, tab.Name, tab.Color))];
        SelectedIndex = 0;
    }

    /// <summary>Raised when another tab has been selected, by the player or by code.</summary>
    public HandlerList Changed { get; } = new();

    public int SelectedIndex
    {
        get => group.Selected is { } tab ? Array.IndexOf(toggles, tab) : -1;
        set => toggles[value].Value = true;
    }

    /// <summary>Widget of a tab, for example to attach a badge to it.</summary>
    public Widget this[int index] => toggles[index].Object.Get<Widget>()!;

    Toggle CreateTab(string icon, string name, SKColor color)
    {
        var plate = new Shape(0, 0, isDark ? Theme.PrimaryGradient : Theme.SecondaryGradient, Shape.Round)
        {
            Shadows = [Theme.Controls.TabShadow],
        };
        var label = Text(name, Theme.FontSizes.Tab, color);
        var iconWidget = new Icon(icon, Theme.Buttons.IconSize, color);
        iconWidget.Object.Active = icon != "";
        label.Object.Active = name != "";
        var tab = new Row { Height = Theme.Controls.TabHeight, Gap = Theme.Controls.TabGap }
            .Padded(Theme.Controls.TabPadding, 0)
            .WithBackground(plate)
            .With(iconWidget, label);
        this.With(tab);

        var toggle = tab.Object.Add<Toggle>();
        toggle.Group = group;
        toggle.ActiveWhenOn.Add(plate.Object);
        toggle.Changed.Add(() =>
        {
            label.Color = iconWidget.Color = toggle.Value ? SKColors.White : color;
            if (!toggle.Value)
            {
                hasPreviousTab = true;
                return;
            }
            if (hasPreviousTab && plate.Object.ActiveInHierarchy)
                plate.Object.GetOrAdd<ScaleTween>().Play(new(0.8f), new(1), 0.2, curve: Ease.OutBack);
            Changed.Run(this);
        });
        return toggle;
    }
}
