namespace Velmora;

/// <summary>
/// Shows messages about everything that was unlocked since the last call: features, songs, and the newest episode of
/// the story.
/// </summary>
static class UnlockMessages
{
    public static void Show(PopupTrack track, ScreenInitData data)
    {
        foreach (string key in new UnlockMenuContentsNamesFlag().TakeMessages(data.Tables.MenuContentsLoader))
            track.Show(NewCommonPopup.CreateOneEx(key));
        SongUnlockPopup.ShowNewSongs(track);
        if (UnlockStoryEpisodeIndicesState.Instance.TakeNewEpisode(data.Player.MainQuestManager) is not { } newEpisode)
            return;
        track.Show<MainQuestEpisodeUnlockPopup>(new MainQuestEpisodeUnlockPopupParam { UnlockedData = newEpisode });
    }
}
