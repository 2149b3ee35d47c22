using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using static Velmora.AutoPlayOption;

namespace Velmora;

// A loop of plays goes through its results without a hand, and tells at its end what it brought.
partial class StageClearSceneConfig
{
    const double PopupSeconds = 5;
    const double PageSeconds = 2;

    Routine? corCheckLast;

    AutoPlayOption? Loop => InitData.Play.autoPlayOptionData;

    /// <summary>The pages are through: on to the next play.</summary>
    public void CheckLast()
    {
        if (Loop is { AutoLoopState: not eAutoLoopState.STOP } && popupCloseWaitTime > 0)
            corCheckLast = Run(ContinueLoop());
    }

    /// <summary>The server refused the next play.</summary>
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

    /// <summary>Adds what this play brought, and decides whether another one follows.</summary>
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
        if (
            loop.AutoLoopState == eAutoLoopState.STOP
            || loop.SettedLoopCount >= 1 && loop.CurrentPlayCount < loop.SettedLoopCount
        )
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

    bool EndsAtMaxLevel(AutoPlayOption loop) =>
        loop.OptStarMaxLevel == AutoLoopExitOpt.MAXLEVEL_ALLSTAR
        && InitData
            .Play.DeckData.Index()
            .All(slot =>
                slot.Item?.CharacterData is not { } star
                || InitData.Play.ChangedCharacterExp?.ElementAtOrDefault(slot.Index)?.NewLevel
                    == InitData.Tables.CharacterManager.GetMaxLevel(star.UserCharacter.Grade)
            );

    void AutoPlayGuideSetting()
    {
        if (Loop is not { } loop)
            return;
        autoLoopGuide.Object.Active = loop is { AutoLoopState: eAutoLoopState.SETTED, SettedLoopCount: > 0 };
        autoplayLoopProgressCount.Text = "AUTOLOOP_GUIDE_PLAYCOUNT".UiLocalize(loop.CurrentPlayCount);
        autoplayLoopTotalCount.Text = $"{loop.CurrentPlayCount} / {loop.SettedLoopCount}";
    }

    /// <summary>Over whatever is open: what the loop brought, or its settings while it runs.</summary>
    void ShowAutoLoopPopup(eAutoLoopState state)
    {
        if (Loop is not { } loop)
            return;
        if (state == eAutoLoopState.STOP)
            loop.AutoLoopState = state;
        UI.OpenPopup(
            "AutoLoopPopup",
            new AutoLoopPopupParam
            {
                AutoPlayOption = loop,
                StageKey = InitData.StageKey,
                StageClearScene = true,
                ShowResult = state == eAutoLoopState.STOP,
                AutoLoopOptionEvent = changed =>
                {
                    loop.CopyData(changed);
                    if (!IsAlive)
                        return;
                    AutoPlayGuideSetting();
                    if (loop.AutoLoopState != eAutoLoopState.STOP)
                        return;
                    ScenePopupTrack.TimerClear();
                    corCheckLast?.Stop();
                },
            }
        );
    }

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

    /// <summary>Leaves the player time to look, but not more than she wants.</summary>
    IEnumerator<object?> WaitForInputOrTimeout()
    {
        yield return Wait.While(() => ScenePopupTrack.Running);
        double end = Clock.Time + PageSeconds;
        yield return Wait.Until(() => Keys.Any || Clock.Time > end);
    }
}
