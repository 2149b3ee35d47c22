namespace Orrik.Host;

/// <summary>A share of a whole as a length. The layout gives the widgets that it stretches and moves.</summary>
public class Bar : Widget
{
    float currentValue;

    public Bar() => Resized += UpdateParts;

    public HandlerList Changed { get; } = new();

    /// <summary>Drawn between 0 and 1; it keeps what lies beyond.</summary>
    public float Value
    {
        get => currentValue;
        set => Set(value);
    }

    /// <summary>From the bottom to the top, in place of left to right.</summary>
    public bool IsVertical
    {
        get;
        set
        {
            field = value;
            UpdateParts();
        }
    }

    /// <summary>Reaches over the whole bar, behind the rest.</summary>
    public Widget? Track
    {
        get;
        set
        {
            ReplacePart(ref field, value);
            value?.Object.Index = 0;
        }
    }

    /// <summary>Reaches from the start of the bar to the value.</summary>
    public Widget? Fill
    {
        get;
        set => ReplacePart(ref field, value);
    }

    /// <summary>Stands at the value.</summary>
    public Widget? Thumb
    {
        get;
        set => ReplacePart(ref field, value);
    }

    public void Set(float newValue, bool notify = true)
    {
        if (currentValue.Equals(newValue))
            return;
        currentValue = newValue;
        UpdateParts();
        if (notify)
            Changed.Run(this);
    }

    /// <summary>Takes another part; the old one goes.</summary>
    void ReplacePart(ref Widget? current, Widget? part)
    {
        if (current != part)
            current?.Object.Destroy();
        current = part;
        if (part?.Object.IsDescendantOf(Object) == false)
            part.Object.Parent = Object;
        UpdateParts();
    }

    /// <summary>Puts its parts where the value says.</summary>
    private protected virtual void UpdateParts()
    {
        float length = (IsVertical ? Height : Width) * (currentValue > 0 ? Math.Min(currentValue, 1) : 0);
        if (IsVertical)
            Track?.Height = Height;
        else
            Track?.Width = Width;
        if (IsVertical)
        {
            Fill?.Height = length;
            Fill?.Object.Y = -PaintBounds.Bottom + (1 - Fill.PivotY) * length;
            Thumb?.Object.Y = -PaintBounds.Bottom + length;
        }
        else
        {
            Fill?.Width = length;
            Fill?.Object.X = PaintBounds.Left + Fill.PivotX * length;
            Thumb?.Object.X = PaintBounds.Left + length;
        }
    }
}
