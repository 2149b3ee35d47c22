using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Names or icons side by side, of which one is chosen.</summary>
public sealed class TabBar : Row
{
    readonly Toggle[] tabs;
    readonly ToggleGroup group = new();

    public TabBar(params string[] names) : this(names.Select(static name => ((Widget)Text(name, Theme.Text.Tab), Theme.Controls.TabInk))) { }

    public TabBar(params (string Icon, SKColor Color)[] icons) : this(icons.Select(static icon => ((Widget)new Icon(icon.Icon, Theme.Buttons.Icon), icon.Color))) { }

    TabBar(IEnumerable<(Widget Sign, SKColor Color)> signs)
    {
        Back = new Shape(0, 0, Theme.Controls.Tabs, Shape.Round);
        this.Padded(Theme.Controls.TabsPadding, Theme.Controls.TabsPadding);
        tabs = [.. signs.Select(sign => Make(sign.Sign, sign.Color))];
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

    Toggle Make(Widget sign, SKColor color)
    {
        var plate = new Shape(0, 0, Theme.Cool, Shape.Round) { Shadows = [Theme.Controls.TabShadow] };
        var tab = new Row { Height = Theme.Controls.TabHeight }.Padded(Theme.Controls.TabPadding, 0).On(plate).With(sign);
        sign.Color = color;
        this.With(tab);

        var toggle = tab.Object.Add<Toggle>();
        toggle.Group = group;
        toggle.ShownOn.Add(plate.Object);
        toggle.Changed.Add(() =>
        {
            sign.Color = toggle.Value ? SKColors.White : color;
            if (toggle.Value) Changed.Run(this);
        });
        return toggle;
    }
}
