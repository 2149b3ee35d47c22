namespace Velmora;

// Manages the selected episode and quest, and the two pages of the scene. The first one shows the planets, and the
// second one the quests of an episode.
partial class MainQuestSceneConfig
{
    const string OpenQuests = "ani_StoryMode_PageSwitch_01";
    const string CloseQuests = "ani_StoryMode_PageSwitch_02";

    MainQuestEpisodeData? currentEpisode;
    MainQuestItemData? currentQuestData;

    bool IsChangingPage => pageTransitionAni.IsPlaying;

    /// <summary>Selects a quest and its episode, and opens the page with the quests.</summary>
    void SetFocusOnQuestPage(MainQuestItemData quest)
    {
        SetFocusOnEpisode(quest.Row.EpisodeID);
        SetFocusOnQuest(quest);
        OnClickSelectEpisode();
    }

    /// <summary>Selects an episode, even if it has no planet on the map yet.</summary>
    void SetFocusOnEpisode(int episodeId)
    {
        if (episodeGrid.FindSlot(slot => slot.GetData().EpisodeId == episodeId) is { } planet)
            planets.JumpTo(planet.Object);
        if (chapter.Episodes.Find(episode => episode.EpisodeId == episodeId) is { } episode)
            OnFocusEpisode(episode);
    }

    void OnEpisodeCenter()
    {
        if (planets.CenteredChild?.Get<StoryModeEpisodeSlot>() is { } planet)
            OnFocusEpisode(planet.GetData());
    }

    /// <summary>Shows an episode and selects its first quest. Does nothing if the episode is shown already.</summary>
    void OnFocusEpisode(MainQuestEpisodeData episode)
    {
        if (episode == currentEpisode)
            return;
        currentEpisode = episode;
        UpdateCurrentEpisode(episode);
        episodeQuestGrid.ApplyList(episode.MainQuestDataList);
        questListGrid.ApplyList(episode.MainQuestDataList);
        if (episode.MainQuestDataList is [var first, ..])
            SetFocusOnQuest(first);
    }

    /// <summary>Selects a quest. Does nothing if the quest doesn't belong to the current episode.</summary>
    void SetFocusOnQuest(MainQuestItemData quest)
    {
        if (questListGrid.FindSlot(slot => slot.GetData() == quest) == null)
            return;
        currentQuestData = quest;
        questListGrid.ForEach(slot => slot.IsSelected = slot.GetData() == quest);
        questCard.Show(quest, InitData.Player.UnlockManager.GetConditionChecker());
    }

    void OnClickPlanet(StoryModeEpisodeSlot planet)
    {
        if (planet.GetData() == currentEpisode)
            OnClickSelectEpisode();
        else
            planets.CenterOn(planet.Object);
    }

    void OnClickSelectEpisode()
    {
        if (IsChangingPage || questPage.Object.Active || currentEpisode == null)
            return;
        questPage.Object.Active = true;
        pageTransitionAni.Play(OpenQuests);
        UpdateTitle();
    }

    void OnClickReturnToEpisode()
    {
        if (IsChangingPage)
            return;
        pageTransitionAni.Play(CloseQuests).Ended += _ => questPage.Object.Active = false;
        UpdateTitle(isClosingQuests: true);
    }

    /// <summary>
    /// Returns from the quests to the planets. If the planets are visible already, returns false, so that the scene
    /// closes.
    /// </summary>
    bool OnBack()
    {
        if (!IsChangingPage && !questPage.Object.Active)
            return false;
        OnClickReturnToEpisode();
        return true;
    }
}
