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

    /// <summary>See <see cref="PlayRecordRules"/>.</summary>
    int ClearType { get; }
}
