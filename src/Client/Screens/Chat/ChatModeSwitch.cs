using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Lets the player switch between messages to the whole channel and messages to a single player.</summary>
public sealed class ChatModeSwitch : Column
{
    const float ModeHeight = 60;
    const float EdgeWidth = 6;

    /// <summary>Index of the mode for messages to a single player.</summary>
    const int Whisper = 1;

    readonly (Shape Background, Label Name)[] modes;

    /// <param name="selected">Called with true when the player selects messages to a single player.</param>
    public ChatModeSwitch(float width, Action<bool> selected)
    {
        modes = [CreateMode("CHAT_TO_ALL"), CreateMode("CHAT_WHISPER")];
        this.Sized(width, 2 * (ModeHeight + EdgeWidth))
            .WithBackground(new(0, 0, Theme.Controls.TabBarColor, ModeHeight / 2 + EdgeWidth));
        foreach (var (i, (background, name)) in modes.Index())
            this.With(
                new Row()
                    .Sized(width - 2 * EdgeWidth, ModeHeight)
                    .With(Stack(background.Sized(width - 2 * EdgeWidth, ModeHeight), name))
                    .OnClick(() => selected(i == Whisper))
            );
    }

    /// <param name="whisper">Whether messages go to a single player.</param>
    public void Select(bool whisper)
    {
        foreach (var (i, (background, name)) in modes.Index())
        {
            bool isSelected = whisper == (i == Whisper);
            background.Alpha = isSelected ? 1 : 0;
            name.Color = isSelected ? SKColors.White : Theme.Controls.TabTextColor;
        }
    }

    static (Shape Background, Label Name) CreateMode(string key) =>
        (
            new Shape(0, 0, Theme.SecondaryGradient, Shape.Round) { Shadows = [Theme.Controls.TabShadow] },
            Text(key.UiLocalize(), Theme.FontSizes.Tab)
        );
}
