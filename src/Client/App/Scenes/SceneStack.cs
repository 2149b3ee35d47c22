using Orrik.Foundation;

namespace Velmora;

/// <summary>The history of scenes, used to go back.</summary>
public sealed class SceneStack : Singleton<SceneStack>
{
    const int kMaxStackSize = 100;

    readonly List<SceneStackContext> sceneStack = []; // The oldest first.
    readonly HashSet<int> excludeTypeSet = [];

    /// <summary>Excludes a scene from the history.</summary>
    public void AddExcludeType(int sceneId) => excludeTypeSet.Add(sceneId);

    public void Push(SceneStackContext context)
    {
        if (excludeTypeSet.Contains(context.SceneId))
            return;
        if (sceneStack.Count >= kMaxStackSize)
            sceneStack.RemoveAt(0);
        sceneStack.Add(context);
        Debug.Log("SceneStack Push: " + this);
    }

    /// <summary>Replaces the entry of the current scene, which has started again with other data.</summary>
    internal void ReplaceCurrent(SceneStackContext context)
    {
        if (sceneStack.LastOrDefault()?.SceneId == context.SceneId)
            sceneStack.RemoveAt(sceneStack.Count - 1);
        Push(context);
    }

    public bool Pop() => Pop(out _);

    /// <summary>Removes the newest entry. Returns false if there is none.</summary>
    public bool Pop(out SceneStackContext? context)
    {
        context = sceneStack.LastOrDefault();
        if (context != null)
            sceneStack.RemoveAt(sceneStack.Count - 1);
        Debug.Log("SceneStack Pop: " + (context == null ? "NONE" : this));
        return context != null;
    }

    /// <summary>Removes a number of the newest entries.</summary>
    public void RemoveLast(int count)
    {
        while (count > 0 && Pop())
            count--;
    }

    public void Clear() => sceneStack.Clear();

    public override string ToString() =>
        string.Concat(
            sceneStack.Select(static entry => $" -> {entry.InitData?.GetType().Name ?? entry.SceneId.ToString()}")
        );

    /// <summary>The entry before the newest one, to which the back button leads, or null.</summary>
    internal SceneStackContext? Previous => sceneStack.Count > 1 ? sceneStack[^2] : null;

    internal SceneStackContext[] Save() => [.. sceneStack];

    internal void Restore(SceneStackContext[] entries)
    {
        sceneStack.Clear();
        sceneStack.AddRange(entries);
    }
}

/// <summary>An entry of the history. Opening a scene with its entry shows the same data again.</summary>
public sealed record SceneStackContext(int SceneId, SceneInitData? InitData, int MultiTemplateIndex);
