using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Data about the player that is stored on this device.</summary>
public interface IRawUserData
{
    void SaveToPrefs();
    void LoadFromPrefs();
    void ClearPrefs();
}

/// <summary>
/// The credentials of the player's account. They are stored separately from the preferences, readable only by the
/// current user.
/// </summary>
public sealed class AuthData : IRawUserData
{
    const string ApiTokenKey = "api_token";
    const string SecretKeyKey = "secret_key";
    const string GuidKey = "guid";
    const string MemberIdKey = "member_id";

    string? apiToken;
    string? secretKey;
    int guid;

    /// <summary>ID of the publisher's user to whom the account belongs.</summary>
    public string? MemberId { get; set; }

    /// <summary>Uses the credentials of a login for this session and stores them for the next one.</summary>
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

    /// <summary>Stores the credentials. Values that are missing here keep their stored value.</summary>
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
        Platform.Secrets.Delete(ApiTokenKey);
        Platform.Secrets.Delete(SecretKeyKey);
        Platform.Secrets.Delete(GuidKey);
        Platform.Secrets.Delete(MemberIdKey);
    }

    void Apply(string? apiToken, string? secretKey, int guid)
    {
        this.apiToken = apiToken;
        this.secretKey = secretKey;
        this.guid = guid;
        var session = ClientAuthInfo.Instance;
        session.ApiToken = apiToken ?? "";
        session.SecretKey = secretKey ?? "";
        session.Guid = guid;
        AppsflyerInstance.SetGUID(guid);
    }
}
