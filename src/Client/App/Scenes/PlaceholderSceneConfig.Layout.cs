using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class PlaceholderSceneConfig
{
    const float ButtonWidth = 292, ButtonHeight = 68;

    Label nameLabel = null!, dataLabel = null!;
    Grid sceneGrid = null!;
    VL2ButtonDirection backButton = null!, oneButton = null!, threeButton = null!, nestedButton = null!, failButton = null!, restartButton = null!, settingButton = null!;

    protected override void Build() => Object.With(
        new NightSky(),
        new Mountains(),
        new Column { Gap = Theme.Gap }.With(
            nameLabel = new Label { Size = 72, Color = SKColors.White, Outline = (Theme.Night, 10) },
            dataLabel = new Label { Color = SKColors.White },
            sceneGrid = new Grid { Gap = Theme.ListGap, PerLine = 6 },
            new Row { Gap = Theme.Gap }.With(
                backButton = new VL2ButtonDirection("Back", Theme.Buttons.Cool, icon: "back"),
                oneButton = new VL2ButtonDirection("Message", Theme.Buttons.Go),
                threeButton = new VL2ButtonDirection("Three", Theme.Buttons.Go),
                nestedButton = new VL2ButtonDirection("One inside", Theme.Buttons.Go),
                failButton = new VL2ButtonDirection("A scene that fails", Theme.Buttons.Cool, icon: "warn"),
                restartButton = new VL2ButtonDirection("Begin afresh", Theme.Buttons.Cool),
                settingButton = new VL2ButtonDirection("Settings", Theme.Buttons.Cool, icon: "gear"))));

    static VL2ButtonDirection SmallButton(string text, Action clicked)
    {
        var button = new VL2ButtonDirection(text, Theme.Buttons.Plain, ButtonWidth, ButtonHeight);
        button.Contents!.Object.Below<Label>(inactive: true)!.Size = Theme.Text.Small;
        return button.Then(clicked);
    }
}
