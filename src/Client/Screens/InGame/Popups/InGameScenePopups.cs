using Orrik.Host;
using static Velmora.Layout;

namespace Velmora;

/// <summary>The player rests.</summary>
public sealed partial class InGameScenePause : InGameScenePopup
{
    protected override void Build() => Dress(PopupCard("pause", Title("PAUSE"), Row(Theme.Gap,
        Button("Give up").Then(() => ingameScene.GotoMainScene()),
        Button("Go on", Look.Go).Then(() =>
        {
            ingameScene.OnContinue();
            Close();
        }))));
}

/// <summary>The HP are gone, and the player may pay to go on.</summary>
public sealed partial class InGameSceneContinue : InGameScenePopup
{
    protected override void Build() => Dress(PopupCard("heart", Title("NO HP LEFT"), Button("Give up").Then(() => ingameScene.GotoMainScene())));
}

/// <summary>A play that can't go on.</summary>
public sealed partial class InGameSceneGameover : InGameScenePopup
{
    protected override void Build() => Dress(PopupCard("heart", Title("GAME OVER"), Button("Give up").Then(() => ingameScene.GotoMainScene())));
}
