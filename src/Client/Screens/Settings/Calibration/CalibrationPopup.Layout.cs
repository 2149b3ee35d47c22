using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

partial class CalibrationPopup
{
    const float Width = 1080;
    const float Height = 836;
    const float TileHeight = 240;
    const float Tile = 228;
    const float Gap = 24;
    const float TestersUp = 24;

    readonly Column openingPage = Column(2 * Gap);
    readonly Label testersLabel = Small("");
    CalibrationPage tapPage = null!;
    AdvancedCalibrationPage manualPage = null!;

    protected override void Build()
    {
        const float inside = Width - 2 * Theme.Popups.SheetSide;
        openingPage.With(
            Message("OPTION_CALIBRATION_TEXT_1".UiLocalize(), inside),
            Row(
                Gap,
                TileButton("OPTION_CALIBRATION_TAP".UiLocalize(), "tap", 2 * Tile + Gap, TileHeight, Theme.Go)
                    .Then(StartCalibration),
                TileButton("OPTION_CALIBRATION_BY_HAND".UiLocalize(), "tune", Tile, TileHeight, Theme.Cool)
                    .Then(OnAdvancedCalibrationButtonClick),
                TileButton("OPTION_CALIBRATION_RESET".UiLocalize(), "retry", Tile, TileHeight, Theme.Cool)
                    .Then(OnResetButtonClick)
            )
        );
        tapPage = new(EndCalibration, ShowForTesters);
        manualPage = new(value => EndCalibration(value));
        tapPage.SetActive(false);
        manualPage.SetActive(false);

        var sheet = PopupSheet(
                Width,
                Height,
                Title("OPTION_ITEM_CALIBRATION".UiLocalize()),
                Stack(openingPage, tapPage, manualPage)
                    .Sized(inside, Height - Theme.Popups.SheetTop - Theme.Popups.SheetSide),
                testersLabel.Inside(bottom: TestersUp)
            )
            .Topped(Disc("tune"));
        CloseButton(sheet).Then(Close);
        Dress(sheet);
    }
}
