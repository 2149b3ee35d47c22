/*
 * Holds the player's account in Asset and tells subscribers when its values change. Initialize
 * stores the table mappers and registers a getter under each observable name. The getters look up
 * the current state whenever they are called, so Asset or cashInfo can be replaced without
 * registering again. Setters store the new value first and then update the tracker under the
 * matching name. SetUserAsset has to run before SetUserStamina, which takes the maximums of the
 * timers from Asset.
 */
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;
using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>
/// The player's account: profile, level and currencies. Screens can subscribe to changes of the values by their names.
/// </summary>
public sealed partial class VLUUserManager
    : IUserStatusMapper,
        IUserPrismPointMapper,
        IUserThemeMapper,
        ILocalPushReserveDataMapper
{
    /// <summary>
    /// Reported for the bought and free parts of the premium currency until SetCashInfo has run, so
    /// that a missing balance differs from a balance of 0.
    /// </summary>
    const int Unknown = -1;

    readonly ChangeTracker<int> changeTracker = new();
    IConfigMapper? configMapper;
    IUserExpMapper? userExpMapper;
    IUserLevelRewardMapper? userLevelRewardMapper;
    ICharacterInvenMapper? characterInvenMapper;
    IAssetMapper? assetMapper;
    IUserQuestMapper? userQuestMapper;
    IThemeDefineMapper? themeMapper;
    /// <summary>
    /// Holds the split into bought and free currency. Spending or earning through ChangeBalance
    /// alters only the total in Asset, so the split stays as it is until the next SetCashInfo.
    /// </summary>
    CashInfo? cashInfo;

    public GameAsset Asset { get; private set; } = new();
    public int Guid => Asset.Guid;
    public int Level => Asset.Level;
    public float ExpRatio => userExpMapper?.GetUserExpRatio(Level, Asset.Exp) ?? 0;
    public int RemainExp => userExpMapper?.GetRemainExp(Level, Asset.Exp) ?? 0;
    public int HP => userLevelRewardMapper?.GetUserLevelReward(Level)?.HP ?? 0;
    public bool IsNickNameEmpty => string.IsNullOrEmpty(Asset.NickName);

    public int PrismPoint => Asset.PrismPoint;
    public int ChargedPrismPoint => cashInfo?.ChargedCash ?? Unknown;
    public int FreePrismPoint => cashInfo?.FreeCash ?? Unknown;

    /// <summary>
    /// Call this once, before the account data arrives: every call registers all names and the
    /// scheduled task again. Until then, the mappers are null and values that come from the tables
    /// fall back to 0 or an empty string.
    /// </summary>
    public void Initialize(
        IConfigMapper configMapper,
        IUserExpMapper userExpMapper,
        IUserLevelRewardMapper userLevelRewardMapper,
        ICharacterInvenMapper characterInvenMapper,
        IAssetMapper assetMapper,
        IUserQuestMapper userQuestMapper,
        IThemeDefineMapper themeMapper
    )
    {
        this.configMapper = configMapper;
        this.userExpMapper = userExpMapper;
        this.userLevelRewardMapper = userLevelRewardMapper;
        this.characterInvenMapper = characterInvenMapper;
        this.assetMapper = assetMapper;
        this.userQuestMapper = userQuestMapper;
        this.themeMapper = themeMapper;

        Watch("Gold", () => Asset.Gold);
        Watch("PrismPoint", () => Asset.PrismPoint);
        Watch("Level", () => Asset.Level);
        Watch("Exp", () => Asset.Exp);
        Watch("SocialPoint", () => Asset.SocialPoint);
        Watch("Mileage", () => Asset.Mileage);
        Watch("Stamina", () => Stamina);
        Watch("PvpStamina", () => PvpStamina);
        Watch("SuperCastingBonus", () => Asset.SuperCastingBonus);
        Watch("NormalCastingBonus", () => Asset.NormalCastingBonus);
        Watch("CharacterInvenCount", () => Asset.CharacterInvenCount);
        Watch("PeakPoint", () => Asset.PeakPoint);
        Watch("ActionPoint", () => ActionPoint);
        Watch("RepresentativeCharacter", () => Asset.RepresentiveCharacterInvenId);
        Watch("ChargedCash", () => ChargedPrismPoint);
        // Only numbers can be observed, so a random one reports each update of the name as a change.
        Watch("NickName", static () => Random.Shared.Next(int.MinValue, int.MaxValue));
        TaskScheduler.Instance.RegisterScheduledTask(RecalcTimers, 1);

        // The getter is stored, not its present value. A name passed to UpdateProperty elsewhere
        // in the class must match the key given here exactly.
        void Watch(string key, Func<int> getter) => changeTracker.AddTarget(new(key, new RefVariable<int>(getter)));
    }

    public void RegisterSubscriber(OnPropertyChangedCallback<int> callback, string key)
    {
        // Brings the tracked value up to date before the callback is added, so the new subscriber
        // isn't part of that update.
        changeTracker.UpdateProperty(key);
        changeTracker.AddSubscriber(callback, key, 0);
    }

    public void RemoveSubscriber(OnPropertyChangedCallback<int> callback) => changeTracker.RemoveSubscriber(callback);

    public void Observe(Component owner, OnPropertyChangedCallback<int> callback, params ReadOnlySpan<string> keys) =>
        changeTracker.Observe(owner, callback, keys);

    /// <summary>Replaces the account with the one that the server has sent.</summary>
    public void SetUserAsset(GameAsset asset)
    {
        Asset = asset;
        // Needs the new Asset, from which it reads the end of the booster.
        StartExpBooster();
        changeTracker.UpdateAll();
    }

    public void SetCashInfo(CashInfo info)
    {
        // Both the total and the split must be stored before the updates below, because the getter
        // of ChargedCash reads cashInfo.
        Asset = Asset with { PrismPoint = info.Cash };
        cashInfo = info;
        changeTracker.UpdateProperty("PrismPoint");
        changeTracker.UpdateProperty("ChargedCash");
    }

    public void SetNickName(string nickname)
    {
        // An unchanged name has to stop here, because the random number behind NickName would make
        // subscribers see a change anyway.
        if (Asset.NickName == nickname)
            return;
        Asset = Asset with { NickName = nickname };
        changeTracker.UpdateProperty("NickName");
    }

    /// <summary>
    /// No getter is registered for the region, so subscribers are not notified.
    /// </summary>
    public void SetRegionId(int regionId) => Asset = Asset with { RegionId = regionId };

    public void SetRepresentativeCharacterInvenId(int invenId)
    {
        Asset = Asset with { RepresentiveCharacterInvenId = invenId };
        changeTracker.UpdateProperty("RepresentativeCharacter");
    }

    /// <summary>
    /// Returns the key of the theme that an A/B test of the server has set, or of the player's own theme if the test
    /// has the value -1. Without such a test the first theme is used.
    /// </summary>
    public string GetCurrentThemeKey()
    {
        const int ownTheme = -1;
        int theme = ServiceInfo.Instance.GetABTestInfoValue("APPLY_THEME_ID", 0);
        // If the player's own theme is 5, a test value of -1 looks up theme 5, while a test value
        // of 3 looks up theme 3. A missing key becomes an empty string.
        return themeMapper?.GetThemeKey(theme == ownTheme ? Asset.ThemeId : theme) ?? "";
    }

    /// <summary>
    /// Callers change the balance or level first, so the missions are checked against the new
    /// state. Before Initialize, reports are dropped.
    /// </summary>
    void ReportToMissions(params IEnumerable<QuestCondition> conditions) => userQuestMapper?.CheckQuest(conditions);
}
