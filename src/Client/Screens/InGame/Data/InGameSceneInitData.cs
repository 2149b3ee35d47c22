using Velmora.Data;

namespace Velmora;

/// <summary>Parameters for opening a play that has been loaded.</summary>
public sealed class InGameSceneParam : SceneParam
{
    public required StageKey StageKey { get; init; }
    public required InGameData InGameData { get; init; }
    public required StageData SelectedStageData { get; init; }

    /// <summary>Whether to report the player's progress to the server if the play is a lesson.</summary>
    public bool WriteLog { get; init; }

    /// <summary>Parameters for loading the play again. Null if it was opened without a loading screen.</summary>
    public IngameLoadingSceneParam? LoadingParam { get; init; }
}

/// <summary>The stage and the deck of a play, with access to the tables and the player's data.</summary>
public sealed class InGameSceneInitData : SceneInitData
{
    public required StageKey StageKey { get; init; }
    public required StageData StageData { get; init; }
    public ICommonStageBase CurrentStage => StageData.StageBase;
    public ICommonUserStage UserStage => StageData.UserStage;

    /// <summary>HP at the beginning of the play.</summary>
    public required int HP { get; init; }

    /// <summary>The four slots of the deck. Empty slots are null.</summary>
    public required StarDeckData Deck { get; init; }
    public int LeaderIndex => Deck.LeaderIndex;

    /// <summary>Provides the stages of the current game mode.</summary>
    public required IUserStageMapper UserStageMapper { get; init; }

    public IReadOnlyList<EffectorSet>? EffectorSetList { get; init; }
    public bool AutoModeEnabled => UserStage.IsAutoplayEnabled;
    public bool WriteLog { get; init; }
    public string UserName => Player.User.Asset.NickName;

    public ISongPatternMapper SongPatternMapper => Tables.SongManager;
    public IConfigMapper ConfigMapper => Tables.ConfigManager;
    public IUserStatusMapper UserStatusMapper => Player.User;
    public IUserCharacterMapper UserCharacterMapper => Player.CharacterManager;
    public IUserQuickPlayMapper UserQuickPlayMapper => Player.QuickPlayManager;
    public IUserAdventureMapper UserAdventureMapper => Player.AdventureManager;
    public IUserUnlockMapper UserUnlockMapper => Player.UnlockManager;
    public IUserMissionMapper UserQuestMapper => Player.QuestManager;
    public IUserRankPlayMapper UserRankPlayMapper => Player.RankPlayManager;
    public IUserGhostPVPMapper UserGhostPVPMapper => Player.GhostPVPManager;
    public IUserShopMapper UserShopMapper => Player.ShopManager;
    public IUserEventMapper UserEventMapper => Player.EventManager;
}
