using Orrik.Foundation;

namespace Velmora;

/// <summary>The tree of "new" badges.</summary>
public sealed partial class TickerManager : Singleton<TickerManager>;
