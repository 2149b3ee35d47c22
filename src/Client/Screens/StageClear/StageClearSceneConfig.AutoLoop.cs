using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.AutoPlayOption;

namespace Velmora;

// Auto-play loops: the scene continues with the next play without any input, and shows all rewards after the last one.
partial class StageClearSceneConfig
{
    const double PopupSeconds = 5;
    const double PageSeconds = 2;

    Routine? corCheckLast;

    /// <summary>Whether the popup about the loop is open, or opens as soon as the screen is visible.</summary>
    bool isLoopPopupOpen;

    AutoPlayOption? Loop => InitData.Play.autoPlayOptionData;

    /// <summary>Continues an auto-play loop. Called when the first page has ended.</summary>
    public void CheckLast()
    {
        if (Loop is { AutoLoopState: not eAutoLoopState.STOP } && popupCloseWaitTime > 0)
            corCheckLast = Run(ContinueLoop());
    }

    /// <summary>Stops the loop and shows its rewards, because the server has rejected the next play.</summary>
    public void StopAutoLoop(AutoPlayOption option)
    {
        if (Loop is not { } loop)
            return;
        loop.CopyData(option);
        if (loop.AutoLoopState != eAutoLoopState.STOP)
            return;
        AutoPlayGuideSetting();
        Run(ShowEnd());

        IEnumerator<object?> ShowEnd()
        {
            yield return null;
            yield return Wait.While(static () => NewCommonPopup.IsActivePopups);
            ShowAutoLoopPopup(eAutoLoopState.STOP);
        }
    }

    public void OnClickAutoLoopGuide() => ShowAutoLoopPopup(eAutoLoopState.SETTED);

    /// <summary>
    /// Adds the rewards of this play to those of the loop, and ends the loop if no other play follows.
    /// </summary>
    void SetAutoLoopGuide()
    {
        if (Loop is not { } loop)
            return;
        loop.AddReward(MakeRewardDataList());
        if (ShouldStopLoop(loop))
        {
            ShowAutoLoopPopup(eAutoLoopState.STOP);
            return;
        }
        AutoPlayGuideSetting();
        bool hasMorePlays = loop.SettedLoopCount >= 1 && loop.CurrentPlayCount < loop.SettedLoopCount;
        if (loop.AutoLoopState == eAutoLoopState.STOP || hasMorePlays)
            popupCloseWaitTime = PopupSeconds;
    }

    bool ShouldStopLoop(AutoPlayOption loop)
    {
        var player = InitData.Player;
        if (loop.SettedLoopCount == loop.CurrentPlayCount || player.CharacterManager.GetEmptyInvenCount() < 1)
            return true;
        return InitData.StageKey.StageSubMode switch
        {
            StageSubModeType.Rank_Normal => player.RankPlayManager.IsWeekOver
                || player.RankPlayManager.GetRemainTimeOfCurrentDay() < 1,
            StageSubModeType.Quick_Dungeon => player.QuickPlayManager.GetQuickDungeon(InitData.StageKey.StageCategoryId)
                is not { IsOpen: true }
                || EndsAtMaxLevel(loop),
            _ => EndsAtMaxLevel(loop),
        };
    }

    /// <summary>Whether the loop ends at the highest level of the stars, and all stars have reached it.</summary>
    bool EndsAtMaxLevel(AutoPlayOption loop)
    {
        return loop.OptStarMaxLevel == AutoLoopExitOpt.MAXLEVEL_ALLSTAR
            && InitData.Play.DeckData.Index().All(slot => IsEmptyOrAtMaxLevel(slot.Index, slot.Item));

        bool IsEmptyOrAtMaxLevel(int index, DeckListItem? item)
        {
            if (item?.CharacterData is not { } star)
                return true;
            int maxLevel = InitData.Tables.CharacterManager.GetMaxLevel(star.UserCharacter.Grade);
            return InitData.Play.ChangedCharacterExp?.ElementAtOrDefault(index)?.NewLevel == maxLevel;
        }
    }

    void AutoPlayGuideSetting()
    {
        if (Loop is not { } loop)
            return;
        autoLoopGuide.Object.Active = loop is { AutoLoopState: eAutoLoopState.SETTED, SettedLoopCount: > 0 };
        autoplayLoopProgressCount.Text = "AUTOLOOP_GUIDE_PLAYCOUNT".UiLocalize(loop.CurrentPlayCount);
        autoplayLoopTotalCount.Text = $"{loop.CurrentPlayCount} / {loop.SettedLoopCount}";
    }

    /// <summary>Shows all rewards of the loop if it has ended, or else its settings.</summary>
    void ShowAutoLoopPopup(eAutoLoopState state)
    {
        if (Loop is not { } loop)
            return;
        if (state == eAutoLoopState.STOP)
            loop.AutoLoopState = state;
        isLoopPopupOpen = true;
        UI.OpenPopup(
            "AutoLoopPopup",
            new AutoLoopPopupParam
            {
                AutoPlayOption = loop,
                StageKey = InitData.StageKey,
                StageClearScene = true,
                ShowResult = state == eAutoLoopState.STOP,
                AutoLoopOptionEvent = ApplyOptions,
            },
            closed: () => isLoopPopupOpen = false
        );

        void ApplyOptions(AutoPlayOption changed)
        {
            loop.CopyData(changed);
            if (!IsAlive)
                return;
            AutoPlayGuideSetting();
            if (loop.AutoLoopState != eAutoLoopState.STOP)
                return;
            ScenePopupTrack.TimerClear();
            corCheckLast?.Stop();
        }
    }

    /// <summary>
    /// Turns the pages and starts the next play. The player has a few seconds to look at each page.
    /// </summary>
    IEnumerator<object?> ContinueLoop()
    {
        yield return Wait.While(() => ScenePopupTrack.Running);
        yield return Wait.Until(() => currentPage is ResultStatusPage { IsCanSkip: false });
        ((ResultStatusPage)currentPage!).OnClickRightArrow();
        yield return Run(WaitForInputOrTimeout());
        yield return Wait.Until(() => currentPage is UserStatusPage { IsCanSkip: false } or RankStatusPage);
        yield return Run(WaitForInputOrTimeout());
        if (Loop is not { AutoLoopState: eAutoLoopState.SETTED })
        {
            (currentPage as UserStatusPage)?.OnClickRightArrow();
            (currentPage as RankStatusPage)?.OnClickRightArrow();
            yield return Wait.Until(() => managerPagePopup is null or { Object.Active: true });
            yield return Run(WaitForInputOrTimeout());
        }
        managerPagePopup?.OnRetryButtonClick();
    }

    /// <summary>
    /// Waits for popups to close, and then until the player presses any key or the time for the page is over.
    /// </summary>
    IEnumerator<object?> WaitForInputOrTimeout()
    {
        yield return Wait.While(() => ScenePopupTrack.Running);
        double end = Clock.Time + PageSeconds;
        yield return Wait.Until(() => Keys.Any || Clock.Time > end);
    }
}
