using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Informs the player after a video that its rewards are sent by mail. It does not belong to a popup track, and only
/// one can be open.
/// </summary>
public sealed class VideoRewardListPopup : Component
{
    readonly Label info = Message("", Theme.Popups.Width - 2 * Theme.Popups.PaddingSide);

    /// <summary>The open popup, or null.</summary>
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
