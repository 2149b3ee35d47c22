using Orrik.Host;

namespace Velmora;

/// <summary>Shows the gold and the rewards of a play one after another.</summary>
[LoadingBlockDefinition(typeof(StageClearRewardPopupLoadingBlock))]
public sealed partial class StageClearRewardPopup : DataPopup
{
    const double StepSeconds = 0.3;

    StageClearRewardPopupInitData Data => (StageClearRewardPopupInitData)InitData!;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        CostumeBuffInfoComp.UpdateUI_Percent(Data.GoldBuffedPercent);
        goldRow.Object.Active = Data.Gold > 0; // The story gives no gold.
        rewardRow.Object.Active = Data.RewardList.Count > 0;
        Run(Reveal());
    }

    protected override void OnClose() => StopRoutines();

    /// <summary>
    /// Reveals the rewards in real time, because the player may have fast-forwarded the game's clock.
    /// </summary>
    IEnumerator<object?> Reveal()
    {
        GoldLabel.SetValue(0);
        GoldLabel.Play(Data.Gold);
        yield return Wait.RealSeconds(StepSeconds);
        foreach (var (reward, slot) in Data.RewardList.Zip(RewardSlots))
        {
            VL2AudioPlayer.Play(eSoundList.SFX_Game_Grade);
            slot.Object.Active = true;
            slot.OnPropertyChanged(reward);
            yield return Wait.RealSeconds(StepSeconds);
        }
        OKButton.PopIn();
    }
}

public sealed class StageClearRewardPopupParam : PopupParam
{
    /// <summary>The bonus that the costumes of the deck have added to the gold, in percent.</summary>
    public int GoldBuffedPercent { get; init; }
    public int Gold { get; init; }
    public IReadOnlyList<RewardData> RewardList { get; init; } = [];
}

public sealed class StageClearRewardPopupInitData : PopupInitData
{
    public int GoldBuffedPercent { get; init; }
    public int Gold { get; init; }
    public IReadOnlyList<RewardData> RewardList { get; init; } = [];
}

public sealed class StageClearRewardPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var popupParam = (StageClearRewardPopupParam)param!;
        return new StageClearRewardPopupInitData
        {
            GoldBuffedPercent = popupParam.GoldBuffedPercent,
            Gold = popupParam.Gold,
            RewardList = popupParam.RewardList,
        };
    }
}
