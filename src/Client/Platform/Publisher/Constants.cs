using Orrik.Foundation;

namespace Velmora;

/// <summary>Constants of the platforms on which the game runs.</summary>
public static class Constants
{
    public static class Android
    {
        /// <summary>The permissions that a user can grant or deny. The names are those of the system.</summary>
        public enum Permission
        {
            READ_CALENDAR,
            WRITE_CALENDAR,
            CAMERA,
            READ_CONTACTS,
            WRITE_CONTACTS,
            GET_ACCOUNTS,
            ACCESS_FINE_LOCATION,
            ACCESS_COARSE_LOCATION,
            RECORD_AUDIO,
            READ_PHONE_STATE,
            CALL_PHONE,
            READ_CALL_LOG,
            WRITE_CALL_LOG,
            ADD_VOICEMAIL,
            USE_SIP,
            PROCESS_OUTGOING_CALLS,
            BODY_SENSORS,
            SEND_SMS,
            RECEIVE_SMS,
            READ_SMS,
            RECEIVE_WAP_PUSH,
            RECEIVE_MMS,
            READ_EXTERNAL_STORAGE,
            WRITE_EXTERNAL_STORAGE,
        }
    }
}

/// <summary>Constants of the publisher's SDK.</summary>
public static class HalvexSDK
{
    /// <summary>Separates the fields of a text.</summary>
    public const string Separator = "|||";

    /// <summary>The kinds of data that the publisher receives. The names are sent, so they must not change.</summary>
    public enum SetDataKEY
    {
        submitReg,
        submitLogin,
        submitPayment,
        submitEvent,
        roleDataUpdate,
        enterServer,
        createrole,
        levelup,
        loginGameRole,
        orderCreateData,
    }

    /// <summary>The reasons for a failed payment.</summary>
    public enum eResaonCode
    {
        NONE,
        PAY_FAIL_AUTHERROR,
        PAY_FAIL_CANCEL,
    }

    /// <summary>
    /// Returns the URL of the game server to which the publisher reports payments. Empty for the live server, whose URL
    /// the publisher already knows.
    /// </summary>
    public static string GetPaySyncURL() =>
        ServiceInfo.Instance.TargetServerType == GameDefine.ServerType.LIVE
            ? ""
            : ClientAuthInfo.Instance.URL.Replace("VL2/rpc", ":vl2_Cp/cpServer"); // The colon belongs to the path.
}
