namespace Velmora;

/// <summary>What a toast says.</summary>
public record ToastContext
{
    public string Message { get; init; } = "";
}

/// <summary>What a toast at the bottom says.</summary>
public sealed record BottomToastContext : ToastContext
{
    public string Title { get; init; } = "";
}
