using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// Tells of a failed login in popups. They stand on a track of their own, so that they stay when the boot screen makes
/// way for the title.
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

    /// <summary>When the ban ends on the player's own clock; without a date the popup's own text says enough.</summary>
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
        if (end.Year is > 1 and < 9999) // some bans end with the calendar
        {
            var offset = Platform.Device.UtcOffset;
            end += offset;
            zone = $"(GMT{offset.Ticks switch { > 0 => "+", < 0 => "-", _ => "" }}{offset:hh\\:mm})";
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
