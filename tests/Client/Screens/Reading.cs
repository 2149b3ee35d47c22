using Orrik.Host;

namespace Velmora.Tests;

/// <summary>Finds things on a screen as players do: by their words.</summary>
static class Reading
{
    public static string[] Words(this Component on) =>
        [.. on.Object.AllBelow<Label>().Select(static label => label.Text)];

    public static VL2ButtonDirection Button(this Component on, string words) => on.Object.Button(words);

    public static VL2ButtonDirection Button(this SceneObject on, string words) =>
        on.AllBelow<VL2ButtonDirection>().First(button => button.Text == words);
}
