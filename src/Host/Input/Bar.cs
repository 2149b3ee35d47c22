namespace Orrik.Host;

/// <summary>A share of a whole as a length. The layout gives the widgets that it stretches and moves.</summary>
public class Bar : Widget
{
    float value;

    public Bar() => Resized += Show;

    public HandlerList Changed { get; } = new();

    /// <summary>Drawn between 0 and 1; it keeps what lies beyond.</summary>
    public float Value
    {
        get => value;
        set => Set(value);
    }

    /// <summary>From the bottom to the top, in place of left to right.</summary>
    public bool Upright
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>Reaches over the whole bar, behind the rest.</summary>
    public Widget? Track
    {
        get;
        set
        {
            Replace(ref field, value);
            value?.Object.Index = 0;
        }
    }

    /// <summary>Reaches from the start of the bar to the value.</summary>
    public Widget? Fill
    {
        get;
        set => Replace(ref field, value);
    }

    /// <summary>Stands at the value.</summary>
    public Widget? Thumb
    {
        get;
        set => Replace(ref field, value);
    }

    public void Set(float newValue, bool tell = true)
    {
        if (value.Equals(newValue))
            return;
        value = newValue;
        Show();
        if (tell)
            Changed.Run(this);
    }

    /// <summary>Takes another part; the old one goes.</summary>
    void Replace(ref Widget? place, Widget? part)
    {
        if (place != part)
            place?.Object.Destroy();
        place = part;
        if (part?.Object.IsBelow(Object) == false)
            part.Object.Parent = Object;
        Show();
    }

    /// <summary>Puts its parts where the value says.</summary>
    private protected virtual void Show()
    {
        float length = (Upright ? Height : Width) * (value > 0 ? Math.Min(value, 1) : 0);
        if (Upright)
            Track?.Height = Height;
        else
            Track?.Width = Width;
        if (Upright)
        {
            Fill?.Height = length;
            Fill?.Object.Y = -Box.Bottom + (1 - Fill.PivotY) * length;
            Thumb?.Object.Y = -Box.Bottom + length;
        }
        else
        {
            Fill?.Width = length;
            Fill?.Object.X = Box.Left + Fill.PivotX * length;
            Thumb?.Object.X = Box.Left + length;
        }
    }
}
