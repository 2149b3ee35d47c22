using Orrik.Host;

namespace Velmora;

// What the player sees until the gear unfolds. Meanwhile the chart is opened.
partial class InGameScene
{
    const string IntroFilm = "Video/Master_Ingame_Insert.mp4";
    const double LongestFilm = 3;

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
        bool ended = false;
        Config.Run(After(Wait.Seconds(LongestFilm), End));
        LD!.introMovie = MovieFactory.CreateVideo(
            MovieFactory.SelectMode.AUTO,
            IntroFilm,
            new()
            {
                AspectRatio = MovieAspectRatio.FitOutside,
                RenderType = MovieRenderType.CameraNearPlane,
                SkipOnFrameDrop = false,
                Looping = false,
                OnLoopPointReached = _ => End(),
            }
        );
        GameHost.Current!.Paused += HoldMovie;
        GameHost.Current.Focused += HoldMovieWithoutFocus;

        void End()
        {
            if (ended || LD == null)
                return;
            ended = true;
            Config.Run(After(null, CloseMovie));
            if (LD.m_LoadingState != INGAME_LOADING_STATE.Error)
                SetState(OnLoading);
        }
    }

    static IEnumerator<object?> After(object? wait, Action action)
    {
        yield return wait;
        action();
    }

    /// <summary>The film rests while the player looks elsewhere.</summary>
    void HoldMovie(bool isAway)
    {
        if (isAway)
            LD?.introMovie?.OnAppPause();
        else
            LD?.introMovie?.OnAppUnpause();
    }

    void HoldMovieWithoutFocus(bool hasFocus) => HoldMovie(!hasFocus);

    void CloseMovie()
    {
        GameHost.Current?.Paused -= HoldMovie;
        GameHost.Current?.Focused -= HoldMovieWithoutFocus;
        LD?.introMovie?.Close();
        LD?.introMovie = null;
    }

    /// <summary>Both leaders face each other. Without a rival's star there is nothing to show.</summary>
    void WaitForPVPIntro()
    {
        if (RivalLeader() is not { } rival)
        {
            SetState(OnLoading);
            return;
        }
        WebRequest2.Front.OpenPopup(
            "GhostPVPIngameIntroPopup",
            new GhostPVPIngameIntroPopupParam
            {
                MyLeaderCharacter = Data.Deck.ElementAtOrDefault(Data.LeaderIndex)?.CharacterData,
                OpponentLeaderCharacter = rival,
            },
            () => SetState(OnLoading)
        );
    }

    /// <summary>Who leads the rival's deck.</summary>
    internal CharacterData? RivalLeader() => Data.UserGhostPVPMapper.GetRivalLeader(Data.UserCharacterMapper);
}
