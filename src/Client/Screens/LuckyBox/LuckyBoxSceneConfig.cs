using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Lets the player open a box, and shows the time until the next one is available.</summary>
public sealed partial class LuckyBoxSceneConfig : SceneVL2Config
{
    const int SecondsPerDay = 86_400;

    /// <summary>Time during which an open box is visible before its reward is shown.</summary>
    const double OpenSeconds = 0.7;

    IUserRouletteFreeStatus rouletteStatus = null!;
    int maxCooltimeSec;

    /// <summary>The state that the texts show, or null if they have to be updated.</summary>
    (int Count, bool IsReady)? shownState;
    bool isOpening;

    LuckyBoxSceneInitData Data => (LuckyBoxSceneInitData)SceneVL2!.InitData!;

    public override void OnStart()
    {
        base.OnStart();
        rouletteStatus = Data.UserRouletteMapper.GetRouletteStatus();
        maxCooltimeSec = Data.Tables.ConfigManager.GetConfigValue("ROULETTE_COOLTIME", 0);
        face.ApplyThumbnail(Data.Player.User, Data.Player.CharacterManager);
        UpdateRouletteStatus();
    }

    public override void OnUpdate() => UpdateRouletteStatus();

    /// <summary>
    /// Requests a draw from the server and opens the box. If the request fails, the box closes again.
    /// </summary>
    public void OnBoxClick(LuckyBoxSlot slot)
    {
        if (isOpening)
            return;
        isOpening = true;
        slot.Shake();
        // The screen may be closed before the reply arrives, so it doesn't run the routine itself.
        Data.UserRouletteMapper.RequestPerformRoulette(
            reply => RoutineTaskManager.AddTask(ShowReward(slot, reply)),
            EndOpening
        );
    }

    /// <summary>Updates the remaining time. The other texts are only updated when their values have changed.</summary>
    void UpdateRouletteStatus()
    {
        int count = rouletteStatus.Count;
        int cooltime = rouletteStatus.Cooltime;
        bool isReady = count > 0 && cooltime == 0;
        if (!isOpening && shownState != (count, isReady))
            Show(count, isReady);
        if (count < 1)
            SetRemainingTime(SecondsPerDay, rouletteStatus.RemainingTime);
        else if (cooltime > 0)
            SetRemainingTime(maxCooltimeSec, cooltime);
    }

    void Show(int count, bool isReady)
    {
        shownState = (count, isReady);
        foreach (var slot in boxSlots)
            slot.Close(isReady);
        remainingCountLabel.Text = "LUCKYBOX_COUNT".UiLocalize(count);
        remainingTimeSet.Object.Active = !isReady;
        dialogLabel.Text = isReady ? "LUCKYBOX_DIALOG_ABLE".UiLocalize(count) : "LUCKYBOX_DIALOG_DISABLE".UiLocalize();
    }

    void SetRemainingTime(int maxTime, int remainingTime)
    {
        remainingTimeLabel.Text = TimeExtension.SecondsToHMSString(remainingTime);
        remainingTimeProgressBar.ApplyAmount(maxTime - remainingTime, maxTime);
    }

    IEnumerator<object?> ShowReward(LuckyBoxSlot slot, string reply)
    {
        try
        {
            if (!IsAlive)
                yield break;
            bool isQuest = WebResponseProcessor.FindResult(WebProtocol.mainQuestResult, reply) != null;
            var rewards = isQuest ? GetQuestRewards() : GetDrawRewards(reply);
            if (rewards.Count > 0)
            {
                slot.Open();
                yield return Wait.Seconds(OpenSeconds);
                if (!IsAlive)
                    yield break;
                ScenePopupTrack.ShowRewards(
                    rewards,
                    isQuest
                        ? NewCommonRewardPopup.PopupTextType.ToInventory
                        : NewCommonRewardPopup.PopupTextType.ToInbox
                );
                yield return Wait.Until(() => !ScenePopupTrack.Running);
            }
            if (isQuest)
                ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");
        }
        finally
        {
            EndOpening();
        }
    }

    static List<Reward> GetQuestRewards() =>
        [
            .. (ScenarioPlayer.Inst?.IncludedRewardDataList ?? []).Select(static reward => new Reward(
                reward.RewardType,
                reward.Id,
                reward.Value
            )),
        ];

    /// <summary>Returns the reward of a draw. A box contains only one, so others in the reply are ignored.</summary>
    static List<Reward> GetDrawRewards(string reply)
    {
        var result = WebResponseProcessor.FindResult<PerformRouletteResponse>(WebProtocol.performRoulette, reply);
        return [.. (result?.RewardList ?? []).Take(1)];
    }

    void EndOpening()
    {
        isOpening = false;
        shownState = null;
    }
}
