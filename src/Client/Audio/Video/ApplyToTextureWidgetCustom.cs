using Orrik.Host;

namespace Velmora;

/// <summary>Shows a film inside a widget, and another picture once there is none.</summary>
public sealed class ApplyToTextureWidgetCustom : Component
{
    static readonly Texture black = Texture.FromPixels([0, 0, 0], 1, 1, "black");

    Texture? applied;

    public Image? Target { get; set; }
    public FilmPlayer? Player { get; set; }

    /// <summary>Stands while there is no film. The usual black comes only after one.</summary>
    public Texture? DefaultTexture { get; set; } = black;

    /// <summary>The widget becomes as large as the picture.</summary>
    public bool MakePixelPerfect { get; set; }

    /// <summary>Before the first picture the widget keeps its own; black of an earlier film isn't one.</summary>
    public void Apply()
    {
        if (Target is not { IsAlive: true })
            return;
        if (Player is { IsAlive: true, HasFrame: true } player)
            Apply(player.Texture);
        else if (applied != null || DefaultTexture != black)
            Apply(DefaultTexture);
        else if (Target.Texture == black)
            Target.Texture = null;
    }

    protected override void LateFrame() => Apply();

    protected override void Destroyed()
    {
        Player = null;
        Apply();
    }

    void Apply(Texture? texture)
    {
        if (texture == applied && Target!.Texture == texture)
            return;
        Target!.Texture = null; // it takes the size of the picture that it has now
        Target.Texture = applied = texture;
        if (MakePixelPerfect)
            Target.SetNativeSize();
    }
}
