using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Where the card and the way on stand on every page of a result.</summary>
static class ResultLook
{
    public const float CardWidth = 1060;
    public const float CardHeight = 848;
    public const float Padding = 40;
    public const float InnerWidth = CardWidth - 2 * Padding;
    const float CardLeft = 812;
    const float CardTop = 48;
    const float WayLeft = 1476;
    const float WayTop = 928;
    const float WayWidth = 396;

    /// <summary>Makes the page as large as the field, so that all on it stands where the field has it.</summary>
    public static Widget Field(this StageClearScenePageBase page) =>
        page.Object.Add<Widget>().Sized(Screen.Width, Screen.Height);

    public static Shape PageCard(params ReadOnlySpan<Component> children) =>
        new Shape(CardWidth, CardHeight, SKColors.White, 40) { Shadows = [Theme.Cards.Shadow] }
            .With(children)
            .From(CardLeft, CardTop);

    /// <summary>Hidden until the page's show is over.</summary>
    public static VL2ButtonDirection Way(string key, Action clicked)
    {
        var button = new VL2ButtonDirection(key.UiLocalize(), Look.Go, WayWidth, Theme.Buttons.MainHeight)
            .Then(clicked)
            .From(WayLeft, WayTop);
        button.Label.Size = 36;
        button.Object.Active = false;
        return button;
    }
}
