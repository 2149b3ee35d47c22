using Orrik.Host;

namespace Velmora;

/// <summary>Shows the frames of a film in a widget, and another texture when there is no film.</summary>
public sealed class ApplyToTextureWidgetCustom : Component
{
    static readonly Texture black = Texture.FromPixels([0, 0, 0], 1, 1, "black");

    Texture? applied;

    public Image? Target { get; set; }
    public FilmPlayer? Player { get; set; }

    /// <summary>
    /// Shown when there is no frame of a film. The default is black, which only appears after a film.
    /// </summary>
    public Texture? DefaultTexture { get; set; } = black;

    /// <summary>Whether the widget gets the size of the texture.</summary>
    public bool MakePixelPerfect { get; set; }

    /// <summary>
    /// Updates the texture of the widget. Before the first film, the widget keeps its own texture, unless that is the
    /// black texture of an earlier film.
    /// </summary>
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
        // The image only reads the size of a texture when the texture changes, so remove it first.
        Target!.Texture = null;
        Target.Texture = texture;
        applied = texture;
        if (MakePixelPerfect)
            Target.SetNativeSize();
    }
}
