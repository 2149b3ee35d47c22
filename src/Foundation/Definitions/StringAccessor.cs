namespace Orrik.Foundation;

/// <summary>
/// Provides the texts that players read, by key. All texts are empty until the string tables are loaded.
/// </summary>
public static class StringAccessor
{
    static readonly EmptyStringMapper emptyStrings = new();

    public static bool IsOpened { get; set; }
    public static IUIStringMapper UI { get; set; } = emptyStrings;
    public static IPopupStringMapper Popup { get; set; } = emptyStrings;

    /// <summary>Removes all texts, as before the string tables were loaded.</summary>
    public static void Close()
    {
        IsOpened = false;
        UI = emptyStrings;
        Popup = emptyStrings;
    }

    sealed class EmptyStringMapper : IPopupStringMapper
    {
        public IPopupString GetPopupString(string id) => new EmptyPopupString(id);

        public IPopupString? GetDefaultPopupString() => null;
    }

    sealed record EmptyPopupString(string Id) : IPopupString
    {
        public string Title => "";
        public string Text => "";
        public string PositiveButtonText => "";
        public string NegativeButtonText => "";
    }
}

/// <summary>Provides the texts of the screens by key.</summary>
public interface IUIStringMapper
{
    /// <summary>Returns the text with this key, or an empty string if there is none.</summary>
    string GetText(string id);

    /// <summary>Returns the text with the arguments in place of "{0}", "{1}" and so on.</summary>
    string GetText(string id, params ReadOnlySpan<object?> arguments) =>
        arguments.IsEmpty ? GetText(id) : GetText(id).Fill(arguments);
}

/// <summary>Provides the texts of message boxes by key. GetText returns the message.</summary>
public interface IPopupStringMapper : IUIStringMapper
{
    /// <summary>Returns the texts of a message box. For an unknown key, all of them are empty.</summary>
    IPopupString GetPopupString(string id);

    /// <summary>
    /// Returns the entry with the button texts of all message boxes that define none, or null if there is none.
    /// </summary>
    IPopupString? GetDefaultPopupString();

    string GetTitle(string id) => GetPopupString(id).Title;
    string GetPositiveButtonText(string id) => GetPopupString(id).PositiveButtonText;
    string GetNegativeButtonText(string id) => GetPopupString(id).NegativeButtonText;
    string IUIStringMapper.GetText(string id) => GetPopupString(id).Text;
}

/// <summary>The texts of one message box.</summary>
public interface IPopupString
{
    string Id { get; }
    string Title { get; }
    string Text { get; }
    string PositiveButtonText { get; }
    string NegativeButtonText { get; }
}
