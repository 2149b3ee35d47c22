using SkiaSharp;

namespace Orrik.Host;

/// <summary>
/// The direction in which an image appears as its <see cref="Image.FillAmount"/> grows. The circular directions start
/// at the top.
/// </summary>
public enum FillDirection
{
    Right,
    Left,
    Up,
    Down,
    Clockwise,
    Counterclockwise,
}

/// <summary>
/// Shows a texture or a sprite. Shows nothing if there is none, or if its texture has been disposed of.
/// </summary>
public partial class Image : Widget
{
    string spriteName = "";

    public Image() { }

    public Image(Texture? texture)
        : this(CreateFullSprite(texture)) { }

    public Image(Sprite? sprite)
    {
        Sprite = sprite;
        SetNativeSize();
    }

    public Sprite? Sprite { get; set; }

    /// <summary>The texture. Setting it shows the whole texture.</summary>
    public Texture? Texture
    {
        get => Sprite?.Texture;
        set
        {
            if (value == Sprite?.Texture)
                return;
            Sprite = CreateFullSprite(value);
        }
    }

    /// <summary>The atlas that contains the sprite called <see cref="SpriteName"/>.</summary>
    public Atlas? Atlas
    {
        get;
        set
        {
            field = value;
            Sprite = value?.Find(spriteName);
        }
    }

    /// <summary>
    /// The name of a sprite in <see cref="Atlas"/>. Nothing is shown if the name is empty, "none" or unknown.
    /// </summary>
    public string SpriteName
    {
        get => spriteName;
        set
        {
            spriteName = value;
            Sprite = Atlas?.Find(value);
        }
    }

    /// <summary>The visible part of the image, from 0 to 1. See <see cref="FillDirection"/>.</summary>
    public float FillAmount { get; set; } = 1;
    public FillDirection FillDirection { get; set; }

    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>The radius of the rounded corners, in units.</summary>
    public float Radius { get; set; }
    public Corners RoundedCorners { get; set; } = Corners.All;

    /// <summary>Whether the colors are added to those below instead of covering them.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>Whether pixels keep their sharp edges when the image is enlarged.</summary>
    public bool IsPixelArt { get; set; }

    /// <summary>
    /// The visible part of the texture or sprite, as fractions of its size, y down. Beyond its edges, the texture is
    /// repeated.
    /// </summary>
    public SKRect SourceRect { get; set; } = SKRect.Create(1, 1);

    /// <summary>The heights in local space (y up) between which the image fades out. Null shows all of it.</summary>
    public (float From, float To)? Fade { get; set; }

    /// <summary>The saturation of the colors, from 0 (gray) to 1 (unchanged).</summary>
    public float Saturation { get; set; } = 1;

    /// <summary>A glow or shadow behind the image, in the shape of its visible parts.</summary>
    public Shadow? Halo { get; set; }

    /// <summary>Sets the size of the widget to that of the sprite in pixels.</summary>
    public void SetNativeSize()
    {
        if (Sprite != null)
            SetSize(Sprite.Area.Width, Sprite.Area.Height);
    }

    static Sprite? CreateFullSprite(Texture? texture) =>
        texture == null ? null : new(texture.Name, texture, SKRectI.Create(texture.Width, texture.Height));
}
