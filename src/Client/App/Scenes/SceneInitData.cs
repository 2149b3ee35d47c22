using Orrik.Foundation;

namespace Velmora;

/// <summary>Base class of the data that a scene needs to open. Its loading block creates them.</summary>
public abstract class SceneInitData : ScreenInitData;

/// <summary>Creates the init data of a scene from the caller's parameters. Each opening uses a new instance.</summary>
public abstract class SceneLoadingBlock
{
    /// <summary>The ID of the scene that is about to open.</summary>
    public int currentSceneId { get; set; }

    /// <param name="param">The parameters of the scene request. The array is often empty.</param>
    public abstract SceneInitData MakeSceneInitData(object?[] param);
}

/// <summary>A loading block for scenes without parameters, which only need the tables and the player's data.</summary>
public abstract class SceneLoadingBlock<TInitData> : SceneLoadingBlock
    where TInitData : SceneInitData, new()
{
    public override SceneInitData MakeSceneInitData(object?[] param) => new TInitData();
}

/// <summary>Base class of data that a scene keeps from one opening to the next, until the game restarts.</summary>
public abstract class SceneState : GameState;
