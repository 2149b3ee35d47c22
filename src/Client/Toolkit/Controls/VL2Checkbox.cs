using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// On or off, changed by a click, and kept under a key: for good among the player's preferences, or until the game
/// starts afresh.
/// </summary>
public class VL2Checkbox : Component
{
    /// <summary>What is shown in one state.</summary>
    public sealed class State
    {
        public List<SceneObject> HostObjectList { get; } = [];

        internal void SetActive(bool isActive)
        {
            foreach (var stateObject in HostObjectList)
                stateObject.Active = isActive;
        }
    }

    public State Checked { get; } = new();
    public State Unchecked { get; } = new();

    /// <summary>While it takes no clicks.</summary>
    public new State Disabled { get; } = new();

    /// <summary>Without one the value is kept nowhere.</summary>
    public string Key { get; set; } = "";
    public bool UseUserPrefs { get; set; }
    public bool defaultValue { get; set; }

    public bool CheckValue { get; private set; }

    /// <summary>Whether a click changes it.</summary>
    public bool EnabledFlag { get; private set; } = true;

    /// <summary>The player has changed it; code that does so tells nobody.</summary>
    public HandlerList Changed { get; } = new();

    /// <summary>A click while it is disabled: to tell why it is.</summary>
    public HandlerList DisabledClicked { get; } = new();

    /// <summary>Takes the value that is kept under this key.</summary>
    public void Init(string key)
    {
        (Key, EnabledFlag) = (key, true);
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
        if (EnabledFlag)
            SetCheck(!CheckValue);
        (EnabledFlag ? Changed : DisabledClicked).Run(this);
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

    // Hidden ones first: an object may belong to several states.
    void ApplyComponents()
    {
        var valueState =
            !EnabledFlag ? Disabled
            : CheckValue ? Checked
            : Unchecked;
        foreach (var state in (ReadOnlySpan<State>)[Checked, Unchecked, Disabled])
            state.SetActive(false);
        valueState.SetActive(true);
    }
}
