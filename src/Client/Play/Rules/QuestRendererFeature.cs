namespace Velmora;

/// <summary>A display that shows the goal, and whether it has been reached.</summary>
public interface IQuestUI
{
    void Initialize(bool visible);
    void SetQuestName(string name);
    void SetCurrentCombo(uint combo);
    void PlayQuestCompleteAnimation();
    void PlayQuestFailAnimation();
    void PlayIntroAnimation();
    void PlayOutroAnimation();
}

/// <summary>Selects the goal at the start of each attempt, and connects it with the display of the scene.</summary>
public sealed class QuestRendererFeature(VLProgram program, IIngameScene scene) : VLUIFeatureBase<QuestFeature>
{
    public IQuestUI? QuestUI { get; private set; }

    public override void OnReset()
    {
        if (program.GetFeature<QuestFeature>() is not { } quests)
            return;
        var host = scene as IRulesScene;
        QuestUI = host?.m_QuestUI;
        QuestUI?.Initialize(visible: false);
        if (host?.StoryQuest is { } story)
            quests.Initialize(story);
        else
            quests.Initialize(host?.GetCurrentSuddenMission());
    }

    public override void OnIntro() => QuestUI?.PlayIntroAnimation();

    public override void OnOutro() => QuestUI?.PlayOutroAnimation();
}
