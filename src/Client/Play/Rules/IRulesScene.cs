using Velmora.Data;

namespace Velmora;

/// <summary>A gameplay scene that also shows handicaps, skills and quests.</summary>
public interface IRulesScene : IIngameScene
{
    IHandicapUI? m_handicapUI { get; }
    ISkillSystemUI? m_SkillSystemUI { get; }
    IQuestUI? m_QuestUI { get; }

    /// <summary>The story quest for which the song is played, or null.</summary>
    MainQuestBase? StoryQuest { get; }

    /// <summary>Returns the sudden mission that the player currently has, or null.</summary>
    QuestBase? GetCurrentSuddenMission();
}
