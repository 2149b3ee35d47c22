using Orrik.Host;

namespace Velmora;

/// <summary>Makes objects of a component class, which is its own template. They have no parent yet.</summary>
public static class GenericTemplate
{
    public static T Instantiate<T>(int index = 0) where T : Component => throw new NotImplementedException();
    public static T InstantiateTemplate<T>(Template template) where T : Component => throw new NotImplementedException();
    public static T[] InstantiateMultiple<T>(int count) where T : Component => throw new NotImplementedException();
    public static T[] InstantiateMultipleTemplate<T>(Template template, int count) where T : Component => throw new NotImplementedException();
}
