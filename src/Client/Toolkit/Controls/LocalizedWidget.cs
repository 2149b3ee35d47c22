using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Shows texts from the string tables. They are updated when the component starts and whenever it is enabled again, but
/// not immediately when the language changes.
/// </summary>
public abstract class LocalizedWidget : Component
{
    /// <summary>Updates the texts to the current language.</summary>
    public abstract void DoLocalize();

    protected override void Started() => DoLocalize();

    protected override void Enabled()
    {
        if (HasStarted)
            DoLocalize();
    }

    /// <summary>
    /// Sets the text of a label. If it is the label of a text field, sets the placeholder of the field instead.
    /// </summary>
    protected static void SetText(Label? label, string text)
    {
        if (label == null)
            return;
        if (label.Object.FindInParents<TextInput>() is { } input && input.Label == label)
            input.Placeholder = text;
        else
            label.Text = text;
    }
}

/// <summary>
/// Shows the text of a key on the label or button on its object. For an image, the text is the name of a sprite.
/// </summary>
public class VL2LabelLocalize : LocalizedWidget
{
    public string key { get; set; } = "";

    public override void DoLocalize()
    {
        if (key == "" || !StringAccessor.IsOpened)
            return;
        string value = StringAccessor.UI.GetText(key.Trim());
        switch (Object.Get<Widget>())
        {
            case Label label:
                SetText(label, value);
                break;
            case VL2ButtonDirection button:
                button.Text = value;
                break;
            case Image image:
                image.SpriteName = value;
                image.SetNativeSize();
                break;
        }
    }
}
