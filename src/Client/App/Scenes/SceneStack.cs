using Orrik.Foundation;

namespace Velmora;

/// <summary>The scenes that the player came through, for the way back.</summary>
public sealed partial class SceneStack : Singleton<SceneStack>;
