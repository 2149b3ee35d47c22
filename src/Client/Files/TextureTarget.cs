using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Shows a texture that is loaded later, for example on an image, on a mesh or as the mask of a panel.
/// </summary>
/// <param name="Owner">Identifies the target. If it has been destroyed, the texture is not shown.</param>
public readonly record struct TextureTarget(Component Owner, Action<Texture?> Show)
{
    public static implicit operator TextureTarget(Image image) => new(image, texture => image.Texture = texture);

    public static implicit operator TextureTarget(Mesh mesh) => new(mesh, texture => mesh.Texture = texture);

    public static implicit operator TextureTarget(Panel panel) => new(panel, texture => panel.Mask = texture);

    /// <summary>
    /// Fills an image with a texture. If their aspect ratios differ, the texture is cropped evenly on both sides.
    /// </summary>
    public static TextureTarget CropToFill(Image image) =>
        new(
            image,
            texture =>
            {
                image.Texture = texture;
                if (texture is not { Width: > 0, Height: > 0 })
                    return;

                // Greater than 1 if the image is wider than the texture, in relation to their heights.
                float relativeAspectRatio = image.Width / image.Height * texture.Height / texture.Width;

                // The visible part of the texture, as fractions of its width and height.
                var size =
                    relativeAspectRatio < 1 ? new SKSize(relativeAspectRatio, 1) : new(1, 1 / relativeAspectRatio);
                image.SourceRect = SKRect.Create((1 - size.Width) / 2, (1 - size.Height) / 2, size.Width, size.Height);
            }
        );
}
