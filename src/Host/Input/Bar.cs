namespace Orrik.Host;

/// <summary>
/// Shows a value between 0 and 1 as the length of a bar. The layout provides the widgets for its parts, which the bar
/// resizes and moves.
/// </summary>
public class Bar : Widget
{
    float currentValue;

    public Bar() => Resized += UpdateParts;

    /// <summary>Raised when the value has changed, unless it was set without notification.</summary>
    public HandlerList Changed { get; } = new();

    /// <summary>The value. Values below 0 or above 1 are kept, but drawn as 0 or 1.</summary>
    public float Value
    {
        get => currentValue;
        set => Set(value);
    }

    /// <summary>Whether the bar grows from bottom to top instead of from left to right.</summary>
    public bool IsVertical
    {
        get;
        set
        {
            field = value;
            UpdateParts();
        }
    }

    /// <summary>The widget that covers the whole bar, behind the other parts.</summary>
    public Widget? Track
    {
        get;
        set
        {
            ReplacePart(ref field, value);
            value?.Object.Index = 0;
        }
    }

    /// <summary>The widget that extends from the start of the bar to the value.</summary>
    public Widget? Fill
    {
        get;
        set => ReplacePart(ref field, value);
    }

    /// <summary>The widget that marks the position of the value.</summary>
    public Widget? Thumb
    {
        get;
        set => ReplacePart(ref field, value);
    }

    /// <summary>Sets the value.</summary>
    /// <param name="notify">Whether to call the handlers of <see cref="Changed"/>.</param>
    public void Set(float newValue, bool notify = true)
    {
        if (currentValue.Equals(newValue)) // Unlike ==, this is also true for two NaN values.
            return;
        currentValue = newValue;
        UpdateParts();
        if (notify)
            Changed.Run(this);
    }

    /// <summary>Replaces one of the parts and destroys the old one.</summary>
    void ReplacePart(ref Widget? current, Widget? part)
    {
        if (current != part)
            current?.Object.Destroy();
        current = part;
        if (part?.Object.IsDescendantOf(Object) == false)
            part.Object.Parent = Object;
        UpdateParts();
    }

    /// <summary>Resizes and moves the parts to match the value.</summary>
    private protected virtual void UpdateParts()
    {
        float fraction = currentValue > 0 ? Math.Min(currentValue, 1) : 0; // Treats NaN as 0.
        if (IsVertical)
        {
            float length = Height * fraction;
            Track?.Height = Height;
            Fill?.Height = length;
            Fill?.Object.Y = -PaintBounds.Bottom + (1 - Fill.PivotY) * length;
            Thumb?.Object.Y = -PaintBounds.Bottom + length;
        }
        else
        {
            float length = Width * fraction;
            Track?.Width = Width;
            Fill?.Width = length;
            Fill?.Object.X = PaintBounds.Left + Fill.PivotX * length;
            Thumb?.Object.X = PaintBounds.Left + length;
        }
    }
}
