using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

/// <summary>Shows the score of a play that can't continue.</summary>
public sealed class InGameSceneGameover : InGameScenePopup
{
    readonly Label scoreLabel = Text("0", 76);

    public override void Initialize(InGameSceneInitData initData) => Show(ingameScene.LD!.Score);

    public void Show(int score) => scoreLabel.Text = $"{score:N0}";

    protected override void Build() =>
        SetCard(
            CreateOverlayCard(
                Title("").Localized("INGAME_GAMEOVER"),
                Column(6, SmallText("").Localized("INGAME_SCORE"), scoreLabel).Padded(120, 8),
                Button("", ButtonStyles.Primary, 420, Theme.Buttons.MainHeight)
                    .Localized("INGAME_BUTTON_LEAVE")
                    .OnClick(OnClickedGiveup)
            )
        );

    void OnClickedGiveup()
    {
        var config = ingameScene.LD!.m_SceneConfig;
        Close();
        config.GameOver();
    }
}
