using Velmora.Data;

namespace Velmora;

/// <summary>Creates the init data of a play with the deck and the stages of its game mode.</summary>
public sealed class InGameSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        if (param is not [InGameSceneParam play, ..])
            throw new ArgumentException($"A play needs an {nameof(InGameSceneParam)} to open.");
        if (VL2Util.userDataManager is not { } player)
            return MakeSceneInitDataForStandalone(play.StageKey);
        var mode = play.StageKey.StageMode;
        return new InGameSceneInitData
        {
            StageKey = play.StageKey,
            StageData = play.SelectedStageData,
            WriteLog = play.WriteLog,
            HP = player.User.HP,
            Deck =
                mode == StageModeType.MainQuest ? player.DeckManager.CreateDummyDeck() : player.DeckManager.GetDeck(),
            UserStageMapper = mode switch
            {
                StageModeType.Quick or StageModeType.LivePvp => player.QuickPlayManager,
                StageModeType.Rank => player.RankPlayManager,
                StageModeType.GhostPvp => player.GhostPVPManager,
                StageModeType.MainQuest => player.MainQuestManager,
                StageModeType.Adventure => player.AdventureManager,
                _ => throw new NotSupportedException(
                    $"The account has no stages for mode {mode}. Play it without an account."
                ),
            },
        };
    }

    /// <summary>Creates the init data of a play without an account. It has a sample stage and an empty deck.</summary>
    static InGameSceneInitData MakeSceneInitDataForStandalone(StageKey key) =>
        new()
        {
            StageKey = key,
            StageData = MockUserManager.Instance.GetStageData(),
            HP = MockUserManager.Instance.HP,
            Deck = new([]),
            UserStageMapper = null!,
        };
}
