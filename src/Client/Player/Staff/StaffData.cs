using Velmora.Data;

namespace Velmora;

/// <summary>A member of the staff as screens show her; one that nobody has hired is only a row.</summary>
public sealed class StaffData
{
    public required StaffBase StaffBase { get; init; }
    public UserStaff? UserStaff { get; init; }
}
