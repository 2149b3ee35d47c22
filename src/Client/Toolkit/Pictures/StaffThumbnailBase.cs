using Velmora.Data;

namespace Velmora;

/// <summary>Where the face of a member of the staff lies. The table names the atlas as thumbnail, and the sprite in it as atlas.</summary>
public sealed class StaffThumbnailBase(StaffBase staff)
{
    public string AtlasName => staff.AtlasName;
    public string SpriteName => staff.SpriteName;
    public string ThumbnailName => staff.ThumbnailName;
    public string AtlasPath => "Atlases/Character/Staff_Thumbnail/" + ThumbnailName;
}

/// <summary>A full picture of a member of the staff.</summary>
public readonly record struct StaffFullImgBase(string SpriteName, bool IsAwakening);
