using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>Base class of the popups in front of a paused play. Only one of them is open at a time.</summary>
public abstract partial class InGameScenePopup : DataPopup
{
    // Whether this popup has resumed the scheduled tasks.
    bool hasResumedTasks;

    public enum POPUP_TYPE
    {
        TYPE_PAUSE,
        TYPE_CONTINUE,
        TYPE_GAMEOVER,
    }

    public POPUP_TYPE PopupType { get; private set; }
    protected InGameScene ingameScene { get; private set; } = null!;

    public static InGameScenePopup Open(POPUP_TYPE type, InGameScene ingameScene, PopupParam? param = null)
    {
        VL2AudioPlayer.Play(type == POPUP_TYPE.TYPE_PAUSE ? eSoundList.SFX_Com_Btn : eSoundList.SFX_Game_Gameover);
        InGameScenePopup popup = type switch
        {
            POPUP_TYPE.TYPE_PAUSE => CreatePopup<InGameScenePause>(),
            POPUP_TYPE.TYPE_CONTINUE => CreatePopup<InGameSceneContinue>(),
            _ => CreatePopup<InGameSceneGameover>(),
        };
        popup.PopupType = type;
        popup.ingameScene = ingameScene;
        popup.CloseableByBackButton = false;
        popup.Initialize((InGameSceneInitData)ingameScene.InitData!);
        popup.Initialize(param);
        popup.Open();
        return popup;
    }

    public virtual void Initialize(InGameSceneInitData initData) { }

    /// <summary>Resumes the scheduled tasks, which are paused during the song.</summary>
    protected override void OnOpen()
    {
        TaskScheduler.Instance.Unpause();
        hasResumedTasks = true;
    }

    protected override void OnClose()
    {
        ingameScene.OnPopupClose();
        if (hasResumedTasks)
            TaskScheduler.Instance.Pause();
    }
}
