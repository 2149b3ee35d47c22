namespace Orrik.Host;

partial class SceneObject
{
    /// <summary>The first component of this class or interface on the object itself.</summary>
    public T? Get<T>()
        where T : class
    {
        foreach (var component in components)
            if (component is T found)
                return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component))
                return component;
        return null;
    }

    /// <summary>The component of this class, added where there is none.</summary>
    public T Need<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    public IEnumerable<T> GetAll<T>()
        where T : class => components.OfType<T>();

    /// <summary>The first one on this object or below it, in tree order.</summary>
    public T? Below<T>(bool inactive = false)
        where T : class
    {
        if (Get<T>() is { } own && (inactive || ActiveInTree))
            return own;
        foreach (var child in children)
            if (child.Below<T>(inactive) is { } found)
                return found;
        return null;
    }

    /// <summary>All on this object and below it, in tree order.</summary>
    public List<T> AllBelow<T>(bool inactive = false)
        where T : class
    {
        var found = new List<T>();
        Collect(found, inactive);
        return found;
    }

    /// <summary>The nearest one on this object or above it.</summary>
    public T? Above<T>()
        where T : class
    {
        for (var at = this; at != null; at = at.parent)
            if (at.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>A child by its name or by a path ("List/Row/Title"), active or not.</summary>
    public SceneObject? Child(string path)
    {
        var at = this;
        foreach (string name in path.Split('/'))
            if ((at = at.children.Find(child => child.Name == name)) == null)
                return null;
        return at;
    }

    /// <summary>An active object anywhere, by its name or by the end of its path ("A/B/C").</summary>
    public static SceneObject? Find(string path)
    {
        int slash = path.IndexOf('/');
        return Root.Seek(slash < 0 ? path : path[..slash], slash < 0 ? null : path[(slash + 1)..]);
    }

    SceneObject? Seek(string name, string? rest)
    {
        foreach (var child in children)
        {
            if (!child.ActiveInTree)
                continue;
            if (child.Name == name && (rest == null ? child : child.Child(rest)) is { ActiveInTree: true } here)
                return here;
            if (child.Seek(name, rest) is { } found)
                return found;
        }
        return null;
    }

    void Collect<T>(List<T> found, bool inactive)
        where T : class
    {
        if (!inactive && !ActiveInTree)
            return;
        foreach (var component in components)
            if (component is T match)
                found.Add(match);
        foreach (var child in children)
            child.Collect(found, inactive);
    }
}
