using Orrik.Foundation;
using Orrik.Host;

namespace Velmora.Data;

/// <summary>Holds all tables of the game.</summary>
public sealed class VL2DataManager
{
    /// <summary>How many tables there are to load.</summary>
    public const int TableCount = 99;

    Routine? loading;

    public VL2DataManager() => ResetAll();

    public VLMStringManager StringManager { get; private set; } = null!;
    public VLMConfigManager ConfigManager { get; private set; } = null!;
    public VLMSongManager SongManager { get; private set; } = null!;
    public VLMSkillManager SkillManager { get; private set; } = null!;
    public VLMCharacterManager CharacterManager { get; private set; } = null!;
    public VLMGachaManager GachaManager { get; private set; } = null!;
    public VLMItemManager ItemManager { get; private set; } = null!;
    public VLMShopManager ShopManager { get; private set; } = null!;
    public VLMMainQuestManager MainQuestManager { get; private set; } = null!;
    public VLMQuestManager QuestManager { get; private set; } = null!;
    public VLMQuickPlayManager QuickPlayManager { get; private set; } = null!;
    public VLMRankManager RankManager { get; private set; } = null!;
    public VLMStaffManager StaffManager { get; private set; } = null!;
    public VLMGhostPVPManager GhostPVPManager { get; private set; } = null!;
    public VLMAwakeTourManager AwakeTourManager { get; private set; } = null!;
    public VLMTheaterManager TheaterManager { get; private set; } = null!;
    public VLMCostumeManager CostumeManager { get; private set; } = null!;
    public VLMAdvantureManager AdventureManager { get; private set; } = null!;

    // The small tables are one group; each is handed out by what it answers.
    EtcTablesLoader etc = null!;

    public IIconPathMapper IconPathLoader => etc;
    public IAssetMapper AssetLoader => etc;
    public IUserExpMapper UserExpLoader => etc;
    public IUserLevelRewardMapper UserLevelRewardLoader => etc;
    public IManagerQuoteMapper ManagerQuoteLoader => etc;
    public IMenuContentsMapper MenuContentsLoader => etc;
    public IHelpLinkUrlMapper HelpLinkUrlLoader => etc;
    public ISectorInfoMapper SectorInfoLoader => etc;
    public IOutGameTutorialKeyMapper OutGameTutorialKeyLoader => etc;
    public IPopupTutorialKeyMapper PopupTutorialKeyLoader => etc;
    public IThemeDefineMapper ThemeDefineLoader => etc;

    /// <summary>In the order in which they load: later ones look things up in earlier ones.</summary>
    public IReadOnlyList<TableManager> Groups { get; private set; } = [];

    public bool IsOpen { get; private set; }
    public bool IsDone { get; private set; }

    /// <summary>How many tables are loaded.</summary>
    public int LoadCount { get; private set; }

    /// <summary>Loads the texts of screens and message boxes, which are needed before all other tables.</summary>
    public static IEnumerator<object?> OpenStringTable() => new VLMStringManager().LoadingFirstWave();

    /// <summary>Makes the manager of every group anew, without its tables.</summary>
    public void ResetAll()
    {
        StringManager = new();
        ConfigManager = new();
        SongManager = new();
        SkillManager = new();
        CharacterManager = new();
        GachaManager = new();
        ItemManager = new();
        ShopManager = new();
        MainQuestManager = new();
        QuestManager = new();
        QuickPlayManager = new(SongManager, SongManager, ConfigManager);
        RankManager = new();
        StaffManager = new();
        GhostPVPManager = new();
        AwakeTourManager = new();
        TheaterManager = new();
        CostumeManager = new(SkillManager);
        AdventureManager = new(SongManager, SongManager);
        etc = new();
        Groups =
        [
            StringManager, ConfigManager, SongManager, SkillManager, CharacterManager, GachaManager, ItemManager, ShopManager, MainQuestManager,
            QuestManager, QuickPlayManager, RankManager, StaffManager, GhostPVPManager, AwakeTourManager, TheaterManager, CostumeManager,
            AdventureManager, etc,
        ];
    }

    /// <summary>Loads all tables, a few in each frame, and calls back once: when all are there, or with the error that names the first one that can't be used.</summary>
    public void Open(Action? loadComplete = null, Action<Exception>? loadFailed = null)
    {
        if (IsOpen) throw new InvalidOperationException("already open TDM");
        (IsOpen, IsDone, LoadCount) = (true, false, 0);
        loading = RoutineTaskManager.AddTask(Loading(loadComplete, loadFailed));
    }

    /// <summary>Loads all tables at once, for programs without frames.</summary>
    public void Load()
    {
        foreach (var _ in Steps()) { }
        IsOpen = IsDone = true;
    }

    /// <summary>Ends a load under way; it doesn't call back.</summary>
    public void Close()
    {
        RoutineTaskManager.RemoveTask(loading);
        loading = null;
        IsOpen = IsDone = false;
    }

    IEnumerator<object?> Loading(Action? loadComplete, Action<Exception>? loadFailed)
    {
        using var steps = TableManager.InFrames(Steps());
        while (true)
        {
            try
            {
                if (!steps.MoveNext()) break;
            }
            catch (Exception error)
            {
                IsOpen = false;
                if (loadFailed == null) throw;
                Debug.LogException(error);
                loadFailed(error);
                yield break;
            }
            yield return null;
        }
        Debug.Log($"Loaded {LoadCount} datas");
        IsDone = true;
        loadComplete?.Invoke();
    }

    IEnumerable<Table> Steps()
    {
        foreach (var group in Groups)
            foreach (var table in group.Steps(group.Waves(), TableSource.Current))
            {
                LoadCount++;
                yield return table;
            }
    }
}
