using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>Extension methods for components and scene objects.</summary>
public static class ComponentExtension
{
    /// <summary>Shows or hides the component's object. Does nothing if the component is null or destroyed.</summary>
    public static void SetActive(this Component? component, bool active)
    {
        if (component is { Object.IsAlive: true })
            component.Object.Active = active;
    }

    /// <summary>
    /// Shows or hides the component's object. If the component is null or destroyed, the function is not called.
    /// </summary>
    public static void SetActive(this Component? component, Func<bool> active)
    {
        if (component is { Object.IsAlive: true })
            component.Object.Active = active();
    }

    /// <summary>Calls the action after the wait, unless the component's object is hidden or destroyed first.</summary>
    /// <param name="wait">A wait instruction such as <see cref="Wait.Seconds"/>, or null for one frame.</param>
    public static void RunDeferred(this Component component, object? wait, Action action) =>
        component.Run(RoutineTaskManager.CreateDeferred(wait, action));

    /// <summary>Destroys all children of the object, starting with the last one.</summary>
    public static void DestroyAllChildren(this SceneObject parent)
    {
        for (int i = parent.Children.Count - 1; i >= 0; i--)
            parent.Children[i].Destroy();
    }
}
