using Orrik.Host;

namespace Velmora;

/// <summary>Shows a film over the whole window: behind all else, or before it.</summary>
sealed class FilmScreen : Component
{
    const int Behind = 0;
    const int Before = 1000;

    readonly Camera camera;

    public FilmScreen() => camera = Object.Add<Camera>();

    public Image Image { get; } = new();
    public MovieAspectRatio AspectRatio { get; set; }

    /// <summary>Of several films the one that was brought up last is seen.</summary>
    public void BringUp(MovieRenderType type) =>
        camera.Order = type == MovieRenderType.CameraNearPlane ? Before : Behind;

    protected override void Build() => Object.With(Image);

    protected override void LateFrame()
    {
        if (Image.Picture is not { } picture)
            return;
        float width = Screen.VisibleWidth;
        float height = Screen.VisibleHeight;
        float across = width / picture.Width;
        float down = height / picture.Height;
        if (AspectRatio == MovieAspectRatio.Stretch)
        {
            Image.SetSize(width, height);
            return;
        }
        float scale = AspectRatio switch
        {
            MovieAspectRatio.FitVertically => down,
            MovieAspectRatio.FitInside => Math.Min(across, down),
            MovieAspectRatio.FitOutside => Math.Max(across, down),
            _ => across,
        };
        Image.SetSize(picture.Width * scale, picture.Height * scale);
    }
}
