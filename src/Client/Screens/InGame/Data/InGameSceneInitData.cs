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
    public IngameLoadingSceneParam? LoadedWith { get; init; }
}

/// <summary>Where a play finds its stage, its deck and its player.</summary>
public sealed class InGameSceneInitData : SceneInitData
{
    public required StageKey StageKey { get; init; }
    public required StageData StageData { get; init; }
    public ICommonStageBase CurrentStage => StageData.StageBase;
    public ICommonUserStage UserStage => StageData.UserStage;

    /// <summary>The four slots; an empty one is null.</summary>
    public IReadOnlyList<DeckListItem?> Deck { get; init; } = [];
    public int LeaderIndex { get; init; }

    public IReadOnlyList<EffectorSet>? EffectorSetList { get; init; }
    public bool AutoModeEnabled { get; init; }
    public bool WriteLog { get; init; }
    public string UserName { get; init; } = "";

    // The tables.
    public ISongMapper? SongMapper { get; init; }
    public ISongPatternMapper? SongPatternMapper { get; init; }
    public IConfigMapper? ConfigMapper { get; init; }
    public IQuestMapper? QuestMapper { get; init; }
    public ICostumeMapper? CostumeMapper { get; init; }

    // The player. Her stages are those of the play's mode.
    public IUserStageMapper? UserStageMapper { get; init; }
    public required IUserStatusMapper UserStatusMapper { get; init; }
    public IUserCharacterMapper? UserCharacterMapper { get; init; }
    public IUserQuickPlayMapper? UserQuickPlayMapper { get; init; }
    public IUserAdventureMapper? UserAdventureMapper { get; init; }
    public IUserUnlockMapper? UserUnlockMapper { get; init; }
    public IUserMissionMapper? UserQuestMapper { get; init; }
    public IUserRankPlayMapper? UserRankPlayMapper { get; init; }
    public IUserGhostPVPMapper? UserGhostPVPMapper { get; init; }
    public IUserEventMapper? UserEventMapper { get; init; }
    public IUserShopMapper? UserShopMapper { get; init; }

    /// <summary>Only in a play of the story.</summary>
    public IUserMainQuestMapper? UserMainQuestMapper { get; init; }
}
