using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>A record of the player that this device keeps.</summary>
public interface IRawUserData
{
    void SaveToPrefs();
    void LoadFromPrefs();
    void ClearPrefs();
}

/// <summary>The keys to the player's account. They lie where nobody else may read.</summary>
public sealed class AuthData : IRawUserData
{
    const string ApiTokenKey = "api_token";
    const string SecretKeyKey = "secret_key";
    const string GuidKey = "guid";
    const string MemberIdKey = "member_id";

    string? apiToken;
    string? secretKey;
    int guid;

    /// <summary>The publisher's user to whom the account belongs.</summary>
    public string? MemberId { get; set; }

    /// <summary>Takes the keys of a login, for this session and the next ones.</summary>
    public void Set(string? apiToken, string? secretKey, int guid)
    {
        Apply(apiToken, secretKey, guid);
        SaveToPrefs();
    }

    public void Set(string? apiToken, string? secretKey, int guid, string? memberId)
    {
        MemberId = memberId;
        Set(apiToken, secretKey, guid);
    }

    /// <summary>What is not there leaves the stored value as it is.</summary>
    public void SaveToPrefs()
    {
        if (apiToken != null)
            Platform.Secrets.SetString(ApiTokenKey, apiToken);
        if (secretKey != null)
            Platform.Secrets.SetString(SecretKeyKey, secretKey);
        if (guid != 0)
            Platform.Secrets.SetInt(GuidKey, guid);
        if (MemberId != null)
            Platform.Secrets.SetString(MemberIdKey, MemberId);
    }

    public void LoadFromPrefs()
    {
        MemberId = Platform.Secrets.GetString(MemberIdKey);
        Apply(
            Platform.Secrets.GetString(ApiTokenKey),
            Platform.Secrets.GetString(SecretKeyKey),
            Platform.Secrets.GetInt(GuidKey)
        );
        UserPrefsWrap.InitUserPrefsWrap(guid);
    }

    public void ClearPrefs()
    {
        foreach (var Delete in (string[])[ApiTokenKey, SecretKeyKey, GuidKey, MemberIdKey])
            Platform.Secrets.Delete(Delete);
    }

    void Apply(string? apiToken, string? secretKey, int guid)
    {
        (this.apiToken, this.secretKey, this.guid) = (apiToken, secretKey, guid);
        var session = ClientAuthInfo.Instance;
        (session.ApiToken, session.SecretKey, session.Guid) = (apiToken ?? "", secretKey ?? "", guid);
        AppsflyerInstance.SetGUID(guid);
    }
}
