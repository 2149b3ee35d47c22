/*
 * Takes the place of a text field: Submit and TextChanged write their argument to the log, while
 * the click and keyboard methods have empty bodies. The properties and handler lists only hold
 * what is assigned to them, and the component disables itself on start.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Has the same members as a text field, but only logs the calls.</summary>
public sealed class InputTraceStub : Component
{
    public int m_iMaxWordsLen { get; set; }
    public string m_szHind { get; set; } = "";
    public Label? m_Label { get; set; }
    public string value { get; set; } = "";
    public HandlerList onSubmit { get; } = new();
    public HandlerList onChange { get; } = new();

    public void Submit(string szText) => Debug.Log($"Submit() - szText: {szText}");

    public void TextChanged(string szText) => Debug.Log($"TextChanged() - szText: {szText}");

    public void OpenKeyborder() { }

    public void OnClick() { }

    public void HideSoftKeyboard(string text) { }

    protected override void Started() => IsEnabled = false;
}
