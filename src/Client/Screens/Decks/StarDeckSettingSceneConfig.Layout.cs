using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class StarDeckSettingSceneConfig
{
    readonly VL2ButtonDirection backButton = RoundButton("back");

    protected override void Build() => Object.With(
        new NightSky(),
        TopBar(backButton, "SCENE_STARDECKSETTING".UiLocalize()));
}
