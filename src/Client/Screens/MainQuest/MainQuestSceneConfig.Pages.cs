namespace Velmora;

// Which episode and quest is chosen, and the two pages: the planets, and over them the quests of one.
partial class MainQuestSceneConfig
{
    const string OpenQuests = "ani_StoryMode_PageSwitch_01";
    const string CloseQuests = "ani_StoryMode_PageSwitch_02";

    MainQuestEpisodeData? currentEpisode;
    MainQuestItemData? currentQuestData;

    bool IsChangingPage => pageTransitionAni.IsPlaying;

    void SetFocusOnQuestPage(MainQuestItemData quest)
    {
        SetFocusOnEpisode(quest.Row.EpisodeID);
        SetFocusOnQuest(quest);
        OnClickSelectEpisode();
    }

    /// <summary>An episode that has no planet yet still shows its quests.</summary>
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

    /// <summary>Its first quest is chosen, unless it is in the middle already.</summary>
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

    /// <summary>Only a quest of the episode in the middle can be chosen.</summary>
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

    /// <summary>From the quests back to the planets, and from there out.</summary>
    bool OnBack()
    {
        if (!IsChangingPage && !questPage.Object.Active)
            return false;
        OnClickReturnToEpisode();
        return true;
    }
}
