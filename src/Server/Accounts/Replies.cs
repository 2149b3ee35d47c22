using System.Security.Cryptography;
using System.Text;
using Orrik.Foundation;

namespace Velmora.Server;

/// <summary>
/// Stores the replies to requests that changed something. A game that didn't receive a reply sends its request again
/// and gets the stored reply, without a second change. Replies may contain secrets such as transfer codes, so they are
/// encrypted with a key from the login that sent the request.
/// </summary>
static class Replies
{
    /// <summary>Number of replies to keep for each account.</summary>
    const int MaxReplies = 200;

    /// <summary>Returns the reply to an earlier request with the same signature, or null.</summary>
    public static string? Find(Store store, int guid, Signature signature)
    {
        var encryptedReply = store.QueryValue<string>(
            $"""
            SELECT reply FROM replies
            WHERE guid = {guid} AND nonce = {signature.Nonce} AND fingerprint = {signature.Fingerprint}
            """
        );
        return encryptedReply != null ? CreateCipher(signature).DecryptString(encryptedReply) : null;
    }

    public static void Save(Store store, int guid, Signature signature, string reply)
    {
        var encryptedReply = CreateCipher(signature).EncryptString(reply);
        // Inserts nothing if the request has deleted the account.
        store.Execute(
            $"""
            INSERT OR REPLACE INTO replies (guid, nonce, fingerprint, reply)
            SELECT guid, {signature.Nonce}, {signature.Fingerprint}, {encryptedReply} FROM accounts WHERE guid = {guid}
            """
        );
        store.Execute(
            $"""
            DELETE FROM replies WHERE guid = {guid} AND number <=
                (SELECT number FROM replies WHERE guid = {guid} ORDER BY number DESC LIMIT 1 OFFSET {MaxReplies})
            """
        );
    }

    /// <summary>
    /// Returns the cipher for the replies to a login. Its key differs from the plain hash of the login's secret,
    /// because the database contains that one.
    /// </summary>
    static WebEncryption CreateCipher(Signature signature) =>
        new(SHA256.HashData(Encoding.UTF8.GetBytes("reply" + signature.Secret)).AsSpan(..WebEncryption.KeySize));
}
