using Velmora.Data;

namespace Velmora;

/// <summary>The play that is to begin.</summary>
public sealed class InGameSceneParam : SceneParam
{
    public required StageKey StageKey { get; init; }
    public required InGameData InGameData { get; init; }
    public required StageData SelectedStageData { get; init; }

    /// <summary>The play tells the server what happens in it.</summary>
    public bool WriteLog { get; init; }

    /// <summary>For loading it once more; null when it came without a loading screen.</summary>
    public IngameLoadingSceneParam? LoadingParam { get; init; }
}

/// <summary>The stage of a play, its deck, and what it asks of tables and player.</summary>
public sealed class InGameSceneInitData : SceneInitData
{
    public required StageKey StageKey { get; init; }
    public required StageData StageData { get; init; }
    public ICommonStageBase CurrentStage => StageData.StageBase;
    public ICommonUserStage UserStage => StageData.UserStage;

    /// <summary>With what the player begins.</summary>
    public required int HP { get; init; }

    /// <summary>The four slots; an empty one is null.</summary>
    public required StarDeckData Deck { get; init; }
    public int LeaderIndex => Deck.LeaderIndex;

    /// <summary>The stages of the play's mode.</summary>
    public required IUserStageMapper UserStageMapper { get; init; }

    public IReadOnlyList<EffectorSet>? EffectorSetList { get; init; }
    public bool AutoModeEnabled => UserStage.IsAutoplayEnabled;
    public bool WriteLog { get; init; }
    public string UserName => Player.User.Asset.NickName ?? "";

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
