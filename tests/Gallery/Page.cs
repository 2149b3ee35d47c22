using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// One page of the gallery: puts things together in its <c>Build</c>, on the night sky, with the field's middle as
/// origin. Every class of this kind is found by itself, drawn by the tests in three shapes of window, and listed in the
/// real one.
/// </summary>
public abstract class Page : Component
{
    public static IReadOnlyList<Type> All { get; } =
    [
        .. typeof(Page)
            .Assembly.GetTypes()
            .Where(static type => type.IsSubclassOf(typeof(Page)) && !type.IsAbstract)
            .OrderBy(static type => type.Name),
    ];

    public static string GetName(Type page) => page.Name.EndsWith("Page") ? page.Name[..^4] : page.Name;

    /// <summary>How long it moves before it is drawn for the tests.</summary>
    protected internal virtual double SecondsBeforeScreenshot => 0.5;

    /// <summary>Looks for faults in what was drawn, with xunit's assertions.</summary>
    protected internal virtual void Check(Pixels pixels) { }
}
