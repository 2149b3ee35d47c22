using System.Security.Cryptography;
using System.Text;

namespace Velmora.Server;

/// <summary>
/// Who is logged in. The database knows all secrets only by their hashes, so that whoever reads it can't log in.
/// </summary>
public static class Sessions
{
    /// <summary>The keys of a new login; those of the one before open nothing any more.</summary>
    public readonly record struct Keys(int Guid, string Token, string Secret, bool IsNew);

    /// <summary>
    /// The account whose login sent the request; null for an old or wrong one, and for a body that isn't theirs.
    /// </summary>
    public static int? Find(Store store, Signature signature)
    {
        if (signature.Token == "" || signature.Secret == "" || !signature.IsValid)
            return null;
        return (int?)
            store.QueryValue<long?>(
                $"SELECT guid FROM accounts WHERE token = {Hash(signature.Token)} AND secret = {Hash(signature.Secret)}"
            );
    }

    public static bool IsCurrentToken(Store store, string token, int guid) =>
        token != ""
        && store.QueryValue<long>($"SELECT count(*) FROM accounts WHERE guid = {guid} AND token = {Hash(token)}") > 0;

    /// <summary>Whether the account is the publisher's user's, who comes with her token.</summary>
    public static bool IsOwner(Store store, string owner, int guid) =>
        store.QueryValue<long>($"SELECT count(*) FROM accounts WHERE guid = {guid} AND owner = {Hash(owner)}") > 0;

    /// <summary>Opens the account of a publisher's user, or a new one.</summary>
    public static Keys Login(Store store, string accessToken)
    {
        if (accessToken == "")
            throw new Refusal(Refusal.LoginRequired, "The access token is missing.");
        var (owner, token, secret) = (Hash(GetOwner(accessToken)), CreateKey(), CreateKey());
        bool isNew = store.Execute($"INSERT OR IGNORE INTO accounts (owner) VALUES ({owner})") > 0;
        store.Execute($"UPDATE accounts SET token = {Hash(token)}, secret = {Hash(secret)} WHERE owner = {owner}");
        return new(
            (int)store.QueryValue<long>($"SELECT guid FROM accounts WHERE owner = {owner}"),
            token,
            secret,
            isNew
        );
    }

    /// <summary>The login that opened one account opens the other from now on. The first one is nobody's.</summary>
    public static void TransferLogin(Store store, int from, int to)
    {
        var owner = store.QueryValue<byte[]>($"SELECT owner FROM accounts WHERE guid = {from}");
        store.Execute(
            $"UPDATE accounts SET owner = {RandomNumberGenerator.GetBytes(SHA256.HashSizeInBytes)} WHERE guid = {from}"
        );
        store.Execute($"UPDATE accounts SET owner = {owner} WHERE guid = {to}");
    }

    /// <summary>Whoever is in the account has to log in anew.</summary>
    public static void EndLogin(Store store, int guid) =>
        store.Execute($"UPDATE accounts SET token = NULL, secret = NULL WHERE guid = {guid}");

    /// <summary>The publisher's user and her token. Device, name and shop stand beside them, and may change.</summary>
    static string GetOwner(string accessToken) =>
        accessToken.Split("|||") is [_, var user, _, var token, _] ? $"{user}|||{token}" : accessToken;

    static string CreateKey() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    static byte[] Hash(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));
}
