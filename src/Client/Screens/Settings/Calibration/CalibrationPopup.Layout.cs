/*
 * Builds the calibration popup from three pages that share one space on the sheet: the opening
 * page with its tiles, the tapping page and the manual page. Only the opening page is active at
 * first, and its tiles lead to measuring, setting by hand or resetting. Both other pages report
 * their result to EndCalibration, where null stands for an interrupted measurement.
 */
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class CalibrationPopup
{
    const float Width = 1080;
    const float Height = 780;
    const float TileHeight = 280;
    /// <summary>
    /// The first tile is as wide as two tiles and their gap, 2 * 228 + 24 = 480. The whole row
    /// takes 480 + 2 * (24 + 228) = 984, which has to fit into innerWidth.
    /// </summary>
    const float TileWidth = 228;
    const float Gap = 24;
    const float TestersBottom = 24;

    readonly Column openingPage = Column(2 * Gap);
    readonly Label testersLabel = SmallText("");
    CalibrationPage tapPage = null!;
    AdvancedCalibrationPage manualPage = null!;

    protected override void Build()
    {
        const float innerWidth = Width - 2 * Theme.Popups.SheetPaddingSide;
        openingPage.With(
            Message("OPTION_CALIBRATION_TEXT_1".UiLocalize(), innerWidth),
            Row(
                Gap,
                TileButton(
                        "OPTION_CALIBRATION_TAP".UiLocalize(),
                        "tap",
                        2 * TileWidth + Gap,
                        TileHeight,
                        Theme.PrimaryGradient
                    )
                    .OnClick(StartCalibration),
                TileButton(
                        "OPTION_CALIBRATION_BY_HAND".UiLocalize(),
                        "tune",
                        TileWidth,
                        TileHeight,
                        Theme.SecondaryGradient
                    )
                    .OnClick(OnAdvancedCalibrationButtonClick),
                TileButton(
                        "OPTION_CALIBRATION_RESET".UiLocalize(),
                        "retry",
                        TileWidth,
                        TileHeight,
                        Theme.SecondaryGradient
                    )
                    .OnClick(OnResetButtonClick)
            )
        );
        tapPage = new(EndCalibration, ShowForTesters);
        // The lambda is needed because this page reports an int, while EndCalibration takes a
        // nullable one, and a method group doesn't convert between them.
        manualPage = new(value => EndCalibration(value));
        // Deactivated before joining the sheet, since the tapping page starts its noise and its
        // subscriptions as soon as it is enabled.
        tapPage.SetActive(false);
        manualPage.SetActive(false);

        var sheet = PopupSheet(
                Width,
                Height,
                Title("OPTION_ITEM_CALIBRATION".UiLocalize()),
                Stack(openingPage, tapPage, manualPage)
                    .Sized(innerWidth, Height - Theme.Popups.SheetPaddingTop - Theme.Popups.SheetPaddingSide),
                testersLabel.AnchoredInParent(bottom: TestersBottom)
            )
            .WithPopupIcon(PopupIcon("tune"));
        CloseButton(sheet).OnClick(Close);
        SetContent(sheet);
    }
}
