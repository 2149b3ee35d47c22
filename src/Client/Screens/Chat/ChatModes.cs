using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>To whom the player speaks: to all, or to one alone.</summary>
public sealed class ChatModes : Column
{
    const float ModeHeight = 60;
    const float Edge = 6;

    readonly (Shape Plate, Label Name)[] modes;

    public ChatModes(float width, Action<bool> chosen)
    {
        modes =
        [
            .. new[] { "CHAT_TO_ALL".UiLocalize(), "CHAT_WHISPER".UiLocalize() }.Select(static name =>
                (
                    new Shape(0, 0, Theme.Cool, Shape.Round) { Shadows = [Theme.Controls.TabShadow] },
                    Text(name, Theme.Text.Tab)
                )
            ),
        ];
        this.Sized(width, 2 * (ModeHeight + Edge)).On(new(0, 0, Theme.Controls.Tabs, ModeHeight / 2 + Edge));
        foreach (var (i, (plate, name)) in modes.Index())
            this.With(
                new Row()
                    .Sized(width - 2 * Edge, ModeHeight)
                    .With(Stack(plate.Sized(width - 2 * Edge, ModeHeight), name))
                    .Then(() => chosen(i > 0))
            );
    }

    public void Choose(int mode)
    {
        foreach (var (i, (plate, name)) in modes.Index())
        {
            plate.Alpha = i == mode ? 1 : 0;
            name.Color = i == mode ? SKColors.White : Theme.Controls.TabInk;
        }
    }
}
