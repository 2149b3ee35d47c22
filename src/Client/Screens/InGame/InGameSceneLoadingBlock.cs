namespace Velmora;

/// <summary>Finds deck, tables and managers for the mode of the play.</summary>
public sealed class InGameSceneLoadingBlock : VL2SceneLoadingBlock
{
    public override SceneInitData MakeSceneInitData(object?[] param) => throw new NotSupportedException();
}
