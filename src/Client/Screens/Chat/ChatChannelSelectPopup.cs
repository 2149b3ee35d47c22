using System.Globalization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>A nation on the dial.</summary>
/// <param name="ZAngle">Where the hand points for it, in degrees.</param>
public sealed record ChatNationObject(ClientAuthInfo.NationType Nation, float ZAngle)
{
    /// <summary>This server has channels for it.</summary>
    public bool IsOn { get; set; }
}

/// <summary>Lets the player choose another channel of the chat.</summary>
public sealed partial class ChatChannelSelectPopup : Popup
{
    const ClientAuthInfo.NationType HomeNation = ClientAuthInfo.NationType.CN;

    int originalChannelSelection;
    int maxChannelCount;
    int currentNationObjectIndex;
    Action<ChatChannelSelectPopup>? onClose;

    /// <summary>In the order of the dial.</summary>
    public IReadOnlyList<ChatNationObject> ChatNationObjects { get; } =
    [
        new(ClientAuthInfo.NationType.KR, 0),
        new(ClientAuthInfo.NationType.JP, -72),
        new(HomeNation, -144) { IsOn = true },
        new(ClientAuthInfo.NationType.EUROPE, -216),
        new(ClientAuthInfo.NationType.GLOBAL, -288),
    ];

    public ClientAuthInfo.NationType NationSelection => ChatNationObjects[currentNationObjectIndex].Nation;
    public int ChannelSelection { get; private set; }

    /// <summary>The player has confirmed, and it is another channel than before.</summary>
    public bool IsSelectionChanged { get; private set; }

    /// <param name="closed">Hears of the end, however it came.</param>
    public static ChatChannelSelectPopup Create(
        int initialChannel,
        int maxChannelCount,
        Action<ChatChannelSelectPopup> closed
    )
    {
        var popup = CreatePopup<ChatChannelSelectPopup>();
        popup.onClose = closed;
        popup.maxChannelCount = maxChannelCount;
        popup.originalChannelSelection = popup.ChannelSelection = Math.Max(1, initialChannel);
        return popup;
    }

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        channelCountLabel.Text = "CHANNEL_CHANGE_INPUT_SUB".UiLocalize(maxChannelCount);
        channelSelectionInput.Input.Placeholder = $"{ChannelSelection}";
        ApplyChatNationObject(ChatNationObjects.ToList().FindIndex(static nation => nation.Nation == HomeNation));
        channelSelectionInput.Input.Focus();
    }

    protected override void OnClose() => onClose?.Invoke(this);

    /// <summary>The next nation that has channels; where there is no other one, the hand stays.</summary>
    void OnClickNationChangeButton()
    {
        int count = ChatNationObjects.Count;
        for (int step = 1; step < count; step++)
        {
            int next = (currentNationObjectIndex + step) % count;
            if (!ChatNationObjects[next].IsOn)
                continue;
            ApplyChatNationObject(next);
            return;
        }
    }

    /// <summary>Letters leave the channel as it is.</summary>
    bool CheckInput()
    {
        if (
            !int.TryParse(
                channelSelectionInput.Text,
                NumberStyles.AllowLeadingSign,
                CultureInfo.InvariantCulture,
                out int channel
            )
        )
            return true;
        if (channel < 1 || channel > maxChannelCount)
        {
            NestedTrack.Show(NewCommonPopup.CreateOneEx("CHAT_NOT_ALLOWED_CHANNEL"));
            return false;
        }
        ChannelSelection = channel;
        return true;
    }

    void OnConfirm()
    {
        if (!CheckInput())
            return;
        IsSelectionChanged = ChannelSelection != originalChannelSelection || NationSelection != HomeNation;
        Close();
    }
}
