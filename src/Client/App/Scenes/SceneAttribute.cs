namespace Velmora;

/// <summary>The number by which a scene class is opened. Start-up finds the scenes by it.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SceneAttribute(int id) : Attribute
{
    public int Id => id;
}
