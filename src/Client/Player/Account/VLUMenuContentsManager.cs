using Orrik.Foundation;
using Velmora.Data;

namespace Velmora;

/// <summary>Stores which features in the menus are unlocked, and marks newly unlocked ones as new.</summary>
public sealed class VLUMenuContentsManager : IUserMenuContentsMapper, IUnlockableContentsMapper
{
    /// <summary>Value of all conditions of a feature that is not available to anybody yet.</summary>
    const int Unavailable = -1;

    readonly OrderedDictionary<string, (MenuContentsBase Row, MenuState State)> contents = [];
    IMenuContentsMapper? menuContentsMapper;

    public void Initialize(IMenuContentsMapper menuContentsMapper)
    {
        this.menuContentsMapper = menuContentsMapper;
        foreach (var row in menuContentsMapper.GetAllMenuContents())
        {
            if (!contents.TryAdd(row.ContentsName, (row, MenuState.ST_LOCK)))
                Debug.LogError($"Already contains key : {row.ContentsName}");
            else if (FindBadge(row.ContentsName) is { } badge)
                badge.SetTerminalEvaluator((string _) => NewMaker.menuContents.IsNew(row.ContentsName));
        }
        NewMaker.menuContents.SetOnChangeEvent(EvaluateTicker);
        EvaluateTicker();
    }

    public MenuState GetMenuContentsState(int contentsId) =>
        menuContentsMapper?.GetMenuContents(contentsId) is { } row
            ? GetMenuContentsState(row.ContentsName)
            : MenuState.ST_MAX;

    public MenuState GetMenuContentsState(string contentsName) =>
        contents.TryGetValue(contentsName, out var entry) ? entry.State : MenuState.ST_MAX;

    public void UpdateContentsState(IUnlockConditionChecker conditionChecker)
    {
        foreach (var (name, (row, _)) in contents.ToArray())
            contents[name] = (row, GetState(row));

        MenuState GetState(MenuContentsBase row)
        {
            if (IsUnavailable(row))
                return MenuState.ST_NOT_OPEN;
            return conditionChecker.CheckAll(row) ? MenuState.ST_UNLOCK : MenuState.ST_LOCK;
        }
    }

    /// <summary>Unlocks the features whose conditions are met now, marks them as new and returns their names.</summary>
    public IReadOnlyList<object> UnlockAndPickContents(IUnlockConditionChecker conditionChecker)
    {
        List<object> opened = [];
        foreach (var (name, (row, state)) in contents.ToArray())
        {
            if (state != MenuState.ST_LOCK || !conditionChecker.CheckAll(row))
                continue;
            contents[name] = (row, MenuState.ST_UNLOCK);
            opened.Add(name);
            NewMaker.menuContents.SetIsNew(name, true);
        }
        return opened;
    }

    void EvaluateTicker()
    {
        foreach (string name in contents.Keys)
            FindBadge(name)?.Refresh();
    }

    /// <summary>Returns the badge of a feature, or null for the many features without one.</summary>
    static TickerNode? FindBadge(string contentsName) =>
        TickerManager.Instance.FindNodeIfAny($"NEW_OPEN_{contentsName}");

    static bool IsUnavailable(MenuContentsBase row) =>
        row.ConditionUserLevel == Unavailable
        && row.ConditionClearCount == Unavailable
        && row.ConditionStoryEpisodeComplete == Unavailable;
}
