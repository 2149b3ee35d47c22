using System.Security.Cryptography;
using System.Text;
using Velmora.Data;

namespace Velmora.Server;

/// <summary>
/// Manages logins. The database contains only hashes of the tokens and secrets, so nobody can log in with what is
/// stored there.
/// </summary>
public static class Sessions
{
    /// <summary>The keys of a new login. They replace those of the previous login.</summary>
    /// <param name="IsNew">Whether the login has created the account.</param>
    public readonly record struct Keys(int Guid, string Token, string Secret, bool IsNew);

    /// <summary>
    /// Returns the ID of the account that sent a request. Returns null if its keys are wrong or outdated, or if the
    /// signature doesn't match the body.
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

    /// <summary>Whether a token is the current one of an account.</summary>
    public static bool IsCurrentToken(Store store, string token, int guid) =>
        token != ""
        && store.QueryValue<long>($"SELECT count(*) FROM accounts WHERE guid = {guid} AND token = {Hash(token)}") > 0;

    /// <summary>Whether an account belongs to a user of the publisher.</summary>
    /// <param name="owner">The publisher's user ID and token, separated by "|||".</param>
    public static bool IsOwner(Store store, string owner, int guid) =>
        store.QueryValue<long>($"SELECT count(*) FROM accounts WHERE guid = {guid} AND owner = {Hash(owner)}") > 0;

    /// <summary>Logs a user of the publisher in. The first login creates the account.</summary>
    public static Keys Login(Store store, string accessToken)
    {
        if (accessToken == "")
            throw new CommandException(ErrorCodes.LoginRequired, "The access token is missing.");
        var owner = Hash(GetOwner(accessToken));
        var token = CreateKey();
        var secret = CreateKey();
        bool isNew = store.Execute($"INSERT OR IGNORE INTO accounts (owner) VALUES ({owner})") > 0;
        store.Execute($"UPDATE accounts SET token = {Hash(token)}, secret = {Hash(secret)} WHERE owner = {owner}");
        int guid = (int)store.QueryValue<long>($"SELECT guid FROM accounts WHERE owner = {owner}");
        return new(guid, token, secret, isNew);
    }

    /// <summary>Connects the login of one account with another. Afterwards, no login opens the first account.</summary>
    public static void TransferLogin(Store store, int from, int to)
    {
        var owner = store.QueryValue<byte[]>($"SELECT owner FROM accounts WHERE guid = {from}");
        store.Execute(
            $"UPDATE accounts SET owner = {RandomNumberGenerator.GetBytes(SHA256.HashSizeInBytes)} WHERE guid = {from}"
        );
        store.Execute($"UPDATE accounts SET owner = {owner} WHERE guid = {to}");
    }

    /// <summary>Ends the login of an account, so that the player has to log in again.</summary>
    public static void EndLogin(Store store, int guid) =>
        store.Execute($"UPDATE accounts SET token = NULL, secret = NULL WHERE guid = {guid}");

    /// <summary>Ends the logins of all accounts, and returns the number of accounts.</summary>
    public static int EndAllLogins(Store store) => store.Execute($"UPDATE accounts SET token = NULL, secret = NULL");

    /// <summary>Whether there are accounts, and no player has logged in since all logins were ended.</summary>
    public static bool AreAllEnded(Store store) =>
        store.QueryValue<long>($"SELECT count(*) > 0 AND count(token) = 0 FROM accounts") != 0;

    /// <summary>
    /// Returns the user ID and the token from an access token of the publisher. The other parts (device, name and shop)
    /// may change between logins.
    /// </summary>
    static string GetOwner(string accessToken) =>
        accessToken.Split("|||") is [_, var user, _, var token, _] ? $"{user}|||{token}" : accessToken;

    static string CreateKey() => RandomNumberGenerator.GetHexString(64, lowercase: true);

    static byte[] Hash(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));
}
