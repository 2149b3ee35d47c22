using MessagePack;

namespace Velmora.Data.Packets;

// csharpier-ignore-start
/// <summary>Messages of the login server, which issues the codes that the other servers require.</summary>
public static class Login
{
    public const int ProtocolVersion = 3;

    /// <summary>Messages from the game to the server.</summary>
    public static class CS
    {
        [PacketDefinition(1), MessagePackObject]
        public sealed class RequestLogin : AuthPacketBody
        {
            public enum ServerTypeEnum : byte { DEV = 1, DQ, LIVE }

            [Key(1)] public int ProtocolVersion { get; set; } = Login.ProtocolVersion;
            [Key(2)] public uint Guid { get; set; }
            [Key(3)] public ServerTypeEnum ServerType { get; set; }
            [Key(4)] public string? ApiToken { get; set; }
        }
    }

    /// <summary>Messages from the server to the game.</summary>
    public static class SC
    {
        [PacketDefinition(1), MessagePackObject]
        public sealed class LoginResult : AuthPacketBody
        {
            [Key(1)] public CodeResult Result { get; set; }

            /// <summary>Code for registering with the next server. Can be used only once.</summary>
            [Key(2)] public ulong CertCode { get; set; }
        }
    }
}
// csharpier-ignore-end

/// <summary>Whether a server has accepted a request.</summary>
public enum CodeResult : sbyte
{
    ERROR = -1,
    SUCCESS = 0,
}
