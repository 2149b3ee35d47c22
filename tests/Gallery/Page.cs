using Orrik.Host;

namespace Velmora.Gallery;

/// <summary>
/// Base class of the pages of the gallery. A page creates its widgets in <c>Build</c>; the origin is in the middle of
/// the virtual screen. All subclasses are found by reflection: the gallery lists them, and the tests draw each of them
/// in three shapes of window.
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

    /// <summary>Returns the name of a page: that of its class without "Page" at the end.</summary>
    public static string GetName(Type page) =>
        page.Name.EndsWith("Page", StringComparison.Ordinal) ? page.Name[..^4] : page.Name;

    /// <summary>How long the page runs before the tests draw it.</summary>
    protected internal virtual double SecondsBeforeScreenshot => 0.5;

    /// <summary>Checks the image of the page with xunit's assertions.</summary>
    protected internal virtual void Check(Pixels pixels) { }
}
