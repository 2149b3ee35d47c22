using Orrik.Foundation;

namespace Velmora;

/// <summary>What the player hasn't looked at yet. Only this device knows it.</summary>
public static partial class NewMaker
{
    /// <summary>Stars, by their inventory ids.</summary>
    public static NewCharacterMarker character { get; } = new();

    public sealed class NewCharacterMarker : NewMarkerById<int>;

    /// <summary>The marks of one kind.</summary>
    public abstract class NewMarkerById<T> : PersistentState
    {
        bool init;
        Action? onChange;

        public List<T> Ids { get; set; } = [];

        public void Init()
        {
            if (init) return;
            init = true;
            Ids = ((NewMarkerById<T>)GameStateManager.Instance.GetState(GetType())).Ids;
        }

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
            Ids.Remove(id);
            if (isNew) Ids.Add(id);
            onChange?.Invoke();
            Save();
        }

        public void SetOnChangeEvent(Action? callback) => onChange = callback;

        public void Clean()
        {
            Init();
            Ids.Clear();
            Save();
        }

        void Save()
        {
            GameStateManager.Instance.Bubble(this);
            GameStateManager.Instance.Save();
        }
    }
}
