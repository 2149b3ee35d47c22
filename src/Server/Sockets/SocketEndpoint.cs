using System.Security.Cryptography;
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>A server to which games stay connected.</summary>
/// <param name="messageContainer">Class that contains the types of the messages that the server receives.</param>
abstract class SocketEndpoint(Type messageContainer)
{
    /// <summary>The types of the messages that the server receives, by their IDs.</summary>
    public IReadOnlyDictionary<int, Type> Messages { get; } =
        PacketDefinitionAttribute.GetMessageTypes(messageContainer);

    /// <summary>Called for each message. <see cref="SocketServer"/> makes all calls one after another.</summary>
    public abstract void HandleMessage(Peer peer, PacketBodyBase message);

    /// <summary>Called when a connection has ended, no matter which side has closed it.</summary>
    public virtual void OnDisconnected(Peer peer) { }
}

/// <summary>
/// Issues codes with which a game registers at another server. A code is valid for one account, once, and for a minute.
/// </summary>
sealed class AccessCodes(TimeProvider clock)
{
    static readonly TimeSpan lifetime = TimeSpan.FromMinutes(1);

    readonly Dictionary<ulong, (int Guid, DateTimeOffset End)> codes = [];

    /// <summary>Returns a new code for an account.</summary>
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

    /// <summary>Uses up a code. Returns whether it was valid for the account.</summary>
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

/// <summary>Gives games that are logged in a code for the chat.</summary>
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
