using System.Security.Cryptography;

namespace Velmora.Server;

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
