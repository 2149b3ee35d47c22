using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// The root and the camera of the UI, and the sizes of the window, of the rendered image and of the UI.
/// </summary>
public sealed class WidgetScreen : Component
{
    /// <summary>Aspect ratio for which the UI is made: 16:9, rounded up.</summary>
    public const float DefaultScreenRatio = 1.7778f;

    /// <summary>How much wider than the UI a display has to be to count as one with a notch.</summary>
    const float MinExtraRatio = 0.2f;

    static WidgetScreen? inst;

    /// <summary>The instance that was created last. If there is none, the root of the UI gets one.</summary>
    public static WidgetScreen Inst
    {
        get => inst is { IsAlive: true } ? inst : GameHost.Current!.UiRoot.GetOrAdd<WidgetScreen>();
        set => inst = value;
    }

    /// <summary>Units of the UI per pixel of the rendered image.</summary>
    public static float RateScaleHeightReverse { get; set; }

    /// <summary>Size of the window in pixels, whatever size the image is rendered in.</summary>
    public static int OriginalWidth { get; set; }
    public static int OriginalHeight { get; set; }

    /// <summary>Size in which the image is rendered, in pixels. 0 until the first instance is created.</summary>
    public static int NowWidth { get; set; }
    public static int NowHeight { get; set; }

    /// <summary>Size of the visible area, in units of the UI.</summary>
    public static int LogicalWidth { get; set; }
    public static int LogicalHeight { get; set; }

    /// <summary>Whether the display is so much wider than the UI that a notch may cover its sides.</summary>
    public static bool IsOverSizeWithOriginalScreenRatio =>
        (float)OriginalWidth / OriginalHeight - DefaultScreenRatio > MinExtraRatio;

    public int ManualWidth { get; set; } = Screen.Width;
    public int ManualHeight { get; set; } = Screen.Height;

    public SceneObject RootTrans => GameHost.Current!.UiRoot;
    public Camera CameraUI => RootTrans.GetOrAdd<Camera>();

    /// <summary>Parent of objects that are created while the game runs.</summary>
    public SceneObject CameraTrans => CameraUI.Object;

    /// <summary>
    /// The area of the window without the margins that the player keeps free at its sides. Controls near a side are
    /// anchored to it.
    /// </summary>
    public Widget SafeArea { get; } = new();

    /// <summary>
    /// Width of the margin that the player keeps free at each side. Lists that extend into the margin add this width to
    /// their padding, so that the player can scroll their last entry out of the margin.
    /// </summary>
    public float SideMargin => (Screen.VisibleWidth - SafeArea.Width) / 2;

    /// <summary>
    /// Sets the size in which the game is rendered. Full-screen mode only changes together with the size.
    /// </summary>
    public static void SetResolution(int width, int height, bool fullScreen)
    {
        Debug.Log($"SetResolution() - Before \nWidth : {width} / Height : {height}");
        Debug.Log($"Screen.width : {Screen.RenderWidth} / Screen.height : {Screen.RenderHeight}");
        bool isCurrentSize = width == Screen.RenderWidth && height == Screen.RenderHeight;
        if (!isCurrentSize)
            GameHost.Current!.FullScreen = fullScreen;
        bool isWindowSize = width == Screen.PixelWidth && height == Screen.PixelHeight;
        Screen.SetRenderSize(isWindowSize ? null : (width, height));
        Debug.Log($"SetResolution() - After \nRealWidth : {width} / RealHeight : {height}");
        Debug.Log($"Screen.width : {Screen.RenderWidth} / Screen.height : {Screen.RenderHeight}");
        SetSize(width, height);
        if (inst is { IsAlive: true })
            inst.UpdateResolutions();
    }

    public void SetLowResolution(bool useLowResolution) => LowResolution.Apply(useLowResolution);

    public void UpdateResolutions()
    {
        float ratio = (float)Screen.RenderWidth / Screen.RenderHeight;
        LogicalWidth = ratio > DefaultScreenRatio ? (int)(ratio * (ManualWidth / DefaultScreenRatio)) : ManualWidth;
        LogicalHeight = ratio < DefaultScreenRatio ? (int)(ManualHeight / ratio * DefaultScreenRatio) : ManualHeight;
        RateScaleHeightReverse = (float)ManualHeight / NowHeight;
        Debug.Log(
            $"RateScaleHeightReverse : {RateScaleHeightReverse}\nManualHeight : {ManualHeight} / RealHeight : {NowHeight}"
        );
    }

    protected override void Created()
    {
        inst = this;
        if (NowWidth == 0)
        {
            Debug.Log("(0 == WidgetScreen.RealWidth)\n");
            SetSize(Screen.RenderWidth, Screen.RenderHeight);
        }
        UpdateResolutions();
        OriginalWidth = Screen.PixelWidth;
        OriginalHeight = Screen.PixelHeight;
        Screen.Changed += OnScreenChanged;
        RootTrans.GetOrAdd<SoftwareBlur>();
        SafeArea.Object.Parent = RootTrans;
        SafeArea.Object.SurvivesRestart = true;
        iPhoneXAnchorInsetUpdater.UpdateAnchor(RootTrans);
    }

    protected override void Destroyed() => Screen.Changed -= OnScreenChanged;

    /// <summary>
    /// Adapts the UI after the window was resized. Other changes, such as a lower rendering resolution, are ignored.
    /// </summary>
    void OnScreenChanged()
    {
        if (OriginalWidth == Screen.PixelWidth && OriginalHeight == Screen.PixelHeight)
            return;
        OriginalWidth = Screen.PixelWidth;
        OriginalHeight = Screen.PixelHeight;
        SetSize(Screen.RenderWidth, Screen.RenderHeight);
        UpdateResolutions();
        iPhoneXAnchorInsetUpdater.UpdateAnchor(RootTrans);
    }

    static void SetSize(int width, int height)
    {
        NowWidth = width;
        NowHeight = height;
        WidgetPosition.SetUpResolution(width, height);
    }
}
