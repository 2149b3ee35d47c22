using Orrik.Host;

namespace Velmora;

/// <summary>
/// Menu entry that is locked until the player meets the conditions of a feature. While it is locked, a click shows
/// which conditions are missing.
/// </summary>
public partial class VL2UnlockableMenuContents : Component
{
    bool needsInitialization;

    /// <summary>Name of the feature in the tables.</summary>
    public string MenuContentsName { get; set; } = "";

    public MenuState State { get; private set; } = MenuState.ST_MAX;

    /// <summary>
    /// Whether the player has unlocked the feature. In contrast to <see cref="State"/>, this is also known while the
    /// entry is hidden.
    /// </summary>
    public bool IsUnlocked => GetState(MenuContentsName) == MenuState.ST_UNLOCK;

    /// <summary>Updates the state from the player's account. A hidden entry does so when it becomes visible.</summary>
    public void Initialize()
    {
        needsInitialization = !Object.ActiveInHierarchy;
        if (!needsInitialization)
            TemporaryUnlock(GetState(MenuContentsName));
    }

    /// <summary>Sets the state regardless of the player's account, as tutorials need it.</summary>
    public void TemporaryUnlock(MenuState state)
    {
        State = state;
        OnChangeState(state);
    }

    protected virtual void OnChangeState(MenuState state) { }

    /// <summary>Shows why the entry is locked. Called when the player clicks it.</summary>
    protected virtual void OnLockedClick() => ShowLockedReason(State, MenuContentsName);

    protected override void Created() =>
        Object
            .GetOrAdd<Trigger>()
            .Clicked.Add(() =>
            {
                if (State is MenuState.ST_LOCK or MenuState.ST_NOT_OPEN)
                    OnLockedClick();
            });

    protected override void Enabled()
    {
        if (needsInitialization)
            Initialize();
    }

    static MenuState GetState(string contentsName) =>
        ScreenMappers.UserMenuContentsMapper?.GetMenuContentsState(contentsName) ?? MenuState.ST_MAX;
}
