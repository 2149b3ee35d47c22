namespace Orrik.Host;

partial class SceneObject
{
    /// <summary>Returns the object's first component of a class or interface, or null.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    /// <summary>Returns the object's first component of a class or interface, or null.</summary>
    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>Returns the object's component of a class. Adds one if there is none.</summary>
    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>Returns all components of a class or interface on the object itself.</summary>
    public IEnumerable<T> GetAll<T>()
        where T : class => components.OfType<T>();

    /// <summary>
    /// Returns the first component of a class or interface on this object or below it, in tree order, or null.
    /// </summary>
    /// <param name="includeInactive">Whether to search inactive objects, too.</param>
    public T? FindInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (Get<T>() is { } own && (includeInactive || ActiveInHierarchy))
            return own;
        foreach (var child in children)
            if (child.FindInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>Returns all components of a class or interface on this object and below it, in tree order.</summary>
    /// <param name="includeInactive">Whether to search inactive objects, too.</param>
    public List<T> FindAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        var found = new List<T>();
        CollectComponents(found, includeInactive);
        return found;
    }

    /// <summary>Returns the nearest component of a class or interface on this object or above it, or null.</summary>
    public T? FindInParents<T>()
        where T : class
    {
        for (var current = this; current != null; current = current.parent)
            if (current.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// Returns a child by its name, or an object below by its path ("List/Row/Title"), whether it is active or not.
    /// Returns null if there is none.
    /// </summary>
    public SceneObject? FindChild(string path)
    {
        var current = this;
        foreach (string name in path.Split('/'))
        {
            current = current.children.Find(child => child.Name == name);
            if (current == null)
                return null;
        }
        return current;
    }

    /// <summary>
    /// Returns an active object anywhere in the scene by its name or by the end of its path ("A/B/C"), or null.
    /// </summary>
    public static SceneObject? Find(string path)
    {
        int slash = path.IndexOf('/');
        return slash < 0 ? Root.FindActiveBelow(path, null) : Root.FindActiveBelow(path[..slash], path[(slash + 1)..]);
    }

    SceneObject? FindActiveBelow(string name, string? childPath)
    {
        foreach (var child in children)
        {
            if (!child.ActiveInHierarchy)
                continue;
            if (child.Name == name)
            {
                var match = childPath == null ? child : child.FindChild(childPath);
                if (match is { ActiveInHierarchy: true })
                    return match;
            }
            if (child.FindActiveBelow(name, childPath) is { } found)
                return found;
        }
        return null;
    }

    void CollectComponents<T>(List<T> found, bool includeInactive)
        where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in children)
            child.CollectComponents(found, includeInactive);
    }
}
