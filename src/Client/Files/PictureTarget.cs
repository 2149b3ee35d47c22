using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>Where a picture goes that arrives later: an image, a mesh, the mask of a panel.</summary>
public readonly record struct PictureTarget(Component Owner, Action<Picture?> Show)
{
    public static implicit operator PictureTarget(Image image) => new(image, picture => image.Picture = picture);

    public static implicit operator PictureTarget(Mesh mesh) => new(mesh, picture => mesh.Picture = picture);

    public static implicit operator PictureTarget(Panel panel) => new(panel, picture => panel.Mask = picture);

    /// <summary>Fills an image with a picture: of one in another shape the middle is shown.</summary>
    public static PictureTarget Filling(Image image) =>
        new(
            image,
            picture =>
            {
                image.Picture = picture;
                if (picture is not { Width: > 0, Height: > 0 })
                    return;
                float share = image.Width / image.Height * picture.Height / picture.Width;
                var size = share < 1 ? new SKSize(share, 1) : new(1, 1 / share);
                image.Part = SKRect.Create((1 - size.Width) / 2, (1 - size.Height) / 2, size.Width, size.Height);
            }
        );
}
