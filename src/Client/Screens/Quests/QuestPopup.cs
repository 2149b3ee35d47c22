using Velmora.Data;

namespace Velmora;

/// <summary>Lists the player's missions, one kind a page, and gives her what they earned.</summary>
[LoadingBlockDefinition(typeof(QuestPopupLoadingBlock))]
public sealed partial class QuestPopup : DataPopup
{
    QuestPopupInitData Data => (QuestPopupInitData)InitData!;

    public override void OnInitialize()
    {
        QuestPages = CreatePages(Data.PopupType);
        AddPages();
    }

    /// <summary>Every page builds its list now, shown or not.</summary>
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
    }

    public void RefreshPage(QuestType targetType)
    {
        foreach (var page in QuestPages)
            if (page.PageType == targetType)
                page.Refresh();
    }

    /// <param name="seasonId">0 except for missions of an adventure.</param>
    public static void RequestGetMissionReward(QuestType type, int id, int seasonId, Action<bool> answered) =>
        new WebRequest2().getMissionReward(type, id, seasonId).SendWithReply(answered);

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

    /// <summary>What a claim opened, behind what it brought.</summary>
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
