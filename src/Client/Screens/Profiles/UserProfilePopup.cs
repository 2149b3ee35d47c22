/*
 * Handles what the player does in their own profile, while ShowPlayer, ShowName and ShowRegion
 * draw it. To change the name or the star, a click opens a nested popup, and its callback leads to
 * a redraw from Player instead of from the callback's arguments. Player therefore has to be up to
 * date before the redraw. Logging out ends differently, as success restarts the game.
 */
using System.Globalization;
using Orrik.Foundation;
using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the player's own profile: name, main star, balances and region. The player can change the name and the star,
/// and log out.
/// </summary>
[LoadingBlockDefinition(typeof(UserProfilePopupLoadingBlock))]
public sealed partial class UserProfilePopup : DataPopup
{
    VL2UserManager Player => InitData!.Player;

    public static UserProfilePopup Create() => CreatePopup<UserProfilePopup>(new UserProfilePopupParam());

    protected override void OnOpen()
    {
        VL2AudioPlayer.Play(eSoundList.SFX_Com_Popup);
        RequestRegionCount();
        ShowPlayer();
    }

    protected override void OnClose() { }

    /// <summary>Loads the number of players in each region if it is unknown, without blocking input.</summary>
    void RequestRegionCount()
    {
        // A total of 0 stands for counts that aren't loaded yet, so once it is above 0, later
        // openings send no request. Without a region, there is no percentage to show.
        if (Player.User.Asset.RegionId != 0 && Player.SectorManager.GetTotalCount() == 0)
            new WebRequest2()
                .getRegionCountList()
                .Request(_ =>
                {
                    // The popup may have been closed while the request was running.
                    if (IsAlive)
                        ShowRegion();
                });
    }

    void OnClickChangeRepresent() =>
        NestedTrack.Show<StarListPopup>(
            new StarListPopupParam
            {
                TitleText = "PROFILE_MAINSTAR_TITLE_TXT".UiLocalize(),
                SelectedCharInvenId = Player.User.Asset.RepresentiveCharacterInvenId,
                OnClickCharacterSlotAction = SetRepresentCharacter,
            }
        );

    void SetRepresentCharacter(CharacterData star)
    {
        int invenId = star.UserCharacter.CharacterInvenId;
        // This check and the next one return without closing the list, so the player can pick
        // another star.
        if (invenId == Player.User.Asset.RepresentiveCharacterInvenId)
        {
            Toast.Instance.ShowMiddleToast(StringAccessor.Popup.GetPopupString("PROFILE_MAINSTAR_SAME_STAR").Text);
            return;
        }
        // Stars of this type are turned down as the main star. If CharacterBase is null, the
        // comparison is false and the request is sent.
        if (star.CharacterBase?.Property == PropertyType.Support)
        {
            NewCommonPopup.CreateOneEx("STARWAITINGROOM_ALERT_SUPPORTER").Open();
            return;
        }
        new WebRequest2()
            .setRepresentativeCharacter(invenId)
            .SendWithReply(
                this,
                isChanged =>
                {
                    // Without a change, the list stays open and the profile remains as it is.
                    if (!isChanged)
                        return;
                    Toast.Instance.ShowMiddleToast("PROFILE_MAINSTAR_SELECTED".UiLocalize());
                    ShowPlayer();
                    NestedTrack.CloseAll();
                }
            );
    }

    void OnClickRename() =>
        NestedTrack.Show(
            NickNamePopup.Create(
                new()
                {
                    BeforeNickName = Player.User.Asset.NickName,
                    SelectRegionId = Player.User.Asset.RegionId,
                    ShowCloseButton = true,
                    OnSetNickNameComplete = _ =>
                    {
                        if (IsAlive)
                            ShowName();
                    },
                }
            )
        );

    static void OnClickCopyUserCode()
    {
        // Copies the same text that the profile shows, which is 0 without a signed-in user.
        Platform.Device.Clipboard = UserCode;
        Toast.Instance.ShowMiddleToast(StringAccessor.Popup.GetPopupString("HX_PROFILE_PD_COPYUSERCODE_TXT").Text);
    }

    /// <summary>ID of the player's account at the publisher.</summary>
    static string UserCode => (HalvexController.Instance.User?.Id ?? 0).ToString(CultureInfo.InvariantCulture);

    void OnClickLogout() =>
        NestedTrack.Show(
            NewCommonPopup.CreateTwoEx(
                "SETTING_LOGOUT",
                static answer =>
                {
                    // With another answer, nothing happens and the player stays logged in.
                    if (answer == NewCommonPopup.POPUP_RESULT.RESULT_TWO_OK)
                        Logout();
                }
            )
        );

    /// <summary>
    /// Success restarts the game with the local data reset and the cache cleared, so nothing here
    /// needs a redraw. Failure just shows a toast, and the popup stays open.
    /// </summary>
    static void Logout() =>
        HalvexController.Instance.Logout(
            new(
                Success: static (_, _) => VL2Util.RestartGame(resetAllLocalData: true, clearLocalCache: true),
                Failed: static (_, _) =>
                    Toast.Instance.ShowMiddleToast("HX_PROFILE_PD_TOAST_LOGOUT_FAILED".UiLocalize())
            )
        );
}

public sealed class UserProfilePopupParam : PopupParam;

/// <summary>
/// Adds nothing of its own: the Player and Tables that the popup reads come from the base class.
/// </summary>
public sealed class UserProfilePopupInitData : PopupInitData;

public sealed class UserProfilePopupLoadingBlock : PopupLoadingBlock<UserProfilePopupInitData>;
