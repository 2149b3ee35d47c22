using System.Reflection;

namespace Orrik.Host;

/// <summary>Registers a component class as a template under a path, by which data and code can create it.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class TemplatePathAttribute(string path, int variant = 0) : Attribute
{
    public string Path => path;
    public int Variant => variant;
}

/// <summary>
/// Creates objects with a certain component. A component class may support several variants, which are told apart by a
/// number.
/// </summary>
public sealed record Template(Type Type, int Variant = 0)
{
    static readonly Dictionary<string, Template> byPath = [];
    static readonly HashSet<Assembly> registeredAssemblies = [];

    /// <summary>
    /// Returns the template that was registered for a path by <see cref="TemplatePathAttribute"/> or
    /// <see cref="Register"/>, or null.
    /// </summary>
    public static Template? Find(string path) => byPath.GetValueOrDefault(path);

    public static void Register(string path, Template template) => byPath[path] = template;

    /// <summary>
    /// Registers all classes of an assembly that have a <see cref="TemplatePathAttribute"/>. Each assembly is only
    /// searched once.
    /// </summary>
    public static void RegisterAll(Assembly assembly)
    {
        if (!registeredAssemblies.Add(assembly))
            return;
        foreach (var type in assembly.GetTypes())
        foreach (var attribute in type.GetCustomAttributes<TemplatePathAttribute>())
            Register(attribute.Path, new(type, attribute.Variant));
    }

    /// <summary>
    /// Creates an object with a component of this class and adds it to the scene, below a parent if one is given.
    /// </summary>
    public static T Create<T>(SceneObject? parent = null, int variant = 0, bool active = true)
        where T : Component => (T)new Template(typeof(T), variant).Create(parent, active);

    /// <summary>
    /// Creates an object with this component and adds it to the scene, below a parent if one is given. When this
    /// method returns, <c>Build</c> and <c>Created</c> of the component have been called.
    /// </summary>
    public Component Create(SceneObject? parent = null, bool active = true)
    {
        var sceneObject = new SceneObject(Type.Name) { Template = this, Active = active };
        var component = sceneObject.Add(Type);
        sceneObject.SetParent(parent);
        return component;
    }
}
