namespace Velmora;

/// <summary>
/// Names the ID by which a scene class is opened. Start-up finds the scene classes by this attribute.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class SceneAttribute(int id) : Attribute
{
    public int Id => id;
}
