using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Checkbox whose value can be stored under a key, either permanently in the player's preferences or until the game
/// restarts.
/// </summary>
public class VL2Checkbox : Component
{
    /// <summary>Objects that are only active in one state of the checkbox.</summary>
    public sealed class State
    {
        public List<SceneObject> HostObjectList { get; } = [];
    }

    public State Checked { get; } = new();
    public State Unchecked { get; } = new();

    /// <summary>Objects for a disabled checkbox. They replace those for its value.</summary>
    public new State Disabled { get; } = new();

    /// <summary>Key under which the value is stored. If it is empty, the value isn't stored.</summary>
    public string Key { get; set; } = "";

    /// <summary>Whether the value is stored permanently instead of until the game restarts.</summary>
    public bool UseUserPrefs { get; set; }
    public bool defaultValue { get; set; }

    public bool CheckValue { get; private set; }

    /// <summary>Whether a click changes the value.</summary>
    public bool EnabledFlag { get; private set; } = true;

    /// <summary>Raised when the player has changed the value, but not when code has.</summary>
    public HandlerList Changed { get; } = new();

    /// <summary>Raised when a disabled checkbox is clicked, for example to explain why it is disabled.</summary>
    public HandlerList DisabledClicked { get; } = new();

    /// <summary>Enables the checkbox and loads the value that is stored under a key.</summary>
    public void Init(string key)
    {
        Key = key;
        EnabledFlag = true;
        CheckValue = key == "" ? defaultValue : Load();
        ApplyComponents();
    }

    public bool GetCheck() => CheckValue;

    public void SetCheck(bool value)
    {
        CheckValue = value;
        ApplyComponents();
        if (Key != "")
            Save(value);
    }

    public void SetEnabled(bool value)
    {
        EnabledFlag = value;
        ApplyComponents();
    }

    public void OnClick()
    {
        if (!EnabledFlag)
        {
            DisabledClicked.Run(this);
            return;
        }
        SetCheck(!CheckValue);
        Changed.Run(this);
    }

    public bool Load() =>
        UseUserPrefs ? new UserPrefsWrapBool(Key).Get(defaultValue) : LocalSettingHolder.GetBool(Key, defaultValue);

    public void Save(bool value)
    {
        if (UseUserPrefs)
            new UserPrefsWrapBool(Key).Set(value);
        else
            LocalSettingHolder.SetBool(Key, value);
    }

    protected override void Created()
    {
        Object.GetOrAdd<Trigger>().Clicked.Add(OnClick);
        Init(Key);
    }

    // An object may belong to several states. Those of the current state stay active, so that their animations
    // continue.
    void ApplyComponents()
    {
        var valueState = CheckValue ? Checked : Unchecked;
        var activeObjects = (EnabledFlag ? valueState : Disabled).HostObjectList;
        foreach (var state in (ReadOnlySpan<State>)[Checked, Unchecked, Disabled])
        foreach (var stateObject in state.HostObjectList)
            stateObject.Active = activeObjects.Contains(stateObject);
    }
}
