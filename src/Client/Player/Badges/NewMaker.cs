using Orrik.Foundation;

namespace Velmora;

/// <summary>What the player hasn't looked at yet. Only this device knows it.</summary>
public static class NewMaker
{
    public static NewStaffMaker staff { get; } = new();

    /// <summary>Stars, by their inventory ids.</summary>
    public static NewCharacterMarker character { get; } = new();

    public static NewSongMarker song { get; } = new();
    public static NewMainStoryMarker mainStory { get; } = new();

    /// <summary>Parts of the menu, by their names.</summary>
    public static NewMenuContentsMarker menuContents { get; } = new();

    /// <summary>Groups of stars whose story can be watched.</summary>
    public static NewTeatherMarker teather { get; } = new();

    public sealed class NewStaffMaker : NewMarkerById<int>;

    public sealed class NewCharacterMarker : NewMarkerById<int>;

    public sealed class NewSongMarker : NewMarkerById<int>;

    public sealed class NewMenuContentsMarker : NewMarkerById<string>;

    public sealed class NewTeatherMarker : NewMarkerById<int>;

    /// <summary>
    /// Marks of one kind. They are read when they are first needed, and again after the game has started afresh.
    /// </summary>
    public abstract class Marker : PersistentState
    {
        GameStateManager? store;
        Action? onChange;

        /// <summary>Replaces the one who hears of changes.</summary>
        public void SetOnChangeEvent(Action? callback) => onChange = callback;

        public void Init()
        {
            if (store == GameStateManager.Instance)
                return;
            store = GameStateManager.Instance;
            Load(store.GetState(GetType()));
        }

        protected abstract void Load(GameState stored);

        protected void NotifyAndSave()
        {
            onChange?.Invoke();
            Save();
        }
    }

    /// <summary>A mark that is there or not.</summary>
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

        /// <summary>Takes all marks off, without a word.</summary>
        public void Clean()
        {
            Init();
            Ids.Clear();
            Save();
        }

        protected override void Load(GameState stored) => Ids = ((NewMarkerById<T>)stored).Ids;
    }
}
