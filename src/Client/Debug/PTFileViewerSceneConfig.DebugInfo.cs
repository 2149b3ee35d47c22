/*
 * Shows measurements for developers beside the play: frame rate, calibration, touches, note pools
 * and the leader skill gauge. ToggleDebugInfo builds the panel on the first call and later only
 * switches it, together with the touch display and the lane markers of the renderer. Building also
 * starts UpdateNoteCounts, which from then on refreshes the counts once a second. The fields
 * notePool and m_LeaderSkillGauge stay null until CreateDebugInfo has run, so other code has to
 * check the panel before it uses them.
 */
using Orrik.Host;
using SkiaSharp;
using static Velmora.VLNotePool2.eNote3DRenderingType;

namespace Velmora;

// Debug information for developers beside the play. It is created when it is first shown.
partial class PTFileViewerSceneConfig
{
    const float DebugFontSize = 20;

    /// <summary>The note types that are counted together, for each line of the display.</summary>
    static readonly VLNotePool2.eNote3DRenderingType[][] noteKinds =
    [
        [Default],
        [Twin],
        [Flick, FlickInverse, FlickTwin, FlickTwinInverse],
        [SuperFlick],
        [Long, LongTwin],
        [SlideHead, SlideHeadTwin],
        [SlideTail, SlideTailTwin],
        [Vibrato, VibratoTwin],
    ];

    /// <summary>
    /// Both arrays have one entry for each row of noteKinds, in the same order, and are refilled in
    /// place on each update.
    /// </summary>
    readonly int[] m_PoolCount = new int[noteKinds.Length];
    readonly int[] m_PoolCountRemain = new int[noteKinds.Length];

    /// <summary>
    /// Null until the first toggle. CreateDebugInfo sets notePool and the gauge before this field,
    /// so a panel that isn't null means that they exist too.
    /// </summary>
    Widget? debugPanel;
    KDNotePoolDebug notePool = null!;
    UIInGame_LeaderSkillGauge m_LeaderSkillGauge = null!;

    /// <summary>
    /// False while the panel is hidden and also before it exists, because the pattern doesn't match
    /// null.
    /// </summary>
    bool IsDebugInfoVisible => debugPanel is { Object.Active: true };

    public void ToggleDebugInfo()
    {
        // Read this before the panel is created: without a panel the result is true, so the first
        // call shows it, whatever state a new widget starts in.
        bool on = !IsDebugInfoVisible;
        if (debugPanel == null)
            CreateDebugInfo();
        debugPanel!.Object.Active = on;
        // CreateDebugInfo assigns m_TouchDebug, so the panel has to be built before this line.
        m_Renderer.m_TouchDebug!.UseDebugSystem(on);
        m_Renderer.m_Gear.ShowMarker(on);
        if (on)
            m_Renderer.m_Gear.OffCenterLight_WhenAnimationIsEnd();
    }

    void CreateDebugInfo()
    {
        notePool = CreateDebugLabel<KDNotePoolDebug>();
        m_LeaderSkillGauge = new();
        debugPanel = new Widget().With(
            CreateDebugLabel($"{GetInGameMode()}").At(-940, 130),
            AddLabel(m_FPSDebugData).At(-940, 100),
            AddLabel(m_CalibrationDebugData).At(-940, -190),
            notePool.At(760, 130),
            m_LeaderSkillGauge.At(0, -470)
        );
        displays.With(debugPanel);
        m_LeaderSkillGauge.SetLeaderSkillGauge(0, 0);
        // The engine may have reported the leader skill before there was a gauge.
        // EnableLeaderSkillGauge then only stored the flag, which is applied here.
        m_LeaderSkillGauge.Object.Active = hasLeaderSkill;

        var tracks = m_Renderer.m_TouchUnit.Tracks;
        var syncDisplay = CreateDebugLabel<KDTouchSyncDebug>();
        debugPanel.With(syncDisplay.At(760, -120));
        m_Renderer.m_TouchDebug = Object.Add<KDTouchDebug>();
        m_Renderer.m_TouchDebug.m_TouchSyncDebug = syncDisplay;
        m_Renderer.m_TouchDebug.m_TouchTrackDebug =
        [
            .. tracks.Where(static track => track.IsMainTrack()).Select(CreateTrackDisplay),
        ];
        m_Renderer.m_TouchDebug.m_SubTouchTrackDebug =
        [
            .. tracks.Where(static track => !track.IsMainTrack()).Select(CreateTrackDisplay),
        ];
        // Started here because this method runs only once. A second start would leave two endless
        // loops writing to the same arrays.
        Run(UpdateNoteCounts());

        // Keeps the text upright: the widget follows the position of the lane, but not its tilt.
        static KDTouchTrackDebug CreateTrackDisplay(InGameTouchTrack track)
        {
            var marker = CreateDebugLabel<KDTouchTrackDebug>();
            var anchor = new Widget().With(marker.At(-80, track.IsMainTrack() ? 100 : 320));
            // The anchor becomes a sibling of the lane, not its child. As a child it would inherit
            // the tilt.
            track.Object.Parent!.With(anchor);
            VL2TargetObjectTracker.Begin(anchor.Object, track.Object);
            return marker;
        }
    }

    IEnumerator<object?> UpdateNoteCounts()
    {
        var monitor = VLNotePoolMonitor.Instance;
        monitor.SetPoolAnchor(Object);
        // The loop has no exit of its own and doesn't look at the panel, so it also counts while
        // the panel is hidden.
        while (true)
        {
            // The monitor has to be filled first, because the sums below read its counts.
            m_Renderer.ReportNotes(monitor);
            for (int i = 0; i < noteKinds.Length; i++)
            {
                // The enum value of a kind is its index in the monitor's arrays. For a row with
                // maxima of 10 and 6 and counts of 3 and 1, the total is 16 and the remainder 16 -
                // 4 = 12.
                m_PoolCount[i] = noteKinds[i].Sum(kind => monitor.maxNoteCounts[(int)kind]);
                m_PoolCountRemain[i] = m_PoolCount[i] - noteKinds[i].Sum(kind => monitor.noteCounts[(int)kind]);
            }
            notePool.SetData(m_PoolCount, m_PoolCountRemain);
            yield return Wait.Seconds(1);
        }
    }

    static Label CreateDebugLabel(string text) =>
        new(text)
        {
            Size = DebugFontSize,
            Color = SKColors.White,
            Align = TextAlign.Left,
            Pivot = Pivot.TopLeft,
            Depth = PlayDepth.Displays,
            IsTouchable = false,
        };

    /// <summary>Creates a label together with a component that writes on it.</summary>
    static T CreateDebugLabel<T>()
        where T : Component, new() => CreateDebugLabel("").Object.Add<T>();

    /// <summary>Adds a label on which a component shows its measurements. It also measures without one.</summary>
    static T AddLabel<T>(T component)
        where T : Component
    {
        // The label goes onto the object that the component already has, so the caller can place
        // the returned component and the text moves with it.
        var label = component.Object.Add<Label>();
        label.Size = DebugFontSize;
        label.Color = SKColors.White;
        label.Align = TextAlign.Left;
        label.Pivot = Pivot.TopLeft;
        label.IsTouchable = false;
        return component;
    }
}
