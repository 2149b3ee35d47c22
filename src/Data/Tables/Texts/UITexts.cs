using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>Finds the texts on screens.</summary>
sealed class UITexts(GameTable<string, UIString> table) : IUIStringMapper
{
    public string GetText(string id) => table.Find(id)?.Text ?? "";
}

/// <summary>Finds the texts of message boxes. Buttons without a text get that of the default row.</summary>
sealed class PopupTexts : IPopupStringMapper
{
    static readonly PopupString none = new();

    readonly GameTable<string, PopupString> table;
    readonly PopupString? defaultRow;

    public PopupTexts(GameTable<string, PopupString> table)
    {
        this.table = table;
        defaultRow = table.Rows.LastOrDefault(static row => row.Id.Trim() == "DEFAULT_BUTTON_TEXT");
        if (defaultRow == null)
            return;
        foreach (var row in table.ByKey.Values)
        {
            if (row.PositiveButtonText == "")
                row.PositiveButtonText = defaultRow.PositiveButtonText;
            if (row.NegativeButtonText == "")
                row.NegativeButtonText = defaultRow.NegativeButtonText;
        }
    }

    public IPopupString GetPopupString(string id) => table.Find(id) ?? none;

    public IPopupString? GetDefaultPopupString() => defaultRow;

    // Unlike UI strings, these are also formatted if there are no arguments.
    string IUIStringMapper.GetText(string id, params ReadOnlySpan<object?> arguments) =>
        GetPopupString(id).Text.Fill(arguments);
}
