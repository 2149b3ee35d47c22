using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Creates the card and the button to continue, which are at the same position on all result pages.</summary>
static class ResultLayout
{
    public const float CardWidth = 1060;
    public const float CardHeight = 848;
    public const float Padding = 40;
    public const float InnerWidth = CardWidth - 2 * Padding;
    public const float CardLeft = 812;
    const float CardTop = 48;
    const float NextButtonLeft = 1476;
    const float NextButtonTop = 928;
    const float NextButtonWidth = 396;

    /// <summary>Makes the page as large as the virtual screen, so that the same coordinates apply to both.</summary>
    public static void FillVirtualScreen(this StageClearScenePageBase page) =>
        page.Object.Add<Widget>().Sized(Screen.Width, Screen.Height);

    public static Shape PageCard(params ReadOnlySpan<Component> children) =>
        new Shape(CardWidth, CardHeight, SKColors.White, 40) { Shadows = [Theme.Cards.Shadow] }
            .With(children)
            .AtTopLeft(CardLeft, CardTop);

    /// <summary>Creates the button to continue. It is hidden until the animation of the page has ended.</summary>
    public static VL2ButtonDirection CreateNextButton(string key, Action clicked)
    {
        var button = new VL2ButtonDirection(
            key.UiLocalize(),
            ButtonStyles.Primary,
            NextButtonWidth,
            Theme.Buttons.MainHeight
        )
            .OnClick(clicked)
            .AtTopLeft(NextButtonLeft, NextButtonTop);
        button.Label.Size = 36;
        button.Object.Active = false;
        return button;
    }
}
