using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A <see cref="VL2LabelLocalize"/> whose key is also available as <see cref="id"/>.</summary>
public sealed class UIStringLoaderLabel : VL2LabelLocalize
{
    public string id
    {
        get => key;
        set => key = value;
    }
}

/// <summary>Shows the texts of a popup. Its title, its message and its buttons have a common key.</summary>
public class VL2PopupLocalize : LocalizedWidget
{
    public string PopupStringKey { get; set; } = "";
    public Label? titleLabel { get; set; }
    public Label? textLabel { get; set; }
    public Label[] positiveButtonLabels { get; set; } = [];
    public Label[] negativeButtonLabels { get; set; } = [];

    public void SetPopupStringKey(string key)
    {
        PopupStringKey = key;
        if (HasStarted)
            DoLocalize();
    }

    public override void DoLocalize()
    {
        if (PopupStringKey == "" || !StringAccessor.IsOpened)
            return;
        var texts = StringAccessor.Popup.GetPopupString(PopupStringKey);
        SetText(titleLabel, texts.Title.UnescapeNewLines());
        SetText(textLabel, texts.Text.UnescapeNewLines());
        foreach (var label in positiveButtonLabels)
            SetText(label, texts.PositiveButtonText);
        foreach (var label in negativeButtonLabels)
            SetText(label, texts.NegativeButtonText);
    }
}
