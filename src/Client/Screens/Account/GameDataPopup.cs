using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Shows an account before it takes the place of this one, or lets the player keep one of two. Either ends with a fresh
/// start.
/// </summary>
[LoadingBlockDefinition(typeof(SelectGameDataLoadingBlock))]
public sealed partial class GameDataPopup : DataPopup
{
    /// <summary>Which of the two the player keeps; null while she hasn't said.</summary>
    GameAsset? accountToKeep;

    SelectGameDataPopupParam Param => ((SelectGameDataPopupInitData)InitData!).Param;
    bool IsTransfer => Param.ConfirmAsset != null;

    /// <summary>Which of the two stays?</summary>
    public static GameDataPopup Create(GameAsset currentAsset, GameAsset otherAsset) =>
        Create(new SelectGameDataPopupParam { CurrentAsset = currentAsset, OtherAsset = otherAsset });

    /// <summary>Is this the one that the code belongs to?</summary>
    public static GameDataPopup Create(GameAsset confirmAsset, string transferCode) =>
        Create(new SelectGameDataPopupParam { ConfirmAsset = confirmAsset, TransferCode = transferCode });

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        CloseableByBackButton = IsTransfer; // the login waits for a choice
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

    /// <summary>Whoever chooses none keeps the older one.</summary>
    void OnClickSelected()
    {
        accountToKeep ??= Param.OtherAsset!;
        ShowConfirmation(accountToKeep, accountToKeep == Param.CurrentAsset ? CurrentTitleKey : OtherTitleKey);
    }

    void ShowConfirmation(GameAsset asset, string titleKey)
    {
        accountToKeep = asset;
        confirmCard.Title = titleKey.UiLocalize();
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
            request.mergeUser(
                accountToKeep!.Guid,
                (accountToKeep == Param.CurrentAsset ? Param.OtherAsset : Param.CurrentAsset)!.Guid
            );
        request.SendWithReply(
            static isDone =>
            {
                if (isDone)
                    VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: true); // not before: else all that this device keeps would be gone for nothing
            },
            rejectedPopupKey: "OPTION_DATA_RESET_ERROR"
        );
    }

    static GameDataPopup Create(SelectGameDataPopupParam param) => CreatePopup<GameDataPopup>(param);
}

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
