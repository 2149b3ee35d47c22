using Orrik.Host;

namespace Velmora;

/// <summary>An image that is drawn with a material. Several images can share the same material.</summary>
public class EffectImage : Image
{
    public EffectMaterial? Material { get; set; }

    protected override void LateFrame()
    {
        if (Material is not { } material)
            return;
        Texture = material.Texture;
        Color = material.Color;
        IsAdditive = material.IsAdditive;
        Depth = material.RenderQueue;
    }
}

/// <summary>Gives the effect on its object its own material, and then destroys itself.</summary>
public class ZQ2_EffectMATGenerator : Component
{
    public enum ShadersSelect
    {
        Additive,
        AlphaBlend,
    }

    public Texture? Tex_InItMaterialTexture { get; set; }
    public int i_DestinationRenderQueue { get; set; }
    public ShadersSelect Shaders { get; set; }

    protected override void Started()
    {
        bool isAdditive = Shaders == ShadersSelect.Additive;
        if (Object.Get<EffectImage>() is { } effect)
        {
            effect.Material = new()
            {
                Texture = Tex_InItMaterialTexture,
                IsAdditive = isAdditive,
                RenderQueue = i_DestinationRenderQueue,
            };
        }
        else if (Object.Get<Particles>() is { Material: var material })
        {
            material.Texture = Tex_InItMaterialTexture;
            material.IsAdditive = isAdditive;
            material.RenderQueue = i_DestinationRenderQueue;
        }
        else
        {
            Log.Warn($"{this} has no effect. Add an {nameof(EffectImage)} or {nameof(Particles)} to its object.");
        }
        Destroy();
    }
}

/// <summary>Gives an effect and its trail their own materials, and then destroys itself.</summary>
public class ZQ2_EffectMATGenerator2 : Component
{
    public Texture? Tex_InitMaterialTexture { get; set; }
    public Texture? Tex_InitTrailMaterialTexture { get; set; }
    public EffectImage? Trail { get; set; }
    public int i_DestinationRenderQueue { get; set; }
    public ZQ2_EffectMATGenerator.ShadersSelect Shaders { get; set; }

    protected override void Started()
    {
        SetMaterial(Object.Get<EffectImage>(), Tex_InitMaterialTexture);
        SetMaterial(Trail, Tex_InitTrailMaterialTexture);
        Destroy();
    }

    void SetMaterial(EffectImage? effect, Texture? texture)
    {
        if (texture != null)
            effect?.Material = new()
            {
                Texture = texture,
                IsAdditive = Shaders == ZQ2_EffectMATGenerator.ShadersSelect.Additive,
                RenderQueue = i_DestinationRenderQueue,
            };
    }
}

/// <summary>
/// Draws the effects in a panel in front of its other contents. The panel clips them like all its contents.
/// </summary>
public class ParticleClipping : Component
{
    const int QueueOffset = 10;

    protected override void Enabled() => Clip();

    public void Clip()
    {
        if (Object.FindInParents<Panel>() is not { Clipping: Clipping.Soft } panel)
            return;
        foreach (var effect in Object.FindAllInChildren<EffectImage>())
            effect.Material?.RenderQueue = panel.StartRenderQueue + QueueOffset;
        foreach (var sparks in Object.FindAllInChildren<Particles>())
            sparks.Material.RenderQueue = panel.StartRenderQueue + QueueOffset;
    }
}

/// <summary>
/// Sets the position of a material in the drawing order when the scene starts, and then destroys itself.
/// </summary>
public class LV0_RQChanger : Component
{
    public EffectMaterial? _mat { get; set; }
    public int _renderQueue { get; set; }

    protected override void Started()
    {
        _mat?.RenderQueue = _renderQueue;
        Destroy();
    }
}
