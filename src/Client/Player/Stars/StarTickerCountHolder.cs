using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// What the player last saw of one way to grow. Its badge lights when more stars can take it than then, or when there
/// is more to do it with.
/// </summary>
public abstract class StarTickerCountHolder : PersistentState
{
    /// <summary>By inventory id whether the star can grow so now.</summary>
    public SerializableDictionary<int, bool> StarInvedIdBool
    {
        get;
        set => field = value ?? [];
    } = [];

    public int BeforeStateCount { get; set; }
    public int CurrentMaterialCount { get; set; }
    public int BeforeMaterialCount { get; set; }

    /// <summary>Whether there is more than the player has seen.</summary>
    public bool HasMore => BeforeStateCount < GetStateCount() || BeforeMaterialCount < CurrentMaterialCount;

    public int GetStateCount() => StarInvedIdBool.Values.Count(static canImprove => canImprove);

    /// <summary>The player has looked.</summary>
    public void Apply()
    {
        (BeforeStateCount, BeforeMaterialCount) = (GetStateCount(), CurrentMaterialCount);
        Save();
    }

    /// <summary>The star is gone, and with her what was seen of her.</summary>
    public void Remove(int invenId)
    {
        StarInvedIdBool.Remove(invenId);
        BeforeStateCount = GetStateCount();
        Save();
    }
}

public sealed class SuperStatUpTickerCountHolder : StarTickerCountHolder;

public sealed class StatUpTickerCountHolder : StarTickerCountHolder;

public sealed class ClassUpTickerCountHolder : StarTickerCountHolder;

public sealed class AwakeTickerCountHolder : StarTickerCountHolder;
