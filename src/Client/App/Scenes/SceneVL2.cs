using System.Reflection;
using Orrik.Foundation;

namespace Velmora;

/// <summary>
/// A scene with init data and an entry in the history. While a story is running, the scene asks the player before it
/// opens one that isn't part of the story.
/// </summary>
public abstract class SceneVL2(int? sceneId = null) : SceneHost(sceneId)
{
    /// <summary>
    /// The data that the loading block has created for this opening. If the player has returned to the scene, the data
    /// of the earlier opening.
    /// </summary>
    public SceneInitData? InitData { get; set; }

    public PopupTrack? ScenePopupTrack => SceneConfig?.ScenePopupTrack;

    public override bool OnBack()
    {
        // The scenes before the lobby don't support going back.
        if (SceneManager.CurrentSceneId >= GameDefine.ENUM_SCENE_MAIN && !LoadingIndicator.IsOpen)
            base.OnBack();
        return true;
    }

    /// <summary>
    /// Logs the current scene for the usage statistics. Called when a popup that was logged has closed.
    /// </summary>
    public static void LogCurrentScreen() =>
        (SceneManager.GetCurrentScene() as SceneVL2)?.GALogScreen(SceneManager.SceneParam);

    /// <summary>Returns the name of the scene for the usage statistics.</summary>
    protected virtual string GetSceneName(object?[] param) => GetType().Name;

    protected override bool OnPreload(bool isChange, int frameCount, object?[] param)
    {
        InitData = param is [SceneStackContext entry, ..] ? entry.InitData : null;
        if (InitData == null && LoadingBlockType is { } type)
        {
            var block = (SceneLoadingBlock)Activator.CreateInstance(type)!;
            block.currentSceneId = SceneId;
            InitData = block.MakeSceneInitData(param);
        }
        var context = new SceneStackContext(SceneId, InitData, GetVariant(param));
        if (isChange)
            SceneStack.Instance.Push(context);
        else
            SceneStack.Instance.ReplaceCurrent(context);
        return true;
    }

    protected override void OnOpen(object?[] param)
    {
        base.OnOpen(param);
        GALogScreen(param);
    }

    void GALogScreen(object?[] param) => FA.LogScreen(GetSceneName(param));

    /// <summary>Asks the player to end the running story if it doesn't allow the requested scene.</summary>
    protected override void CheckSceneWhiteListState(int sceneId, Action nextAction)
    {
        if (ScenarioPlayer.Inst is not { SceneIdWhiteListActive: true } story || story.ExistSceneIdInWhiteList(sceneId))
        {
            nextAction();
            return;
        }
        ScenePopupTrack?.Show(
            story.CreateLeaveConfirmation(() =>
            {
                story.CancelSequence();
                nextAction();
            })
        );
    }

    Type? LoadingBlockType => GetType().GetCustomAttribute<LoadingBlockDefinitionAttribute>()?.LoadingBlockType;
}

/// <summary>A scene that shows the layout of a config class, with init data and an entry in the history.</summary>
/// <example><code>
/// [
///     Scene(GameDefine.ENUM_SCENE_QUICK_PLAY),
///     LoadingBlockDefinition(typeof(QuickPlaySceneLoadingBlock)),
///     TransitionOverride("TYPE_B", "SCENE_QUICKPLAY")
/// ]
/// public sealed class QuickPlayScene : SceneVL2&lt;QuickPlaySceneConfig&gt;;
/// </code></example>
public abstract class SceneVL2<TConfig> : SceneVL2
    where TConfig : SceneHostConfig
{
    protected sealed override Type ConfigType => typeof(TConfig);
}
