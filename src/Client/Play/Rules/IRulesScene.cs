using Velmora.Data;

namespace Velmora;

/// <summary>A scene that also has room for what handicaps, skills and quests tell the player.</summary>
public interface IRulesScene : IIngameScene
{
    IHandicapUI? m_handicapUI { get; }
    ISkillSystemUI? m_SkillSystemUI { get; }
    IQuestUI? m_QuestUI { get; }

    /// <summary>The quest of the story whose song this is.</summary>
    MainQuestBase? StoryQuest { get; }

    /// <summary>The mission that the player follows just now.</summary>
    QuestBase? GetCurrentSuddenMission();
}
