using Orrik.Host;

namespace Velmora;

// Shows an intro while the chart is being opened.
partial class InGameScene
{
    const string IntroMoviePath = "Video/Master_Ingame_Insert.mp4";
    const double MaxIntroSeconds = 3;

    void WaitForIntro()
    {
        if (LD!.m_InGameData.inGameMode is eInGameMode.GhostPvp_Normal or eInGameMode.GhostPvp_Revenge)
            WaitForPVPIntro();
        else
            WaitForMovieIntro();
    }

    /// <summary>Plays the intro movie. It ends after three seconds at the latest, even if it can't be played.</summary>
    void WaitForMovieIntro()
    {
        bool hasEnded = false;
        Config.Run(RunAfter(Wait.Seconds(MaxIntroSeconds), OnMovieEnd));
        LD!.introMovie = MovieFactory.CreateVideo(
            MovieFactory.SelectMode.AUTO,
            IntroMoviePath,
            new()
            {
                AspectRatio = MovieAspectRatio.FitOutside,
                RenderType = MovieRenderType.CameraNearPlane,
                SkipOnFrameDrop = false,
                Looping = false,
                OnLoopPointReached = _ => OnMovieEnd(),
            }
        );
        GameHost.Current!.Paused += SetMoviePaused;
        GameHost.Current.Focused += OnFocusChanged;

        void OnMovieEnd()
        {
            if (hasEnded || LD == null)
                return;
            hasEnded = true;
            Config.ShowStage();
            // The movie itself may have called this method, so close it in the next frame.
            Config.Run(RunAfter(wait: null, CloseMovie));
            if (LD.m_LoadingState != INGAME_LOADING_STATE.Error)
                SetState(OnLoading);
        }
    }

    static IEnumerator<object?> RunAfter(object? wait, Action action)
    {
        yield return wait;
        action();
    }

    /// <summary>Pauses the intro movie while the game is in the background.</summary>
    void SetMoviePaused(bool paused)
    {
        if (paused)
            LD?.introMovie?.OnAppPause();
        else
            LD?.introMovie?.OnAppUnpause();
    }

    void OnFocusChanged(bool hasFocus) => SetMoviePaused(!hasFocus);

    void CloseMovie()
    {
        GameHost.Current?.Paused -= SetMoviePaused;
        GameHost.Current?.Focused -= OnFocusChanged;
        LD?.introMovie?.Close();
        LD?.introMovie = null;
    }

    /// <summary>Shows the leaders of both decks. Skips the intro if the opponent's leader is unknown.</summary>
    void WaitForPVPIntro()
    {
        var config = Config;
        if (FindOpponentLeader() is { } opponentLeader)
            WebRequest2.UI.OpenPopup(
                "GhostPVPIngameIntroPopup",
                new GhostPVPIngameIntroPopupParam
                {
                    MyLeaderCharacter = Data.Deck.ElementAtOrDefault(Data.LeaderIndex)?.CharacterData,
                    OpponentLeaderCharacter = opponentLeader,
                    AnimationEnded = config.ShowStage,
                },
                OnIntroEnd
            );
        else
            OnIntroEnd();

        void OnIntroEnd()
        {
            config.ShowStage(); // In case the popup couldn't play its animation.
            SetState(OnLoading);
        }
    }

    /// <summary>Returns the leader of the opponent's deck, or null if there is none.</summary>
    internal CharacterData? FindOpponentLeader() => Data.UserGhostPVPMapper.GetRivalLeader(Data.UserCharacterMapper);
}
