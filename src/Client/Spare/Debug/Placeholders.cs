using Orrik.Host;

namespace Velmora;

// Tools that have a name and no work yet.

public sealed class TimeTester : Component;

public sealed class AppRestartSimulator : Component;

public static class CustomTemplateStage
{
    public static void CheckForTemplateStage(SceneObject sceneObject) { }
}
