/*
 * Shows one RequestData entry either as a player row or as a single button for more players.
 * OnSetData picks between them and then shows the buttons that match the entry's type. Button
 * presses reach the page through the Action properties, while clicks on the row or on the button
 * for more players go through OnClick to the slot's common click action. Entries change during the
 * slot's life, so handlers read the current one with GetData.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// A row for a player who is not a friend yet, with buttons for friend requests, or a button that loads more players.
/// </summary>
public sealed class FriendRequestSlot : SceneHostReuseSlot<RequestData, FriendRequestSlot>
{
    const float ButtonHeight = 72;
    const float EndPadding = 8;

    readonly FriendRow row;
    readonly Row receivedBtnSet;
    readonly Label statusLabel = SmallText("");
    readonly VL2ButtonDirection cancelButton = Button("FRIENDS_CANCEL".UiLocalize(), width: 140, height: ButtonHeight);
    readonly VL2ButtonDirection addButton = Button(
        "FRIENDS_ADD".UiLocalize(),
        ButtonStyles.Secondary,
        126,
        ButtonHeight
    );
    readonly VL2ButtonDirection moreButton = Button("FRIENDS_MORE".UiLocalize(), width: 240, height: ButtonHeight);

    public FriendRequestSlot(float width)
    {
        receivedBtnSet = Row(
            14,
            new VL2ButtonDirection("", ButtonStyles.Plain, 78, ButtonHeight, "close", 30)
                .WithSound(eSoundList.SFX_Com_Btn)
                .OnClick(() => InvokeAction(ActionDeny)),
            new VL2ButtonDirection("", ButtonStyles.Primary, 86, ButtonHeight, "check", 38)
                .WithSound(eSoundList.SFX_Com_Ok)
                .OnClick(() => InvokeAction(ActionAllow))
        );
        row = new FriendRow(
            width,
            isWide: false,
            Row(
                    0,
                    receivedBtnSet,
                    cancelButton.OnClick(() => InvokeAction(ActionRequestCancel)),
                    addButton.OnClick(() => InvokeAction(ActionAdd)),
                    statusLabel
                )
                .Padded(0, 0, 0, EndPadding)
        );
        // Both widgets share one click handler, so the click action that a page sets must check
        // IsNextButton if its list can contain such an entry.
        Object.With(row.OnClick(OnClick), moreButton.OnClick(OnClick));
    }

    /// <summary>
    /// A page sets only the actions that its button types need. Pressing a button whose action is
    /// null does nothing.
    /// </summary>
    public Action<FriendInfo>? ActionAdd { get; init; }
    public Action<FriendInfo>? ActionAllow { get; init; }
    public Action<FriendInfo>? ActionDeny { get; init; }
    public Action<FriendInfo>? ActionRequestCancel { get; init; }

    public override void OnSetData(RequestData? player)
    {
        if (player == null)
            return;
        row.Object.Active = !player.IsNextButton;
        moreButton.Object.Active = player.IsNextButton;
        // The entry for more players is created with nothing but IsNextButton set, so its player
        // data must not be read below.
        if (player.IsNextButton)
            return;
        row.Show(player, Theme.Missions.Open);
        // Each widget is switched on or off here for every player, because the slot may still show
        // the buttons of its previous entry.
        receivedBtnSet.Object.Active = player.BtnType == RequestData.ButtonType.Received;
        cancelButton.Object.Active = player.BtnType == RequestData.ButtonType.Requested;

        bool canAdd = player.BtnType == RequestData.ButtonType.CanAdd;
        // The status matters only for entries of type CanAdd. For example, WaitingAllow yields
        // FRIENDS_YOU_ASKED, which shows the label and hides the add button, while a status
        // without a key does the reverse.
        string? statusKey = canAdd ? GetStatusKey(player.GetFriendStatus(player.FriendInfo.Guid)) : null;
        statusLabel.Object.Active = statusKey != null;
        statusLabel.Text = statusKey?.UiLocalize() ?? "";
        addButton.Object.Active = canAdd && statusKey == null;
    }

    /// <summary>
    /// Returns the key of the text that replaces the button to add a friend, or null if the player can use the button.
    /// </summary>
    static string? GetStatusKey(FriendStatus status) =>
        status switch
        {
            FriendStatus.Friend => "FRIENDS_ALREADY",
            FriendStatus.WaitingAllow => "FRIENDS_YOU_ASKED",
            _ => null,
        };

    /// <summary>
    /// Looks up the player at the time of the press, since the buttons are wired once but the
    /// slot's data changes. Without data, the press is ignored.
    /// </summary>
    void InvokeAction(Action<FriendInfo>? action)
    {
        if (GetData() is { } player)
            action?.Invoke(player.FriendInfo);
    }
}
