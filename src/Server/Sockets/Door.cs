using System.Security.Cryptography;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>One of the servers that games stay connected with.</summary>
/// <param name="direction">The class of the messages that it understands.</param>
abstract class Door(Type direction)
{
    public IReadOnlyDictionary<int, Type> Messages { get; } = PacketDefinitionAttribute.In(direction);

    public abstract void Hear(Peer peer, PacketBodyBase message);

    /// <summary>The connection has ended, whoever ended it.</summary>
    public virtual void Leave(Peer peer) { }
}

/// <summary>Codes that open the next server: each for one account, once, and for a minute.</summary>
sealed class AccessCodes(TimeProvider clock)
{
    static readonly TimeSpan life = TimeSpan.FromMinutes(1);

    readonly Dictionary<ulong, (int Guid, DateTimeOffset End)> codes = [];

    public ulong Give(int guid)
    {
        var now = clock.GetUtcNow();
        foreach (var (old, (_, end)) in codes)
            if (end < now)
                codes.Remove(old);
        ulong code = NewKey();
        codes[code] = (guid, now + life);
        return code;
    }

    public bool Take(ulong code, uint guid) =>
        codes.Remove(code, out var known) && known.Guid == guid && known.End >= clock.GetUtcNow();

    static ulong NewKey()
    {
        ulong key = 0;
        while (key == 0)
            key = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong)));
        return key;
    }
}

/// <summary>Gives whoever is logged in a code for the chat.</summary>
sealed class LoginDoor(GameServer server, AccessCodes chatCodes) : Door(typeof(Login.CS))
{
    public override void Hear(Peer peer, PacketBodyBase message)
    {
        var request = (Login.CS.RequestLogin)message;
        bool isKnown = server.Ask(store => Sessions.Belongs(store, request.ApiToken ?? "", (int)request.Guid));
        peer.Answer(
            request,
            isKnown
                ? new Login.SC.LoginResult { Result = CodeResult.SUCCESS, CertCode = chatCodes.Give((int)request.Guid) }
                : new Login.SC.LoginResult { Result = CodeResult.ERROR }
        );
    }
}
