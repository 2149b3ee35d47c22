/*
 * Connects the song list, the preview player and the purchase popup of the shop. OnStart creates
 * the list and then listens to the tabs and the checkbox, whose handlers lead to ApplyList, the
 * one place that filters the songs and fills the rows. Clicking a row starts its preview and opens
 * a popup, while the row's button only controls the preview. The popup's callbacks stop the
 * preview or refresh the list, and buyPopup tells them which popup is the latest.
 */
using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Shows the songs on sale and those that the player has bought, and plays their previews.</summary>
public sealed partial class MusicShopSceneConfig : ShopConfig
{
    /// <summary>
    /// Indexed by the selected tab, so it must have the order of the tab bar: index 1 is Latest,
    /// for example.
    /// </summary>
    static readonly MusicShopTap[] tabOrder = [MusicShopTap.All, MusicShopTap.Latest, MusicShopTap.Purchased];

    readonly MusicPreviewController previewController = new();
    MusicShopList songs = null!;
    MusicBuyPopup? buyPopup;

    MusicShopSceneInitData Data => (MusicShopSceneInitData)SceneVL2!.InitData!;

    public override void OnStart()
    {
        base.OnStart();
        var tables = Data.Tables;
        var player = Data.Player;
        songs = new(
            player.ShopManager.CreateShopItemDataList(ShopTabType.Music),
            tables.SongManager,
            tables.SongManager,
            player.QuickPlayManager
        )
        {
            Order = orderCheckbox.CheckValue ? SortOrder.OrderType.DESC : SortOrder.OrderType.ASC,
        };
        // Needs songs and its order from above. It also runs before the songs are marked as seen,
        // so the list is first filled from the state before this visit.
        ApplyList(resetsPosition: true);
        listPanelAnimation.Play(OpenClip);
        player.ShopManager.MarkSongsSeen();
        tabs.Changed.Add(OnClickTap);
        orderCheckbox.Changed.Add(OnClickSortOrder);
    }

    public override void OnUpdate() => previewController.Update();

    public override void OnStop()
    {
        previewController.Stop(resumeLobbyMusic: false);
        base.OnStop();
    }

    /// <summary>
    /// Refreshes the rows in place, without giving them new data or moving the list.
    /// </summary>
    protected override void ShowPrices() =>
        list.Grid.Object.FindAllInChildren<MusicShopItemSlot>().ForEach(static slot => slot.ShowPrice());

    void OnClickTap()
    {
        Debug.Log($"OnClickTap : {tabOrder[tabs.SelectedIndex]}");
        ApplyList(resetsPosition: true);
        previewController.Stop();
    }

    void OnClickSortOrder()
    {
        // Flips the current order instead of reading the checkbox. This stays in step because
        // OnStart took the first order from the checkbox: checked gives DESC, and the next change
        // gives ASC.
        songs.Order = songs.Order == SortOrder.OrderType.ASC ? SortOrder.OrderType.DESC : SortOrder.OrderType.ASC;
        ApplyList(resetsPosition: false);
    }

    void ApplyList(bool resetsPosition)
    {
        var shownSongs = songs.GetSongs(tabOrder[tabs.SelectedIndex]);
        if (resetsPosition)
            list.Show(shownSongs);
        else
            list.Update(shownSongs);
        listEmptyLabel.Object.Active = shownSongs.Count == 0;
    }

    /// <summary>Opens the popup that sells a song, instead of that of another song, and plays the preview.</summary>
    void OnClickMusicItem(MusicShopItemData? data)
    {
        if (data == null)
            return;
        if (data.AlreadyPurchased)
        {
            Toast.Instance.ShowMiddleToast(StringAccessor.Popup.GetPopupString("MUSICSHOP_ALREADY_PURCHASED").Text);
            return;
        }
        // OnClickPlayPreview would pause this song if it were already playing, so it is skipped
        // then. A paused preview of the same song is resumed.
        if (previewController.RequestedSong != data.SongBase.SpriteName || previewController.IsPaused)
            OnClickPlayPreview(data);
        if (buyPopup is { IsAlive: true, IsClosing: false } open)
        {
            if (open.Song == data.SongBase)
                return;
            open.Close();
        }
        // The new popup replaces the old one in buyPopup, so a late close callback of the old
        // popup finds a popup that isn't closing.
        buyPopup = ScenePopupTrack.Show<MusicBuyPopup>(
            new MusicBuyPopupParam
            {
                Data = data,
                OnCloseAction = () => StopPreview(data.SongBase.SpriteName),
                OnPurchasedAction = _ => ApplyList(resetsPosition: false),
            }
        );
    }

    /// <summary>
    /// Stops the preview of a song after its popup has closed, unless the player has already opened another popup or
    /// started another preview.
    /// </summary>
    void StopPreview(string song)
    {
        // Both conditions matter when the player goes from song A to song B: the callback for A
        // must not stop the preview of B, whether it runs before or after buyPopup is replaced.
        if (buyPopup is { IsClosing: true } && previewController.RequestedSong == song)
            previewController.Stop();
    }

    /// <summary>Plays the preview of a song. If it is already playing, this pauses or resumes it.</summary>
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
