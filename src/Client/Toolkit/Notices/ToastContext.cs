namespace Velmora;

/// <summary>The contents of a toast.</summary>
public record ToastContext
{
    public string Message { get; init; } = "";
}

/// <summary>The contents of a toast at the bottom of the screen, which also has a title.</summary>
public sealed record BottomToastContext : ToastContext
{
    public string Title { get; init; } = "";
}
