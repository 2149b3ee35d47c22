using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// Text field with a frame. It shows whether it has the focus, whether its text is valid, and how many characters are
/// left.
/// </summary>
public sealed class InputField : Widget
{
    const float EndGap = 16;

    readonly Shape frame = new() { Radius = Theme.Controls.InputRadius };
    readonly Label characterCount = new()
    {
        Size = Theme.FontSizes.Chip,
        Color = Theme.SecondaryTextColor,
        Pivot = Pivot.Right,
    };
    readonly Icon padlock = new("lock", Theme.Controls.InputIconSize, Theme.Controls.InputDisabledTextColor);

    /// <param name="hint">Text that is shown while the field is empty.</param>
    /// <param name="limit">Maximum number of characters, or 0 for no limit.</param>
    public InputField(float width, string hint, int limit = 0)
    {
        Input = new()
        {
            Placeholder = hint,
            MaxLength = limit,
            Padding = Theme.Controls.InputPadding,
            Label = { Size = Theme.FontSizes.Input, Color = Theme.TextColor },
            PlaceholderColor = Theme.Controls.InputHintColor,
            CaretColor = Theme.Controls.InputCaretColor,
        };
        Input.FocusChanged += UpdateState;
        Input.Changed += UpdateState;
        Resized += UpdateLayout;
        this.With(frame, Input, characterCount, padlock);
        SetSize(width, Theme.Controls.InputHeight);
        UpdateState();
    }

    public TextInput Input { get; }

    public string Text
    {
        get => Input.Text;
        set => Input.Text = value;
    }

    /// <summary>Whether to mark the text as invalid.</summary>
    public bool IsInvalid
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>Color of the border, regardless of the field's state. By default, it depends on the state.</summary>
    public SKColor? BorderColor
    {
        get;
        init
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>Whether the text can't be edited at the moment.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>Switches to a larger size, for popups with a single field. Returns the field.</summary>
    public InputField Large()
    {
        frame.Radius = Theme.Controls.LargeInputRadius;
        Input.Label.Size = Theme.Controls.LargeInputFontSize;
        Input.Padding = Theme.Controls.LargeInputPadding;
        Input.PlaceholderColor = Theme.Controls.LargeInputHintColor;
        Height = Theme.Controls.LargeInputHeight;
        return this;
    }

    void UpdateLayout()
    {
        frame.SetSize(Width, Height);
        Input.SetSize(Width, Height);
        characterCount.At(Width / 2 - Input.Padding, 0);
        padlock.At(Width / 2 - Input.Padding - padlock.Width / 2, 0);
    }

    void UpdateState()
    {
        frame.ApplyStyle(GetFrameStyle());
        if (BorderColor is { } color)
            frame.Stroke = new(Theme.Controls.InputFocused.Border.Width, color);
        Input.Label.Color = IsLocked ? Theme.Controls.InputDisabledTextColor : Theme.TextColor;
        Input.IsTouchable = !IsLocked;
        padlock.Object.Active = IsLocked;
        characterCount.Object.Active = Input is { IsFocused: true, MaxLength: > 0 };
        characterCount.Text = $"{Input.Text.Length} / {Input.MaxLength}";
        Input.EndMargin = GetEndMargin();
    }

    SurfaceStyle GetFrameStyle()
    {
        if (IsLocked)
            return Theme.Controls.InputDisabled;
        if (IsInvalid)
            return Theme.Controls.InputInvalid;
        return Input.IsFocused ? Theme.Controls.InputFocused : Theme.Controls.Input;
    }

    /// <summary>Returns the space behind the text that the padlock or the number of characters needs.</summary>
    float GetEndMargin()
    {
        if (IsLocked)
            return padlock.Width + EndGap;
        return characterCount.Object.Active ? characterCount.Width + EndGap : 0;
    }
}
