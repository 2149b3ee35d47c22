using System.Reflection;

namespace Orrik.Host;

/// <summary>A path under which data or code asks for a component class as a template.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class TemplatePathAttribute(string path, int variant = 0) : Attribute
{
    public string Path => path;
    public int Variant => variant;
}

/// <summary>
/// What an object can be made of again and again: a component class and the number of its variant. Each object is built
/// afresh.
/// </summary>
public sealed record Template(Type Type, int Variant = 0)
{
    static readonly Dictionary<string, Template> byPath = [];
    static readonly HashSet<Assembly> registeredAssemblies = [];

    /// <summary>
    /// The template registered for a path by <see cref="TemplatePathAttribute"/> or <see cref="Register"/>; null when
    /// there is none.
    /// </summary>
    public static Template? Find(string path) => byPath.GetValueOrDefault(path);

    public static void Register(string path, Template template) => byPath[path] = template;

    /// <summary>Takes in all classes of an assembly that name a path.</summary>
    public static void RegisterAll(Assembly assembly)
    {
        if (!registeredAssemblies.Add(assembly))
            return;
        foreach (var type in assembly.GetTypes())
        foreach (var attribute in type.GetCustomAttributes<TemplatePathAttribute>())
            Register(attribute.Path, new(type, attribute.Variant));
    }

    public static T Create<T>(SceneObject? parent = null, int variant = 0, bool active = true)
        where T : Component => (T)new Template(typeof(T), variant).Create(parent, active);

    /// <summary>
    /// A new object with this component, built and created inside the call; it is on unless it is asked for inactive.
    /// </summary>
    public Component Create(SceneObject? parent = null, bool active = true)
    {
        var sceneObject = new SceneObject(Type.Name) { Template = this, Active = active };
        var component = sceneObject.Add(Type);
        sceneObject.SetParent(parent);
        return component;
    }
}
