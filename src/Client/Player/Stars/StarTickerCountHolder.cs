using System.Text.Json.Serialization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// Stores what the player has seen of one kind of improvement, such as awakening. Its badge is visible if more stars
/// can be improved than at that time, or if there is more material.
/// </summary>
public abstract class StarTickerCountHolder : PersistentState
{
    /// <summary>Whether each star can currently be improved, by inventory ID.</summary>
    public SerializableDictionary<int, bool> StarInvedIdBool
    {
        get;
        set => field = value ?? [];
    } = [];

    /// <summary>Number of stars that could be improved when the player last looked.</summary>
    public int BeforeStateCount { get; set; }

    public int CurrentMaterialCount { get; set; }

    /// <summary>Amount of material when the player last looked.</summary>
    public int BeforeMaterialCount { get; set; }

    /// <summary>Whether there are more stars to improve or more material than the player has seen.</summary>
    [JsonIgnore]
    public bool HasMore => BeforeStateCount < GetStateCount() || BeforeMaterialCount < CurrentMaterialCount;

    /// <summary>Returns the number of stars that can currently be improved.</summary>
    public int GetStateCount() => StarInvedIdBool.Values.Count(static canImprove => canImprove);

    /// <summary>Called when the player has looked: stores the current numbers as seen.</summary>
    public void Apply()
    {
        BeforeStateCount = GetStateCount();
        BeforeMaterialCount = CurrentMaterialCount;
        Save();
    }

    /// <summary>Removes a star that the player no longer owns.</summary>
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
