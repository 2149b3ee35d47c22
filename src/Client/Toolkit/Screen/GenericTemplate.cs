using System.Reflection;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Creates objects from component classes, which serve as their own templates. The objects have no parent yet.
/// The game itself only uses <see cref="Instantiate"/>.
/// </summary>
public static class GenericTemplate
{
    /// <param name="variant">The variant of the layout. <c>Build</c> finds it in the template of the object.</param>
    public static T Instantiate<T>(int variant = 0)
        where T : Component => Template.Create<T>(variant: variant);

    public static T InstantiateTemplate<T>(Template template)
        where T : Component => (T)template.Create();

    public static T[] InstantiateMultiple<T>(int count)
        where T : Component => InstantiateMultipleTemplate<T>(new(typeof(T)), count);

    public static T[] InstantiateMultipleTemplate<T>(Template template, int count)
        where T : Component
    {
        var instances = new T[count];
        for (int i = 0; i < count; i++)
            instances[i] = InstantiateTemplate<T>(template);
        return instances;
    }

    /// <summary>
    /// Returns the template path that the class itself names, or null. Attributes of base classes don't count.
    /// </summary>
    public static string? GetTemplatePathAttribute(Type type) =>
        type.GetCustomAttribute<RandomTemplatePathAttribute>(inherit: false)?.Path
        ?? GetTemplatePathInMulti(type, variant: 0);

    /// <summary>Returns the template path that the class itself names for a variant of its layout, or null.</summary>
    public static string? GetTemplatePathInMulti(Type type, int variant) =>
        type.GetCustomAttributes<TemplatePathAttribute>(inherit: false)
            .FirstOrDefault(attribute => attribute.Variant == variant)
            ?.Path;
}

/// <summary>
/// Names several template paths. <see cref="Path"/> returns a random one of them each time, but never the one at the
/// end of the list, unless it is the only one.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class RandomTemplatePathAttribute(params string[] paths) : Attribute
{
    public string Path => paths.Length == 0 ? "" : paths[GameRandom.NextInt(Math.Max(1, paths.Length - 1))];
}
