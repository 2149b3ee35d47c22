namespace Velmora;

/// <summary>The rows of the settings. Each edition of the game shows only some of them.</summary>
public enum OptionItemType
{
    Sound,
    FinaleAlarm,
    Vibrate,
    CustomerSupport,
    Credit,
    TransferCode,
    DataReset,
    AlltimeAd,
    DaytimeAd,
    NighttimeAd,
    Coupon,
    Calibration,
    LowResolution,
    Login,
    Logout,
    Language,
    GPGSAchievement,
    Help,
    HelpJp,
    CashStatus,
    UseAgreementJp,
    PrivacyPolicyJp,
    CustomerSupportJp,
    SpecifiedCommercialTransactionsLawJp,
    InactiveGearLineVisiblity,
    MigrationCodeView,
    UIPosition,
    MigrationInputPopup,
}
