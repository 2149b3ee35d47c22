using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>Fills an image up to a number that a clip moves.</summary>
public class VL2AnimatedFillAmount : Component
{
    /// <summary>Its own object where none is named.</summary>
    public SceneObject? fillObj { get; set; }
    public float FillAmount { get; set; } = 1;

    protected override void LateFrame()
    {
        FillAmount = Math.Clamp(FillAmount, 0, 1);
        (fillObj ?? Object).Get<Image>()?.FillAmount = FillAmount;
    }
}

/// <summary>The same; beyond 1.1 the image stays as it is.</summary>
public class ZQ2_AnimatedFillAmount : Component
{
    const float MaxValue = 1.1f;

    public float AmountValue { get; set; }

    protected override void Started()
    {
        if (Object.Get<Image>() == null)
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

/// <summary>Moves a bar or the filling of an image by a number that a clip moves, and writes it beside.</summary>
public class ZQ2_AnimationProgress : Component
{
    public float f_AnimationValue { get; set; }
    public Label? l_ProgressLabel { get; set; }

    /// <summary>The number of a full bar.</summary>
    public int i_OneTimeValSetting { get; set; } = 100;
    public bool UsingPer { get; set; }

    protected override void Started()
    {
        if (Object.Get<Bar>() == null && Object.Get<Image>() == null)
            Debug.Log("NoneProgressComponent");
    }

    protected override void LateFrame()
    {
        var (bar, image) = (Object.Get<Bar>(), Object.Get<Image>());
        if ((bar?.Value ?? image?.FillAmount) is not { } value)
            return;
        l_ProgressLabel?.Text = $"{MathF.Round(value * i_OneTimeValSetting)}{(UsingPer ? "%" : "")}";
        if (bar != null)
            bar.Value = f_AnimationValue;
        else
            image!.FillAmount = f_AnimationValue;
        f_AnimationValue = Math.Clamp(f_AnimationValue, 0, 1);
    }
}
