using Orrik.Host;

namespace Velmora;

/// <summary>The pause menu, in which the player can also change the speed of the notes.</summary>
public sealed class InGameScenePause : InGameSceneRetryPopup
{
    readonly PlaySpeedComponent speed = new();

    protected override void Build()
    {
        speed.SpeedLabel = Text("", Theme.FontSizes.Title);
        SetCard(
            "INGAME_PAUSE",
            Column(
                    8,
                    SmallText("").Localized("INGAME_NOTE_SPEED"),
                    Row(
                        16,
                        RoundButton("minus").OnClick(speed.OnPrevButtonClick),
                        speed.SpeedLabel.Sized(130, 60),
                        RoundButton("plus").OnClick(speed.OnNextButtonClick)
                    )
                )
                .With(speed),
            CreateGiveUpButton().OnClick(OnClickedGiveup),
            CreateContinueButton().OnClick(OnClickedContinue)
        );
    }

    /// <summary>
    /// Songs and rank plays can be started again unless the game plays them. In duels, stories and adventures, the
    /// player pays for a single attempt.
    /// </summary>
    protected override bool OffersRetry(eInGameMode mode, bool isAuto) =>
        mode switch
        {
            eInGameMode.MainQuest
            or eInGameMode.GhostPvp_Normal
            or eInGameMode.GhostPvp_Revenge
            or eInGameMode.GhostPvp_Rehearsal
            or eInGameMode.Adventure
            or eInGameMode.LivePvp_Normal
            or eInGameMode.Tutorial
            or eInGameMode.PTFileViewer => false,
            eInGameMode.Quick or eInGameMode.Rank => !isAuto,
            _ => true,
        };

    protected override void OnNoMoreRetry()
    {
        if (Config.GetInGameMode() == eInGameMode.Rank)
            base.OnNoMoreRetry();
    }

    protected override void Restart()
    {
        speed.ApplyTo(Config.m_Renderer, isGradual: false);
        base.Restart();
    }

    void OnClickedContinue()
    {
        speed.ApplyTo(Config.m_Renderer);
        StartCountdown();
    }

    void OnClickedGiveup()
    {
        if (Config.GetInGameMode() == eInGameMode.MainQuest)
            WebRequest2.UI.ShowChoice("MAINQUEST_CONFIIRM_LEAVE", GiveUp);
        else
            GiveUp();
    }

    /// <summary>
    /// Leaves the play. The music is only stopped here, because until now the player could have continued the song.
    /// </summary>
    void GiveUp()
    {
        VL2AudioPlayer.StopBGM();
        Config.GiveUp();
    }
}
