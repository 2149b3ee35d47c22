using Orrik.Host;
using SkiaSharp;

namespace Velmora;

/// <summary>
/// A field to type in, with its frame: it shows where the player writes, what is wrong, and how much room is left.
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

    /// <summary>What is written there won't do.</summary>
    public bool IsInvalid
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>For one that stands out from others of its kind.</summary>
    public SKColor? BorderColor
    {
        get;
        init
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>Nothing can be written there now.</summary>
    public bool IsLocked
    {
        get;
        set
        {
            field = value;
            UpdateState();
        }
    }

    /// <summary>For the one field that a popup is about.</summary>
    public InputField Large()
    {
        (frame.Radius, Input.Label.Size, Input.Padding) = (
            Theme.Controls.LargeInputRadius,
            Theme.Controls.LargeInputFontSize,
            Theme.Controls.LargeInputPadding
        );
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
        frame.ApplyStyle(
            IsLocked ? Theme.Controls.InputDisabled
            : IsInvalid ? Theme.Controls.InputInvalid
            : Input.IsFocused ? Theme.Controls.InputFocused
            : Theme.Controls.Input
        );
        if (BorderColor is { } color)
            frame.Stroke = new(Theme.Controls.InputFocused.Border.Width, color);
        Input.Label.Color = IsLocked ? Theme.Controls.InputDisabledTextColor : Theme.TextColor;
        Input.IsTouchable = !IsLocked;
        padlock.Object.Active = IsLocked;
        characterCount.Object.Active = Input is { IsFocused: true, MaxLength: > 0 };
        characterCount.Text = $"{Input.Text.Length} / {Input.MaxLength}";
        Input.EndMargin =
            IsLocked ? padlock.Width + EndGap
            : characterCount.Object.Active ? characterCount.Width + EndGap
            : 0;
    }
}
