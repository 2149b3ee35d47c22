/*
 * Lays out the four panels of the timing measurement and switches between them. Build creates them
 * once and connects their buttons to the handlers of the class, and ShowOnly then makes at most
 * one visible for each step. The measurement and its result have separate meters, because they sit
 * in different panels. Build must have run before a step is shown, since the panel fields are null
 * until then.
 */
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

partial class UIInGame_Calibration
{
    /// <summary>
    /// Each key serves twice: CreateAnswerButton reads the button's text with it, and the click
    /// handler opens the popup with it. Changing it in one place only would make the two differ.
    /// </summary>
    const string Retry = "CALIBRATION_RESULT_RETRY";
    const string Default = "CALIBRATION_RESULT_DEFAULT";
    const string Apply = "CALIBRATION_RESULT_APPLY";

    readonly SyncMeter syncMeter = new();
    readonly SyncMeter resultMeter = new();
    Column startPanel = null!;
    Column meterPanel = null!;
    Column keepTappingPanel = null!;
    Column resultPanel = null!;
    /// <summary>
    /// Hidden by its own close button. ShowOnly switches only whole panels, so a closed explanation
    /// stays closed when the result is shown again.
    /// </summary>
    Row resultTextExplain = null!;

    protected override void Build()
    {
        Object.With(
            startPanel = CreateOverlayCard(
                CreateText("OPTION_CALIBRATION_TEXT_2"),
                Button("", ButtonStyles.Primary, 360, Theme.Buttons.MainHeight)
                    .Localized("OPTION_CALIBRATION_START")
                    .OnClick(OnStartButtonClicked)
            ),
            meterPanel = CreateOverlayCard(syncMeter).At(0, 380),
            keepTappingPanel = CreateOverlayCard(CreateText("OPTION_CALIBRATION_TEXT_3")).At(0, 380),
            resultPanel = CreateOverlayCard(
                resultTextExplain = Row(
                    Theme.Gap,
                    Text("", Theme.FontSizes.Message).Localized("OPTION_CALIBRATION_TEXT_4"),
                    SubtleButton("close")
                        .WithSound(eSoundList.SFX_Com_Btn_Back)
                        .OnClick(OnResultTextExplainConfirmButtonClicked)
                ),
                Row(
                    Theme.Gap,
                    RoundButton("minus").OnClick(OnFasterButtonClicked),
                    resultMeter,
                    RoundButton("plus").OnClick(OnSlowerButtonClicked)
                ),
                Row(
                    Theme.Gap,
                    CreateAnswerButton(Retry).OnClick(OnRetryButtonClicked),
                    CreateAnswerButton(Default).OnClick(OnApplyDefaultButtonClicked),
                    CreateAnswerButton(Apply, ButtonStyles.Primary).OnClick(OnApplyAndExitButtonClicked)
                )
            )
        );
        // Nothing is visible until OpenStartSequence or another step selects a panel.
        ShowOnly(null);
    }

    /// <summary>Shows a panel and hides the others. Hides all if the panel is null.</summary>
    void ShowOnly(Column? panel)
    {
        // Compares by reference. Null equals none of the panels, so it hides them all. A new panel
        // must be added to this list, or it would stay visible beside the others.
        foreach (var other in (ReadOnlySpan<Column>)[startPanel, meterPanel, keepTappingPanel, resultPanel])
            other.Object.Active = other == panel;
    }

    static Label CreateText(string key) => Text("", Theme.FontSizes.Title).Localized(key);

    /// <summary>Creates a button with the same text as the confirming button of the popup that it opens.</summary>
    internal static VL2ButtonDirection CreateAnswerButton(string popupKey, ButtonStyle? style = null) =>
        Button(StringAccessor.IsOpened ? StringAccessor.Popup.GetPositiveButtonText(popupKey) : "", style, 260)
            .WithSound(eSoundList.SFX_Com_Ok);

    /// <summary>
    /// Shows an offset in milliseconds on a bar, with early taps on the left and late ones on the right.
    /// </summary>
    sealed class SyncMeter : Column
    {
        /// <summary>
        /// Starts at one half, which stands for an offset of 0 and agrees with the label's first
        /// text.
        /// </summary>
        readonly Bar bar = ProgressBar(520, 0.5f, Theme.SecondaryGradient);
        readonly Label label = Text("0", Theme.FontSizes.Title);

        public SyncMeter()
        {
            Gap = 12;
            // The small shape marks the middle of the bar, so the player can see to which side the
            // offset leans.
            this.With(label, bar.With(new Shape(6, 30, Theme.TextColor, Shape.Round)));
        }

        public void Show(int ms)
        {
            // With MaxOffset = 200, -200 gives 0, 100 gives 0.75 and 200 gives 1. The float
            // divisor matters, as integer division would turn all these offsets into 0. An offset
            // of 300 fills the bar, while the label still says +300.
            bar.Value = Math.Clamp(0.5f + ms / (2f * MaxOffset), 0, 1);
            label.Text = ms > 0 ? $"+{ms}" : $"{ms}";
        }
    }
}
