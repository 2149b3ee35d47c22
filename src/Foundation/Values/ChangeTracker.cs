using Orrik.Host;

namespace Orrik.Foundation;

public delegate void OnPropertyChangedCallback<in T>(string key, T oldValue, T newValue);

/// <summary>A value that is read where it lives.</summary>
public sealed class RefVariable<T>(Func<T> getter)
{
    public T GetValue() => getter();
}

/// <summary>Who hears of a value: until he is removed, or as long as his owner lives.</summary>
public readonly record struct Subscriber<T>(OnPropertyChangedCallback<T> Callback, Component? Owner = null)
{
    public bool IsOwnerDestroyed => Owner is { IsAlive: false };
}

/// <summary>A watched value and what it was at the last notice.</summary>
public sealed class ObserveTarget<T>(string key, RefVariable<T> targetVariable)
{
    T prevValue = default!;

    public string Key => key;

    public void Update(List<Subscriber<T>>? subscribers)
    {
        var value = targetVariable.GetValue();
        if (EqualityComparer<T>.Default.Equals(value, prevValue))
            return;
        if (Log.IsOn)
            Log.Info($"Observer/Notify: {key} = {prevValue} => {value}");
        if (subscribers != null)
            foreach (var subscriber in subscribers.ToArray()) // a screen that hears of it may close, or open another one
                if (!subscriber.IsOwnerDestroyed && subscribers.Contains(subscriber))
                    subscriber.Callback(key, prevValue, value);
        prevValue = value;
    }
}

/// <summary>Tells screens of changed values by name. The owner of the values asks it to look at them again.</summary>
public sealed class ChangeTracker<T>
{
    readonly OrderedDictionary<string, ObserveTarget<T>> targets = [];
    readonly Dictionary<string, List<Subscriber<T>>> subscribers = [];
    readonly Dictionary<OnPropertyChangedCallback<T>, string> subscribedKeys = [];

    public void AddTarget(ObserveTarget<T> target) => targets.Add(target.Key, target);

    public void RemoveTarget(ObserveTarget<T> target) => targets.Remove(target.Key);

    /// <summary>The first notice tells the change since the target was last read, whatever the initial value.</summary>
    public void AddSubscriber(OnPropertyChangedCallback<T> callback, string key, T initialValue)
    {
        subscribedKeys.Add(callback, key);
        Add(key, new(callback));
    }

    /// <summary>Tells the changes of several values for as long as the owner lives.</summary>
    public void Observe(Component owner, OnPropertyChangedCallback<T> callback, params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
            Add(key, new(callback, owner));
    }

    public void RemoveSubscriber(OnPropertyChangedCallback<T> callback)
    {
        if (subscribedKeys.Remove(callback, out var key))
            subscribers[key].Remove(new(callback));
    }

    /// <summary>Looks at every value that has ever had a subscriber.</summary>
    public void UpdateAll()
    {
        foreach (var (key, target) in targets)
            if (subscribers.TryGetValue(key, out var list))
                target.Update(list);
    }

    public void UpdateProperty(string key)
    {
        if (targets.TryGetValue(key, out var target))
            target.Update(subscribers.GetValueOrDefault(key));
    }

    void Add(string key, Subscriber<T> subscriber)
    {
        if (!subscribers.TryGetValue(key, out var list))
            subscribers[key] = list = [];
        list.RemoveAll(static other => other.IsOwnerDestroyed);
        list.Add(subscriber);
    }
}
