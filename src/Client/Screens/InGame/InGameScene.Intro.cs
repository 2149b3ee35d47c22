using Orrik.Host;

namespace Velmora;

// What the player sees until the gear unfolds. Meanwhile the chart is opened.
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

    /// <summary>The film ends after three seconds at the latest, also one that can't be played.</summary>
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
            Config.Run(RunAfter(null, CloseMovie));
            if (LD.m_LoadingState != INGAME_LOADING_STATE.Error)
                SetState(OnLoading);
        }
    }

    static IEnumerator<object?> RunAfter(object? wait, Action action)
    {
        yield return wait;
        action();
    }

    /// <summary>The film rests while the player looks elsewhere.</summary>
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

    /// <summary>Both leaders face each other. Without a rival's star there is nothing to show.</summary>
    void WaitForPVPIntro()
    {
        if (FindOpponentLeader() is not { } opponentLeader)
        {
            SetState(OnLoading);
            return;
        }
        WebRequest2.UI.OpenPopup(
            "GhostPVPIngameIntroPopup",
            new GhostPVPIngameIntroPopupParam
            {
                MyLeaderCharacter = Data.Deck.ElementAtOrDefault(Data.LeaderIndex)?.CharacterData,
                OpponentLeaderCharacter = opponentLeader,
            },
            () => SetState(OnLoading)
        );
    }

    /// <summary>Who leads the rival's deck.</summary>
    internal CharacterData? FindOpponentLeader() => Data.UserGhostPVPMapper.GetRivalLeader(Data.UserCharacterMapper);
}
