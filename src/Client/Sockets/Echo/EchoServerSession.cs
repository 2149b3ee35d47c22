/*
 * Turns the calls of the chat into text commands, and passes the messages that come back to the
 * chat manager. Once registered, the session offers itself as the sender, logs in with the
 * player's guid and reports its channel. Messages with an ID go through the base class, which
 * finds the pf method named after the message type.
 */
using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Connects the chat to a text-based chat server, which has a single channel.</summary>
public sealed class EchoServerSession(string host, ushort port, IUserStatusMapper user, VLUChatManager chat)
    : PacketHandledSession("EchoSession", host, port, typeof(Echo.SC), TextPacketStructure.Instance),
        IChatSender
{
    const int OnlyChannel = 1;

    /// <summary>
    /// Set by RequestLogin and written into outgoing messages as the sender, so it is 0 before the
    /// login.
    /// </summary>
    int guid;

    public void RequestLogin(int guid)
    {
        this.guid = guid;
        Send(new Echo.CS.Nick(guid));
    }

    public void Chat(string message) => Send(new Echo.CS.Say(CreateChat(message, Echo.SC.Chat.Kind.Public)));

    public void PrivateChat(int targetGuid, string message) =>
        Send(new Echo.CS.Pvt(targetGuid, CreateChat(message, Echo.SC.Chat.Kind.Private)));

    public void NotifyGetCharacter(int characterId) =>
        Send(new Echo.CS.Say(new Echo.SC.NotifyGetCharacter { SenderGuid = guid, CharacterBaseId = characterId }));

    public void Info(string target) => Send(new Echo.CS.Info(target));

    /// <summary>Does nothing, because the server has a single channel.</summary>
    public void ChangeChannel(int nation, int channel) { }

    /// <summary>Always fails, because the server can't tell who is online.</summary>
    public void ReqUserStatus(IReadOnlyList<int> guids, Action<IReadOnlyList<int>> result, Action? failed) =>
        failed?.Invoke();

    /// <summary>
    /// Goes out as the frame "0009info ping", because the text has nine characters.
    /// </summary>
    protected override PacketBodyBase CreatePingPacket() => new Echo.CS.Info("ping");

    protected override void OnRegistered()
    {
        chat.SetChatSender(this);
        RequestLogin(ClientAuthInfo.Instance.Guid);
        // Reported at once, without waiting for a reply to the login.
        chat.OnChannelConnected(true, OnlyChannel);
    }

    protected override void OnDisconnected() => chat.OnDisconnected();

    protected override void OnServerMessage(int protocolId, byte[] frame)
    {
        // Text without "|" has the ID 0, for which no handler exists, so it is only logged.
        if (protocolId == 0)
            Debug.Log($"{SessionName}: {TextPacketStructure.GetText(frame)}");
        else
            base.OnServerMessage(protocolId, frame);
    }

    Echo.SC.Chat CreateChat(string message, Echo.SC.Chat.Kind kind) =>
        new()
        {
            SenderGuid = guid,
            ChatType = kind,
            SenderNick = user.Asset.NickName,
            Message = message,
        };

    void pfChat(Echo.SC.Chat body) => chat.ReceiveChat(body.SenderNick ?? "", body.SenderGuid, body.Message ?? "");

    void pfNotifyGetCharacter(Echo.SC.NotifyGetCharacter body) =>
        chat.ReceiveNotifyGetCharacter(body.SenderGuid, body.SenderNick ?? "", body.CharacterBaseId);
}
