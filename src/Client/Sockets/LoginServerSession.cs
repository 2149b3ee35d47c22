using Orrik.Foundation;
using Velmora.Data.Packets;

namespace Velmora;

/// <summary>Trades the player's login for a code that opens the other servers, once.</summary>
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
