using Orrik.Host;

namespace Velmora;

/// <summary>A menu entry that opens once its conditions are met. Until then a click tells what is missing.</summary>
public partial class VL2UnlockableMenuContents : Component
{
    bool needsInitialization;

    /// <summary>Which part of the game it leads to, by its name in the tables.</summary>
    public string MenuContentsName { get; set; } = "";

    public MenuState State { get; private set; } = MenuState.ST_MAX;

    /// <summary>Whether the player may go there, also while the entry is hidden and has no state yet.</summary>
    public bool IsUnlocked => GetState(MenuContentsName) == MenuState.ST_UNLOCK;

    /// <summary>
    /// Takes the player's state of its part of the game; a hidden entry does so when it is first seen.
    /// </summary>
    public void Initialize()
    {
        needsInitialization = !Object.ActiveInHierarchy;
        if (!needsInitialization)
            TemporaryUnlock(GetState(MenuContentsName));
    }

    /// <summary>Takes a state whatever the player has reached, as lessons need it.</summary>
    public void TemporaryUnlock(MenuState state)
    {
        State = state;
        OnChangeState(state);
    }

    protected virtual void OnChangeState(MenuState state) { }

    /// <summary>Answers a click while the entry isn't open.</summary>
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
