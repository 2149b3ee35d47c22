using System.Reflection;

namespace Orrik.Host;

/// <summary>The callbacks of a <see cref="Component"/>. Each has the name of the method that is called.</summary>
[Flags]
enum Callback
{
    Created = 1,
    Started = 2,
    Enabled = 4,
    Disabled = 8,
    Frame = 16,
    LateFrame = 32,
    Destroyed = 64,
}

/// <summary>Tells which callbacks a component class overrides. The others need not be called.</summary>
sealed class OverriddenCallbacks(Callback overridden)
{
    static readonly Dictionary<Type, OverriddenCallbacks> cache = [];

    public bool Has(Callback callback) => (overridden & callback) != 0;

    public static OverriddenCallbacks Get(Type type)
    {
        lock (cache)
        {
            if (cache.TryGetValue(type, out var callbacks))
                return callbacks;
            Callback found = 0;
            foreach (var callback in Enum.GetValues<Callback>())
            {
                var method = type.GetMethod(callback.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, [])!;
                if (method.DeclaringType != typeof(Component))
                    found |= callback;
            }
            return cache[type] = new(found);
        }
    }
}
