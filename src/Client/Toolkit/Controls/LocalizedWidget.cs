using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Takes its words from the string tables: at its start, and whenever it is shown again. It doesn't follow a change of
/// the language by itself.
/// </summary>
public abstract class LocalizedWidget : Component
{
    /// <summary>Takes the words now.</summary>
    public abstract void DoLocalize();

    protected override void Started() => DoLocalize();

    protected override void Enabled()
    {
        if (HasStarted)
            DoLocalize();
    }

    /// <summary>
    /// Writes a label. One that belongs to a field to type in gives it the text that stands there while it is empty.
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
/// Gives the label or picture on its object the words of one key; for a picture they name its sprite.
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
