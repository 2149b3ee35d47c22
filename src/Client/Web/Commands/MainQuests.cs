using Velmora.Data;

namespace Velmora;

public sealed record MainQuestRequest([SortOrder(1)] int MainQuestId) : PerUserRequest;

// Commands for the quests of the main story.
partial class WebRequest2
{
    public WebRequest2 getMainQuestRecord() => Add(WebProtocol.getMainQuestRecord);

    public WebRequest2 mainQuestPreview(int mainQuestId) =>
        Add(WebProtocol.mainQuestPreview, new MainQuestRequest(mainQuestId));

    /// <summary>
    /// Completes a quest. The game itself checks whether the player has reached its goals, so no score is sent.
    /// </summary>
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

    /// <summary>Stores the URL of the chart. The play gets a dummy token, because its result is never sent.</summary>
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
        // Missions don't count the rewards of the story, but a new star belongs to its collection at once.
        if (reply.RewardList.Exists(static reward => reward.RewardCharacter != null))
            new WebRequest2().getCollectionGroupRecord().getCollectionGroupRewardRecord().Request();
    }
}
