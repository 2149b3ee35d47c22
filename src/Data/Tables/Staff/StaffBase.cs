namespace Velmora.Data;

/// <summary>A member of the staff that trains stars.</summary>
public sealed partial class StaffBase
{
    public int StaffId { get; set; }
    public string ThumbnailName { get; set; } = "";
    public string AtlasName { get; set; } = "";
    public string SpriteName { get; set; } = "";
}
