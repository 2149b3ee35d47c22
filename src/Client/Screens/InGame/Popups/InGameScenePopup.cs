using TaskScheduler = Orrik.Foundation.TaskScheduler;

namespace Velmora;

/// <summary>A card over a play that rests. There is one at a time.</summary>
public abstract partial class InGameScenePopup : DataPopup
{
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
        (popup.PopupType, popup.ingameScene, popup.CloseableByBackButton) = (type, ingameScene, false);
        popup.Initialize((InGameSceneInitData)ingameScene.InitData!);
        popup.Initialize(param);
        popup.Open();
        return popup;
    }

    public virtual void Initialize(InGameSceneInitData initData) { }

    /// <summary>What runs at intervals runs meanwhile.</summary>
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
