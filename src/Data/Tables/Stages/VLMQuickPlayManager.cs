namespace Velmora.Data;

/// <summary>The stages of quick play: each chart of each song. And the missions of the songs.</summary>
public sealed partial class VLMQuickPlayManager(ISongMapper songMapper, ISongPatternMapper songPatternMapper, IConfigMapper configMapper) : TableManager("QuickPlay"),
    IQuickPlayMapper, IStageMapper, IQuickPlayMissionMapper, IQuickPlayMissionCompleteRewardMapper, IQuickPlayQuestMapper, IQuickPlayMissionDescriptionMapper
{
    readonly ISongMapper songMapper = songMapper;
    readonly ISongPatternMapper songPatternMapper = songPatternMapper;
    readonly IConfigMapper configMapper = configMapper;

    public override IEnumerable<GameTable[]> Waves() => [];

    public IReadOnlyList<IQuickPlaySongBase> GetAllSongList() => [];
    public IQuickPlaySongBase? GetQuickPlaySongByIndex(int index) => null;
    public IQuickPlaySongBase? GetQuickPlaySongBySongId(int songId) => null;
    public IReadOnlyList<QuickPlayStageBase> GetAllStageList() => [];
    public QuickPlayStageBase? GetQuickPlayStageBaseByStageId(int stageId) => null;

    public ICommonStageBase? GetStageBase(int id) => null;

    public int GetTotalMissionCount() => 0;
    public QuickPlayMissionBase? GetQuickPlayMissionBase(int missionId) => null;
    public QuickPlayMissionRewardBase? GetQuickPlayMissionRewardBase(int rewardId) => null;

    public QuickPlayMissionCompleteRewardBase? GetQuickPlayMissionCompleteRewardBase(int songId) => null;

    public int GetTotalQuestCount() => 0;
    public QuickPlayQuestBase? GetQuickPlayQuestBase(int questId) => null;

    public QuickPlayMissionDescription? GetQuickPlayMissionDescription(int id) => null;
}
