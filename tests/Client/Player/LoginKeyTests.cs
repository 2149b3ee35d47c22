/*
 * Checks that login data survives a restart through the secret store. AuthData.Set writes to the
 * store, and InitializeLoginData copies the stored values into the static session. Restart
 * discards the manager, so the next use of Instance begins with a new one. Each test therefore
 * sets up its own store in memory first.
 */
using Orrik.Host;

namespace Velmora.Tests;

public sealed class LoginKeyTests : IDisposable
{
    readonly MemoryPreferences secrets = new();

    public LoginKeyTests()
    {
        Platform.Secrets = secrets;
        RawUserDataManager.Restart();
    }

    static ClientAuthInfo Session => ClientAuthInfo.Instance;

    public void Dispose()
    {
        Platform.Secrets = new MemoryPreferences();
        RawUserDataManager.Restart();
        // Loading from the empty store resets the static session to blank values, and the restart
        // after it drops the manager that was used for this.
        RawUserDataManager.Instance.InitializeLoginData();
        RawUserDataManager.Restart();
    }

    [Fact]
    public void A_login_is_restored_after_a_restart_until_it_is_deleted()
    {
        RawUserDataManager.Instance.InitializeLoginData();
        Assert.Equal(("", "", 0), (Session.ApiToken, Session.SecretKey, Session.Guid));
        RawUserDataManager.Instance.GetObject<AuthData>().Set("token", "key", 12, "member");

        RawUserDataManager.Restart();
        // The session outlives the restart. It is blanked so that the values asserted below can
        // come only from the store.
        Session.ApiToken = "";
        Session.SecretKey = "";
        Session.Guid = 0;
        RawUserDataManager.Instance.InitializeLoginData();
        Assert.Equal(
            ("token", "key", 12, "member"),
            (
                Session.ApiToken,
                Session.SecretKey,
                Session.Guid,
                RawUserDataManager.Instance.GetObject<AuthData>().MemberId
            )
        );

        // Clears the stored login even if it has not been loaded yet.
        RawUserDataManager.Restart();
        RawUserDataManager.Instance.ClearPrefs();
        Assert.All((string[])["api_token", "secret_key", "guid", "member_id"], key => Assert.False(secrets.Has(key)));
    }

    [Fact]
    public void Missing_values_do_not_overwrite_stored_ones()
    {
        RawUserDataManager.Instance.GetObject<AuthData>().Set("token", "key", 12);
        // An instance that is not registered in the manager stores its values, too.
        new AuthData().Set(null, "", 0);
        // Null, the empty text and 0 count as missing, so the second call leaves the three values
        // of the first one in place.
        Assert.Equal(
            ("token", "", 12),
            (secrets.GetString("api_token"), secrets.GetString("secret_key"), secrets.GetInt("guid"))
        );
    }
}
