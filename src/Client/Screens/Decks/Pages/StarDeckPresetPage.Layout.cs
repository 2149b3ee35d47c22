using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class StarDeckPresetPage
{
    const float Width = 1680;
    const float ListHeight = 4 * StarDeckPresetSlot.RowHeight + 3 * Theme.ListGap + 2;
    const float StripTop = 138;

    /// <summary>Scale of the faces in the strip, which is lower than the rows below it.</summary>
    const float FaceScale = 0.86f;
    const double SlideSeconds = 0.3;

    readonly StarDeckEditSlot[] starDeckEditSlotList = StarDeckPresetSlot.CreateFaceSlots();
    readonly StageStrip stageStrip;
    readonly Column rows = new() { Gap = Theme.ListGap };
    readonly ScrollView scrollView = new() { Size = new(Width + 2 * Theme.ListGap, ListHeight) };
    readonly Widget sheet = new();

    public StarDeckPresetPage()
    {
        foreach (var slot in starDeckEditSlotList)
            slot.ValueColor = SKColors.White;
        var faces = Row(Theme.ListGap, [.. starDeckEditSlotList]);
        faces.Object.Scale = new(FaceScale, FaceScale, 1);
        var faceArea = new Widget().With(faces);
        faces.Resized += () => faceArea.SetSize(faces.Width * FaceScale, faces.Height * FaceScale);
        stageStrip = new(Width, faceArea);
        grid = new(
            preset =>
            {
                var slot = new StarDeckPresetSlot(Save, Load, OnLongPressSlot);
                rows.With(slot);
                slot.SetData(preset);
                return slot;
            },
            static slot => slot.Object.Destroy()
        );
    }

    protected override void Build() =>
        Object.With(
            BlurredBackground(),
            sheet.With(
                stageStrip.At(0, Screen.Height / 2f - StripTop - stageStrip.Height / 2),
                scrollView.With(rows).At(0, -126)
            ),
            TopBar(RoundButton("back").OnClick(Hide), "DECK_PRESETS".UiLocalize())
        );

    void SlideIn() =>
        sheet
            .Object.GetOrAdd<PositionTween>()
            .Play(new(Screen.VisibleWidth, 0, 0), default, SlideSeconds, curve: Ease.OutCubic);
}
