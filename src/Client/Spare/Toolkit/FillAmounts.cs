using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Sets the fill amount of an image from an animated value.</summary>
public class VL2AnimatedFillAmount : Component
{
    /// <summary>The object with the image. By default, it is the component's own object.</summary>
    public SceneObject? fillObj { get; set; }
    public float FillAmount { get; set; } = 1;

    protected override void LateFrame()
    {
        FillAmount = Math.Clamp(FillAmount, 0, 1);
        (fillObj ?? Object).Get<Image>()?.FillAmount = FillAmount;
    }
}

/// <summary>
/// Sets the fill amount of the image on its object from an animated value. Values from 1.1 on have no effect.
/// </summary>
public class ZQ2_AnimatedFillAmount : Component
{
    const float MaxValue = 1.1f;

    public float AmountValue { get; set; }

    protected override void Started()
    {
        if (Object.Get<Image>() == null)
            // "No sprite or texture is set."
            Debug.Log("스프라이트 또는 텍스쳐가설정되어 있지 않습니다.");
    }

    protected override void Frame()
    {
        if (AmountValue < MaxValue)
            Object.Get<Image>()?.FillAmount = AmountValue;
        else
            AmountValue = MaxValue;
    }
}

/// <summary>Sets a bar or the fill amount of an image from an animated value, and shows it as a number.</summary>
public class ZQ2_AnimationProgress : Component
{
    public float f_AnimationValue { get; set; }
    public Label? l_ProgressLabel { get; set; }

    /// <summary>The number that represents a full bar.</summary>
    public int i_OneTimeValSetting { get; set; } = 100;

    /// <summary>Whether to append a percent sign to the number.</summary>
    public bool UsingPer { get; set; }

    protected override void Started()
    {
        if (Object.Get<Bar>() == null && Object.Get<Image>() == null)
            Debug.Log("NoneProgressComponent");
    }

    protected override void LateFrame()
    {
        var bar = Object.Get<Bar>();
        var image = Object.Get<Image>();
        if ((bar?.Value ?? image?.FillAmount) is not { } value)
            return;
        // The label shows the value of the previous frame.
        string unit = UsingPer ? "%" : "";
        l_ProgressLabel?.Text = $"{MathF.Round(value * i_OneTimeValSetting)}{unit}";
        if (bar != null)
            bar.Value = f_AnimationValue;
        else
            image!.FillAmount = f_AnimationValue;
        f_AnimationValue = Math.Clamp(f_AnimationValue, 0, 1);
    }
}
