using Velmora.Data;

namespace Velmora;

public sealed record MainQuestRequest([SortOrder(1)] int MainQuestId) : PerUserRequest;

// The story.
partial class WebRequest2
{
    public WebRequest2 getMainQuestRecord() => Add(WebProtocol.getMainQuestRecord);

    public WebRequest2 mainQuestPreview(int mainQuestId) =>
        Add(WebProtocol.mainQuestPreview, new MainQuestRequest(mainQuestId));

    /// <summary>Whether a play has met its goals is decided here, so there is no more to tell.</summary>
    public WebRequest2 mainQuestResult(int mainQuestId) =>
        Add(WebProtocol.mainQuestResult, new MainQuestRequest(mainQuestId));
}

partial class WebResponseProcessor
{
    static void getMainQuestRecord(GetMainQuestRecordResponse reply)
    {
        Player.MainQuestManager.ApplyMainQuestRecord(reply);
        Player.UnlockManager.UpdateAllContentsState();
        Player.MainQuestManager.RemoveLockedBadges();
    }

    /// <summary>The server awaits no result of such a play, so no token is right.</summary>
    static void mainQuestPreview(MainQuestPreviewResponse reply)
    {
        getPatternUrl(reply);
        IngameBridgeData.m_GameToken = "DUMMY_MAINQUEST";
    }

    static void mainQuestResult(MainQuestRequest request, MainQuestResultResponse reply)
    {
        if (!reply.Status)
            return;
        Player.QuestManager.RunAsStory(() => ProcessRewardList(reply.RewardList));
        Player.MainQuestManager.ApplyQuestResult(request.MainQuestId, reply);
        Player.QuestManager.CheckQuest(QuestEvents.QuestCleared(request.MainQuestId));
    }
}
