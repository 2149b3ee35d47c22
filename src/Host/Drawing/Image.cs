using SkiaSharp;

namespace Orrik.Host;

/// <summary>From where a picture fills up; round ones begin at the top.</summary>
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
/// Shows a picture, or a sprite of one. Without any, or with one that has been released, it shows nothing.
/// </summary>
public partial class Image : Widget
{
    string spriteName = "";

    public Image() { }

    public Image(Texture? texture)
        : this(
            texture == null ? null : new Sprite(texture.Name, texture, SKRectI.Create(texture.Width, texture.Height))
        ) { }

    public Image(Sprite? sprite)
    {
        Sprite = sprite;
        SetNativeSize();
    }

    public Sprite? Sprite { get; set; }

    /// <summary>The whole of a picture.</summary>
    public Texture? Texture
    {
        get => Sprite?.Texture;
        set
        {
            if (value == Sprite?.Texture)
                return;
            Sprite = value == null ? null : new(value.Name, value, SKRectI.Create(value.Width, value.Height));
        }
    }

    /// <summary>Where <see cref="SpriteName"/> is looked up.</summary>
    public Atlas? Atlas
    {
        get;
        set
        {
            field = value;
            Sprite = value?.Find(spriteName);
        }
    }

    /// <summary>"", "none" and names that the atlas doesn't have show nothing.</summary>
    public string SpriteName
    {
        get => spriteName;
        set
        {
            spriteName = value;
            Sprite = Atlas?.Find(value);
        }
    }

    /// <summary>How much of it is there, from 0 to 1.</summary>
    public float FillAmount { get; set; } = 1;
    public FillDirection FillDirection { get; set; }

    public bool FlipX { get; set; }
    public bool FlipY { get; set; }

    /// <summary>Cuts the corners round.</summary>
    public float Radius { get; set; }
    public Corners RoundedCorners { get; set; } = Corners.All;

    /// <summary>Brightens what lies below in place of covering it.</summary>
    public bool IsAdditive { get; set; }

    /// <summary>Pixel art: its dots keep their edges when it is enlarged.</summary>
    public bool IsPixelArt { get; set; }

    /// <summary>
    /// The part that is shown, in shares of the picture or sprite, y down. A picture goes on beyond its edges with
    /// itself.
    /// </summary>
    public SKRect SourceRect { get; set; } = SKRect.Create(1, 1);

    /// <summary>Alpha falls from 1 to 0 between these heights on its own plane, y up.</summary>
    public (float From, float To)? Fade { get; set; }

    /// <summary>How much of its colours there is: at 0 it is grey.</summary>
    public float Saturation { get; set; } = 1;

    /// <summary>The outline of what it shows, once more behind it: a glow, or a shadow on what lies there.</summary>
    public Shadow? Halo { get; set; }

    /// <summary>As large as the sprite's pixels.</summary>
    public void SetNativeSize()
    {
        if (Sprite != null)
            SetSize(Sprite.Area.Width, Sprite.Area.Height);
    }
}
