using Orrik.Host;

namespace Velmora;

/// <summary>Where a picture goes that arrives later: an image, a mesh, the mask of a panel.</summary>
public readonly record struct PictureTarget(Component Owner, Action<Picture?> Show)
{
    public static implicit operator PictureTarget(Image image) => new(image, picture => image.Picture = picture);
    public static implicit operator PictureTarget(Mesh mesh) => new(mesh, picture => mesh.Picture = picture);
    public static implicit operator PictureTarget(Panel panel) => new(panel, picture => panel.Mask = picture);
}
