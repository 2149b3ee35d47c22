using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class NewTitleSceneConfig
{
    const float LogoY = 270;
    const float LogoScale = 0.745f;
    const float PromptOffsetBottom = 114;
    const float PromptTextSize = 46;
    const float PromptIconSize = 34;

    readonly TitleStage stage = new();
    readonly Logo logo = new() { Alpha = 0 };
    readonly Label versionLabel = SmallText("", SKColors.White);
    readonly Widget touchArea = new();
    Row touchToStart = null!;

    protected override void Build()
    {
        logo.Object.Scale = new(LogoScale);
        var text = Text("", PromptTextSize, SKColors.White).Localized("TOUCH_TO_START");
        text.LetterSpacing = 8;
        text.Shadow = (Theme.Pink, 0, 0, 18);
        touchToStart = Row(28, new Icon("star", PromptIconSize), text, new Icon("star", PromptIconSize));
        touchArea.Object.Add<Anchors>().SetTarget(GameHost.Current!.UiRoot);
        Object.With(
            stage,
            logo.At(0, LogoY),
            new Widget().Anchored(bottom: PromptOffsetBottom).With(touchToStart),
            versionLabel.Anchored(left: Theme.Margin, bottom: Theme.Margin),
            touchArea
        );

        var breathing = touchToStart.Object.Add<AnimationPlayer>();
        breathing.Add(
            new Clip("Breathe", 2.4, Repeat.Loop)
                .Fade(touchToStart, 0.35f, 1, Ease.InOutSine, (0, 1.2))
                .Fade(touchToStart, 1, 0.35f, Ease.InOutSine, (1.2, 2.4))
                .Scale(touchToStart, 0.98f, 1.02f, Ease.InOutSine, (0, 1.2))
                .Scale(touchToStart, 1.02f, 0.98f, Ease.InOutSine, (1.2, 2.4))
        );
        breathing.DefaultClip = "Breathe";
    }
}
