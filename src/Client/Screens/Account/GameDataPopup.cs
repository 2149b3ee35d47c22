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
    GameAsset? kept;

    SelectGameDataPopupParam Wish => ((SelectGameDataPopupInitData)InitData!).Param;
    bool IsTransfer => Wish.ConfirmAsset != null;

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
        if (Wish.ConfirmAsset is { } asset)
            Confirm(asset, "ACCOUNT_TRANSFER");
        else
            Select();
    }

    protected override void OnClose() { }

    void Select()
    {
        currentCard.Show(Wish.CurrentAsset!);
        otherCard.Show(Wish.OtherAsset!);
        Choose(null);
        ShowPage(isSelecting: true);
    }

    void Choose(GameAsset? asset)
    {
        kept = asset;
        currentCard.IsChosen = asset == Wish.CurrentAsset && asset != null;
        otherCard.IsChosen = asset == Wish.OtherAsset && asset != null;
    }

    /// <summary>Whoever chooses none keeps the older one.</summary>
    void OnClickSelected()
    {
        kept ??= Wish.OtherAsset!;
        Confirm(kept, kept == Wish.CurrentAsset ? CurrentKey : OtherKey);
    }

    void Confirm(GameAsset asset, string topKey)
    {
        kept = asset;
        confirmCard.TopText = topKey.UiLocalize();
        confirmCard.Show(asset);
        ShowPage(isSelecting: false);
    }

    void OnClickCancel()
    {
        if (IsTransfer)
            Close();
        else
            Select();
    }

    void OnClickConfirm()
    {
        var request = new WebRequest2();
        if (IsTransfer)
            request.transferUser(Wish.TransferCode);
        else
            request.mergeUser(kept!.Guid, (kept == Wish.CurrentAsset ? Wish.OtherAsset : Wish.CurrentAsset)!.Guid);
        request.Ask(
            static isDone =>
            {
                if (isDone)
                    VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: true); // not before: else all that this device keeps would be gone for nothing
            },
            refusal: "OPTION_DATA_RESET_ERROR"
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
