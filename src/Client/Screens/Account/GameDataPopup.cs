using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Lets the player select which of two accounts to keep, or confirm that the account of a transfer code replaces the
/// current one. The game restarts afterwards.
/// </summary>
[LoadingBlockDefinition(typeof(SelectGameDataLoadingBlock))]
public sealed partial class GameDataPopup : DataPopup
{
    /// <summary>The account to keep, or null if the player has not selected one yet.</summary>
    GameAsset? accountToKeep;

    SelectGameDataPopupParam Param => ((SelectGameDataPopupInitData)InitData!).Param;
    bool IsTransfer => Param.ConfirmAsset != null;

    /// <summary>Creates a popup in which the player selects one of two accounts to keep.</summary>
    public static GameDataPopup Create(GameAsset currentAsset, GameAsset otherAsset) =>
        Create(new SelectGameDataPopupParam { CurrentAsset = currentAsset, OtherAsset = otherAsset });

    /// <summary>Creates a popup in which the player confirms the account of a transfer code.</summary>
    public static GameDataPopup Create(GameAsset confirmAsset, string transferCode) =>
        Create(new SelectGameDataPopupParam { ConfirmAsset = confirmAsset, TransferCode = transferCode });

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        // The login can't continue until the player has selected one of two accounts.
        CloseableByBackButton = IsTransfer;
        if (Param.ConfirmAsset is { } asset)
            ShowConfirmation(asset, "ACCOUNT_TRANSFER");
        else
            ShowSelection();
    }

    protected override void OnClose() { }

    void ShowSelection()
    {
        currentCard.Show(Param.CurrentAsset!);
        otherCard.Show(Param.OtherAsset!);
        SelectAccount(null);
        ShowPage(isSelecting: true);
    }

    void SelectAccount(GameAsset? asset)
    {
        accountToKeep = asset;
        currentCard.IsSelected = asset == Param.CurrentAsset && asset != null;
        otherCard.IsSelected = asset == Param.OtherAsset && asset != null;
    }

    /// <summary>Continues with the selected account or, if none is selected, with the older one.</summary>
    void OnClickSelected()
    {
        accountToKeep ??= Param.OtherAsset!;
        ShowConfirmation(accountToKeep, accountToKeep == Param.CurrentAsset ? CurrentTitleKey : OtherTitleKey);
    }

    void ShowConfirmation(GameAsset asset, string titleKey)
    {
        accountToKeep = asset;
        confirmCard.Heading = titleKey.UiLocalize();
        confirmCard.Show(asset);
        ShowPage(isSelecting: false);
    }

    void OnClickCancel()
    {
        if (IsTransfer)
            Close();
        else
            ShowSelection();
    }

    void OnClickConfirm()
    {
        var request = new WebRequest2();
        if (IsTransfer)
            request.transferUser(Param.TransferCode);
        else
        {
            var discarded = accountToKeep == Param.CurrentAsset ? Param.OtherAsset : Param.CurrentAsset;
            request.mergeUser(accountToKeep!.Guid, discarded!.Guid);
        }
        request.SendWithReply(
            static isDone =>
            {
                // Deletes all local data, so this must not happen before the server has confirmed the change.
                if (isDone)
                    VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: true);
            },
            rejectedPopupKey: "OPTION_DATA_RESET_ERROR"
        );
    }

    static GameDataPopup Create(SelectGameDataPopupParam param) => CreatePopup<GameDataPopup>(param);
}

/// <summary>
/// Either the two accounts from which the player selects one, or the account to confirm and its transfer code.
/// </summary>
public sealed class SelectGameDataPopupParam : PopupParam
{
    public GameAsset? CurrentAsset { get; init; }
    public GameAsset? OtherAsset { get; init; }
    public GameAsset? ConfirmAsset { get; init; }
    public string TransferCode { get; init; } = "";
}

public sealed class SelectGameDataPopupInitData : PopupInitData<SelectGameDataPopupParam>;

public sealed class SelectGameDataLoadingBlock
    : PopupLoadingBlock<SelectGameDataPopupParam, SelectGameDataPopupInitData>;
