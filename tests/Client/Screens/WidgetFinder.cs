using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Finds widgets by the texts that players see.</summary>
static class WidgetFinder
{
    /// <summary>Returns the texts of all labels below a component.</summary>
    public static string[] GetTexts(this Component component) =>
        [.. component.Object.FindAllInChildren<Label>().Select(static label => label.Text)];

    /// <summary>Returns the first button with a text below a component.</summary>
    public static VL2ButtonDirection FindButton(this Component parent, string text) => parent.Object.FindButton(text);

    /// <summary>Returns the first button with a text below an object.</summary>
    public static VL2ButtonDirection FindButton(this SceneObject parent, string text) =>
        parent.FindAllInChildren<VL2ButtonDirection>().First(button => button.Text == text);
}
