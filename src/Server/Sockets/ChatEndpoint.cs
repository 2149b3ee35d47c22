using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// The chat, in which the players of a channel talk to each other. In each channel, an invented player greets those who
/// enter and answers players who are alone.
/// </summary>
sealed class ChatEndpoint(SocketServer sockets, GameServer server, AccessCodes chatCodes, AccessCodes lobbyCodes)
    : SocketEndpoint(typeof(Frontend.CS))
{
    const int ChannelsPerNation = 10;
    const int NationCount = 9;
    const int MaxMessageLength = 40;
    const int MaxMessages = 4;

    static readonly TimeSpan rateLimitPeriod = TimeSpan.FromSeconds(10);
    static readonly TimeSpan greetingDelay = TimeSpan.FromSeconds(1);
    static readonly TimeSpan replyDelay = TimeSpan.FromSeconds(2);
    static readonly TimeSpan firstNewsDelay = TimeSpan.FromSeconds(20);
    static readonly TimeSpan newsInterval = TimeSpan.FromMinutes(3);

    readonly Dictionary<Peer, Guest> guests = [];
    bool isSendingNews;

    public override void HandleMessage(Peer peer, PacketBodyBase message)
    {
        if (message is Frontend.CS.RegisterSession registration)
            Register(peer, registration);
        else if (!guests.TryGetValue(peer, out var guest))
            peer.Close();
        else
            HandleMessage(peer, guest, message);
    }

    /// <summary>Saves when the player left, which their friends can see.</summary>
    public override void OnDisconnected(Peer peer)
    {
        if (!guests.Remove(peer))
            return;
        server.Update(store =>
        {
            var player = new Player(server, store, peer.Guid);
            if (player.Find<Account>(0) is not { } account)
                return false; // The account was deleted.
            account.LastLeave = player.Now;
            player.Put(account);
            return true;
        });
    }

    /// <summary>
    /// Disconnects an account whose login has changed, so that nobody can chat in its name with the previous login.
    /// </summary>
    public void Disconnect(int guid)
    {
        foreach (var peer in guests.Keys.Where(peer => peer.Guid == guid).ToList())
        {
            guests.Remove(peer);
            peer.Close();
        }
    }

    /// <summary>Sends a message to the players of all channels.</summary>
    public void Broadcast(PacketBody message)
    {
        foreach (var peer in guests.Keys)
            peer.Send(message);
    }

    /// <summary>Sends news about a player's stars to everybody in the player's channel, including the player.</summary>
    public void SendNews(int guid, IEnumerable<StarNews> news)
    {
        var (sender, senderGuest) = guests.FirstOrDefault(guest => guest.Key.Guid == guid);
        if (sender == null)
            return;
        foreach (var message in news.Select(item => item.CreateMessage(guid, sender.Name)))
        foreach (var (receiver, guest) in guests)
            if (guest.Channel == senderGuest.Channel)
                receiver.Send(message);
    }

    void Register(Peer peer, Frontend.CS.RegisterSession registration)
    {
        if (!chatCodes.Redeem(registration.AuthCode, registration.Guid))
        {
            peer.Reply(registration, new Frontend.SC.WelcomeSession { Result = AuthResultPacketBody.AuthResult.ERROR });
            peer.Close();
            return;
        }
        Disconnect((int)registration.Guid);
        peer.Guid = (int)registration.Guid;
        peer.Name = server.Query(store => new Player(server, store, peer.Guid).Identity.Nickname);
        guests[peer] = new();
        peer.Reply(registration, new Frontend.SC.WelcomeSession { Result = AuthResultPacketBody.AuthResult.SUCCESS });
        Enter(peer, guests[peer], registration.Nation, Math.Max(registration.SuggestedChannel, (ushort)1));
        if (server.Maintenance?.Notice is { } notice)
            peer.Send(notice);
        // A new player has no name yet. The game connects again after the player has chosen one.
        if (peer.Name != "")
            SendLater(peer, greetingDelay, GetHost(guests[peer]), static host => host.Greeting);
        if (!isSendingNews)
            ScheduleNews(firstNewsDelay);
        isSendingNews = true;
    }

    void HandleMessage(Peer peer, Guest guest, PacketBodyBase message)
    {
        switch (message)
        {
            case Frontend.CS.ChangeChannel request:
                Enter(peer, guest, request.Nation, request.ChannelId);
                break;
            case Frontend.CS.GroupChat { Message: { } text } when guest.TryAccept(text, sockets.Clock.GetUtcNow()):
                SendToChannel(peer, guest, text);
                break;
            case Frontend.CS.PrivateChat { Message: { } text } request
                when guest.TryAccept(text, sockets.Clock.GetUtcNow()):
                Whisper(peer, (int)request.TargetGuid, text);
                break;
            case Frontend.CS.ReqUserStatus request:
                var onlineGuids = guests
                    .Keys.Select(static other => other.Guid)
                    .Concat(OnlineInventedPlayers.Select(static other => other.Guid))
                    .ToHashSet();
                peer.Reply(
                    request,
                    new Frontend.SC.ResUserStatus
                    {
                        AvailableUserGuids = [.. (request.GuidList ?? []).Where(onlineGuids.Contains)],
                    }
                );
                break;
            case Frontend.CS.ReqAuthForLobby request:
                peer.Reply(
                    request,
                    new Frontend.SC.ResAuthForLobby
                    {
                        Result = CodeResult.SUCCESS,
                        CertCode = lobbyCodes.Issue(peer.Guid),
                    }
                );
                break;
        }
    }

    /// <summary>Moves the player to a channel, if it exists, and reports the channel in which they are then.</summary>
    static void Enter(Peer peer, Guest guest, int nation, int channel)
    {
        bool exists = channel is >= 1 and <= ChannelsPerNation && nation is >= 1 and <= NationCount;
        if (exists)
            guest.Channel = nation * ChannelsPerNation + channel;
        peer.Send(new Frontend.SC.ChannelInfo { Channel = (ushort)guest.Channel, Result = exists });
    }

    /// <summary>
    /// Sends a message to the other players in the channel. If there are none, an invented player answers.
    /// </summary>
    void SendToChannel(Peer peer, Guest guest, string text)
    {
        var others = guests
            .Where(other => other.Key != peer && other.Value.Channel == guest.Channel)
            .Select(static other => other.Key)
            .ToList();
        foreach (var other in others)
            other.Send(CreateGroupChat(peer.Guid, peer.Name, text));
        if (others.Count == 0)
            SendLater(peer, replyDelay, GetHost(guest), ChooseReply(text));
    }

    /// <summary>Sends a private message to another player. Invented players answer.</summary>
    void Whisper(Peer peer, int target, string text)
    {
        if (guests.Keys.FirstOrDefault(other => other.Guid == target && other != peer) is { } receiver)
            receiver.Send(CreatePrivateChat(peer.Guid, peer.Name, text));
        else if (OnlineInventedPlayers.FirstOrDefault(other => other.Guid == target) is { } inventedPlayer)
            SendLater(peer, replyDelay, inventedPlayer, ChooseReply(text), isPrivate: true);
        else
            peer.Send(new Frontend.SC.PrivateChatFail());
    }

    /// <summary>Sends a message from an invented player after a delay.</summary>
    void SendLater(
        Peer receiver,
        TimeSpan delay,
        InventedPlayer sender,
        Func<InventedPlayer, string> getText,
        bool isPrivate = false
    ) =>
        sockets.Schedule(
            delay,
            () =>
                receiver.Send(
                    isPrivate
                        ? CreatePrivateChat(sender.Guid, sender.Name, getText(sender))
                        : CreateGroupChat(sender.Guid, sender.Name, getText(sender))
                )
        );

    static Frontend.SC.GroupChat CreateGroupChat(int senderGuid, string senderName, string text) =>
        new()
        {
            SenderGuid = (uint)senderGuid,
            SenderNick = senderName,
            Message = text,
        };

    static Frontend.SC.PrivateChat CreatePrivateChat(int senderGuid, string senderName, string text) =>
        new()
        {
            SenderGuid = (uint)senderGuid,
            SenderNick = senderName,
            Message = text,
        };

    /// <summary>Chooses one of the two replies that an invented player has for any message.</summary>
    static Func<InventedPlayer, string> ChooseReply(string text) =>
        text.Length % 2 == 0 ? static sender => sender.FirstAnswer : static sender => sender.SecondAnswer;

    /// <summary>
    /// Sends news about a star of an invented player, and repeats this as long as anybody is connected.
    /// </summary>
    void ScheduleNews(TimeSpan delay) =>
        sockets.Schedule(
            delay,
            () =>
            {
                isSendingNews = guests.Count > 0;
                if (!isSendingNews)
                    return;
                var sender = OnlineInventedPlayers[Random.Shared.Next(OnlineInventedPlayers.Length)];
                Broadcast(StarNews.CreateRandom(server.GameData).CreateMessage(sender.Guid, sender.Name));
                ScheduleNews(newsInterval);
            }
        );

    /// <summary>Returns the invented player who talks to the players of a channel.</summary>
    InventedPlayer GetHost(Guest guest) => OnlineInventedPlayers[guest.Channel % OnlineInventedPlayers.Length];

    /// <summary>The invented players who are online now.</summary>
    InventedPlayer[] OnlineInventedPlayers =>
        [.. server.GameData.InventedPlayers.Where(player => player.IsOnline(server.Now))];

    /// <summary>A player in the chat: their channel, and the times of their latest messages.</summary>
    sealed class Guest
    {
        readonly Queue<DateTimeOffset> messageTimes = new();

        /// <summary>The nation * 10 + the number of the channel, so that each nation has its own channels.</summary>
        public int Channel { get; set; }

        /// <summary>
        /// Returns whether the player may send the message. Rejects messages that are too long or contain control
        /// characters, and too many messages in a short time.
        /// </summary>
        public bool TryAccept(string text, DateTimeOffset now)
        {
            if (text.Length is 0 or > MaxMessageLength || text.Any(char.IsControl))
                return false;
            while (messageTimes.TryPeek(out var oldest) && oldest + rateLimitPeriod <= now)
                messageTimes.Dequeue();
            if (messageTimes.Count >= MaxMessages)
                return false;
            messageTimes.Enqueue(now);
            return true;
        }
    }
}
