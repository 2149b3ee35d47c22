using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Tells after a film that its gifts come by mail. It stands beside the popups of the screen; there is one at a time.
/// </summary>
public sealed class VideoRewardListPopup : Component
{
    readonly Label info = Message("", Theme.Popups.Width - 2 * Theme.Popups.PaddingSide);

    public static VideoRewardListPopup? Inst
    {
        get => field is { IsAlive: true } ? field : null;
        private set;
    }

    public static void ShowPopup()
    {
        if (Inst != null)
            return;
        Inst = Template.Create<VideoRewardListPopup>(WidgetScreen.Inst.CameraTrans);
        Inst.info.Text = $"{"VIDEO_RESULT_REWARDLIST".UiLocalize()}\n{"NOTICE_REWARD_MAIL".UiLocalize()}";
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
    }

    public static void ClosePopup()
    {
        Inst?.Object.Destroy();
        Inst = null;
    }

    protected override void Build()
    {
        var card = PopupCard("gift", info);
        CloseButton(card).WithSound(eSoundList.SFX_Com_Cancel).OnClick(ClosePopup);
        Object.With(BlurredBackground(), card);
    }
}
