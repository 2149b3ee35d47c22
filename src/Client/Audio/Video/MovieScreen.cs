using Orrik.Host;

namespace Velmora;

/// <summary>Shows a film over the whole window, either behind or in front of everything else.</summary>
sealed class MovieScreen : Component
{
    const int BackgroundOrder = 0;
    const int ForegroundOrder = 1000;

    readonly Camera camera;

    public MovieScreen() => camera = Object.Add<Camera>();

    public Image Image { get; } = new() { Alpha = 0 };
    public MovieAspectRatio AspectRatio { get; set; }

    /// <summary>Makes the film visible, above others at the same depth.</summary>
    public void Show(MovieRenderType type)
    {
        Image.Alpha = 1;
        camera.Order = type == MovieRenderType.CameraNearPlane ? ForegroundOrder : BackgroundOrder;
    }

    protected override void Build() => Object.With(Image);

    protected override void LateFrame()
    {
        if (Image.Texture is not { } texture)
            return;
        float width = Screen.VisibleWidth;
        float height = Screen.VisibleHeight;
        float horizontalScale = width / texture.Width;
        float verticalScale = height / texture.Height;
        if (AspectRatio == MovieAspectRatio.Stretch)
        {
            Image.SetSize(width, height);
            return;
        }
        float scale = AspectRatio switch
        {
            MovieAspectRatio.FitVertically => verticalScale,
            MovieAspectRatio.FitInside => Math.Min(horizontalScale, verticalScale),
            MovieAspectRatio.FitOutside => Math.Max(horizontalScale, verticalScale),
            _ => horizontalScale,
        };
        Image.SetSize(texture.Width * scale, texture.Height * scale);
    }
}
