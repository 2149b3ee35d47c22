namespace Velmora;

/// <summary>Names the class that makes the init data of a scene or popup.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LoadingBlockDefinitionAttribute(Type loadingBlockType) : Attribute
{
    public Type LoadingBlockType => loadingBlockType;
}
