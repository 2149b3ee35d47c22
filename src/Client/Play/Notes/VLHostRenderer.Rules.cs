/*
 * Creates the handicap, skill and quest features for the current program and registers them
 * through AddFeature, ahead of the stage features, because Open calls AddRulesFeatures first.
 */
namespace Velmora;

// Adds the features that display handicaps, skills and quests.
partial class VLHostRenderer
{
    partial void AddRulesFeatures()
    {
        AddFeature(new HandicapRendererFeature(program, m_InGameHostScene));
        AddFeature(
            new SkillSystemRendererFeature(
                program,
                m_InGameHostScene,
                m_Gear,
                m_CharacterSystem,
                LeaderSkillFX,
                StageBackground
            )
        );
        AddFeature(new QuestRendererFeature(program, m_InGameHostScene));
    }
}
