using Orrik.Host;

namespace Velmora;

/// <summary>Shows a film inside a widget, and another picture once there is none.</summary>
public sealed class ApplyToTextureWidgetCustom : Component
{
    static readonly Picture black = Picture.FromPixels([0, 0, 0], 1, 1, "black");

    Picture? applied;

    public Image? Target { get; set; }
    public FilmPlayer? Player { get; set; }

    /// <summary>Stands while there is no film. The usual black comes only after one.</summary>
    public Picture? DefaultTexture { get; set; } = black;

    /// <summary>The widget becomes as large as the picture.</summary>
    public bool MakePixelPerfect { get; set; }

    /// <summary>Before the first picture the widget keeps its own; black of an earlier film isn't one.</summary>
    public void Apply()
    {
        if (Target is not { Alive: true })
            return;
        if (Player is { Alive: true, HasPicture: true } film)
            Apply(film.Picture);
        else if (applied != null || DefaultTexture != black)
            Apply(DefaultTexture);
        else if (Target.Picture == black)
            Target.Picture = null;
    }

    protected override void LateFrame() => Apply();

    protected override void Destroyed()
    {
        Player = null;
        Apply();
    }

    void Apply(Picture? picture)
    {
        if (picture == applied && Target!.Picture == picture)
            return;
        Target!.Picture = null; // it takes the size of the picture that it has now
        Target.Picture = applied = picture;
        if (MakePixelPerfect)
            Target.TakeNativeSize();
    }
}
