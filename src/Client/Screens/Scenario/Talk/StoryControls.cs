using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// The buttons for speed and skipping. They are direct children of the UI root, because the background of the story
/// would cover them in the layout of a screen.
/// </summary>
public sealed class StoryControls : Component
{
    internal const float Top = 40;
    const float Gap = 18;
    const double FadeSeconds = 0.25;
    const float TextSize = 26;
    const float IconSize = 30;

    static readonly IconLabelSize buttonSize = new(64, 22, 28, 14);

    readonly IconLabel speedButton = CreateButton("fast", "STORY_SPEED");

    /// <summary>
    /// Creates the buttons, which are hidden until the story shows them. The caller has to destroy them.
    /// </summary>
    public static StoryControls Create() =>
        Template.Create<StoryControls>(WidgetScreen.Inst.CameraTrans, active: false);

    /// <summary>Shows or hides the buttons. Handles <see cref="ScenarioPlayer.ActiveSkipButtonEvent"/>.</summary>
    public void Show(bool show)
    {
        bool isAppearing = show && !Object.Active;
        Object.Active = show;
        if (isAppearing && Object.ActiveInHierarchy)
            Object.GetOrAdd<AlphaTween>().Play(0, 1, FadeSeconds);
    }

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

    /// <summary>Skips the current part of the story. The next dialogue shows the buttons again.</summary>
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
