using Orrik.Foundation;

namespace Velmora.Data;

/// <summary>The texts on screens.</summary>
sealed class UITexts(IReadOnlyDictionary<string, UIString> rows) : IUIStringMapper
{
    public string GetText(string id) => rows.TryGetValue(id, out var row) ? row.Text : "";
}

/// <summary>The texts of message boxes. Buttons without words of their own have those of the default row.</summary>
sealed class PopupTexts : IPopupStringMapper
{
    const string Default = "DEFAULT_BUTTON_TEXT";

    readonly IReadOnlyDictionary<string, PopupString> rows;

    public PopupTexts(IReadOnlyDictionary<string, PopupString> rows)
    {
        this.rows = rows;
        if (GetDefaultPopupString() is not { } shared) return;
        foreach (var row in rows.Values)
        {
            if (row.PositiveButtonText == "") row.PositiveButtonText = shared.PositiveButtonText;
            if (row.NegativeButtonText == "") row.NegativeButtonText = shared.NegativeButtonText;
        }
    }

    public IPopupString GetPopupString(string id) => rows.GetValueOrDefault(id) ?? new();
    public IPopupString? GetDefaultPopupString() => rows.GetValueOrDefault(Default);
}
