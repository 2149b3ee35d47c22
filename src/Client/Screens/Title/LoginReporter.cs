using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the errors of a login in popups. These have a track of their own, so that they stay open when the title
/// replaces the boot screen.
/// </summary>
public class LoginReporter : ILoginReporter
{
    const string EndDateFormat = "yyyyMMddHHmmss";

    readonly PopupTrack popupTrack = new();

    public virtual void OnLoginError(LoginErrorType errorType) =>
        popupTrack.Show(
            errorType switch
            {
                LoginErrorType.LoginFail_PermanentBannedUser => NewCommonPopup.CreateOneEx("BAN_UNLIMIT", Quit),
                LoginErrorType.LoginFail_TemporaryBannedUser => CreateTemporaryBanPopup(
                    ClientAuthInfo.Instance.BlockEndDate
                ),
                _ => NewCommonPopup.CreateOneEx(
                    "DISCONNECT_NETWORK",
                    static _ => VL2Util.RestartGame(resetAllLocalData: false, clearLocalCache: true)
                ),
            }
        );

    public virtual void OnMergeUser(GameAsset current, GameAsset old) =>
        popupTrack.Show(GameDataPopup.Create(current, old));

    public virtual void OnLoginComplete() { }

    /// <summary>
    /// Creates the message for a temporary ban, with its end in the player's time zone. Without a valid date, the
    /// message only contains the general text.
    /// </summary>
    static NewCommonPopup CreateTemporaryBanPopup(string endDate)
    {
        const string key = "BAN_TEMPORARY";
        if (
            !DateTime.TryParseExact(
                endDate,
                EndDateFormat,
                CultureInfo.InvariantCulture,
                DateTimeStyles.None,
                out var end
            )
        )
            return NewCommonPopup.CreateOneEx(key, Quit);
        var zone = "(GMT)";
        // Dates at the limits of the calendar can't be converted to another time zone.
        if (end.Year is > 1 and < 9999)
        {
            var offset = Platform.Device.UtcOffset;
            end += offset;
            string sign = offset.Ticks switch
            {
                > 0 => "+",
                < 0 => "-",
                _ => "",
            };
            zone = $"(GMT{sign}{offset:hh\\:mm})";
        }
        var texts = StringAccessor.Popup.GetPopupString(key);
        var text = StringAccessor.UI.GetText(
            key,
            $"{end:yyyy}",
            $"{end:MM}",
            $"{end:dd}",
            $"{end:HH}",
            $"{end:mm}",
            zone
        );
        return NewCommonPopup.CreateOneEx(texts.Title, text, texts.PositiveButtonText, enableCloseButton: false, Quit);
    }

    static void Quit(NewCommonPopup.POPUP_RESULT answer) => Platform.Device.Quit();
}
