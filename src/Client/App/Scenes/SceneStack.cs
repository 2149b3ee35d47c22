using Orrik.Foundation;

namespace Velmora;

/// <summary>The scenes that the player came through, for the way back.</summary>
public sealed class SceneStack : Singleton<SceneStack>
{
    const int kMaxStackSize = 100;

    readonly List<SceneStackContext> sceneStack = []; // the oldest first
    readonly HashSet<int> excludeTypeSet = [];

    /// <summary>Such scenes are never recorded.</summary>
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

    /// <summary>The scene that is open has started again, and the way back leads to what it shows now.</summary>
    internal void ReplaceCurrent(SceneStackContext context)
    {
        if (sceneStack.LastOrDefault()?.SceneId == context.SceneId)
            sceneStack.RemoveAt(sceneStack.Count - 1);
        Push(context);
    }

    public bool Pop() => Pop(out _);

    /// <summary>Takes the newest entry away; false when there is none.</summary>
    public bool Pop(out SceneStackContext? context)
    {
        context = sceneStack.LastOrDefault();
        if (context != null)
            sceneStack.RemoveAt(sceneStack.Count - 1);
        Debug.Log("SceneStack Pop: " + (context == null ? "NONE" : this));
        return context != null;
    }

    /// <summary>Takes so many of the newest entries off the way back.</summary>
    public void RemoveLast(int count)
    {
        while (count-- > 0 && Pop()) { }
    }

    public void Clear() => sceneStack.Clear();

    public override string ToString() =>
        string.Concat(
            sceneStack.Select(static entry => $" -> {entry.InitData?.GetType().Name ?? entry.SceneId.ToString()}")
        );

    /// <summary>The entry below the newest: where the way back leads.</summary>
    internal SceneStackContext? Previous => sceneStack.Count > 1 ? sceneStack[^2] : null;

    internal SceneStackContext[] Save() => [.. sceneStack];

    internal void Restore(SceneStackContext[] entries)
    {
        sceneStack.Clear();
        sceneStack.AddRange(entries);
    }
}

/// <summary>A scene as the player left it; opened with this, it shows the same again.</summary>
public sealed record SceneStackContext(int SceneId, SceneInitData? InitData, int MultiTemplateIndex);
