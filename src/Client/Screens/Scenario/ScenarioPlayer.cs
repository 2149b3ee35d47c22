using Orrik.Foundation;

namespace Velmora;

/// <summary>Plays stories and lessons; there is one while one runs.</summary>
public sealed partial class ScenarioPlayer : ComponentSingleton<ScenarioPlayer>;
