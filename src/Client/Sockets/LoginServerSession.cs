/*
 * Obtains a one-time code by sending the player's id, server type and API token as a single
 * request, whose outcome arrives through one of two callbacks.
 */
using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Requests a code with which the player can connect to another server once.</summary>
public sealed class LoginServerSession(string host, ushort port)
    : PacketHandledSession("LoginSession", host, port, typeof(Login.SC))
{
    public void RequestLogin(
        int guid,
        GameDefine.ServerType serverType,
        string apiToken,
        Action<Login.SC.LoginResult> resCallback,
        Action errorCallback
    )
    {
        // An undefined type fails at once without a request. The packet's numbering is one higher,
        // so 0 is sent as 1.
        if (Enum.IsDefined(serverType))
            GenericSendAndRecv(
                new Login.CS.RequestLogin
                {
                    Guid = (uint)guid,
                    ServerType = (Login.CS.RequestLogin.ServerTypeEnum)(serverType + 1),
                    ApiToken = apiToken,
                },
                resCallback,
                errorCallback
            );
        else
            errorCallback();
    }
}
