namespace Velmora;

/// <summary>Tells of one reward and closes by itself.</summary>
public sealed partial class NewCommonRewardPopup : DataPopup
{
    public enum PopupTextType { ToInbox, ToInventory }

    public static NewCommonRewardPopup Create(RewardData rewardData, PopupTextType type) => throw new NotImplementedException();
    public static NewCommonRewardPopup Create(Reward reward, PopupTextType type) => throw new NotImplementedException();

    /// <summary>One more line under the text.</summary>
    public void AppendText(string text) => throw new NotImplementedException();

    protected override void OnOpen() => throw new NotImplementedException();
    protected override void OnClose() { }
}
