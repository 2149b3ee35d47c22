using Velmora.Data;

namespace Velmora;

/// <summary>A kind of staff together with the player's member of it.</summary>
public sealed class StaffData
{
    public required StaffBase StaffBase { get; init; }

    /// <summary>Null if the player has no such staff.</summary>
    public UserStaff? UserStaff { get; init; }
}
