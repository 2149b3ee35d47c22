using Velmora.Data;

namespace Velmora;

/// <summary>Finds the deck and the stages for the mode of the play.</summary>
public sealed class InGameSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var play = param is [InGameSceneParam first, ..] ? first : throw new ArgumentException("A play opens with its data.");
        var (mode, player) = (play.StageKey.StageMode, VL2Util.User);
        return new InGameSceneInitData
        {
            StageKey = play.StageKey, StageData = play.SelectedStageData, WriteLog = play.WriteLog,
            Deck = mode == StageModeType.MainQuest ? player.DeckManager.CreateDummyDeck() : player.DeckManager.GetDeck(),
            UserStageMapper = mode switch
            {
                StageModeType.Quick or StageModeType.LivePvp => player.QuickPlayManager,
                StageModeType.Rank => player.RankPlayManager,
                StageModeType.GhostPvp => player.GhostPVPManager,
                StageModeType.MainQuest => player.MainQuestManager,
                StageModeType.Adventure => player.AdventureManager,
                _ => throw new NotSupportedException($"A play of mode {mode} has no stages."),
            },
        };
    }
}
