/*
 * Checks the token and account ID of a login request against the store, then replies with a new
 * chat code issued for that account or, if the check fails, with an error and no code.
 */
using Velmora.Data.Packets;

namespace Velmora.Server;

/// <summary>Gives games that are logged in a code for the chat.</summary>
sealed class LoginEndpoint(GameServer server, AccessCodes chatCodes) : SocketEndpoint(typeof(Login.CS))
{
    public override void HandleMessage(Peer peer, PacketBodyBase message)
    {
        // A message of another type would make this cast throw.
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
