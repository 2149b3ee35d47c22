using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Remembers what was chosen in the drop-down list on its object.</summary>
public sealed class SceneVL2PopupList : SceneVL2Frame
{
    /// <summary>Shows the chosen entry.</summary>
    public Label? Context { get; set; }

    public string key { get; set; } = "";

    /// <summary>Remembers it for each player on this device, not only until the game starts afresh.</summary>
    public bool UseUserPrefs { get; set; }
    public int Index { get; set; }

    public int Load() => UseUserPrefs ? new UserPrefsWrapInt(key).Get(Index) : LocalSettingHolder.GetInt(key, Index);

    public void Save(int value)
    {
        if (UseUserPrefs)
            new UserPrefsWrapInt(key).Set(value);
        else
            LocalSettingHolder.SetInt(key, value);
    }

    protected override void Created()
    {
        var list = Object.GetOrAdd<DropDown>();
        int stored = Load();
        if (stored >= 0 && stored < list.Items.Count)
        {
            Index = stored;
            list.Set(list.Items[stored], notify: false);
            Context?.Text = list.Items[stored];
        }
        list.Changed.AddFirst(() => Save(Index = list.Index));
    }
}
