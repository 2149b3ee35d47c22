using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Stores which entry of the drop-down list on its object is selected, and restores the selection.</summary>
public sealed class SceneVL2PopupList : SceneVL2Frame
{
    /// <summary>Label that shows the selected entry.</summary>
    public Label? Context { get; set; }

    /// <summary>Name under which the index of the entry is stored.</summary>
    public string key { get; set; } = "";

    /// <summary>
    /// Whether to store the selection on this device, separately for each player. Otherwise, it is lost when the game
    /// restarts.
    /// </summary>
    public bool UseUserPrefs { get; set; }

    /// <summary>Index of the selected entry.</summary>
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
        list.Changed.AddFirst(() =>
        {
            Index = list.Index;
            Save(Index);
        });
    }
}
