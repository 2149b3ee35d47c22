using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Leads to the chapters of the story.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupMainQuest : MainSceneContentsPopupBase
{
    const int FirstChapter = 1;
    const int SecondChapter = 2;

    VL2ButtonDirection secondCard = null!;

    protected override string Title => "LOBBY_STORY";

    static IReadOnlyList<MainQuestData> GetQuests(int chapter) =>
        ScreenMappers.UserMainQuestMapper?.GetMainQuestDataListFilteredByChapter(chapter) ?? [];

    static bool IsSecondChapterOpen =>
        GetQuests(SecondChapter) is [{ UserMainQuest.State: not StageState.ST_LOCKED }, ..];

    public void OnClickChapter(int chapter) =>
        OpenScene(GameDefine.ENUM_SCENE_MAIN_QUEST, new MainQuestSceneParam { SelectedChapter = chapter });

    protected override IEnumerable<VL2ButtonDirection> CreateCards()
    {
        yield return CreateChapterCard(FirstChapter);
        secondCard = CreateChapterCard(SecondChapter);
        yield return secondCard;
        yield return CreateChapterCard(MainQuestBase.SideStoryChapter);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (!IsSecondChapterOpen)
            secondCard.SetLock();
    }

    /// <summary>Creates the card of a chapter. Its image is that of the next quest that the player can play.</summary>
    VL2ButtonDirection CreateChapterCard(int chapter)
    {
        var quests = GetQuests(chapter);
        var nextQuest =
            quests.FirstOrDefault(static quest => quest.UserMainQuest?.State == StageState.ST_UNLOCKED)
            ?? quests.FirstOrDefault();
        return CreateCard(
                $"MAINSTORY_TITLE_{chapter}",
                ThirdWidth,
                "Textures/StoryCover/" + (nextQuest?.MainQuestBase.ImageName ?? "cover_peak"),
                () => OnClickChapter(chapter)
            )
            .WithTickerBadge($"STORYMODE_NEWEPISODE_{chapter}");
    }
}
