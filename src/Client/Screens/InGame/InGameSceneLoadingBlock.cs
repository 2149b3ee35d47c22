using Velmora.Data;

namespace Velmora;

/// <summary>Finds deck, tables and managers for the mode of the play.</summary>
public sealed class InGameSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param)
    {
        var play = param is [InGameSceneParam first, ..] ? first : throw new ArgumentException("A play opens with its data.");
        var (mode, player, tables) = (play.StageKey.StageMode, userDataManager!, tableDataManager!);
        IUserStageMapper stages = mode switch
        {
            StageModeType.Quick or StageModeType.LivePvp => player.QuickPlayManager,
            StageModeType.Rank => player.RankPlayManager,
            StageModeType.GhostPvp => player.GhostPVPManager,
            StageModeType.MainQuest => player.MainQuestManager,
            StageModeType.Adventure => player.AdventureManager,
            _ => throw new NotSupportedException($"A play of mode {mode} has no stages."),
        };
        var deck = mode == StageModeType.MainQuest ? player.DeckManager.CreateDummyDeck() : player.DeckManager.GetDeck();
        return new InGameSceneInitData
        {
            StageKey = play.StageKey, StageData = play.SelectedStageData, Deck = deck, LeaderIndex = deck.LeaderIndex,
            AutoModeEnabled = play.SelectedStageData.UserStage.IsAutoplayEnabled, WriteLog = play.WriteLog, UserName = player.User.Asset.NickName ?? "",
            SongMapper = tables.SongManager, SongPatternMapper = tables.SongManager, ConfigMapper = tables.ConfigManager,
            QuestMapper = tables.QuestManager, CostumeMapper = tables.CostumeManager,
            UserStageMapper = stages, UserStatusMapper = player.User, UserCharacterMapper = player.CharacterManager,
            UserQuickPlayMapper = player.QuickPlayManager, UserAdventureMapper = player.AdventureManager, UserUnlockMapper = player.UnlockManager,
            UserQuestMapper = player.QuestManager, UserRankPlayMapper = player.RankPlayManager, UserGhostPVPMapper = player.GhostPVPManager,
            UserEventMapper = player.EventManager, UserShopMapper = player.ShopManager,
            UserMainQuestMapper = mode == StageModeType.MainQuest ? player.MainQuestManager : null,
        };
    }
}
