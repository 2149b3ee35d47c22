using Velmora.Data;

namespace Velmora;

/// <summary>The best that a player reached on a stage.</summary>
public interface IGameRecord
{
    int Score { get; }
    int ClearCount { get; }
    int AwesomePlus { get; }
    int Awesome { get; }
    int Good { get; }
    int Break { get; }
    ClassType Class { get; }

    /// <summary>0 with a break, 1 without, 2 with neither good nor break.</summary>
    int ClearType { get; }
}
