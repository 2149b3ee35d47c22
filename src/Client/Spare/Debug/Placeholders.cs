using Orrik.Host;

namespace Velmora;

// Debug tools without a function yet.

public sealed class TimeTester : Component;

public sealed class AppRestartSimulator : Component;

public static class CustomTemplateStage
{
    public static void CheckForTemplateStage(SceneObject sceneObject) { }
}
