/*
 * Links the chat manager to the server in both directions. Chat messages and channel changes are
 * sent without waiting for an answer, while the online status and the lobby code are requests
 * whose callbacks run on a reply or a failure. Other messages reach the private pf methods, which
 * are found by reflection from the name of the message type, so renaming one disconnects it
 * without a compiler error. The lobby code is kept here between its reply and the call that takes
 * it.
 */
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Connects to the chat server, which also reports who is online and announces maintenance.</summary>
public sealed class FrontendServerSession(string host, ushort port, VLUChatManager chat)
    : PacketHandledSession("FrontendSession", host, port, typeof(Frontend.SC)),
        IChatSender
{
    /// <summary>
    /// 0 means that there is no code.
    /// </summary>
    ulong toLobbyAuthCode;

    /// <summary>Raised when the server announces maintenance.</summary>
    public event Action<Frontend.SC.InspectNotice>? MaintenanceAnnounced;

    /// <summary>
    /// The nation must fit in a byte (0 to 255) and the channel in a ushort (0 to 65535) to survive
    /// the casts.
    /// </summary>
    public void ChangeChannel(int nation, int channel) =>
        Send(new Frontend.CS.ChangeChannel { Nation = (byte)nation, ChannelId = (ushort)channel });

    public void Chat(string message) => Send(new Frontend.CS.GroupChat { Message = message });

    public void PrivateChat(int targetGuid, string message) =>
        Send(new Frontend.CS.PrivateChat { TargetGuid = (uint)targetGuid, Message = message });

    /// <summary>
    /// A reply without a list counts as nobody being online, so the callback gets an empty list and
    /// not null.
    /// </summary>
    public void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed) =>
        GenericSendAndRecv<Frontend.SC.ResUserStatus>(
            new Frontend.CS.ReqUserStatus { GuidList = [.. guids] },
            reply => result(reply.AvailableUserGuids ?? []),
            failed
        );

    /// <summary>
    /// Requests a code for the lobby of live duels, which <see cref="GetAndDeleteLobbyAuthCode"/> then returns.
    /// </summary>
    /// <param name="errorCallback">Called if the server rejects the request or the connection ends.</param>
    public void ReqAuthForLobby(Action resCallback, Action? errorCallback) =>
        GenericSendAndRecv<Frontend.SC.ResAuthForLobby>(
            new Frontend.CS.ReqAuthForLobby(),
            reply =>
            {
                if (reply.Result == CodeResult.SUCCESS)
                {
                    // Stored before the callback runs, so that the callback can already take the
                    // code.
                    toLobbyAuthCode = reply.CertCode;
                    resCallback();
                }
                else
                {
                    // A rejection also clears a code left from an earlier request, so it can't be
                    // taken by mistake. The reply did arrive, so the error callback has to be
                    // called here.
                    toLobbyAuthCode = 0;
                    errorCallback?.Invoke();
                }
            },
            errorCallback
        );

    /// <summary>Returns the code for the lobby, which is only valid once. Returns 0 if there is none.</summary>
    public ulong GetAndDeleteLobbyAuthCode()
    {
        // Read and cleared together: if the code is 42, the first call returns 42 and the next one
        // 0.
        ulong code = toLobbyAuthCode;
        toLobbyAuthCode = 0;
        return code;
    }

    protected override PacketBodyBase CreatePingPacket() => new Frontend.CS.Heartbeat();

    /// <summary>
    /// Only sets the sender. The chat counts as connected to a channel when pfChannelInfo passes on
    /// the server's result.
    /// </summary>
    protected override void OnRegistered() => chat.SetChatSender(this);

    protected override void OnDisconnected() => chat.OnDisconnected();

    void pfChannelInfo(Frontend.SC.ChannelInfo body) => chat.OnChannelConnected(body.Result, body.Channel);

    void pfGroupChat(Frontend.SC.GroupChat body) =>
        chat.ReceiveChat(body.SenderNick ?? "", (int)body.SenderGuid, body.Message ?? "");

    void pfPrivateChat(Frontend.SC.PrivateChat body) =>
        chat.ReceivePrivateChat(body.SenderNick ?? "", (int)body.SenderGuid, body.Message ?? "");

    void pfPrivateChatFail(Frontend.SC.PrivateChatFail body) => chat.ReceivePrivateChatFail();

    void pfGroupNotifyGetCharacter(Frontend.SC.GroupNotifyGetCharacter body) =>
        chat.ReceiveNotifyGetCharacter((int)body.SenderGuid, body.SenderNick ?? "", body.CharacterBaseId);

    /// <summary>
    /// The type is cast by number, so the values of StarAchievement must match those that the
    /// server sends.
    /// </summary>
    void pfGroupNotifyRaiseCharacter(Frontend.SC.GroupNotifyRaiseCharacter body) =>
        chat.ReceiveNotifyRaiseCharacter(
            (int)body.SenderGuid,
            body.SenderNick ?? "",
            body.CharacterBaseId,
            (VLUChatManager.StarAchievement)body.Type,
            body.Grade,
            body.Awaken,
            body.CostumeId,
            body.Level,
            body.SkillLevel,
            body.StatUpLevel,
            body.TypeLevel,
            body.SuperStatUpLevel
        );

    void pfInspectNotice(Frontend.SC.InspectNotice body) => MaintenanceAnnounced?.Invoke(body);

    // These messages are expected, but need no reaction.
    void pfChatNotice(Frontend.SC.ChatNotice body) { }

    /// <summary>
    /// The empty method makes the message count as handled. Without it, the first heartbeat would
    /// log a warning about an unhandled ID.
    /// </summary>
    void pfHeartbeat(Frontend.SC.Heartbeat body) { }
}
