using System.Numerics;

namespace Orrik.Host;

/// <summary>Short words for layouts: they answer the component, so that a tree reads as one expression.</summary>
public static class ComponentExtensions
{
    /// <summary>Puts children below the component's object, in order.</summary>
    public static T With<T>(this T component, params ReadOnlySpan<Component> children)
        where T : Component
    {
        component.Object.With(children);
        return component;
    }

    public static T At<T>(this T component, float x, float y, float z = 0)
        where T : Component
    {
        component.Object.Position = new Vector3(x, y, z);
        return component;
    }

    public static T Named<T>(this T component, string name)
        where T : Component
    {
        component.Object.Name = name;
        return component;
    }
}
