using Orrik.Foundation;

namespace Velmora;

/// <summary>Takes the game from its start to a player who is logged in.</summary>
public sealed partial class LoginProcessor : Singleton<LoginProcessor>;
