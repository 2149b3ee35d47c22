using Orrik.Foundation;

namespace Velmora;

/// <summary>The scenes that the player came through, for the way back.</summary>
public sealed partial class SceneStack : Singleton<SceneStack>
{
    /// <summary>Such scenes are never recorded.</summary>
    public void AddExcludeType(int sceneId) => throw new NotImplementedException();

    public void Push(SceneStackContext context) => throw new NotImplementedException();
    public bool Pop() => Pop(out _);
    public bool Pop(out SceneStackContext? context) => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
}

/// <summary>A scene as the player left it; opened with this, it shows the same again.</summary>
public sealed record SceneStackContext(int SceneId, SceneInitData? InitData, int MultiTemplateIndex);
