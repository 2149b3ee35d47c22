using Orrik.Host;

namespace Velmora;

/// <summary>How the player logged in last, kept on this device.</summary>
public static class LoginSNSType
{
    const string Key = "LOGIN_SNS_TYPE";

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

    /// <summary>It outlives a restart that deletes all preferences, for as long as the program runs.</summary>
    public static Type SNSType
    {
        get =>
            internalSnsType == Type.LST_NONE
                ? internalSnsType = (Type)Platform.Preferences.GetInt(Key)
                : internalSnsType;
        set
        {
            internalSnsType = value;
            Platform.Preferences.SetInt(Key, (int)value);
        }
    }

    public static string SNSTypeImageName => imageNames.ElementAtOrDefault((int)SNSType) ?? "";
}
