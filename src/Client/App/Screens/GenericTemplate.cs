using System.Reflection;
using Orrik.Host;

namespace Velmora;

/// <summary>Makes objects of a component class, which is its own template. They have no parent yet.</summary>
public static class GenericTemplate
{
    /// <param name="index">The variant that its <c>Build</c> finds in the object's template.</param>
    public static T Instantiate<T>(int index = 0)
        where T : Component => Template.Create<T>(variant: index);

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

    /// <summary>The path that a class itself names, not one that it inherits; null without one.</summary>
    public static string? GetTemplatePathAttribute(Type type) =>
        type.GetCustomAttribute<RandomTemplatePathAttribute>(inherit: false)?.Path ?? GetTemplatePathInMulti(type, 0);

    /// <summary>The same for a variant of its layout.</summary>
    public static string? GetTemplatePathInMulti(Type type, int index) =>
        type.GetCustomAttributes<TemplatePathAttribute>(inherit: false)
            .FirstOrDefault(attribute => attribute.Variant == index)
            ?.Path;
}

/// <summary>
/// Names several paths; each reading gives one of them. The last is only a way out for when it is alone.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class RandomTemplatePathAttribute(params string[] paths) : Attribute
{
    public string Path => paths.Length == 0 ? "" : paths[GameRandom.NextInt(Math.Max(1, paths.Length - 1))];
}
