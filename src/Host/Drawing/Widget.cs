using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>Which of nine points of a widget lies on its object's position.</summary>
public enum Pivot
{
    TopLeft,
    Top,
    TopRight,
    Left,
    Center,
    Right,
    BottomLeft,
    Bottom,
    BottomRight,
}

/// <summary>Something flat with a size that paints itself, or only takes room and touches.</summary>
public partial class Widget : Component
{
    float width;
    float height;
    Pivot pivot = Pivot.Center;
    bool hasFailed;

    public float Width
    {
        get => width;
        set => SetSize(value, height);
    }
    public float Height
    {
        get => height;
        set => SetSize(width, value);
    }
    public Pivot Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            OnSizeChanged();
        }
    }

    /// <summary>Tints what it paints; its alpha also fades all widgets below it.</summary>
    public SKColor Color { get; set; } = SKColors.White;

    /// <summary>The alpha of <see cref="Color"/>, from 0 to 1.</summary>
    public float Alpha
    {
        get => Color.Alpha / 255f;
        set => Color = Color.WithAlpha((byte)MathF.Round(Math.Clamp(value, 0, 1) * 255));
    }

    /// <summary>A higher one is drawn later within its panel and touched first.</summary>
    public int Depth { get; set; }

    /// <summary>Whether it takes touches; one that doesn't lets them through.</summary>
    public bool IsTouchable { get; set; } = true;

    /// <summary>Told after its size or pivot changed.</summary>
    public event Action? Resized;

    /// <summary>Its rectangle around the pivot as <see cref="Paint"/> sees it: x right, y down.</summary>
    public SKRect PaintBounds => SKRect.Create(-PivotX * width, -PivotY * height, width, height);

    /// <summary>The same on the object's plane, where y goes up.</summary>
    public Area Area => new(-PivotX * width, width - PivotX * width, PivotY * height - height, PivotY * height);

    /// <summary>How far the pivot lies from the left and from the top edge, from 0 to 1.</summary>
    public float PivotX => (int)pivot % 3 / 2f;
    public float PivotY => (int)pivot / 3 / 2f;

    /// <summary>
    /// The colour to paint with: its own tint with all alphas above it. Set before each <see cref="Paint"/>.
    /// </summary>
    protected internal SKColor PaintColor { get; internal set; } = SKColors.White;

    /// <summary>Pixels of the canvas for one unit, at the pivot. Set before each <see cref="Paint"/>.</summary>
    protected internal float PixelDensity { get; internal set; } = 1;

    public void SetSize(float newWidth, float newHeight)
    {
        if (width == newWidth && height == newHeight)
            return;
        (width, height) = (newWidth, newHeight);
        OnSizeChanged();
    }

    /// <summary>Bottom left, top left, top right and bottom right in the world.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var box = PaintBounds;
        corners[0] = Object.ToWorld(new(box.Left, -box.Bottom, 0));
        corners[1] = Object.ToWorld(new(box.Left, -box.Top, 0));
        corners[2] = Object.ToWorld(new(box.Right, -box.Top, 0));
        corners[3] = Object.ToWorld(new(box.Right, -box.Bottom, 0));
    }

    /// <summary>
    /// Draws on its own plane. The canvas stands on the pivot, one unit is one unit of the world, y goes down.
    /// </summary>
    protected internal virtual void Paint(SKCanvas canvas) { }

    /// <summary>An error ends this widget's painting alone; it is told once, not in every frame.</summary>
    internal bool TryPaint(SKCanvas canvas)
    {
        try
        {
            Paint(canvas);
            return true;
        }
        catch (Exception error)
        {
            if (!hasFailed)
                Log.Error(error, $"{this}, painting");
            hasFailed = true;
            return false;
        }
    }

    void OnSizeChanged()
    {
        Layouts.Resized(this);
        Resized?.Invoke();
    }
}
