using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Loads all tables of the game and gives access to them, by group.</summary>
public sealed class VL2DataManager : TableHub
{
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

    // The small tables are one group. It has an interface for each of them.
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

    /// <summary>
    /// Loads the texts of screens and message boxes, which are needed before all other tables. If the downloaded packs
    /// are damaged, loads those that come with the program instead.
    /// </summary>
    /// <param name="damaged">Called if the downloaded packs are damaged.</param>
    public static IEnumerator<object?> OpenStringTable(Action? damaged = null)
    {
        using (var loading = new VLMStringManager().LoadFirstBatch(TableSource.Current))
            while (true)
            {
                try
                {
                    if (!loading.MoveNext())
                        yield break;
                }
                catch (Exception error) when (TableSource.Current.Format == TableFormat.Packs)
                {
                    Debug.LogException(error);
                    break;
                }
                yield return loading.Current;
            }
        damaged?.Invoke();
        yield return new VLMStringManager().LoadFirstBatch(TableSource.BuiltIn);
    }

    /// <summary>Replaces the manager of every group with a new one, whose tables are not loaded.</summary>
    public void ResetAll()
    {
        Groups =
        [
            StringManager = new(),
            ConfigManager = new(),
            SongManager = new(),
            SkillManager = new(),
            CharacterManager = new(),
            GachaManager = new(),
            ItemManager = new(),
            ShopManager = new(),
            MainQuestManager = new(),
            QuestManager = new(),
            QuickPlayManager = new(SongManager, SongManager, ConfigManager),
            RankManager = new(),
            StaffManager = new(),
            GhostPVPManager = new(),
            AwakeTourManager = new(),
            TheaterManager = new(),
            CostumeManager = new(SkillManager),
            AdventureManager = new(SongManager, SongManager),
            etc = new(),
        ];
    }
}
