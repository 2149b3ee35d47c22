using System.Security.Cryptography;
using System.Text;

namespace Velmora.Server;

/// <summary>As whom a request comes, and the proof that its body is theirs.</summary>
public sealed record Signature(string Token, string Secret, string Fingerprint, string Nonce, string Body)
{
    public Signature(IHeaderDictionary headers, string body)
        : this(
            headers["Api-Token"].ToString(),
            headers["Secret-Key"].ToString(),
            headers["Fp"].ToString(),
            headers["Nce"].ToString(),
            body
        ) { }

    public bool IsValid =>
        CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(Secret + Body)))),
            Encoding.UTF8.GetBytes(Fingerprint)
        );
}
