using Orrik.Foundation;

namespace Velmora;

/// <summary>What a caller tells the scene that it opens.</summary>
public class SceneParam
{
    /// <summary>Which variant of its layout the scene shows.</summary>
    public int MultiTemplateIndex { get; set; }
}

/// <summary>All that a scene needs to know before it opens; its loading block makes it.</summary>
public abstract class SceneInitData : ScreenInitData;

/// <summary>Turns what the caller passed into what the scene needs. Made for one opening.</summary>
public abstract class SceneLoadingBlock
{
    /// <summary>The scene that is about to open.</summary>
    public int currentSceneId { get; set; }

    /// <param name="param">What the scene was asked for with; never null, often empty.</param>
    public abstract SceneInitData MakeSceneInitData(object?[] param);
}

/// <summary>For a scene that is told nothing: the tables and the player are enough.</summary>
public abstract class SceneLoadingBlock<TInitData> : SceneLoadingBlock
    where TInitData : SceneInitData, new()
{
    public override SceneInitData MakeSceneInitData(object?[] param) => new TInitData();
}

/// <summary>What a scene remembers from one opening to the next, until the game starts afresh.</summary>
public abstract class SceneState : GameState;
