using Orrik.Foundation;
using Orrik.Host;
using static Velmora.OptionItemType;

namespace Velmora;

partial class SettingPopup
{
    const float Width = 1364;
    const float Height = 874;
    const float RowWidth = 624;
    const float ListHeight = 604;
    const float RowGap = 16;
    const float ColumnGap = 20;
    const float VersionUp = 36;
    const float ValueGap = 14;
    const string GuideClip = "Guide";

    readonly Dictionary<OptionItemType, ListLine> itemDict = [];
    readonly Label calibrationLabel = Value();
    readonly Label uiPositionLabel = Value();
    readonly Shape leftEdge = new() { Fill = Theme.Pink };
    readonly Shape rightEdge = new() { Fill = Theme.Pink };
    VL2Checkbox vibrateToggle = null!;
    VL2Checkbox finaleAlarmToggle = null!;
    VL2Checkbox gearLineToggle = null!;
    VL2Checkbox lowResolutionToggle = null!;
    VL2Checkbox alltimePushToggle = null!;
    VL2Checkbox daytimePushToggle = null!;
    VL2Checkbox nighttimePushToggle = null!;
    ClipPlayer uiGuide = null!;

    protected override void Build()
    {
        // What opens something stands at the left, what is on or off at the right.
        var left = Column(
            RowGap,
            Item(Sound, "sound", 0xff5fa8, OnClickSound),
            Item(Calibration, "tune", 0xa35cff, OnClickQuickSyncButton, calibrationLabel),
            Item(Coupon, "ticket", 0xff9a2e, OnClickCouponButton),
            Item(MigrationInputPopup, "key", 0x37a6ff, OnClickMigrationCodeInputPopupButton),
            Item(CustomerSupport, "talk", 0x2fc48d, SDKManager.GetInstance().OpenCustomerCenter),
            Item(UIPosition, "screen", 0x16bfe0, OnClickUIPositionButton, uiPositionLabel),
            Item(MigrationCodeView, "key", 0x5a78e8, OnClickMigrationCodeViewButton),
            Item(TransferCode, "key", 0xe8569a, OnClickTransferCodeButton),
            Item(Language, "book", 0x7a5cff, OnClickLanguageButton),
            Item(GPGSAchievement, "crown", 0xff9a2e, GPGSAchievementBridge.ShowAchievement),
            Item(CashStatus, "gem", 0xa35cff, OnClickCashStatus),
            Item(Credit, "heart", 0xff5fa8, static () => Debug.Log("SettingPopup - OnClickCreditButton()")),
            Item(Help, "help", 0x37a6ff, OnClickHelp),
            Item(HelpJp, "help", 0x37a6ff, OnClickHelp),
            Item(UseAgreementJp, "list", 0x5a78e8, static () => OpenPublisherPage("/api/mobile/global/terms")),
            Item(PrivacyPolicyJp, "lock", 0x5a78e8, static () => OpenPublisherPage("/api/mobile/global/privacy")),
            Item(
                SpecifiedCommercialTransactionsLawJp,
                "bag",
                0x5a78e8,
                static () => OpenPublisherPage("/post_lp/specificrule/")
            ),
            Item(CustomerSupportJp, "mail", 0x2fc48d, OnClickCustomerSupportJpButton),
            Item(Login, "people", 0x2fc48d, static () => { }),
            Item(Logout, "back", 0xff6250, OnClickLogoutButton),
            Item(DataReset, "skull", 0xff6250, OnClickDataReset)
        );
        var right = Column(
            RowGap,
            Item(
                FinaleAlarm,
                "bell",
                0xff6250,
                finaleAlarmToggle = Toggle("EventNotifyEndOfLive", s => s.FinaleAlarm, (s, on) => s.FinaleAlarm = on)
            ),
            Item(
                Vibrate,
                "buzz",
                0x16bfe0,
                vibrateToggle = Toggle("EventVibrate", s => s.Vibrate, (s, on) => s.Vibrate = on)
            ),
            Item(
                InactiveGearLineVisiblity,
                "lanes",
                0x7a5cff,
                gearLineToggle = Toggle(
                    "EventInactiveGearLineVisibility",
                    s => s.InactiveGearLineVisibility,
                    (s, on) => s.InactiveGearLineVisibility = on
                )
            ),
            Item(
                OptionItemType.LowResolution,
                "screen",
                0x5a78e8,
                lowResolutionToggle = Toggle(
                    "EventLowResolutionMode",
                    s => s.LowResolution,
                    (s, on) => s.LowResolution = on,
                    ShowResolution
                )
            ),
            Item(
                AlltimeAd,
                "news",
                0xe8569a,
                alltimePushToggle = Toggle(
                    "EventDaytimePushAdApproval",
                    s => s.DaytimePush,
                    (s, on) => s.DaytimePush = on,
                    TellAlltimeConsent
                )
            ),
            Item(
                DaytimeAd,
                "news",
                0xff9a2e,
                daytimePushToggle = Toggle(
                    "EventDaytimePushAdApproval",
                    s => s.DaytimePush,
                    (s, on) => s.DaytimePush = on,
                    TellDaytimeConsent
                )
            ),
            Item(
                NighttimeAd,
                "news",
                0x5a78e8,
                nighttimePushToggle = Toggle(
                    "EventNighttimePushAdApproval",
                    s => s.NighttimePush,
                    (s, on) => s.NighttimePush = on,
                    TellConsent
                )
            )
        );

        var version = Small("");
        VL2Util.SetCurrentBuildVersionToLabel(version);
        version.Text = "OPTION_VERSION".UiLocalize(version.Text);
        var list = new ScrollView { Size = new(2 * RowWidth + ColumnGap, ListHeight) };
        var sheet = PopupSheet(
                Width,
                Height,
                Title("OPTION_TITLE".UiLocalize()),
                new Widget().Sized(list.Size.X, list.Size.Y).With(list.With(Row(ColumnGap, left, right).AlignStart())),
                version.Inside(bottom: VersionUp)
            )
            .Topped(Disc("gear"));
        CloseButton(sheet).Then(Close);
        Dress(sheet);
        uiGuide = EdgeGuide();
    }

    /// <summary>
    /// Every row of the settings: words that belong to its kind, and at its end an arrow, a value with one, or a
    /// switch.
    /// </summary>
    ListLine Item(OptionItemType type, string icon, uint color, Component? end = null) =>
        itemDict[type] = OptionRow(
            RowWidth,
            icon,
            Theme.Rgb(color),
            $"OPTION_ITEM_{type}".ToUpperInvariant().UiLocalize(),
            end
        );

    ListLine Item(OptionItemType type, string icon, uint color, Action clicked, Label? value = null) =>
        Item(type, icon, color, value == null ? null : Row(ValueGap, value, Arrow())).Then(clicked);

    static Label Value() => Text("", Theme.Text.Input, Theme.Violet);

    /// <summary>Lights up for a moment what the UI leaves free at both edges of a wide screen.</summary>
    ClipPlayer EdgeGuide()
    {
        var guide = new Widget { Alpha = 0 }.With(
            leftEdge.Hung(left: 0, top: 0, bottom: 0),
            rightEdge.Hung(right: 0, top: 0, bottom: 0)
        );
        Object.With(guide);
        var clips = guide.Object.Add<ClipPlayer>();
        clips.Add(new Clip(GuideClip, 1.2).Fade(guide, 0.7f, 0, Ease.InQuad));
        return clips;
    }
}
