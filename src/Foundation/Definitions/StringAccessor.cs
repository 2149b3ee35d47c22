namespace Orrik.Foundation;

/// <summary>The texts that players read, by key. Until the string tables are loaded, every text is empty.</summary>
public static class StringAccessor
{
    static readonly EmptyStringMapper emptyStrings = new();

    public static bool IsOpened { get; set; }
    public static IUIStringMapper UI { get; set; } = emptyStrings;
    public static IPopupStringMapper Popup { get; set; } = emptyStrings;

    /// <summary>Forgets all texts, as before the tables were loaded.</summary>
    public static void Close() => (IsOpened, UI, Popup) = (false, emptyStrings, emptyStrings);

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

/// <summary>The texts of the screens, by name.</summary>
public interface IUIStringMapper
{
    /// <summary>Empty for an unknown key.</summary>
    string GetText(string id);

    /// <summary>The text with "{0}", "{1}" ... replaced. Without arguments it stays as it stands.</summary>
    string GetText(string id, params ReadOnlySpan<object?> arguments) =>
        arguments.IsEmpty ? GetText(id) : GetText(id).Fill(arguments);
}

/// <summary>The texts of message boxes; as UI strings they answer the message itself.</summary>
public interface IPopupStringMapper : IUIStringMapper
{
    /// <summary>All texts are empty for an unknown key.</summary>
    IPopupString GetPopupString(string id);

    /// <summary>The one whose buttons all others use that name none.</summary>
    IPopupString? GetDefaultPopupString();

    string GetTitle(string id) => GetPopupString(id).Title;
    string GetPositiveButtonText(string id) => GetPopupString(id).PositiveButtonText;
    string GetNegativeButtonText(string id) => GetPopupString(id).NegativeButtonText;
    string IUIStringMapper.GetText(string id) => GetPopupString(id).Text;
}

/// <summary>The words of one popup.</summary>
public interface IPopupString
{
    string Id { get; }
    string Title { get; }
    string Text { get; }
    string PositiveButtonText { get; }
    string NegativeButtonText { get; }
}
