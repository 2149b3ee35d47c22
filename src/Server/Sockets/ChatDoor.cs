using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>Where players of a channel hear each other. Invented ones greet who comes, and answer whispers.</summary>
sealed class ChatDoor(SocketServer sockets, GameServer server, AccessCodes chatCodes, AccessCodes lobbyCodes) : Door(typeof(Frontend.CS))
{
    const int Channels = 10, Nations = 9, LongestLine = 40, MostLines = 4;

    static readonly TimeSpan linesTime = TimeSpan.FromSeconds(10), greetingTime = TimeSpan.FromSeconds(1), answerTime = TimeSpan.FromSeconds(2);

    readonly Dictionary<Peer, Guest> guests = [];

    public override void Hear(Peer peer, PacketBodyBase message)
    {
        if (message is Frontend.CS.RegisterSession registration) Register(peer, registration);
        else if (!guests.TryGetValue(peer, out var guest)) peer.Close();
        else Hear(peer, guest, message);
    }

    public override void Leave(Peer peer) => guests.Remove(peer);

    /// <summary>The account has logged in anew: who still talks under its name is somebody else.</summary>
    public void Drop(int guid)
    {
        foreach (var peer in guests.Keys.Where(peer => peer.Guid == guid).ToList())
        {
            guests.Remove(peer);
            peer.Close();
        }
    }

    public void TellAll(PacketBody message)
    {
        foreach (var peer in guests.Keys) peer.Send(message);
    }

    void Register(Peer peer, Frontend.CS.RegisterSession registration)
    {
        if (!chatCodes.Take(registration.AuthCode, registration.Guid))
        {
            peer.Answer(registration, new Frontend.SC.WelcomeSession { Result = AuthResultPacketBody.AuthResult.ERROR });
            peer.Close();
            return;
        }
        Drop((int)registration.Guid);
        peer.Guid = (int)registration.Guid;
        peer.Name = server.Ask(store => new Player(server, store, peer.Guid).Identity.Nickname);
        guests[peer] = new();
        peer.Answer(registration, new Frontend.SC.WelcomeSession { Result = AuthResultPacketBody.AuthResult.SUCCESS });
        Enter(peer, guests[peer], registration.Nation, Math.Max(registration.SuggestedChannel, (ushort)1));
        if (server.Maintenance?.Notice is { } notice) peer.Send(notice);
        Say(peer, greetingTime, Anybody(), static somebody => somebody.Greeting);
    }

    void Hear(Peer peer, Guest guest, PacketBodyBase message)
    {
        switch (message)
        {
            case Frontend.CS.ChangeChannel wish:
                Enter(peer, guest, wish.Nation, wish.ChannelId);
                break;
            case Frontend.CS.GroupChat { Message: { } line } when guest.MaySay(line, sockets.Clock.GetUtcNow()):
                foreach (var (other, there) in guests)
                    if (other != peer && there.Channel == guest.Channel) other.Send(new Frontend.SC.GroupChat { SenderGuid = (uint)peer.Guid, SenderNick = peer.Name, Message = line });
                break;
            case Frontend.CS.PrivateChat { Message: { } line } whisper when guest.MaySay(line, sockets.Clock.GetUtcNow()):
                Whisper(peer, (int)whisper.TargetGuid, line);
                break;
            case Frontend.CS.ReqUserStatus question:
                var present = guests.Keys.Select(static other => other.Guid).Concat(server.World.Players.Select(static other => other.Guid)).ToHashSet();
                peer.Answer(question, new Frontend.SC.ResUserStatus { AvailableUserGuids = [.. (question.GuidList ?? []).Where(present.Contains)] });
                break;
            case Frontend.CS.ReqAuthForLobby question:
                peer.Answer(question, new Frontend.SC.ResAuthForLobby { Result = CodeResult.SUCCESS, CertCode = lobbyCodes.Give(peer.Guid) });
                break;
        }
    }

    static void Enter(Peer peer, Guest guest, int nation, int channel)
    {
        bool exists = channel is >= 1 and <= Channels && nation is >= 1 and <= Nations;
        if (exists) guest.Channel = nation * Channels + channel;
        peer.Send(new Frontend.SC.ChannelInfo { Channel = (ushort)guest.Channel, Result = exists });
    }

    void Whisper(Peer peer, int target, string line)
    {
        if (guests.Keys.FirstOrDefault(other => other.Guid == target && other != peer) is { } listener)
            listener.Send(new Frontend.SC.PrivateChat { SenderGuid = (uint)peer.Guid, SenderNick = peer.Name, Message = line });
        else if (server.World.Players.FirstOrDefault(other => other.Guid == target) is { } somebody)
            Say(peer, answerTime, somebody, line.Length % 2 == 0 ? static somebody => somebody.FirstAnswer : static somebody => somebody.SecondAnswer, isWhisper: true);
        else peer.Send(new Frontend.SC.PrivateChatFail());
    }

    void Say(Peer peer, TimeSpan wait, InventedPlayer somebody, Func<InventedPlayer, string> line, bool isWhisper = false) => sockets.Later(wait, () => peer.Send(isWhisper
        ? new Frontend.SC.PrivateChat { SenderGuid = (uint)somebody.Guid, SenderNick = somebody.Name, Message = line(somebody) }
        : new Frontend.SC.GroupChat { SenderGuid = (uint)somebody.Guid, SenderNick = somebody.Name, Message = line(somebody) }));

    InventedPlayer Anybody() => server.World.Players[Random.Shared.Next(server.World.Players.Count)];

    /// <summary>Where a player is, and how much she has said.</summary>
    sealed class Guest
    {
        readonly Queue<DateTimeOffset> said = new();

        /// <summary>Nation x 10 + channel.</summary>
        public int Channel { get; set; }

        public bool MaySay(string line, DateTimeOffset now)
        {
            if (line.Length is 0 or > LongestLine || line.Any(char.IsControl)) return false;
            while (said.TryPeek(out var first) && first + linesTime <= now) said.Dequeue();
            if (said.Count >= MostLines) return false;
            said.Enqueue(now);
            return true;
        }
    }
}
