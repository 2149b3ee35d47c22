namespace Velmora.Data;

/// <summary>The best results of the player on a stage.</summary>
public interface IGameRecord
{
    int Score { get; }
    int ClearCount { get; }
    int AwesomePlus { get; }
    int Awesome { get; }
    int Good { get; }
    int Break { get; }
    ClassType Class { get; }

    /// <summary>The best result of <see cref="PlayRecordRules.GetClearType"/>.</summary>
    int ClearType { get; }
}
