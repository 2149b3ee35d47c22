/*
 * Finds by reflection which callbacks a component class overrides and caches the result per type,
 * so later requests skip the search.
 */
using System.Reflection;

namespace Orrik.Host;

/// <summary>What a component can be told.</summary>
[Flags]
enum Notice
{
    /// <summary>
    /// Each name must match a non-public, parameterless method of Component, or the lookup in Of
    /// fails.
    /// </summary>
    Created = 1,
    Started = 2,
    Enabled = 4,
    Disabled = 8,
    Frame = 16,
    LateFrame = 32,
    Destroyed = 64,
}

/// <summary>Which notices a component class overrides: the others are never called.</summary>
sealed class Notices(Notice overridden)
{
    static readonly Dictionary<Type, Notices> known = [];

    public bool Has(Notice notice) => (overridden & notice) != 0;

    public static Notices Of(Type type)
    {
        lock (known)
        {
            if (known.TryGetValue(type, out var notices))
                return notices;
            Notice found = 0;
            // An override's declaring type is no longer Component; overriding only Created and
            // Frame gives 1 + 16 = 17.
            foreach (var notice in Enum.GetValues<Notice>())
                if (
                    type.GetMethod(notice.ToString(), BindingFlags.Instance | BindingFlags.NonPublic, [])!.DeclaringType
                    != typeof(Component)
                )
                    found |= notice;
            return known[type] = new(found);
        }
    }
}
