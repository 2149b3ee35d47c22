using Orrik.Host;

namespace Velmora;

/// <summary>Lets backgrounds reach a little over the edges of the window.</summary>
public static partial class FullScreenAnchorUpdater
{
    public static void UpdateAnchor(SceneObject root) { }
}

/// <summary>Keeps a screen clear of the notch that some displays have.</summary>
public static partial class iPhoneXAnchorInsetUpdater
{
    public static void UpdateAnchor(SceneObject root) { }
}
