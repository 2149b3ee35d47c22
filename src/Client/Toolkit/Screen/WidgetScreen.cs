using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

/// <summary>
/// How the UI lies on the window: its root, its camera, and how much more than the field a window of another shape
/// shows.
/// </summary>
public sealed class WidgetScreen : Component
{
    /// <summary>The shape that the UI is made for, a hair wider than 16:9.</summary>
    public const float DefaultScreenRatio = 1.7778f;

    const float MinExtraRatio = 0.2f;

    static WidgetScreen? inst;

    /// <summary>The latest one. Where none lives, the UI's root gets one.</summary>
    public static WidgetScreen Inst
    {
        get => inst is { IsAlive: true } ? inst : GameHost.Current!.UiRoot.GetOrAdd<WidgetScreen>();
        set => inst = value;
    }

    public static float RateScaleHeightReverse { get; set; }

    /// <summary>The window itself, whatever size the picture is drawn in.</summary>
    public static int OriginalWidth { get; set; }
    public static int OriginalHeight { get; set; }

    /// <summary>The size in which the picture is drawn; 0 until the first one is created.</summary>
    public static int NowWidth { get; set; }
    public static int NowHeight { get; set; }

    /// <summary>What the window shows, in units of the UI.</summary>
    public static int LogicalWidth { get; set; }
    public static int LogicalHeight { get; set; }

    /// <summary>Whether the device is so much wider than the field that its edges may be covered.</summary>
    public static bool IsOverSizeWithOriginalScreenRatio =>
        (float)OriginalWidth / OriginalHeight - DefaultScreenRatio > MinExtraRatio;

    public int ManualWidth { get; set; } = Screen.Width;
    public int ManualHeight { get; set; } = Screen.Height;

    public SceneObject RootTrans => GameHost.Current!.UiRoot;
    public Camera CameraUI => RootTrans.GetOrAdd<Camera>();

    /// <summary>What is made while the game runs stands below this.</summary>
    public SceneObject CameraTrans => CameraUI.Object;

    /// <summary>
    /// As wide as the window without the room that the player keeps free at its sides. What hangs near a side hangs on
    /// this.
    /// </summary>
    public Widget SafeArea { get; } = new();

    /// <summary>That room at each side: a list that slides under it must be able to come out again.</summary>
    public float SideMargin => (Screen.VisibleWidth - SafeArea.Width) / 2;

    /// <summary>
    /// Draws in this size from now on. With the size that it has already, the window stays as the player has it.
    /// </summary>
    public static void SetResolution(int width, int height, bool fullScreen)
    {
        Debug.Log($"SetResolution() - Before \nWidth : {width} / Height : {height}");
        Debug.Log($"Screen.width : {Screen.RenderWidth} / Screen.height : {Screen.RenderHeight}");
        if ((width, height) != (Screen.RenderWidth, Screen.RenderHeight))
            GameHost.Current!.FullScreen = fullScreen;
        Screen.SetRenderSize((width, height) == (Screen.PixelWidth, Screen.PixelHeight) ? null : (width, height));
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
        (OriginalWidth, OriginalHeight) = (Screen.PixelWidth, Screen.PixelHeight);
        Screen.Changed += OnScreenChanged;
        RootTrans.GetOrAdd<SoftwareBlur>();
        (SafeArea.Object.Parent, SafeArea.Object.SurvivesRestart) = (RootTrans, true);
        iPhoneXAnchorInsetUpdater.UpdateAnchor(RootTrans);
    }

    protected override void Destroyed() => Screen.Changed -= OnScreenChanged;

    /// <summary>
    /// The player has made the window larger or smaller. When only the drawing gets finer or coarser, the size stays as
    /// it was set.
    /// </summary>
    void OnScreenChanged()
    {
        if ((OriginalWidth, OriginalHeight) == (Screen.PixelWidth, Screen.PixelHeight))
            return;
        (OriginalWidth, OriginalHeight) = (Screen.PixelWidth, Screen.PixelHeight);
        SetSize(Screen.RenderWidth, Screen.RenderHeight);
        UpdateResolutions();
        iPhoneXAnchorInsetUpdater.UpdateAnchor(RootTrans);
    }

    static void SetSize(int width, int height)
    {
        (NowWidth, NowHeight) = (width, height);
        WidgetPosition.SetUpResolution(width, height);
    }
}
