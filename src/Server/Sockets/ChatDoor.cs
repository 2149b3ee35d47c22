using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>
/// Where players of a channel hear each other. Each channel has somebody invented who greets those who come, and keeps
/// who is alone company.
/// </summary>
sealed class ChatDoor(SocketServer sockets, GameServer server, AccessCodes chatCodes, AccessCodes lobbyCodes)
    : Door(typeof(Frontend.CS))
{
    const int Channels = 10;
    const int Nations = 9;
    const int LongestLine = 40;
    const int MostLines = 4;

    static readonly TimeSpan linesTime = TimeSpan.FromSeconds(10);
    static readonly TimeSpan greetingTime = TimeSpan.FromSeconds(1);
    static readonly TimeSpan answerTime = TimeSpan.FromSeconds(2);
    static readonly TimeSpan firstNewsTime = TimeSpan.FromSeconds(20);
    static readonly TimeSpan newsTime = TimeSpan.FromMinutes(3);

    readonly Dictionary<Peer, Guest> guests = [];
    bool isTellingNews;

    public override void Hear(Peer peer, PacketBodyBase message)
    {
        if (message is Frontend.CS.RegisterSession registration)
            Register(peer, registration);
        else if (!guests.TryGetValue(peer, out var guest))
            peer.Close();
        else
            Hear(peer, guest, message);
    }

    /// <summary>Her friends see since when she is away.</summary>
    public override void Leave(Peer peer)
    {
        if (!guests.Remove(peer))
            return;
        server.Change(store =>
        {
            var player = new Player(server, store, peer.Guid);
            if (player.Find<Account>(0) is not { } account)
                return false; // it is gone altogether
            account.LastLeave = player.Now;
            player.Put(account);
            return true;
        });
    }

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
        foreach (var peer in guests.Keys)
            peer.Send(message);
    }

    /// <summary>Her channel hears of her stars, and she herself with it.</summary>
    public void Spread(int guid, IEnumerable<StarNews> news)
    {
        if (guests.FirstOrDefault(guest => guest.Key.Guid == guid) is not { Key: { } peer, Value.Channel: var channel })
            return;
        foreach (var message in news.Select(news => news.By(guid, peer.Name)))
        foreach (var (listener, there) in guests)
            if (there.Channel == channel)
                listener.Send(message);
    }

    void Register(Peer peer, Frontend.CS.RegisterSession registration)
    {
        if (!chatCodes.Take(registration.AuthCode, registration.Guid))
        {
            peer.Answer(
                registration,
                new Frontend.SC.WelcomeSession { Result = AuthResultPacketBody.AuthResult.ERROR }
            );
            peer.Close();
            return;
        }
        Drop((int)registration.Guid);
        peer.Guid = (int)registration.Guid;
        peer.Name = server.Ask(store => new Player(server, store, peer.Guid).Identity.Nickname);
        guests[peer] = new();
        peer.Answer(registration, new Frontend.SC.WelcomeSession { Result = AuthResultPacketBody.AuthResult.SUCCESS });
        Enter(peer, guests[peer], registration.Nation, Math.Max(registration.SuggestedChannel, (ushort)1));
        if (server.Maintenance?.Notice is { } notice)
            peer.Send(notice);
        if (peer.Name != "")
            Say(peer, greetingTime, HostOf(guests[peer]), static somebody => somebody.Greeting); // who gets her name soon comes anew with it
        if (!isTellingNews)
            TellNews(firstNewsTime);
        isTellingNews = true;
    }

    void Hear(Peer peer, Guest guest, PacketBodyBase message)
    {
        switch (message)
        {
            case Frontend.CS.ChangeChannel wish:
                Enter(peer, guest, wish.Nation, wish.ChannelId);
                break;
            case Frontend.CS.GroupChat { Message: { } line } when guest.MaySay(line, sockets.Clock.GetUtcNow()):
                var others = guests
                    .Where(other => other.Key != peer && other.Value.Channel == guest.Channel)
                    .Select(static other => other.Key)
                    .ToList();
                foreach (var other in others)
                    other.Send(
                        new Frontend.SC.GroupChat
                        {
                            SenderGuid = (uint)peer.Guid,
                            SenderNick = peer.Name,
                            Message = line,
                        }
                    );
                if (others.Count == 0)
                    Say(peer, answerTime, HostOf(guest), AnswerTo(line));
                break;
            case Frontend.CS.PrivateChat { Message: { } line } whisper
                when guest.MaySay(line, sockets.Clock.GetUtcNow()):
                Whisper(peer, (int)whisper.TargetGuid, line);
                break;
            case Frontend.CS.ReqUserStatus question:
                var present = guests
                    .Keys.Select(static other => other.Guid)
                    .Concat(Company.Select(static other => other.Guid))
                    .ToHashSet();
                peer.Answer(
                    question,
                    new Frontend.SC.ResUserStatus
                    {
                        AvailableUserGuids = [.. (question.GuidList ?? []).Where(present.Contains)],
                    }
                );
                break;
            case Frontend.CS.ReqAuthForLobby question:
                peer.Answer(
                    question,
                    new Frontend.SC.ResAuthForLobby
                    {
                        Result = CodeResult.SUCCESS,
                        CertCode = lobbyCodes.Give(peer.Guid),
                    }
                );
                break;
        }
    }

    static void Enter(Peer peer, Guest guest, int nation, int channel)
    {
        bool exists = channel is >= 1 and <= Channels && nation is >= 1 and <= Nations;
        if (exists)
            guest.Channel = nation * Channels + channel;
        peer.Send(new Frontend.SC.ChannelInfo { Channel = (ushort)guest.Channel, Result = exists });
    }

    void Whisper(Peer peer, int target, string line)
    {
        if (guests.Keys.FirstOrDefault(other => other.Guid == target && other != peer) is { } listener)
            listener.Send(
                new Frontend.SC.PrivateChat
                {
                    SenderGuid = (uint)peer.Guid,
                    SenderNick = peer.Name,
                    Message = line,
                }
            );
        else if (Company.FirstOrDefault(other => other.Guid == target) is { } somebody)
            Say(peer, answerTime, somebody, AnswerTo(line), isWhisper: true);
        else
            peer.Send(new Frontend.SC.PrivateChatFail());
    }

    void Say(
        Peer peer,
        TimeSpan wait,
        InventedPlayer somebody,
        Func<InventedPlayer, string> line,
        bool isWhisper = false
    ) =>
        sockets.Later(
            wait,
            () =>
                peer.Send(
                    isWhisper
                        ? new Frontend.SC.PrivateChat
                        {
                            SenderGuid = (uint)somebody.Guid,
                            SenderNick = somebody.Name,
                            Message = line(somebody),
                        }
                        : new Frontend.SC.GroupChat
                        {
                            SenderGuid = (uint)somebody.Guid,
                            SenderNick = somebody.Name,
                            Message = line(somebody),
                        }
                )
        );

    static Func<InventedPlayer, string> AnswerTo(string line) =>
        line.Length % 2 == 0 ? static somebody => somebody.FirstAnswer : static somebody => somebody.SecondAnswer;

    /// <summary>
    /// Somebody invented has something to be proud of every now and then, as long as there is anybody to hear of it.
    /// </summary>
    void TellNews(TimeSpan wait) =>
        sockets.Later(
            wait,
            () =>
            {
                isTellingNews = guests.Count > 0;
                if (!isTellingNews)
                    return;
                var somebody = Company[Random.Shared.Next(Company.Length)];
                TellAll(StarNews.ByChance(server.World).By(somebody.Guid, somebody.Name));
                TellNews(newsTime);
            }
        );

    InventedPlayer HostOf(Guest guest) => Company[guest.Channel % Company.Length];

    /// <summary>The invented players who are there now.</summary>
    InventedPlayer[] Company => [.. server.World.Players.Where(player => player.IsThere(server.Now))];

    /// <summary>Where a player is, and how much she has said.</summary>
    sealed class Guest
    {
        readonly Queue<DateTimeOffset> said = new();

        /// <summary>Nation x 10 + channel.</summary>
        public int Channel { get; set; }

        public bool MaySay(string line, DateTimeOffset now)
        {
            if (line.Length is 0 or > LongestLine || line.Any(char.IsControl))
                return false;
            while (said.TryPeek(out var first) && first + linesTime <= now)
                said.Dequeue();
            if (said.Count >= MostLines)
                return false;
            said.Enqueue(now);
            return true;
        }
    }
}
