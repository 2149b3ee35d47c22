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
    const int MaxReplies = 200;

    public static string? Find(Store store, int guid, Signature signature) =>
        store.QueryValue<string>(
            $"SELECT reply FROM replies WHERE guid = {guid} AND nonce = {signature.Nonce} AND fingerprint = {signature.Fingerprint}"
        )
            is { } encryptedReply
            ? CreateCipher(signature).DecryptString(encryptedReply)
            : null;

    public static void Save(Store store, int guid, Signature signature, string reply)
    {
        // The account itself may have gone with what was asked for.
        store.Execute(
            $"INSERT OR REPLACE INTO replies (guid, nonce, fingerprint, reply) SELECT guid, {signature.Nonce}, {signature.Fingerprint}, {CreateCipher(signature).EncryptString(reply)} FROM accounts WHERE guid = {guid}"
        );
        store.Execute(
            $"DELETE FROM replies WHERE guid = {guid} AND number <= (SELECT number FROM replies WHERE guid = {guid} ORDER BY number DESC LIMIT 1 OFFSET {MaxReplies})"
        );
    }

    /// <summary>The database knows the secret's own hash, so the key is another one.</summary>
    static WebEncryption CreateCipher(Signature signature) =>
        new(SHA256.HashData(Encoding.UTF8.GetBytes("reply" + signature.Secret)).AsSpan(..WebEncryption.KeySize));
}
