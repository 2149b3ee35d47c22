using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A field to type in, with its frame: it shows where the player writes, what is wrong, and how much room is left.
/// </summary>
public sealed class InputField : Widget
{
    const float EndGap = 16;

    readonly Shape back = new() { Radius = Theme.Controls.InputRadius };
    readonly Label count = new()
    {
        Size = Theme.Text.Chip,
        Color = Theme.SoftInk,
        Pivot = Pivot.Right,
    };
    readonly Icon padlock = new("lock", Theme.Controls.InputIcon, Theme.Controls.InputOffInk);

    public InputField(float width, string hint, int limit = 0)
    {
        Input = new()
        {
            DefaultText = hint,
            Limit = limit,
            Padding = Theme.Controls.InputPadding,
            Label = { Size = Theme.Text.Input, Color = Theme.Ink },
            DefaultTextColor = Theme.Controls.InputHint,
            CaretColor = Theme.Controls.InputCaret,
        };
        Input.FocusChanged += Show;
        Input.Changed += Show;
        Resized += Fit;
        this.With(back, Input, count, padlock);
        SetSize(width, Theme.Controls.InputHeight);
        Show();
    }

    public TextInput Input { get; }

    public string Text
    {
        get => Input.Text;
        set => Input.Text = value;
    }

    /// <summary>What is written there won't do.</summary>
    public bool IsBad
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>For one that stands out from others of its kind.</summary>
    public SKColor? RingColor
    {
        get;
        init
        {
            field = value;
            Show();
        }
    }

    /// <summary>Nothing can be written there now.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>For the one field that a popup is about.</summary>
    public InputField Large()
    {
        (back.Radius, Input.Label.Size, Input.Padding) = (
            Theme.Controls.LargeInputRadius,
            Theme.Controls.LargeInputText,
            Theme.Controls.LargeInputPadding
        );
        Height = Theme.Controls.LargeInputHeight;
        return this;
    }

    void Fit()
    {
        back.SetSize(Width, Height);
        Input.SetSize(Width, Height);
        count.At(Width / 2 - Input.Padding, 0);
        padlock.At(Width / 2 - Input.Padding - padlock.Width / 2, 0);
    }

    void Show()
    {
        back.Wear(
            IsLocked ? Theme.Controls.InputOff
            : IsBad ? Theme.Controls.InputBad
            : Input.IsFocused ? Theme.Controls.InputFocused
            : Theme.Controls.Input
        );
        if (RingColor is { } color)
            back.Stroke = new(Theme.Controls.InputFocused.Ring.Width, color);
        Input.Label.Color = IsLocked ? Theme.Controls.InputOffInk : Theme.Ink;
        Input.Touchable = !IsLocked;
        padlock.Object.Active = IsLocked;
        count.Object.Active = Input is { IsFocused: true, Limit: > 0 };
        count.Text = $"{Input.Text.Length} / {Input.Limit}";
        Input.EndRoom =
            IsLocked ? padlock.Width + EndGap
            : count.Object.Active ? count.Width + EndGap
            : 0;
    }
}
