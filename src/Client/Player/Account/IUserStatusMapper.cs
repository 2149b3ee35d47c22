namespace Velmora;

/// <summary>What screens ask about the account.</summary>
public partial interface IUserStatusMapper
{
    int Level { get; }

    /// <summary>How much of the level is done, 0 to 1.</summary>
    float ExpRatio { get; }

    int Stamina { get; }
    int PvpStamina { get; }
    GameAsset Asset { get; }
}
