using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// What was answered to requests that changed something. A game that lost the answer sends the very same again, and
/// gets it without a second change. An answer may hold a code that opens something, so only the secret of the login
/// that asked makes it readable.
/// </summary>
static class Replies
{
    const int Kept = 200;

    public static string? Find(Store store, int guid, Signature signature) =>
        store.One<string>(
            $"SELECT reply FROM replies WHERE guid = {guid} AND nonce = {signature.Nonce} AND fingerprint = {signature.Fingerprint}"
        )
            is { } reply
            ? CipherOf(signature).DecryptString(reply)
            : null;

    public static void Keep(Store store, int guid, Signature signature, string reply)
    {
        // The account itself may have gone with what was asked for.
        store.Execute(
            $"INSERT OR REPLACE INTO replies (guid, nonce, fingerprint, reply) SELECT guid, {signature.Nonce}, {signature.Fingerprint}, {CipherOf(signature).EncryptString(reply)} FROM accounts WHERE guid = {guid}"
        );
        store.Execute(
            $"DELETE FROM replies WHERE guid = {guid} AND number <= (SELECT number FROM replies WHERE guid = {guid} ORDER BY number DESC LIMIT 1 OFFSET {Kept})"
        );
    }

    /// <summary>The database knows the secret's own hash, so the key is another one.</summary>
    static WebEncryption CipherOf(Signature signature) =>
        new(SHA256.HashData(Encoding.UTF8.GetBytes("reply" + signature.Secret)).AsSpan(..WebEncryption.KeySize));
}
