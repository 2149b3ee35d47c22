using Orrik.Host;

namespace Velmora;

/// <summary>Stores on this device how the player logged in last.</summary>
public static class LoginSNSType
{
    const string Key = "LOGIN_SNS_TYPE";

    /// <summary>Names of the icons, indexed by <see cref="Type"/>.</summary>
    static readonly string[] imageNames = ["", "", "", "facebook", "google", "naver", "vornu"];

    static Type internalSnsType;

    public enum Type
    {
        LST_NONE,
        LST_LOGOUT,
        LST_GUEST,
        LST_FACEBOOK,
        LST_GOOGLE,
        LST_NAVER,
        LST_VORNU,
        ENDLST,
    }

    /// <summary>
    /// How the player logged in last. The value is also kept in memory, so that it survives a restart of the game that
    /// deletes all preferences.
    /// </summary>
    public static Type SNSType
    {
        get
        {
            if (internalSnsType == Type.LST_NONE)
                internalSnsType = (Type)Platform.Preferences.GetInt(Key);
            return internalSnsType;
        }
        set
        {
            internalSnsType = value;
            Platform.Preferences.SetInt(Key, (int)value);
        }
    }

    public static string SNSTypeImageName => imageNames.ElementAtOrDefault((int)SNSType) ?? "";
}
