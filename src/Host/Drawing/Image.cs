using SkiaSharp;

namespace Orrik.Host;

/// <summary>From where a picture fills up; round ones begin at the top.</summary>
public enum FillWay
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

    public Image(Picture? picture)
        : this(
            picture == null ? null : new Sprite(picture.Name, picture, SKRectI.Create(picture.Width, picture.Height))
        ) { }

    public Image(Sprite? sprite)
    {
        Sprite = sprite;
        TakeNativeSize();
    }

    public Sprite? Sprite { get; set; }

    /// <summary>The whole of a picture.</summary>
    public Picture? Picture
    {
        get => Sprite?.Picture;
        set
        {
            if (value == Sprite?.Picture)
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
    public float Filled { get; set; } = 1;
    public FillWay FillWay { get; set; }

    public bool MirroredSideways { get; set; }
    public bool MirroredUpright { get; set; }

    /// <summary>Cuts the corners round.</summary>
    public float Radius { get; set; }
    public Corners Rounded { get; set; } = Corners.All;

    /// <summary>Brightens what lies below in place of covering it.</summary>
    public bool Added { get; set; }

    /// <summary>Pixel art: its dots keep their edges when it is enlarged.</summary>
    public bool Dotted { get; set; }

    /// <summary>
    /// The part that is shown, in shares of the picture or sprite, y down. A picture goes on beyond its edges with
    /// itself.
    /// </summary>
    public SKRect Part { get; set; } = SKRect.Create(1, 1);

    /// <summary>Alpha falls from 1 to 0 between these heights on its own plane, y up.</summary>
    public (float From, float To)? Fade { get; set; }

    /// <summary>How much of its colours there is: at 0 it is grey.</summary>
    public float Saturation { get; set; } = 1;

    /// <summary>The outline of what it shows, once more behind it: a glow, or a shadow on what lies there.</summary>
    public Shadow? Halo { get; set; }

    /// <summary>As large as the sprite's pixels.</summary>
    public void TakeNativeSize()
    {
        if (Sprite != null)
            SetSize(Sprite.Area.Width, Sprite.Area.Height);
    }
}
