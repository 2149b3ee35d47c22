using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Presents other games of the publisher. A game appears in the list when its images have been loaded. The first one is
/// selected.
/// </summary>
public sealed partial class MoreGamesCPopup : Popup
{
    const long MaxImageBytes = 16 << 20;

    readonly List<MoreGamesCSlotData> slotList = [];
    MoreGamesCSlotData? currentSlotData;

    static SDKManager Sdk => SDKManager.GetInstance();

    public static MoreGamesCPopup Create(IEnumerable<MoreGamesContentList> contentList)
    {
        Sdk.LogTrackingEvent("MOREGAME_C", "IMP");
        var popup = CreatePopup<MoreGamesCPopup>();
        foreach (var game in contentList)
            RoutineTaskManager.AddTask(popup.DownloadListRoutine(game));
        return popup;
    }

    public void OnClickMoreGamesCSlot(MoreGamesCSlotData data)
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Btn);
        HighlightMoreGamesCSlot(data);
    }

    public void OnClickDownload()
    {
        if (currentSlotData is not { } game)
            return;
        string name = $"MOREGAME_C_{game.AppId}_{game.MaterialId}";
        Sdk.LogTrackingEvent($"{name}_{game.MaterialCategory}", "VIEW_START");
        Sdk.LogTrackingEvent(name, "DOWNLOAD");
        if (!Platform.Device.OpenUrl(game.Link))
            Toast.Instance.ShowMiddleToast(StringAccessor.UI.GetText("WEB_PAGE_FAILED"));
    }

    protected override void Created()
    {
        base.Created();
        downloadButton.Clicked.Add(OnClickDownload);
        closeButton.Clicked.Add(Close);
    }

    /// <summary>Accepts touches even while the input of the screen below is locked.</summary>
    protected override void OnOpen()
    {
        InputLock.OverrideLockInputState(true);
        FA.LogScreen("MoreGame");
    }

    protected override void OnClose()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Cancel);
        Sdk.LogTrackingEvent("MOREGAME_C_CANCEL", "CLICK");
        SceneVL2.LogCurrentScreen();
        InputLock.OverrideLockInputState(false);
    }

    protected override void Destroyed()
    {
        foreach (var game in slotList)
            game.Dispose();
    }

    void HighlightMoreGamesCSlot(MoreGamesCSlotData data)
    {
        currentSlotData = data;
        Show(data);
    }

    /// <summary>
    /// Loads the images of a game and adds the game to the list. Images that can't be loaded are left out. If the popup
    /// is closed in the meantime, the game is discarded.
    /// </summary>
    IEnumerator<object?> DownloadListRoutine(MoreGamesContentList game)
    {
        var data = new MoreGamesCSlotData(game);
        yield return DownloadRoutine(game.IconUrl, texture => data.Icon = texture);
        yield return DownloadRoutine(game.ThumbnailUrl, texture => data.Img = texture);
        if (!IsAlive || IsClosing)
        {
            data.Dispose();
            yield break;
        }
        slotList.Add(data);
        games.Update(slotList);
        if (currentSlotData == null)
            HighlightMoreGamesCSlot(data);
    }

    static IEnumerator<object?> DownloadRoutine(string url, Action<Texture?> callback)
    {
        if (!url.StartsWith("http", StringComparison.OrdinalIgnoreCase))
            yield break; // There is no image, or the URL refers to a local file.
        var response = Platform.Http.Send(new(url) { MaxBytes = MaxImageBytes });
        yield return response;
        if (response.IsExtError())
            Debug.LogWarning($"Web Err: {response.GetExtErrorString()}");
        else
            callback(Texture.FromBytes(response.Bytes, WebLog.RemoveQuery(url)));
    }
}
