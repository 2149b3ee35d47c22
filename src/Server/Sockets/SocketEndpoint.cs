using System.Security.Cryptography;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>One of the servers that games stay connected with.</summary>
/// <param name="direction">The class of the messages that it understands.</param>
abstract class SocketEndpoint(Type direction)
{
    public IReadOnlyDictionary<int, Type> Messages { get; } = PacketDefinitionAttribute.GetMessageTypes(direction);

    public abstract void HandleMessage(Peer peer, PacketBodyBase message);

    /// <summary>The connection has ended, whoever ended it.</summary>
    public virtual void OnDisconnected(Peer peer) { }
}

/// <summary>Codes that open the next server: each for one account, once, and for a minute.</summary>
sealed class AccessCodes(TimeProvider clock)
{
    static readonly TimeSpan lifetime = TimeSpan.FromMinutes(1);

    readonly Dictionary<ulong, (int Guid, DateTimeOffset End)> codes = [];

    public ulong Issue(int guid)
    {
        var now = clock.GetUtcNow();
        foreach (var (oldCode, (_, end)) in codes)
            if (end < now)
                codes.Remove(oldCode);
        ulong code = CreateCode();
        codes[code] = (guid, now + lifetime);
        return code;
    }

    public bool Redeem(ulong code, uint guid) =>
        codes.Remove(code, out var issued) && issued.Guid == guid && issued.End >= clock.GetUtcNow();

    static ulong CreateCode()
    {
        ulong code = 0;
        while (code == 0)
            code = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(ulong)));
        return code;
    }
}

/// <summary>Gives whoever is logged in a code for the chat.</summary>
sealed class LoginEndpoint(GameServer server, AccessCodes chatCodes) : SocketEndpoint(typeof(Login.CS))
{
    public override void HandleMessage(Peer peer, PacketBodyBase message)
    {
        var request = (Login.CS.RequestLogin)message;
        bool isKnown = server.Query(store => Sessions.IsCurrentToken(store, request.ApiToken ?? "", (int)request.Guid));
        peer.Reply(
            request,
            isKnown
                ? new Login.SC.LoginResult
                {
                    Result = CodeResult.SUCCESS,
                    CertCode = chatCodes.Issue((int)request.Guid),
                }
                : new Login.SC.LoginResult { Result = CodeResult.ERROR }
        );
    }
}
