using Velmora.Data;

namespace Velmora;

/// <summary>
/// Where the face of a member of the staff lies. The table names the atlas as thumbnail, and the sprite in it as atlas.
/// </summary>
public sealed class StaffThumbnailBase(StaffBase staff)
{
    public string AtlasName => staff.AtlasName;
    public string SpriteName => staff.SpriteName;
    public string ThumbnailName => staff.ThumbnailName;
    public string AtlasPath => "Atlases/Character/Staff_Thumbnail/" + ThumbnailName;
}
