/*
 * Ends a play with its song, its score and a single button to leave. InGameScenePopup.Open assigns
 * ingameScene before it calls Initialize, which needs it to read the score. Show fills the widgets
 * that Build arranges in the card.
 */
using Orrik.Host;
using Velmora.Data;
using static Velmora.InGameLayout;

namespace Velmora;

/// <summary>Shows the song and the score of a play that can't continue.</summary>
public sealed class InGameSceneGameover : InGameScenePopup
{
    const float ScoreWidth = 420;

    readonly StageSongFrameTypeB songFrame = new();
    readonly Label scoreLabel = Text("0", 76);

    public override void Initialize(InGameSceneInitData initData) => Show(initData.CurrentStage, ingameScene.LD!.Score);

    public void Show(ICommonStageBase stage, int score)
    {
        // A stage without a song leaves the song frame as it was, but the score is still set.
        if (stage.Song is { } song)
            songFrame.Initialize(song, stage.Difficulty, stage.Level);
        scoreLabel.Text = $"{score:N0}";
    }

    protected override void Build() =>
        SetCard(
            CreateOverlayCard(
                Title("").Localized("INGAME_GAMEOVER"),
                Row(
                        56,
                        songFrame,
                        new Column { Gap = 6, Width = ScoreWidth }.With(
                            SmallText("").Localized("INGAME_SCORE"),
                            scoreLabel
                        )
                    )
                    .Padded(0, 8, 0, 20),
                Button("", ButtonStyles.Primary, 420, Theme.Buttons.MainHeight)
                    .Localized("INGAME_BUTTON_LEAVE")
                    .OnClick(OnClickedGiveup)
            )
        );

    void OnClickedGiveup()
    {
        // The config is fetched before Close, so that the GameOver call after it doesn't have to
        // reach through the scene of a closed popup.
        var config = ingameScene.LD!.m_SceneConfig;
        Close();
        config.GameOver();
    }
}
