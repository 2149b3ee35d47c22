using Orrik.Foundation;

namespace Velmora;

/// <summary>A member of the staff. The star she trains is 0 for none.</summary>
[SnakeCase]
public sealed class UserStaff
{
    public int StaffInvenId { get; set; }
    public int StaffId { get; set; }
    public int UseCount { get; set; }
    public int RenewCount { get; set; }
    public int CharacterInvenId { get; set; }
}
