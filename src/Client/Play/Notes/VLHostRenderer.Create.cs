using System.Numerics;
using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Creates, prepares and destroys the single renderer.
[TemplatePath(Path)]
partial class VLHostRenderer
{
    const string Path = "Prefabs/InGame3DRenderer";

    static VLHostRenderer? m_Instance;

    readonly SceneObject m_NotePoolAnchor = new("Notes");
    readonly SceneObject pulsingObject = new("Pulse");
    readonly VLNotePool2 notePool = new();
    readonly TwinLinks twinLinks = new();

    public Camera m_InGameCamera { get; } =
        new()
        {
            Order = 50,
            IsPerspective = true,
            FieldOfView = PlayField.FieldOfView,
        };
    public VLGear m_Gear { get; } = new();
    public Coolbombs3D m_Coolbombs3D { get; } = new();

    /// <summary>The settings with which the song is played.</summary>
    public VLHostConfig Config { get; } = new();

    /// <summary>
    /// The root of everything that is drawn relative to the screen. One unit is a unit of the virtual screen, and the
    /// origin is its center. The widgets on it are drawn above or below the notes, depending on their
    /// <see cref="PlayDepth"/>.
    /// </summary>
    public SceneObject ScreenRoot { get; } = new("Screen");

    public static VLHostRenderer? GetInstance() => m_Instance;

    public static void CreateRenderer()
    {
        if (m_Instance != null)
            Debug.LogError("CreateRenderer()\nBut m_Instance is not null\n");
        else
            ShowRenderer(true, isNew: true);
    }

    /// <summary>
    /// Creates the renderer after the current frame, as a step of a loading screen. If the loading is canceled before
    /// that, no renderer is left behind.
    /// </summary>
    public static IEnumerator<object?> CreateRendererAsync()
    {
        if (m_Instance == null)
            yield return null;
        CreateRenderer();
    }

    public static void ShowRenderer(bool isShow) => ShowRenderer(isShow, isNew: false);

    /// <summary>Destroys the renderer. A new one can be created even if this fails.</summary>
    public static void DestroyRenderer(bool immediate)
    {
        var old = m_Instance;
        m_Instance = null;
        if (old is not { IsAlive: true })
            return;
        old.Object.Active = false;
        if (immediate)
            old.Object.DestroyNow();
        else
            old.Object.Destroy();
    }

    /// <summary>
    /// Creates all effects and images in advance, so that nothing has to be loaded during the song. The images are
    /// drawn in the background, so that the animation of the loading screen continues.
    /// </summary>
    public static IEnumerator<object?> PreplayAll()
    {
        if (m_Instance is not { } renderer)
            yield break;
        renderer.PrepareHitEffects();
        yield return null;
        if (!renderer.IsAlive)
            yield break;
        object[] drawings =
        [
            Background.Run(static () => NoteAtlas.Image),
            .. renderer.StageBackdrops.Select(static backdrop => backdrop.PrepareInBackground()),
        ];
        foreach (var drawing in drawings)
            yield return drawing;
    }

    /// <summary>
    /// Creates all effects and images at once. This blocks the current frame, so it is only suitable without a loading
    /// screen.
    /// </summary>
    public static void PreplayAllNow()
    {
        if (m_Instance is not { } renderer)
            return;
        renderer.PrepareHitEffects();
        _ = NoteAtlas.Image;
        foreach (var backdrop in renderer.StageBackdrops)
            backdrop.Prepare();
    }

    void PrepareHitEffects()
    {
        m_Coolbombs3D.BuildCoolbombs(
            VLDefine.ENUM_COOLBOMBPOOL_BYGEARS_ONESIDE,
            VLDefine.ENUM_COOLBOMBPOOL_SUPERFLICK2,
            VLDefine.ENUM_COOLBOMBPOOL_LONGNOTE
        );
        m_Coolbombs3D.PrePlayCoolbombAll(Vector3.Zero);
    }

    protected override void Build()
    {
        m_InGameCamera.At(PlayField.CameraPosition.X, PlayField.CameraPosition.Y, PlayField.CameraPosition.Z);
        m_InGameCamera.Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
        m_InGameCamera.ContentRoot = Object;
        ScreenRoot.Position = new(0, 0, PlayCamera.FocalLength);
        ScreenRoot.Parent = m_InGameCamera.Object;
        ScreenRoot.With(m_Gear.m_TouchUnit);
        Object.With(Config, m_InGameCamera, m_Gear, twinLinks, m_Coolbombs3D, m_NoteCaliMarker);
        m_NotePoolAnchor.Parent = Object;
        pulsingObject.Parent = Object;
        BuildStage();

        m_NoteCaliMarker.Object.Active = false;
        VLNoteBase2.m_OriginalAnimation = pulsingObject;
        notePool.SetPoolAnchor(m_NotePoolAnchor);
        notePool.CreateAllNotes();
    }

    partial void BuildStage();

    protected override void Destroyed()
    {
        if (m_Instance == this)
            m_Instance = null;
    }

    static void ShowRenderer(bool isShow, bool isNew)
    {
        if (m_Instance is not { IsAlive: true })
        {
            if (!isNew)
                Debug.LogError("m_Instance is null\n");
            Template.RegisterAll(typeof(VLHostRenderer).Assembly);
            m_Instance = Template.Find(Path)?.Create() as VLHostRenderer;
            if (m_Instance == null)
                Debug.LogError("Can't find renderer from Resources folder\n");
        }
        if (m_Instance != null)
            m_Instance.Object.Active = isShow;
    }
}
