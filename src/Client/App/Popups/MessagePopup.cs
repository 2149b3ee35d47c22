using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A message that reports with which button the player has answered.</summary>
public abstract class MessagePopup<TResult> : Popup
    where TResult : struct, Enum
{
    Action? openAction;

    protected Action<TResult>? onResultCallback { get; set; }
    protected TResult selectedResult { get; set; }

    /// <summary>Sets the action to call when the popup opens.</summary>
    public void SetOpenListener(Action? action) => openAction = action;

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        openAction?.Invoke();
    }

    protected override void OnClose() => onResultCallback?.Invoke(selectedResult);

    /// <summary>
    /// Stores the player's answer and closes the popup. Does nothing if the popup is already closing.
    /// </summary>
    protected void SetResult(TResult result)
    {
        if (IsClosing)
            return;
        selectedResult = result;
        Close();
    }

    /// <summary>
    /// Shows a text in a label. The label grows with its text up to the maximum height; longer texts are shrunk to fit.
    /// </summary>
    protected static void SetText(Label? label, string text, float maxHeight)
    {
        if (label == null)
            return;
        label.Text = text;
        label.SetActive(text != "");
        label.Width = ContentWidth;
        label.Overflow = Overflow.GrowVertically;
        if (label.TextSize.Height > maxHeight)
        {
            label.Height = maxHeight;
            label.Overflow = Overflow.Shrink;
        }
    }
}
