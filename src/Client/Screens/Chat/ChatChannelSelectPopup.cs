using System.Globalization;
using Orrik.Foundation;

namespace Velmora;

/// <summary>A nation on the dial where the player selects one.</summary>
/// <param name="ZAngle">Rotation of the hand when it points to the nation, in degrees.</param>
public sealed record ChatNationObject(ClientAuthInfo.NationType Nation, float ZAngle)
{
    /// <summary>Whether the server has channels for the nation.</summary>
    public bool IsOn { get; set; }
}

/// <summary>Lets the player select another channel of the chat.</summary>
public sealed partial class ChatChannelSelectPopup : Popup
{
    const ClientAuthInfo.NationType HomeNation = ClientAuthInfo.NationType.CN;

    int originalChannelSelection;
    int maxChannelCount;
    int currentNationObjectIndex;
    Action<ChatChannelSelectPopup>? onClose;

    /// <summary>The nations on the dial, clockwise.</summary>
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

    /// <summary>Whether the player has confirmed a channel other than the previous one.</summary>
    public bool IsSelectionChanged { get; private set; }

    /// <param name="closed">Called when the popup closes, even if no channel was selected.</param>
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

    /// <summary>Selects the next nation that has channels, if there is another one.</summary>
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

    /// <summary>
    /// Reads the entered channel. Returns false and shows a message if it doesn't exist. A text that is not a number
    /// leaves the selection unchanged.
    /// </summary>
    bool CheckInput()
    {
        bool isNumber = int.TryParse(
            channelSelectionInput.Text,
            NumberStyles.AllowLeadingSign,
            CultureInfo.InvariantCulture,
            out int channel
        );
        if (!isNumber)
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
