using System.Reflection;
using Orrik.Foundation;

namespace Velmora;

/// <summary>A scene of the game: it has init data, stands in the history, and asks before a story is left.</summary>
public abstract class SceneVL2 : SceneHost
{
    readonly Type? loadingBlock;

    protected SceneVL2() => loadingBlock = LoadingBlockType();

    protected SceneVL2(int sceneId)
        : base(sceneId) => loadingBlock = LoadingBlockType();

    /// <summary>What its loading block made for this opening.</summary>
    public SceneInitData? InitData { get; set; }

    public PopupTrack? ScenePopupTrack => SceneConfig?.ScenePopupTrack;

    public override bool OnBack()
    {
        // Before the lobby there is no way back.
        if (SceneManager.CurrentSceneId >= GameDefine.ENUM_SCENE_MAIN && !LoadingIndicator.IsOpen)
            base.OnBack();
        return true;
    }

    /// <summary>Tells statistics that a popup has gone, and the player sees her screen again.</summary>
    public static void LogCurrentScreen() =>
        (SceneManager.GetCurrentScene() as SceneVL2)?.GALogScreen(SceneManager.SceneParam);

    /// <summary>Its name in statistics.</summary>
    protected virtual string GetSceneName(object?[] param) => GetType().Name;

    protected override bool OnPreload(bool isChange, int frameCount, object?[] param)
    {
        InitData = param is [SceneStackContext entry, ..] ? entry.InitData : null;
        if (InitData == null && loadingBlock != null)
        {
            var block = (SceneLoadingBlock)Activator.CreateInstance(loadingBlock)!;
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

    /// <summary>A story that runs may let the player into some scenes only: for others it has to end first.</summary>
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

    Type? LoadingBlockType() => GetType().GetCustomAttribute<LoadingBlockDefinitionAttribute>()?.LoadingBlockType;
}

/// <summary>A scene of the game that shows the layout of this config.</summary>
/// <example><code>
/// [Scene(36), LoadingBlockDefinition(typeof(QuickPlayLoadingBlock)), TransitionOverride("TYPE_B", "SCENE_QUICKPLAY")]
/// public sealed class QuickPlayScene : SceneVL2&lt;QuickPlaySceneConfig&gt;;
/// </code></example>
public abstract class SceneVL2<TConfig> : SceneVL2
    where TConfig : SceneHostConfig
{
    protected sealed override Type ConfigType => typeof(TConfig);
}
