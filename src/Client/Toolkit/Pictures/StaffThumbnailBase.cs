using Velmora.Data;

namespace Velmora;

/// <summary>
/// The names under which the face of a teacher is found. <see cref="ThumbnailName"/> is the name of the atlas, and
/// <see cref="AtlasName"/> the name of the sprite in it.
/// </summary>
public sealed class StaffThumbnailBase(StaffBase staff)
{
    public string AtlasName => staff.AtlasName;
    public string SpriteName => staff.SpriteName;
    public string ThumbnailName => staff.ThumbnailName;
    public string AtlasPath => "Atlases/Character/Staff_Thumbnail/" + ThumbnailName;
}
