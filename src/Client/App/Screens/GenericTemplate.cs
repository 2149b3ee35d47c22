using Orrik.Host;

namespace Velmora;

/// <summary>Makes objects of a component class, which is its own template. They have no parent yet.</summary>
public static class GenericTemplate
{
    /// <param name="index">The variant that its <c>Build</c> finds in the object's template.</param>
    public static T Instantiate<T>(int index = 0) where T : Component => Template.Create<T>(variant: index);
    public static T InstantiateTemplate<T>(Template template) where T : Component => (T)template.Create();

    public static T[] InstantiateMultiple<T>(int count) where T : Component => InstantiateMultipleTemplate<T>(new(typeof(T)), count);

    public static T[] InstantiateMultipleTemplate<T>(Template template, int count) where T : Component
    {
        var made = new T[count];
        for (int i = 0; i < count; i++) made[i] = InstantiateTemplate<T>(template);
        return made;
    }
}
