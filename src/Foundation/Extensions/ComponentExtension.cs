using Orrik.Host;

namespace Orrik.Foundation;

/// <summary>Short words for what screens do with components and objects all the time.</summary>
public static class ComponentExtension
{
    /// <summary>Shows or hides the component's object; nothing where there is none.</summary>
    public static void SetActive(this Component? component, bool active)
    {
        if (component is { Object.IsAlive: true })
            component.Object.Active = active;
    }

    /// <summary>The same with an answer that is only worked out when there is something to show.</summary>
    public static void SetActive(this Component? component, Func<bool> active)
    {
        if (component is { Object.IsAlive: true })
            component.Object.Active = active();
    }

    /// <summary>Calls the action once the wait is over, unless the component goes before.</summary>
    public static void RunDeferred(this Component component, object? wait, Action action) =>
        component.Run(RoutineTaskManager.CreateDeferred(wait, action));

    /// <summary>Destroys all that stands below the object, from the last to the first.</summary>
    public static void DestroyAllChildren(this SceneObject parent)
    {
        for (int i = parent.Children.Count - 1; i >= 0; i--)
            parent.Children[i].Destroy();
    }
}
