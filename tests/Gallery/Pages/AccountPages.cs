using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>The popup in which a new player chooses a nickname.</summary>
sealed class NickNamePage() : PopupPage(nameof(NickNamePopup), new NickNamePopupParam());

/// <summary>The popup in which a player changes the nickname with a ticket.</summary>
sealed class RenamePage()
    : PopupPage(nameof(NickNamePopup), new NickNamePopupParam { BeforeNickName = "Lumi", ShowCloseButton = true });

sealed class CouponPage()
    : PopupPage(static () => CouponInputPopup.Create(CouponInputPopup.COUPON_TYPE.CT_SETTING, static _ => { }));

sealed class MigrationCodePage() : PopupPage(nameof(MigrationCodeInputPopup));

sealed class DataResetPage() : PopupPage(nameof(GameLeavePopup));

sealed class TransferCodePage()
    : PopupPage(static () =>
    {
        ClientAuthInfo.Instance.TransferCode = "K7WQ2M9XTB";
        return TransferCodePopup.Create(static _ => { });
    });

sealed class MigrationCodeViewPage()
    : PopupPage(
        static () =>
        {
            ClientAuthInfo.Instance.MigrationCode = "K7WQ2M9XTB";
            return MigrationCodeViewPopup.Create();
        },
        "Send it by mail"
    );

/// <summary>The popup in which the player keeps one of two accounts.</summary>
sealed class AccountChoicePage()
    : PopupPage(static () =>
        GameDataPopup.Create(
            new GameAsset
            {
                NickName = "Lumi",
                Level = 12,
                Gold = 1_284_500,
                PrismPoint = 2_360,
            },
            new GameAsset
            {
                NickName = "Biscuit",
                Level = 3,
                Gold = 4_200,
            }
        )
    );

/// <summary>The account that belongs to a transfer code, before it replaces the current account.</summary>
sealed class TransferConfirmationPage()
    : PopupPage(static () =>
        GameDataPopup.Create(
            new GameAsset
            {
                NickName = "Lumi",
                Level = 12,
                Gold = 1_284_500,
                PrismPoint = 2_360,
            },
            "K7WQ2M9XTB"
        )
    );

sealed class LoginPage() : PopupPage(nameof(LoginPopup));

/// <summary>The popup in which the player keeps the account of a guest or that of a login service.</summary>
sealed class GuestAccountChoicePage()
    : PopupPage(static () =>
        UserDataSelectPopup.Open(
            [
                new("guest", GUID: 7, Level: 3, "Biscuit", StarCount: 4, Gold: 4_200, StarPoint: 0),
                new("7001", GUID: 8, Level: 12, "Lumi", StarCount: 18, Gold: 1_284_500, StarPoint: 2_360),
            ],
            static (_, _) => { }
        )
    );
