/*
 * Builds the widgets of the settings popup: two columns of rows in a scroll view, the title, the
 * version and the guide for the screen edges. Build creates a row for each OptionItemType, and
 * CreateItem registers it in itemDict, through which OnOpen later hides the rows that don't apply.
 * Build therefore has to run before OnOpen, which also fills the switches and value labels created
 * here. The switches write to the popup's copy of the settings through CreateToggle, while the
 * other rows call a handler when clicked.
 */
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.OptionItemType;

namespace Velmora;

partial class SettingPopup
{
    /// <summary>
    /// The list takes 2 * 624 + 20 = 1268 of this width, which leaves 1364 - 1268 = 96 for both
    /// margins together. Check this sum when changing RowWidth or ColumnGap.
    /// </summary>
    const float Width = 1364;
    const float Height = 874;
    const float RowWidth = 624;
    /// <summary>
    /// Leaves 874 - 604 = 270 of the sheet's height for the title, the version and the spacing.
    /// Rows that don't fit are reached by scrolling.
    /// </summary>
    const float ListHeight = 604;
    const float RowGap = 16;
    const float ColumnGap = 20;
    const float VersionBottom = 36;
    const float ValueGap = 14;
    /// <summary>
    /// CreateEdgeGuide adds the clip under this name, and OnClickUIPositionButton plays it by the
    /// same name.
    /// </summary>
    const string GuideClip = "Guide";

    /// <summary>
    /// Holds one row per type. A second row of the same type would replace the first one here, and
    /// OnOpen could then no longer hide the first.
    /// </summary>
    readonly Dictionary<OptionItemType, ListRow> itemDict = [];
    readonly Label calibrationLabel = CreateValueLabel();
    readonly Label uiPositionLabel = CreateValueLabel();
    /// <summary>
    /// The stripes of the edge guide. OnClickUIPositionButton gives both the same width each time
    /// before it plays the clip.
    /// </summary>
    readonly Shape leftEdge = new() { Fill = Theme.Pink };
    readonly Shape rightEdge = new() { Fill = Theme.Pink };
    /// <summary>
    /// The switches and the guide are null until Build has assigned them, so ShowSettings must not
    /// run earlier.
    /// </summary>
    VL2Checkbox vibrateToggle = null!;
    VL2Checkbox finaleAlarmToggle = null!;
    VL2Checkbox gearLineToggle = null!;
    VL2Checkbox lowResolutionToggle = null!;
    /// <summary>
    /// Shares the DaytimePush value with daytimePushToggle. Neither switch updates the other when
    /// clicked, so an edition should show only one of the two; currentVisibleItems contains just
    /// AlltimeAd.
    /// </summary>
    VL2Checkbox alltimePushToggle = null!;
    VL2Checkbox daytimePushToggle = null!;
    VL2Checkbox nighttimePushToggle = null!;
    AnimationPlayer uiGuide = null!;

    protected override void Build()
    {
        // Rows that open something are on the left, rows with a switch on the right. The rows for the credits and for
        // logging in do nothing, because this edition hides them.
        var left = Column(
            RowGap,
            CreateItem(Sound, "sound", 0xff5fa8, OnClickSound),
            CreateItem(Calibration, "tune", 0xa35cff, OnClickQuickSyncButton, calibrationLabel),
            CreateItem(Coupon, "ticket", 0xff9a2e, OnClickCouponButton),
            CreateItem(MigrationInputPopup, "key", 0x37a6ff, OnClickMigrationCodeInputPopupButton),
            CreateItem(CustomerSupport, "talk", 0x2fc48d, SDKManager.GetInstance().OpenCustomerCenter),
            CreateItem(UIPosition, "screen", 0x16bfe0, OnClickUIPositionButton, uiPositionLabel),
            CreateItem(MigrationCodeView, "key", 0x5a78e8, OnClickMigrationCodeViewButton),
            CreateItem(TransferCode, "key", 0xe8569a, OnClickTransferCodeButton),
            CreateItem(Language, "book", 0x7a5cff, OnClickLanguageButton),
            CreateItem(GPGSAchievement, "crown", 0xff9a2e, GPGSAchievementBridge.ShowAchievement),
            CreateItem(CashStatus, "gem", 0xa35cff, OnClickCashStatus),
            CreateItem(Credit, "heart", 0xff5fa8, static () => Debug.Log("SettingPopup - OnClickCreditButton()")),
            CreateItem(Help, "help", 0x37a6ff, OnClickHelp),
            CreateItem(HelpJp, "help", 0x37a6ff, OnClickHelp),
            CreateItem(UseAgreementJp, "list", 0x5a78e8, static () => OpenPublisherPage("/api/mobile/global/terms")),
            CreateItem(PrivacyPolicyJp, "lock", 0x5a78e8, static () => OpenPublisherPage("/api/mobile/global/privacy")),
            CreateItem(
                SpecifiedCommercialTransactionsLawJp,
                "bag",
                0x5a78e8,
                static () => OpenPublisherPage("/post_lp/specificrule/")
            ),
            CreateItem(CustomerSupportJp, "mail", 0x2fc48d, OnClickCustomerSupportJpButton),
            CreateItem(Login, "people", 0x2fc48d, static () => { }),
            CreateItem(Logout, "back", 0xff6250, OnClickLogoutButton),
            CreateItem(DataReset, "skull", 0xff6250, OnClickDataReset)
        );
        // Each switch gets one delegate to read its value and one to write it. The optional last
        // one runs after the write, so ApplyResolution and the methods that send the consent
        // already find the new value in temporarySetting.
        var right = Column(
            RowGap,
            CreateItem(
                FinaleAlarm,
                "bell",
                0xff6250,
                finaleAlarmToggle = CreateToggle(
                    "EventNotifyEndOfLive",
                    s => s.FinaleAlarm,
                    (s, on) => s.FinaleAlarm = on
                )
            ),
            CreateItem(
                Vibrate,
                "buzz",
                0x16bfe0,
                vibrateToggle = CreateToggle("EventVibrate", s => s.Vibrate, (s, on) => s.Vibrate = on)
            ),
            CreateItem(
                InactiveGearLineVisiblity,
                "lanes",
                0x7a5cff,
                gearLineToggle = CreateToggle(
                    "EventInactiveGearLineVisibility",
                    s => s.InactiveGearLineVisibility,
                    (s, on) => s.InactiveGearLineVisibility = on
                )
            ),
            CreateItem(
                OptionItemType.LowResolution,
                "screen",
                0x5a78e8,
                lowResolutionToggle = CreateToggle(
                    "EventLowResolutionMode",
                    s => s.LowResolution,
                    (s, on) => s.LowResolution = on,
                    ApplyResolution
                )
            ),
            // This switch decides about news by day and at night, and stores its value as the one for the day.
            CreateItem(
                AlltimeAd,
                "news",
                0xe8569a,
                alltimePushToggle = CreateToggle(
                    "EventDaytimePushAdApproval",
                    s => s.DaytimePush,
                    (s, on) => s.DaytimePush = on,
                    SendAlltimeConsent
                )
            ),
            CreateItem(
                DaytimeAd,
                "news",
                0xff9a2e,
                daytimePushToggle = CreateToggle(
                    "EventDaytimePushAdApproval",
                    s => s.DaytimePush,
                    (s, on) => s.DaytimePush = on,
                    OnDaytimePushChanged
                )
            ),
            CreateItem(
                NighttimeAd,
                "news",
                0x5a78e8,
                nighttimePushToggle = CreateToggle(
                    "EventNighttimePushAdApproval",
                    s => s.NighttimePush,
                    (s, on) => s.NighttimePush = on,
                    SendConsent
                )
            )
        );

        // The label first serves as a buffer, because the helper delivers the version only by
        // writing it into a label. The next step reads that text and puts it into the translated
        // line, so a version "1.2" ends up inside the sentence. In the reverse order, the line
        // would be built from an empty text.
        var version = SmallText("");
        VL2Util.SetCurrentBuildVersionToLabel(version);
        version.Text = "OPTION_VERSION".UiLocalize(version.Text);
        // Exactly as wide as both columns and the gap between them. AlignStart below keeps the
        // columns level at the top although they differ in length.
        var list = new ScrollView { Size = new(2 * RowWidth + ColumnGap, ListHeight) };
        var sheet = PopupSheet(
                Width,
                Height,
                Title("OPTION_TITLE".UiLocalize()),
                new Widget().Sized(list.Size.X, list.Size.Y).With(list.With(Row(ColumnGap, left, right).AlignStart())),
                version.AnchoredInParent(bottom: VersionBottom)
            )
            .WithPopupIcon(PopupIcon("gear"));
        // Closing is also how the player saves, since OnClose stores the edited copy. There is no
        // separate button for it.
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
        uiGuide = CreateEdgeGuide();
    }

    /// <summary>Creates a row. Its type determines the title.</summary>
    /// <param name="end">Widget at the right end, such as a switch. By default, an arrow.</param>
    ListRow CreateItem(OptionItemType type, string icon, uint color, Component? end = null) =>
        itemDict[type] = OptionRow(
            RowWidth,
            icon,
            Theme.Rgb(color),
            $"OPTION_ITEM_{type}".ToUpperInvariant().UiLocalize(),
            end
        );

    /// <summary>Creates a row that opens something.</summary>
    /// <param name="value">Label for the current value, before the arrow at the right end.</param>
    ListRow CreateItem(OptionItemType type, string icon, uint color, Action clicked, Label? value = null) =>
        CreateItem(type, icon, color, value == null ? null : Row(ValueGap, value, Arrow())).OnClick(clicked);

    /// <summary>
    /// Static because the field initializers of the value labels call it, and these can't use
    /// instance methods.
    /// </summary>
    static Label CreateValueLabel() => Text("", Theme.FontSizes.Input, Theme.Violet);

    /// <summary>
    /// Creates the animation that briefly shows how much space the UI leaves at the left and right edge of a wide
    /// screen.
    /// </summary>
    AnimationPlayer CreateEdgeGuide()
    {
        // Starts fully transparent, so the stripes stay hidden until the clip plays.
        var guide = new Widget { Alpha = 0 }.With(
            leftEdge.Anchored(left: 0, top: 0, bottom: 0),
            rightEdge.Anchored(right: 0, top: 0, bottom: 0)
        );
        // Attached to the popup's own object and not to the sheet, so the stripes align with the
        // edges of that object.
        Object.With(guide);
        var animations = guide.Object.Add<AnimationPlayer>();
        // Fades from 0.7 to 0, so the guide is hidden again at the end. The quadratic ease starts
        // slowly: halfway through, the opacity is still 0.7 * (1 - 0.25) = 0.525.
        animations.Add(new Clip(GuideClip, 1.2).Fade(guide, 0.7f, 0, Ease.InQuad));
        return animations;
    }
}
