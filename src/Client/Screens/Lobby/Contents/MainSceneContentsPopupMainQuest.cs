using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>The chapters of the story, the newest of them widest.</summary>
[LoadingBlockDefinition(typeof(MainSceneContentsPopupLoadingBlock))]
public sealed class MainSceneContentsPopupMainQuest : MainSceneContentsPopupBase
{
    const float NewestShare = 0.46f;
    const int First = 1;
    const int Second = 2;

    VL2ButtonDirection second = null!;

    protected override string Title => "LOBBY_STORY";

    static IReadOnlyList<MainQuestData> QuestsOf(int chapter) =>
        ScreenMappers.UserMainQuestMapper?.GetMainQuestDataListFilteredByChapter(chapter) ?? [];

    static bool IsSecondOpen => QuestsOf(Second) is [{ UserMainQuest.State: not StageState.ST_LOCKED }, ..];

    public void OnClickChapter(int chapter) =>
        Go(GameDefine.ENUM_SCENE_MAIN_QUEST, new MainQuestSceneParam { SelectedChapter = chapter });

    protected override IEnumerable<VL2ButtonDirection> Cards()
    {
        int newest = IsSecondOpen ? Second : First;
        yield return Chapter(First, newest);
        yield return second = Chapter(Second, newest);
        yield return Chapter(MainQuestBase.SideStories, newest);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        if (!IsSecondOpen)
            second.SetLock();
    }

    /// <summary>It shows the quest that the player has come to.</summary>
    VL2ButtonDirection Chapter(int chapter, int newest)
    {
        var quests = QuestsOf(chapter);
        var next =
            quests.FirstOrDefault(static quest => quest.UserMainQuest?.State == StageState.ST_UNLOCKED)
            ?? quests.FirstOrDefault();
        float wide = WholeWidth * NewestShare;
        float narrow = (WholeWidth - wide) / 2 - Theme.Gap;
        return Card(
                $"MAINSTORY_TITLE_{chapter}",
                chapter == newest ? wide : narrow,
                "Textures/StoryCover/" + (next?.MainQuestBase.ImageName ?? "cover_peak"),
                () => OnClickChapter(chapter)
            )
            .Ticked($"STORYMODE_NEWEPISODE_{chapter}");
    }
}
