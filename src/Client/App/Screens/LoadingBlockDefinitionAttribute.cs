namespace Velmora;

/// <summary>Names the loading block that creates the init data of a scene or popup class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LoadingBlockDefinitionAttribute(Type loadingBlockType) : Attribute
{
    public Type LoadingBlockType => loadingBlockType;
}
