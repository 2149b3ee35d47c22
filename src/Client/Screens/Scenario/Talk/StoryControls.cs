using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The pills for speed and skip. They stand directly below the UI: in a screen's layout the story's backdrop would hide
/// them.
/// </summary>
public sealed class StoryControls : Component
{
    internal const float Top = 40;
    const float Gap = 18;
    const float TextSize = 26;
    const float IconSize = 30;

    static readonly IconLabelSize buttonSize = new(64, 22, 28, 14);

    readonly IconLabel speedButton = CreateButton("fast", "STORY_SPEED");

    /// <summary>They are hidden until the story asks for them, and go with who owns them.</summary>
    public static StoryControls Create() =>
        Template.Create<StoryControls>(WidgetScreen.Inst.CameraTrans, active: false);

    /// <summary>For <see cref="ScenarioPlayer.ActiveSkipButtonEvent"/>.</summary>
    public void Show(bool show) => Object.Active = show;

    internal static IconLabel CreateSkipButton(Action onClick) => CreateButton("skip", "STORY_SKIP").OnClick(onClick);

    protected override void Build()
    {
        Object.Add<Panel>().Depth = ScenarioLayer.Controls;
        Object.With(
            Row(
                    Gap,
                    speedButton.OnClick(static () => ScenarioDialog.IsDoubleSpeed = !ScenarioDialog.IsDoubleSpeed),
                    CreateSkipButton(SkipCurrentPart)
                )
                .Anchored(top: Top, right: Theme.Margin)
        );
    }

    /// <summary>The next talk shows them again.</summary>
    void SkipCurrentPart()
    {
        ScenarioPlayer.Inst?.SkipUntilEnd();
        Show(false);
    }

    protected override void Frame() =>
        speedButton.Background.Fill = ScenarioDialog.IsDoubleSpeed ? Theme.Pink : Theme.BadgeStyles.PillColor;

    internal static IconLabel CreateButton(string icon, string textKey) =>
        new(
            buttonSize,
            Theme.BadgeStyles.PillColor,
            new Icon(icon, IconSize),
            Text("", TextSize, SKColors.White).Localized(textKey)
        );
}
