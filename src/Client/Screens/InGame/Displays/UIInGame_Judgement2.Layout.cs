/*
 * Builds the judgement text, the combo group and the clips that SetJudgement, SetCombo and FadeOut
 * play. The combo widgets hang below comboObject, so switching it off hides them together. The
 * judgement text is outside of it, because Frame hides it after a time while the combo stays.
 */
using Orrik.Host;
using SkiaSharp;

namespace Velmora;

partial class UIInGame_Judgement2
{
    const string HitClip = "Hit";
    const string BreakClip = "Break";
    const string FadeOutClip = "FadeOut";

    sealed record TextStyle(string Text, SKColor Top, SKColor Bottom, SKColor Rim);

    /// <summary>
    /// Also decides what counts as a hit: SetCombo hides the combo for a judgement without an
    /// entry, and SetJudgement shows it as BREAK. The BREAK entry has to exist, because
    /// SetJudgement looks it up on every call, even if another style is found.
    /// </summary>
    static readonly Dictionary<int, TextStyle> judgementStyles = new()
    {
        [VLDefine.ENUM_JUDGEMENT_AWESOMEPERFECT] = new(
            "PERFECT+",
            Theme.Rgb(0xffe97a),
            Theme.Rgb(0xff6fc0),
            Theme.Rgb(0x6b1470)
        ),
        [VLDefine.ENUM_JUDGEMENT_AWESOME] = new("PERFECT", Theme.Rgb(0xffd3ea), Theme.Pink, Theme.Rgb(0x6d0f3d)),
        [VLDefine.ENUM_JUDGEMENT_GOOD] = new("GOOD", Theme.Rgb(0xd9f4ff), Theme.Rgb(0x2aa5ef), Theme.Rgb(0x0c3a73)),
        [VLDefine.ENUM_JUDGEMENT_BREAK] = new("BREAK", Theme.Rgb(0xe6e0f5), Theme.Rgb(0x71659a), Theme.Rgb(0x1e1540)),
    };

    /// <summary>
    /// The text is empty because SetCombo writes the number.
    /// </summary>
    static readonly TextStyle comboStyle = new("", SKColors.White, Theme.Rgb(0xb9a2ff), Theme.Rgb(0x2a1270));

    readonly SceneObject comboObject = new("Combo");
    readonly AnimationPlayer judgementAni = new();
    readonly AnimationPlayer comboAni = new();
    readonly Label judgementLabel = CreateLabel(48);
    readonly Label comboLabel = CreateLabel(104);
    readonly Label comboCaption = CreateLabel(24);
    readonly Shape multipleBadge = new(50, 30, Theme.Gold, Shape.Round) { Depth = PlayDepth.Text, IsTouchable = false };
    readonly Label multipleLabel = new()
    {
        Size = 22,
        Color = Theme.Rgb(0x5b2c00),
        Depth = PlayDepth.Text + 1,
        IsTouchable = false,
    };

    readonly UIInGame_QuestComboFx comboFx = new(340, 190, PlayDepth.Text - 1);

    protected override void Build()
    {
        ApplyStyle(comboLabel, comboStyle);
        comboCaption.Text = "COMBO";
        comboCaption.Italic = false;
        comboCaption.LetterSpacing = 5;
        comboCaption.Outline = (comboStyle.Rim, 4);
        comboObject.With(
            comboFx.At(0, -84),
            comboLabel.At(-4, -69),
            comboCaption.At(0, -149),
            multipleBadge.With(multipleLabel).At(62, -150)
        );
        comboObject.Parent = Object;
        Object.With(judgementLabel.At(0, -219), judgementAni, comboAni);
        // Held notes are judged eight times per second, so the animation has to be short and subtle.
        judgementAni.Add(
            new Clip(HitClip, 0.12).Slide(judgementLabel, default, default).Scale(judgementLabel, 1.14f, 1)
        );
        // Both clips set the scale and the offset of the same label, even where the value stays
        // constant. A clip that interrupts the other thus leaves no wrong size or position behind.
        judgementAni.Add(
            new Clip(BreakClip, 0.35)
                .Scale(judgementLabel, 1, 1)
                .Slide(judgementLabel, new(0, 26), new(0, 0), Ease.OutBounce)
        );
        comboAni.Add(new Clip(HitClip, 0.14).Scale(comboLabel, 1.16f, 1, Ease.OutCubic));
        comboAni.Add(
            new Clip(FadeOutClip, 0.3)
                .Animate(SetComboAlpha, 1, 0)
                .AtEnd(() =>
                {
                    // Hides the combo before its alpha is restored. Without the restored alpha,
                    // the next combo would be invisible.
                    OnReset();
                    SetComboAlpha(1);
                })
        );
        OnReset();
    }

    void SetComboAlpha(float alpha) => comboLabel.Alpha = comboCaption.Alpha = multipleBadge.Alpha = alpha;

    static Label CreateLabel(float size) =>
        new()
        {
            Size = size,
            Italic = true,
            Depth = PlayDepth.Text,
            IsTouchable = false,
        };

    static void ApplyStyle(Label label, TextStyle style)
    {
        // Needed because Frame and OnReset switch the judgement label off.
        label.Object.Active = true;
        label.Text = style.Text;
        label.Gradient = (style.Top, style.Bottom);
        // The outline grows with the text, so Size must be set first: 48 gives 6.24, and 104 gives
        // 13.52.
        label.Outline = (style.Rim, label.Size * 0.13f);
    }

    /// <summary>
    /// A multiple of 1 means no badge. SetJudgement also passes 1 for a break or an invalid
    /// multiple.
    /// </summary>
    void ShowComboMultiple(int multiple)
    {
        bool hasBadge = multiple > 1;
        multipleBadge.Object.Active = hasBadge;
        // Moves the caption 30 to the left to make room for the badge.
        comboCaption.Object.X = hasBadge ? -28 : 2;
        if (hasBadge)
            multipleLabel.Text = $"x{multiple}";
    }
}
