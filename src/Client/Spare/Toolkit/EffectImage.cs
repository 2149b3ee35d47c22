using Orrik.Host;

namespace Velmora;

/// <summary>An image that wears a material, which others may wear as well.</summary>
public class EffectImage : Image
{
    public EffectMaterial? Material { get; set; }

    protected override void LateFrame()
    {
        if (Material is not { } worn)
            return;
        (Picture, Color, Added, Depth) = (worn.Texture, worn.Color, worn.Added, worn.RenderQueue);
    }
}

/// <summary>Gives the effect on its object a material of its own, and goes.</summary>
public class ZQ2_EffectMATGenerator : Component
{
    public enum ShadersSelect
    {
        Additive,
        AlphaBlend,
    }

    public Picture? Tex_InItMaterialTexture { get; set; }
    public int i_DestinationRenderQueue { get; set; }
    public ShadersSelect Shaders { get; set; }

    protected override void Started()
    {
        bool isAdded = Shaders == ShadersSelect.Additive;
        if (Object.Get<EffectImage>() is { } effect)
            effect.Material = new()
            {
                Texture = Tex_InItMaterialTexture,
                Added = isAdded,
                RenderQueue = i_DestinationRenderQueue,
            };
        else if (Object.Get<Particles>() is { Material: var worn })
            (worn.Texture, worn.Added, worn.RenderQueue) = (Tex_InItMaterialTexture, isAdded, i_DestinationRenderQueue);
        else
            Log.Warn($"{this} stands on no effect.");
        Destroy();
    }
}

/// <summary>The same for an effect with a trail, which has a picture of its own.</summary>
public class ZQ2_EffectMATGenerator2 : Component
{
    public Picture? Tex_InitMaterialTexture { get; set; }
    public Picture? Tex_InitTrailMaterialTexture { get; set; }
    public EffectImage? Trail { get; set; }
    public int i_DestinationRenderQueue { get; set; }
    public ZQ2_EffectMATGenerator.ShadersSelect Shaders { get; set; }

    protected override void Started()
    {
        Dress(Object.Get<EffectImage>(), Tex_InitMaterialTexture);
        Dress(Trail, Tex_InitTrailMaterialTexture);
        Destroy();
    }

    void Dress(EffectImage? effect, Picture? texture)
    {
        if (texture != null)
            effect?.Material = new()
            {
                Texture = texture,
                Added = Shaders == ZQ2_EffectMATGenerator.ShadersSelect.Additive,
                RenderQueue = i_DestinationRenderQueue,
            };
    }
}

/// <summary>Lifts the effects in a panel over its other contents; the panel itself cuts them.</summary>
public class ParticleClipping : Component
{
    const int Above = 10;

    protected override void Enabled() => Clip();

    public void Clip()
    {
        if (Object.Above<Panel>() is not { Clipping: Clipping.Soft } panel)
            return;
        foreach (var effect in Object.AllBelow<EffectImage>())
            effect.Material?.RenderQueue = panel.StartQueue + Above;
        foreach (var sparks in Object.AllBelow<Particles>())
            sparks.Material.RenderQueue = panel.StartQueue + Above;
    }
}

/// <summary>Gives a material its place in the order when a scene starts, and goes.</summary>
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
