using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>The list of all pages. Escape leads from a page back to the list, and from there out.</summary>
sealed class Contents : Component
{
    readonly ScrollView list = new() { Size = new(1824, 984) };
    Page? shown;

    protected override void Build()
    {
        var buttons = new Grid { PerLine = 4, Gap = 32 };
        foreach (var page in Page.All)
            buttons.With(Button(Page.NameOf(page), width: 420).Then(() => Show(page)));
        Object.With(
            new NightSky(),
            list.With(
                Column(
                    32,
                    buttons,
                    Text("Escape leads back here, and from here out.", Theme.Text.Tab, SkiaSharp.SKColors.White)
                )
            )
        );
    }

    protected override void Frame()
    {
        if (!Keys.Back)
            return;
        if (shown == null)
            GameHost.Current!.Quit();
        shown?.Object.Destroy();
        shown = null;
        list.Object.Active = true;
    }

    void Show(Type page)
    {
        list.Object.Active = false;
        shown = (Page)new Template(page).Create(Object);
    }
}
