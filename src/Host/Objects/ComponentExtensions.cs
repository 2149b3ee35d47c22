using System.Numerics;

namespace Orrik.Host;

/// <summary>
/// Methods for building layouts. Each returns the component, so that a whole tree can be written as one expression.
/// </summary>
public static class ComponentExtensions
{
    /// <summary>Makes the objects of other components children of this component's object, in order.</summary>
    public static T With<T>(this T component, params ReadOnlySpan<Component> children)
        where T : Component
    {
        component.Object.With(children);
        return component;
    }

    /// <summary>Sets the position of the component's object relative to its parent.</summary>
    public static T At<T>(this T component, float x, float y, float z = 0)
        where T : Component
    {
        component.Object.Position = new Vector3(x, y, z);
        return component;
    }

    /// <summary>Sets the name of the component's object.</summary>
    public static T Named<T>(this T component, string name)
        where T : Component
    {
        component.Object.Name = name;
        return component;
    }
}
