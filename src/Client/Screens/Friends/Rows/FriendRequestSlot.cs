using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Somebody who may become a friend, with what can be done about that; or a button that fetches more players.
/// </summary>
public sealed class FriendRequestSlot : SceneHostReuseSlot<RequestData, FriendRequestSlot>
{
    const float ButtonHeight = 72;
    const float Edge = 8;

    readonly FriendLine line;
    readonly Row receivedBtnSet;
    readonly Label standing = Small("");
    readonly VL2ButtonDirection cancelButton = Button("FRIENDS_CANCEL".UiLocalize(), width: 140, height: ButtonHeight);
    readonly VL2ButtonDirection addButton = Button("FRIENDS_ADD".UiLocalize(), Look.Cool, 126, ButtonHeight);
    readonly VL2ButtonDirection moreButton = Button("FRIENDS_MORE".UiLocalize(), width: 240, height: ButtonHeight);

    public FriendRequestSlot(float width)
    {
        receivedBtnSet = Row(
            14,
            new VL2ButtonDirection("", Look.Plain, 78, ButtonHeight, "close", 30)
                .Sounding(eSoundList.SFX_Com_Btn)
                .Then(() => Tell(ActionDeny)),
            new VL2ButtonDirection("", Look.Go, 86, ButtonHeight, "check", 38)
                .Sounding(eSoundList.SFX_Com_Ok)
                .Then(() => Tell(ActionAllow))
        );
        line = new FriendLine(
            width,
            isWide: false,
            Row(
                    0,
                    receivedBtnSet,
                    cancelButton.Then(() => Tell(ActionRequestCancel)),
                    addButton.Then(() => Tell(ActionAdd)),
                    standing
                )
                .Padded(0, 0, 0, Edge)
        );
        Object.With(line.Then(OnClick), moreButton.Then(OnClick));
    }

    public Action<FriendInfo>? ActionAdd { get; init; }
    public Action<FriendInfo>? ActionAllow { get; init; }
    public Action<FriendInfo>? ActionDeny { get; init; }
    public Action<FriendInfo>? ActionRequestCancel { get; init; }

    public override void OnSetData(RequestData? player)
    {
        if (player == null)
            return;
        line.Object.Active = !player.IsNextButton;
        moreButton.Object.Active = player.IsNextButton;
        if (player.IsNextButton)
            return;
        line.Show(player, Theme.Missions.Open);
        receivedBtnSet.Object.Active = player.BtnType == RequestData.ButtonType.Received;
        cancelButton.Object.Active = player.BtnType == RequestData.ButtonType.Requested;
        var known =
            player.BtnType != RequestData.ButtonType.CanAdd
                ? ""
                : player.GetFriendStatus(player.FriendInfo.Guid) switch
                {
                    FriendStatus.Friend => "FRIENDS_ALREADY",
                    FriendStatus.WaitingAllow => "FRIENDS_YOU_ASKED",
                    _ => "",
                };
        (standing.Object.Active, standing.Text) = (known != "", known == "" ? "" : known.UiLocalize());
        addButton.Object.Active = player.BtnType == RequestData.ButtonType.CanAdd && known == "";
    }

    void Tell(Action<FriendInfo>? action)
    {
        if (GetData() is { } player)
            action?.Invoke(player.FriendInfo);
    }
}
