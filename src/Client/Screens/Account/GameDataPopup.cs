namespace Velmora;

/// <summary>Shows an account before it takes the place of this one, or lets the player keep one of two.</summary>
public sealed partial class GameDataPopup : DataPopup
{
    /// <summary>Which of the two stays?</summary>
    public static GameDataPopup Create(GameAsset currentAsset, GameAsset otherAsset) =>
        Create(new SelectGameDataPopupParam { CurrentAsset = currentAsset, OtherAsset = otherAsset });

    /// <summary>Is this the one that the code belongs to?</summary>
    public static GameDataPopup Create(GameAsset confirmAsset, string transferCode) =>
        Create(new SelectGameDataPopupParam { ConfirmAsset = confirmAsset, TransferCode = transferCode });

    protected override void Build() => DressWithName();
    protected override void OnOpen() { }
    protected override void OnClose() { }

    static GameDataPopup Create(SelectGameDataPopupParam param)
    {
        var popup = CreatePopup<GameDataPopup>();
        popup.Initialize(param);
        return popup;
    }
}

public sealed class SelectGameDataPopupParam : PopupParam
{
    public GameAsset? CurrentAsset { get; init; }
    public GameAsset? OtherAsset { get; init; }
    public GameAsset? ConfirmAsset { get; init; }
    public string TransferCode { get; init; } = "";
}
