using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Finds things on a screen as players do: by their words.</summary>
static class WidgetFinder
{
    public static string[] GetTexts(this Component component) =>
        [.. component.Object.FindAllInChildren<Label>().Select(static label => label.Text)];

    public static VL2ButtonDirection FindButton(this Component parent, string text) => parent.Object.FindButton(text);

    public static VL2ButtonDirection FindButton(this SceneObject parent, string text) =>
        parent.FindAllInChildren<VL2ButtonDirection>().First(button => button.Text == text);
}
