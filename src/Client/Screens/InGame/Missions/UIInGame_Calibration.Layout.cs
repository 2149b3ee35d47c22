/*
 * Lays out the calibration of the tap timing as four panels: start, measuring, end of measuring,
 * and result. Build creates them all at once and connects the buttons to their handlers, and
 * ShowOnly then switches between them, so at most one is visible. The measuring and the result
 * panel each have their own SyncMeter, which shows an offset in milliseconds as a bar and a
 * number.
 */
using Orrik.Foundation;
using Orrik.Host;
using static Velmora.InGameLayout;

namespace Velmora;

public sealed partial class UIInGame_Calibration : Component
{
    /// <summary>
    /// These are keys of popup texts: Answer reads the positive button text of each while
    /// StringAccessor is opened, and otherwise creates the button with an empty text.
    /// </summary>
    const string Retry = "CALIBRATION_RESULT_RETRY";
    const string Default = "CALIBRATION_RESULT_DEFAULT";
    const string Apply = "CALIBRATION_RESULT_APPLY";

    readonly SyncMeter syncMeter = new();
    readonly SyncMeter resultMeter = new();
    Column startPanel = null!;
    Column meterPanel = null!;
    Column endPhasePanel = null!;
    Column resultPanel = null!;
    Row resultTextExplain = null!;

    protected override void Build()
    {
        Object.With(
            startPanel = VeilCard(
                Words("OPTION_CALIBRATION_TEXT_2"),
                Button("", Look.Go, 360, Theme.Buttons.MainHeight)
                    .Localized("OPTION_CALIBRATION_START")
                    .Then(OnStartButtonClicked)
            ),
            meterPanel = VeilCard(syncMeter).At(0, 380),
            endPhasePanel = VeilCard(Words("OPTION_CALIBRATION_TEXT_3")).At(0, 380),
            resultPanel = VeilCard(
                resultTextExplain = Row(
                    Theme.Gap,
                    Text("", Theme.Text.Message).Localized("OPTION_CALIBRATION_TEXT_4"),
                    Button("", width: 120, height: 64)
                        .Localized("COMMON_TEXT_OK")
                        .Sounding(eSoundList.SFX_Com_Ok)
                        .Then(OnResultTextExplainConfirmButtonClicked)
                ),
                Row(
                    Theme.Gap,
                    RoundButton("minus").Then(OnFasterButtonClicked),
                    resultMeter,
                    RoundButton("plus").Then(OnSlowerButtonClicked)
                ),
                Row(
                    Theme.Gap,
                    Answer(Retry).Then(OnRetryButtonClicked),
                    Answer(Default).Then(OnApplyDefaultButtonClicked),
                    Answer(Apply, Look.Go).Then(OnApplyAndExitButtonClicked)
                )
            )
        );
        // Has to come after the panels are assigned, because ShowOnly goes through all four
        // fields. Nothing is visible until a panel is asked for.
        ShowOnly(null);
    }

    /// <summary>
    /// Null matches none of the panels and so hides them all. Two panels share the same position,
    /// which works because they are not shown together.
    /// </summary>
    void ShowOnly(Column? panel)
    {
        foreach (var one in (ReadOnlySpan<Column>)[startPanel, meterPanel, endPhasePanel, resultPanel])
            one.Object.Active = one == panel;
    }

    static Label Words(string key) => Text("", Theme.Text.Title).Localized(key);

    /// <summary>Says the same as the popup that asks once more.</summary>
    internal static VL2ButtonDirection Answer(string popupKey, ButtonLook? look = null) =>
        Button(StringAccessor.IsOpened ? StringAccessor.Popup.GetPositiveButtonText(popupKey) : "", look, 260)
            .Sounding(eSoundList.SFX_Com_Ok);

    /// <summary>Early on the left, late on the right.</summary>
    sealed class SyncMeter : Column
    {
        readonly Bar bar = Progress(520, 0.5f, Theme.Cool);
        readonly Label label = Text("0", Theme.Text.Title);

        public SyncMeter()
        {
            Gap = 12;
            this.With(label, bar.With(new Shape(6, 30, Theme.Ink, Shape.Round)));
        }

        public void Show(int ms)
        {
            // Zero is the middle of the bar, and Most milliseconds either way reach an end: -Most
            // gives 0, Most / 2 gives 0.75 and Most gives 1. The factor 2f also keeps the division
            // from being done in whole numbers. Larger offsets stop at the end of the bar, while
            // the label still shows the real number.
            bar.Value = Math.Clamp(0.5f + ms / (2f * Most), 0, 1);
            // Negative numbers bring their own sign, so a plus is added just above zero, and zero
            // has none.
            label.Text = ms > 0 ? $"+{ms}" : $"{ms}";
        }
    }
}
