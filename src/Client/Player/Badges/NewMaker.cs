using Orrik.Foundation;

namespace Velmora;

/// <summary>Marks content that the player has not looked at yet. The marks are stored only on this device.</summary>
public static class NewMaker
{
    public static NewStaffMaker staff { get; } = new();

    /// <summary>New stars, by their inventory IDs.</summary>
    public static NewCharacterMarker character { get; } = new();

    public static NewSongMarker song { get; } = new();
    public static NewMainStoryMarker mainStory { get; } = new();

    /// <summary>Newly unlocked features in the menus, by their names.</summary>
    public static NewMenuContentsMarker menuContents { get; } = new();

    /// <summary>Groups of stars whose story can be watched now.</summary>
    public static NewTeatherMarker teather { get; } = new();

    public sealed class NewStaffMaker : NewMarkerById<int>;

    public sealed class NewCharacterMarker : NewMarkerById<int>;

    public sealed class NewSongMarker : NewMarkerById<int>;

    public sealed class NewMenuContentsMarker : NewMarkerById<string>;

    public sealed class NewTeatherMarker : NewMarkerById<int>;

    /// <summary>
    /// Base class of the marks for one kind of content. The stored marks are loaded at the first access, and again
    /// after the game was restarted.
    /// </summary>
    public abstract class Marker : PersistentState
    {
        GameStateManager? store;
        Action? onChange;

        /// <summary>Sets the only callback for changes. It replaces the previous one.</summary>
        public void SetOnChangeEvent(Action? callback) => onChange = callback;

        /// <summary>Loads the stored marks, unless this has been done since the game started.</summary>
        public void Init()
        {
            if (store == GameStateManager.Instance)
                return;
            store = GameStateManager.Instance;
            Load(store.GetState(GetType()));
        }

        /// <summary>Copies the marks of a stored instance.</summary>
        protected abstract void Load(GameState stored);

        /// <summary>Notifies the callback of a change and saves the marks.</summary>
        protected void NotifyAndSave()
        {
            onChange?.Invoke();
            Save();
        }
    }

    /// <summary>A single mark for content that is new as a whole.</summary>
    public abstract class NewMarkerByFlag : Marker
    {
        public bool Flag { get; set; }

        public bool GetFlag()
        {
            Init();
            return Flag;
        }

        public void SetFlag(bool flag)
        {
            Init();
            if (flag == Flag)
                return;
            Flag = flag;
            NotifyAndSave();
        }

        protected override void Load(GameState stored) => Flag = ((NewMarkerByFlag)stored).Flag;
    }

    /// <summary>Marks for single items, identified by their IDs.</summary>
    public abstract class NewMarkerById<T> : Marker
    {
        public List<T> Ids
        {
            get;
            set => field = value ?? [];
        } = [];

        public bool IsNew(T id)
        {
            Init();
            return Ids.Contains(id);
        }

        public bool HasNew()
        {
            Init();
            return Ids.Count > 0;
        }

        public void SetIsNew(T id, bool isNew)
        {
            Init();
            if (!isNew)
                Ids.Remove(id);
            else if (!Ids.Contains(id))
                Ids.Add(id);
            NotifyAndSave();
        }

        /// <summary>Removes all marks without notifying the callback.</summary>
        public void Clean()
        {
            Init();
            Ids.Clear();
            Save();
        }

        protected override void Load(GameState stored) => Ids = ((NewMarkerById<T>)stored).Ids;
    }
}
