using Velmora.Data;

namespace Velmora;

/// <summary>The results of the play, together with the tables and the player's data.</summary>
public sealed class StageClearSceneInitData : SceneInitData
{
    public StageClearSceneInitData(StageClearSceneParam play)
    {
        Play = play;
        UserStageMapper = play.StageKey.StageMode switch
        {
            StageModeType.Quick => Player.QuickPlayManager,
            StageModeType.Rank => Player.RankPlayManager,
            StageModeType.GhostPvp => Player.GhostPVPManager,
            StageModeType.MainQuest => Player.MainQuestManager,
            StageModeType.Adventure => Player.AdventureManager,
            var mode => throw new NotSupportedException(
                $"There is no result page for the mode {mode}. Add its stages here first."
            ),
        };
    }

    public StageClearSceneParam Play { get; }
    public StageKey StageKey => Play.StageKey;
    public ICommonStageBase CurrentStageBase => Play.StageData.StageBase;

    /// <summary>The player's stages in the mode of the play.</summary>
    public IUserStageMapper UserStageMapper { get; }

    /// <summary>The leader of the deck, or null if the leader's slot is empty.</summary>
    public CharacterData? Leader => Play.DeckData.ElementAtOrDefault(Play.LeaderIndex)?.CharacterData;

    /// <summary>Returns the total bonus of this type that the costumes of the deck give, in percent.</summary>
    public int GetCostumeBonus(CostumeBuffType buff) =>
        Play.DeckData.Sum(slot => slot?.CharacterData?.CostumeBase?.GetCostumeSkillValue(buff) ?? 0);
}
