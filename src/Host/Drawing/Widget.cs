using System.Numerics;
using SkiaSharp;

namespace Orrik.Host;

/// <summary>The point of a widget that lies at the position of its object.</summary>
public enum Pivot
{
    // Calculations depend on the order of the values: value % 3 is the column, value / 3 the row.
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

/// <summary>
/// A rectangle that can be drawn and touched. This base class draws nothing, but takes up space and receives touches.
/// </summary>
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

    /// <summary>The tint of the widget. Its alpha also applies to all widgets below.</summary>
    public SKColor Color { get; set; } = SKColors.White;

    /// <summary>The alpha of <see cref="Color"/>, from 0 to 1.</summary>
    public float Alpha
    {
        get => Color.Alpha / 255f;
        set => Color = Color.WithAlpha((byte)MathF.Round(Math.Clamp(value, 0, 1) * 255));
    }

    /// <summary>Widgets with a higher depth are drawn above the others of the same panel, and touched first.</summary>
    public int Depth { get; set; }

    /// <summary>Whether the widget receives touches. Otherwise, they go to the widgets behind it.</summary>
    public bool IsTouchable { get; set; } = true;

    /// <summary>
    /// Whether the widget covers the whole window with an opaque image, so that screens behind it are only drawn while
    /// it fades.
    /// </summary>
    public bool IsOpaqueBackground { get; set; }

    /// <summary>Raised after the size or the pivot has changed.</summary>
    public event Action? Resized;

    /// <summary>
    /// The rectangle of the widget in the coordinates of <see cref="Paint"/>: relative to the pivot, x right, y down.
    /// </summary>
    public SKRect PaintBounds => SKRect.Create(-PivotX * width, -PivotY * height, width, height);

    /// <summary>The rectangle of the widget in the object's local space, where y points up.</summary>
    public Area Area =>
        new(
            Left: -PivotX * width,
            Right: width - PivotX * width,
            Bottom: PivotY * height - height,
            Top: PivotY * height
        );

    /// <summary>The horizontal position of the pivot, from 0 (left) to 1 (right).</summary>
    public float PivotX => (int)pivot % 3 / 2f;

    /// <summary>The vertical position of the pivot, from 0 (top) to 1 (bottom).</summary>
    public float PivotY => (int)pivot / 3 / 2f;

    /// <summary>
    /// The tint to draw with. Its alpha includes that of all widgets and panels above. Set before each
    /// <see cref="Paint"/>.
    /// </summary>
    protected internal SKColor PaintColor { get; internal set; } = SKColors.White;

    /// <summary>
    /// The size of one unit at the pivot, in pixels of the canvas. Set before each <see cref="Paint"/>.
    /// </summary>
    protected internal float PixelDensity { get; internal set; } = 1;

    /// <summary>
    /// Returns the color with its alpha multiplied by that of <see cref="PaintColor"/>. For colors that fade with the
    /// widget but are not tinted.
    /// </summary>
    protected SKColor ApplyPaintAlpha(SKColor color) => color.WithAlpha((byte)(color.Alpha * PaintColor.Alpha / 255));

    public void SetSize(float newWidth, float newHeight)
    {
        if (width == newWidth && height == newHeight)
            return;
        width = newWidth;
        height = newHeight;
        OnSizeChanged();
    }

    /// <summary>Writes the bottom left, top left, top right and bottom right corner in world space to a span.</summary>
    public void GetWorldCorners(Span<Vector3> corners)
    {
        var box = PaintBounds;
        corners[0] = Object.ToWorld(new(box.Left, -box.Bottom, 0));
        corners[1] = Object.ToWorld(new(box.Left, -box.Top, 0));
        corners[2] = Object.ToWorld(new(box.Right, -box.Top, 0));
        corners[3] = Object.ToWorld(new(box.Right, -box.Bottom, 0));
    }

    /// <summary>
    /// Draws the widget. The origin of the canvas is the pivot, one unit is one unit of local space, and y points down.
    /// </summary>
    protected internal virtual void Paint(SKCanvas canvas) { }

    /// <summary>
    /// Draws the widget. Returns false after an exception, which is only logged the first time, not in every frame.
    /// </summary>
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
        Layouts.OnResized(this);
        Resized?.Invoke();
    }
}
