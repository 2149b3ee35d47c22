using System.Security.Cryptography;
using System.Text;

namespace Velmora.Server;

/// <summary>Identifies the login that has sent a request, and proves that the body comes from it.</summary>
/// <param name="Token">Identifies the login.</param>
/// <param name="Secret">Secret of the login, with which the game signs its requests.</param>
/// <param name="Fingerprint">Hash of the secret and the body.</param>
/// <param name="Nonce">
/// Identifies the request, so that a repeated one can be recognized. Empty if the client doesn't support this.
/// </param>
/// <param name="Body">Body of the request as it was received.</param>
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

    /// <summary>Whether the fingerprint matches the secret and the body.</summary>
    public bool IsValid =>
        CryptographicOperations.FixedTimeEquals(
            Encoding.UTF8.GetBytes(Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(Secret + Body)))),
            Encoding.UTF8.GetBytes(Fingerprint)
        );
}
