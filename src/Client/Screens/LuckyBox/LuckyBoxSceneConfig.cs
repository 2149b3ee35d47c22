using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Lets the player open a box, and tells how long she has to wait for the next one.</summary>
public sealed partial class LuckyBoxSceneConfig : SceneVL2Config
{
    const int Day = 86_400;

    /// <summary>How long an open box is seen before its gift is shown.</summary>
    const double OpenSeconds = 0.7;

    IUserRouletteFreeStatus rouletteStatus = null!;
    int maxCooltimeSec;
    (int, bool)? shown;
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

    /// <summary>A box that the server doesn't open closes again.</summary>
    public void OnBoxClick(LuckyBoxSlot slot)
    {
        if (isOpening)
            return;
        isOpening = true;
        slot.Shake();
        Data.UserRouletteMapper.RequestPerformRoulette(
            reply => RoutineTaskManager.AddTask(ShowGift(slot, reply)),
            EndOpening
        );
    }

    /// <summary>Texts change only with what they tell.</summary>
    void UpdateRouletteStatus()
    {
        int count = rouletteStatus.Count;
        int cooltime = rouletteStatus.Cooltime;
        var now = (Count: count, IsReady: count > 0 && cooltime == 0);
        if (!isOpening && shown != now)
            Show(now.Count, now.IsReady);
        if (count < 1)
            SetRemainingTime(Day, rouletteStatus.RemainingTime);
        else if (cooltime > 0)
            SetRemainingTime(maxCooltimeSec, cooltime);
    }

    void Show(int count, bool isReady)
    {
        shown = (count, isReady);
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

    IEnumerator<object?> ShowGift(LuckyBoxSlot slot, string reply)
    {
        try
        {
            if (!Alive)
                yield break;
            bool isStory = WebResponseProcessor.FindResult(WebProtocol.mainQuestResult, reply) != null;
            var gifts = isStory
                ? ScenarioPlayer.Inst?.IncludedRewardDataList.ConvertAll(static gift => new Reward(
                    gift.RewardType,
                    gift.Id,
                    gift.Value
                ))
                : GiftsIn(reply);
            if (gifts is { Count: > 0 })
            {
                slot.Open();
                yield return Wait.Seconds(OpenSeconds);
                if (!Alive)
                    yield break;
                ScenePopupTrack.ShowGifts(
                    gifts,
                    isStory
                        ? NewCommonRewardPopup.PopupTextType.ToInventory
                        : NewCommonRewardPopup.PopupTextType.ToInbox
                );
                yield return Wait.Until(() => !ScenePopupTrack.Running);
            }
            if (isStory)
                ScenarioPlayer.Inst?.SendScenarioMessage("CONTENTS_COMPLETE");
        }
        finally
        {
            EndOpening();
        }
    }

    static List<Reward> GiftsIn(string reply) =>
        [
            .. (
                WebResponseProcessor.FindResult<PerformRouletteResponse>(WebProtocol.performRoulette, reply)?.RewardList
                ?? []
            ).Take(1),
        ];

    void EndOpening() => (isOpening, shown) = (false, null);
}
