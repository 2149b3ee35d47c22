using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>Called when the value with this key has changed.</summary>
public delegate void OnPropertyChangedCallback<in T>(string key, T oldValue, T newValue);

/// <summary>Reads the current value of a variable that belongs to another object.</summary>
public sealed class RefVariable<T>(Func<T> getter)
{
    public T GetValue() => getter();
}

/// <summary>
/// A callback for changes of a value. If it has an owner, it is no longer called after the owner was destroyed.
/// </summary>
public readonly record struct Subscriber<T>(OnPropertyChangedCallback<T> Callback, Component? Owner = null)
{
    public bool IsOwnerDestroyed => Owner is { IsAlive: false };
}

/// <summary>An observed variable, with the value that it had when it was last checked.</summary>
public sealed class ObserveTarget<T>(string key, RefVariable<T> targetVariable)
{
    T prevValue = default!;

    public string Key => key;

    /// <summary>Notifies the subscribers if the value has changed since the last call.</summary>
    public void Update(List<Subscriber<T>>? subscribers)
    {
        var previous = prevValue;
        var value = targetVariable.GetValue();
        if (EqualityComparer<T>.Default.Equals(value, previous))
            return;
        prevValue = value; // Before the callbacks, which may check the value again.
        if (Log.IsOn)
            Log.Info($"Observer/Notify: {key} = {previous} => {value}");
        if (subscribers != null)
            // Callbacks may open and close screens, which adds and removes subscribers. Therefore, iterate over a copy.
            foreach (var subscriber in subscribers.ToArray())
                if (!subscriber.IsOwnerDestroyed && subscribers.Contains(subscriber))
                    subscriber.Callback(key, previous, value);
    }
}

/// <summary>
/// Notifies subscribers when values with certain keys have changed. Changes are noticed only when the owner of the
/// values calls one of the Update methods.
/// </summary>
public sealed class ChangeTracker<T>
{
    readonly OrderedDictionary<string, ObserveTarget<T>> targets = [];
    readonly Dictionary<string, List<Subscriber<T>>> subscribers = [];
    readonly Dictionary<OnPropertyChangedCallback<T>, string> subscribedKeys = [];

    public void AddTarget(ObserveTarget<T> target) => targets.Add(target.Key, target);

    public void RemoveTarget(ObserveTarget<T> target) => targets.Remove(target.Key);

    /// <summary>
    /// Subscribes a callback to one value until <see cref="RemoveSubscriber"/> is called. A callback can be subscribed
    /// only once.
    /// </summary>
    /// <param name="initialValue">
    /// Ignored. The first notification reports the change since the value was last checked. Call
    /// <see cref="UpdateProperty"/> before, or a change back to that value is not noticed.
    /// </param>
    public void AddSubscriber(OnPropertyChangedCallback<T> callback, string key, T initialValue)
    {
        subscribedKeys.Add(callback, key);
        Add(key, new(callback));
    }

    /// <summary>
    /// Subscribes a callback to changes of several values from now on, until the owner is destroyed.
    /// </summary>
    public void Observe(Component owner, OnPropertyChangedCallback<T> callback, params ReadOnlySpan<string> keys)
    {
        foreach (string key in keys)
        {
            UpdateProperty(key);
            Add(key, new(callback, owner));
        }
    }

    public void RemoveSubscriber(OnPropertyChangedCallback<T> callback)
    {
        if (subscribedKeys.Remove(callback, out var key))
            subscribers[key].Remove(new(callback));
    }

    /// <summary>Checks all values that have ever had a subscriber.</summary>
    public void UpdateAll()
    {
        foreach (var (key, target) in targets)
            if (subscribers.TryGetValue(key, out var list))
                target.Update(list);
    }

    /// <summary>
    /// Checks one value. A change that nobody has subscribed to counts as reported.
    /// </summary>
    public void UpdateProperty(string key)
    {
        if (targets.TryGetValue(key, out var target))
            target.Update(subscribers.GetValueOrDefault(key));
    }

    void Add(string key, Subscriber<T> subscriber)
    {
        var list = subscribers.GetOrAdd(key, static _ => []);
        list.RemoveAll(static other => other.IsOwnerDestroyed);
        list.Add(subscriber);
    }
}
