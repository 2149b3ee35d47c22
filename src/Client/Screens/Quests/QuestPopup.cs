using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Lists the player's missions, with a page for each type, and lets the player claim their rewards.</summary>
[LoadingBlockDefinition(typeof(QuestPopupLoadingBlock))]
public sealed partial class QuestPopup : DataPopup
{
    QuestPopupInitData Data => (QuestPopupInitData)InitData!;

    public override void OnInitialize()
    {
        QuestPages = CreatePages(Data.PopupType);
        AddPages();
    }

    /// <summary>Opens all pages, including those that are not visible yet.</summary>
    protected override void OnOpen()
    {
        FA.LogScreen("DailyMission");
        foreach (var page in QuestPages)
            page.OnOpen(this, Data);
        SwitchPopupType(Data.PopupType);
    }

    protected override void OnClose()
    {
        SceneVL2.LogCurrentScreen();
        foreach (var page in QuestPages)
            page.OnClose();
    }

    protected override void Frame()
    {
        foreach (var page in QuestPages)
            page.OnUpdate();
    }

    public void SwitchPopupType(QuestType type)
    {
        foreach (var page in QuestPages)
            if (page.PageType == type)
                page.Show();
            else
                page.Hide();
        countdownPanel.Object.Active = type == QuestType.DailyMission;
    }

    public void RefreshPage(QuestType targetType)
    {
        foreach (var page in QuestPages)
            if (page.PageType == targetType)
                page.Refresh();
    }

    /// <summary>Requests the reward of a mission from the server.</summary>
    /// <param name="seasonId">ID of the adventure season, or 0 for all other missions.</param>
    /// <param name="answered">Called with whether the server has granted the reward.</param>
    public static void RequestGetMissionReward(QuestType type, int id, int seasonId, Action<bool> answered) =>
        new WebRequest2().getMissionReward(type, id, seasonId).SendWithReply(answered);

    /// <summary>Requests the reward for plays during an event from the server, which sends it by mail.</summary>
    /// <param name="answered">Called with whether the server has granted the reward.</param>
    public static void RequestReceivePlayEventBonusReward(
        int eventId,
        PlayEventType eventType,
        int eventDetailId,
        Action<bool> answered
    ) =>
        new WebRequest2()
            .receivePlayEventReward(eventId, eventType, eventDetailId)
            .getMailCount()
            .SendWithReply(answered);

    /// <summary>Shows the songs that a claimed mission has unlocked, after the popup with the rewards.</summary>
    public void ShowSongUnlockPopup() => SongUnlockPopup.ShowNewSongs(NestedTrack);
}

public sealed class QuestPopupInitData : PopupInitData
{
    public PopupTrack? PopupTrack { get; init; }
    public SceneHost? Scene { get; init; }
    public QuestType PopupType { get; init; }
    public HXEvent? CurEvent { get; init; }
}

public sealed class QuestPopupLoadingBlock : VL2PopupLoadingBlock
{
    public override PopupInitData MakePopupInitData(PopupParam? param) =>
        param is QuestPopupParam popupParam
            ? new QuestPopupInitData
            {
                PopupTrack = popupParam.PopupTrack,
                Scene = popupParam.Scene,
                PopupType = popupParam.PopupType,
                CurEvent = popupParam.CurEvent,
            }
            : new QuestPopupInitData();
}
