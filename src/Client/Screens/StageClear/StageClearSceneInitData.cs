using Velmora.Data;

namespace Velmora;

/// <summary>The play that is over.</summary>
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
            var mode => throw new NotSupportedException($"A play of mode {mode} has no result."),
        };
    }

    public StageClearSceneParam Play { get; }
    public StageKey StageKey => Play.StageKey;
    public ICommonStageBase CurrentStageBase => Play.StageData.StageBase;

    /// <summary>The stages of the play's mode.</summary>
    public IUserStageMapper UserStageMapper { get; }

    /// <summary>Who led the deck; null for an empty slot.</summary>
    public CharacterData? Leader => Play.DeckData.ElementAtOrDefault(Play.LeaderIndex)?.CharacterData;

    /// <summary>What the costumes of the deck add of a kind, in percent.</summary>
    public int GetCostumeBonus(CostumeBuffType buff) =>
        Play.DeckData.Sum(slot => slot?.CharacterData?.CostumeBase?.GetCostumeSkillValue(buff) ?? 0);
}
