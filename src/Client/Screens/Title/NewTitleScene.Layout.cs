using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class NewTitleSceneConfig
{
    const float LogoUp = 270;
    const float LogoScale = 0.745f;
    const float TouchUp = 114;
    const float TouchSize = 46;
    const float TouchIcon = 34;

    readonly TitleStage stage = new();
    readonly Label versionLabel = Small("", SKColors.White);
    readonly Widget touchArea = new();
    Row touchToStart = null!;

    protected override void Build()
    {
        var logo = new Logo().At(0, LogoUp);
        logo.Object.Scale = new(LogoScale);
        var words = Text("", TouchSize, SKColors.White).Localized("TOUCH_TO_START");
        (words.LetterSpacing, words.Shadow) = (8, (Theme.Pink, 0, 0, 18));
        touchToStart = Row(28, new Icon("star", TouchIcon), words, new Icon("star", TouchIcon));
        touchArea.Object.Add<Anchors>().To(GameHost.Current!.Ui);
        Object.With(
            stage,
            logo,
            new Widget().Hung(bottom: TouchUp).With(touchToStart),
            versionLabel.Hung(left: Theme.Margin, bottom: Theme.Margin),
            touchArea
        );

        var breath = touchToStart.Object.Add<ClipPlayer>();
        breath.Add(
            new Clip("Breathe", 2.4, Repeat.Loop)
                .Fade(touchToStart, 0.35f, 1, Ease.InOutSine, (0, 1.2))
                .Fade(touchToStart, 1, 0.35f, Ease.InOutSine, (1.2, 2.4))
                .Scale(touchToStart, 0.98f, 1.02f, Ease.InOutSine, (0, 1.2))
                .Scale(touchToStart, 1.02f, 0.98f, Ease.InOutSine, (1.2, 2.4))
        );
        breath.DefaultClip = "Breathe";
    }
}
