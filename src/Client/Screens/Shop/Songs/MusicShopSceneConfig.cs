using Orrik.Foundation;

namespace Velmora;

/// <summary>The songs on sale, and those that the player has bought. Each can be heard first.</summary>
public sealed partial class MusicShopSceneConfig : ShopConfig
{
    static readonly MusicShopTap[] taps = [MusicShopTap.All, MusicShopTap.Latest, MusicShopTap.Purchased];

    readonly MusicPreviewController previewController = new();
    MusicShopList songs = null!;
    MusicBuyPopup? buyPopup;

    MusicShopSceneInitData Data => (MusicShopSceneInitData)SceneVL2!.InitData!;

    public override void OnStart()
    {
        base.OnStart();
        var (tables, player) = (Data.Tables, Data.Player);
        songs = new(
            player.ShopManager.CreateShopItemDataList(Velmora.Data.ShopTabType.Music),
            tables.SongManager,
            tables.SongManager,
            player.QuickPlayManager
        )
        {
            Order = orderCheckbox.CheckValue ? SortOrder.OrderType.DESC : SortOrder.OrderType.ASC,
        };
        ApplyList(isOther: true);
        listPanelAnimation.Play(Open);
        tabs.Changed.Add(OnClickTap);
        orderCheckbox.Changed.Add(OnClickSortOrder);
    }

    public override void OnUpdate() => previewController.Update();

    public override void OnStop()
    {
        previewController.Stop(resumeLobbyMusic: false);
        base.OnStop();
    }

    protected override void ShowPrices() =>
        list.Grid.Object.AllBelow<MusicShopItemSlot>().ForEach(static slot => slot.ShowPrice());

    void OnClickTap()
    {
        Debug.Log($"OnClickTap : {taps[tabs.Chosen]}");
        ApplyList(isOther: true);
        previewController.Stop();
    }

    void OnClickSortOrder()
    {
        songs.Order = songs.Order == SortOrder.OrderType.ASC ? SortOrder.OrderType.DESC : SortOrder.OrderType.ASC;
        ApplyList(isOther: false);
    }

    void ApplyList(bool isOther)
    {
        var shown = songs.Of(taps[tabs.Chosen]);
        if (isOther)
            list.Show(shown);
        else
            list.Update(shown);
        listEmptyLabel.Object.Active = shown.Count == 0;
    }

    /// <summary>Another song takes the place of the open one.</summary>
    void OnClickMusicItem(MusicShopItemData? data)
    {
        if (data == null)
            return;
        if (data.AlreadyPurchased)
        {
            Toast.Instance.ShowMiddleToast(StringAccessor.Popup.GetPopupString("MUSICSHOP_ALREADY_PURCHASED").Text);
            return;
        }
        if (previewController.Wish != data.SongBase.SpriteName || previewController.IsPaused)
            OnClickPlayPreview(data);
        if (buyPopup is { Alive: true, IsClosing: false } open)
        {
            if (open.Song == data.SongBase)
                return;
            open.Close();
        }
        buyPopup = ScenePopupTrack.Show<MusicBuyPopup>(
            new MusicBuyPopupParam
            {
                Data = data,
                OnCloseAction = () => StopPreview(data.SongBase.SpriteName),
                OnPurchasedAction = _ => ApplyList(isOther: false),
            }
        );
    }

    /// <summary>While a popup slides away, another song may be heard, or the same one again.</summary>
    void StopPreview(string song)
    {
        if (buyPopup is { IsClosing: true } && previewController.Wish == song)
            previewController.Stop();
    }

    /// <summary>Plays it, or lets it pause and go on.</summary>
    void OnClickPlayPreview(MusicShopItemData data)
    {
        if (previewController.Song != data.SongBase.SpriteName)
            previewController.Play(data.SongBase.SpriteName);
        else if (previewController.IsPaused)
            previewController.Resume();
        else
            previewController.Pause();
    }
}
