using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>A member of the player's staff.</summary>
[SnakeCase]
public class UserStaff
{
    public int StaffInvenId { get; set; }
    public int StaffId { get; set; }
    public int UseCount { get; set; }
    public int RenewCount { get; set; }

    /// <summary>Inventory ID of the star that this member is teaching, or 0 if there is none.</summary>
    public int CharacterInvenId { get; set; }
}
