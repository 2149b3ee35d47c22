using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows one reward and closes by itself.</summary>
[LoadingBlockDefinition(typeof(NewCommonRewardLoadingBlock))]
public sealed partial class NewCommonRewardPopup : DataPopup
{
    const double SecondsToSkip = 1;
    const double SecondsToClose = 2;

    string appendedText = "";

    /// <summary>Where the player finds the reward.</summary>
    public enum PopupTextType
    {
        ToInbox,
        ToInventory,
    }

    NewCommonRewardPopupInitData? initData => InitData as NewCommonRewardPopupInitData;

    public static NewCommonRewardPopup Create(RewardData rewardData, PopupTextType type) =>
        Create(new NewCommonRewardPopupParam { RewardData = rewardData, Type = type });

    /// <summary>Creates the popup for a reward of which only the type, ID and amount are known.</summary>
    public static NewCommonRewardPopup Create(RewardBase rewardBase, PopupTextType type) =>
        Create(new NewCommonRewardPopupParam { RewardBase = rewardBase, Type = type });

    /// <summary>Creates the popup for a reward from a server reply.</summary>
    public static NewCommonRewardPopup Create(Reward reward, PopupTextType type) =>
        Create(VL2Util.MakeRewardData(reward), type);

    /// <summary>Adds a line below the text. Call it before the popup opens.</summary>
    public void AppendText(string text) => appendedText = JoinLines(appendedText, text);

    public void CloseWithSkipSound()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Skip);
        SkipObject.SetActive(false);
        Close();
    }

    protected override void Created()
    {
        base.Created();
        skipTrigger.Clicked.Add(CloseWithSkipSound);
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Get);
        SkipObject.SetActive(false);
        var texts = StringAccessor.Popup.GetPopupString(
            initData?.Type == PopupTextType.ToInventory ? "REWARD_GET" : "REWARD_DELIVERY"
        );
        Title.Text = texts.Title;
        Text.Text = JoinLines(texts.Text, appendedText);
        if (initData is { RewardData: { } reward })
        {
            RewardSlot.OnPropertyChanged(reward);
            string description = reward.RewardType == RewardType.RT_ITEM ? reward.ItemBase?.Description ?? "" : "";
            subText.Text = StringAccessor.UI.GetText(GetSubTextKey(reward)).Fill(description).Trim('\n');
        }
        Run(CloseAfterDelay());
    }

    protected override void OnClose() { }

    static NewCommonRewardPopup Create(NewCommonRewardPopupParam param) => CreatePopup<NewCommonRewardPopup>(param);

    static string JoinLines(string first, string second) => $"{first}\n{second}".Trim('\r', '\n');

    static string GetSubTextKey(RewardData reward) =>
        reward switch
        {
            { AssetBase.Type: AssetType.Gold } => "ALERT_MSG_GOLD_TXT",
            { AssetBase.Type: AssetType.Cash } => "ALERT_MSG_SP_TXT",
            { RewardType: RewardType.RT_SONG } => "ALERT_MSG_SONG_TXT",
            { RewardType: RewardType.RT_CHARACTER or RewardType.RT_CHARACTER_DETAIL } => "ALERT_MSG_CHARACTER_TXT",
            { RewardType: RewardType.RT_CHARACTER_PIECE } => "ALERT_MSG_PIECE_TXT",
            { RewardType: RewardType.RT_STAFF } => "ALERT_MSG_STAFF_TXT",
            { RewardType: RewardType.RT_COSTUME } => "ALERT_MSG_COSTUME_TXT",
            _ => "ALERT_MSG_ITEM_TXT",
        };

    IEnumerator<object?> CloseAfterDelay()
    {
        yield return Wait.Seconds(SecondsToSkip);
        SkipObject.SetActive(true);
        yield return Wait.Seconds(SecondsToClose);
        yield return Wait.While(() => NestedTrack.Running); // The player is looking at the details of the reward.
        CloseWithSkipSound();
    }
}

/// <summary>Parameters of a <see cref="NewCommonRewardPopup"/>: set one of the two rewards.</summary>
public sealed class NewCommonRewardPopupParam : PopupParam
{
    public RewardBase? RewardBase { get; init; }
    public RewardData? RewardData { get; init; }
    public NewCommonRewardPopup.PopupTextType Type { get; init; }
}

public sealed class NewCommonRewardPopupInitData : PopupInitData
{
    public RewardData? RewardData { get; init; }
    public NewCommonRewardPopup.PopupTextType Type { get; init; }
}

/// <summary>Loads the display data of the reward unless the caller has provided them.</summary>
public sealed class NewCommonRewardLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param)
    {
        var rewardParam = (NewCommonRewardPopupParam)param!;
        var reward = rewardParam.RewardData;
        if (reward == null && rewardParam.RewardBase is { } rewardBase)
            reward = VL2Util.MakeRewardData(rewardBase.RewardType, rewardBase.RewardId, rewardBase.RewardValue);
        return new NewCommonRewardPopupInitData { RewardData = reward, Type = rewardParam.Type };
    }
}
