namespace Velmora;

// What a play brought, as popups that wait for each other, and the loop of plays without a hand.
partial class StageClearSceneConfig
{
    public void ShowRewardPopup() { }
    public void ShowSuddenMissionPopup() { }
    public void ShowAutoPlayOpenedPopup() { }
    public void ShowZeroClearWarningPopup() { }
    public void ShowLevelUpPopup(int newLevel) { }
    public void ShowMenuContentsUnlockPopup() { }
    public void ShowRankUpPopup() { }
    public void ShowPVPRankUpPopup() { }
    public void ShowSongUnlockPopup() { }
    public void ShowStoryEpisodeUnlockPopup() { }
    public void ShowMissionInfoPopup() { }
    public void ShowPlayEventResultPopup() { }

    /// <summary>Lets a loop of plays go on.</summary>
    public void CheckLast() { }

    void SetAutoLoopGuide() { }
    public void StopAutoLoop(AutoPlayOption? opt) { }
}
