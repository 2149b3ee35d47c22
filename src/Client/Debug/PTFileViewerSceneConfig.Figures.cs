/*
 * Builds and switches an overlay with the numbers that developers watch during a play.
 * OnFiguresButtonClicked creates it through MakeFigures when there is none, then sets the overlay,
 * the renderer's touch display and the lane markers to the same state. MakeFigures also connects
 * one marker to each touch track and starts CountNotes, a routine that passes the state of the
 * note pools to notePool every second. Until then, figures, notePool and m_LeaderSkillGauge are
 * null.
 */
using Orrik.Host;
using SkiaSharp;
using static Velmora.VLNotePool2.eNote3DRenderingType;

namespace Velmora;

// What developers read beside the play. It is made when it is first asked for.
partial class PTFileViewerSceneConfig
{
    const float FigureSize = 20;

    /// <summary>The overlay counts twins and mirrored notes with their kind.</summary>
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
    /// Totals and free notes for each row of noteKinds. The length comes from that table, so a new
    /// row needs no change here.
    /// </summary>
    readonly int[] m_PoolCount = new int[noteKinds.Length];
    readonly int[] m_PoolCountRemain = new int[noteKinds.Length];

    /// <summary>
    /// Also serves as the sign that MakeFigures has run, which must happen only once.
    /// </summary>
    Widget? figures;
    KDNotePoolDebug notePool = null!;
    UIInGame_LeaderSkillGauge m_LeaderSkillGauge = null!;

    bool ShowsFigures => figures is { Object.Active: true };

    public void OnFiguresButtonClicked()
    {
        // The wanted state is the opposite of the current one and is fixed before MakeFigures
        // runs. With no overlay yet it is true, so the first click shows the overlay.
        bool on = !ShowsFigures;
        if (figures == null)
            MakeFigures();
        figures!.Object.Active = on;
        // Relies on MakeFigures having assigned m_TouchDebug, hence the null check on figures
        // above.
        m_Renderer.m_TouchDebug!.UseDebugSystem(on);
        m_Renderer.m_Gear.ShowMarker(on);
        if (on)
            m_Renderer.m_Gear.OffCenterLight_WhenAnimationIsEnd();
    }

    void MakeFigures()
    {
        notePool = Figure<KDNotePoolDebug>();
        displays.With(
            figures = new Widget().With(
                Figure($"{GetInGameMode()}").At(-940, 130),
                Wear(m_FPSDebugData).At(-940, 100),
                Wear(m_CalibrationDebugData).At(-940, -190),
                notePool.At(760, 130),
                (m_LeaderSkillGauge = new()).At(0, -470)
            )
        );
        m_LeaderSkillGauge.SetLeaderSkillGauge(0, 0);
        // Takes over the last value that was reported to EnableLeaderSkillGauge, which can't reach
        // the gauge before it exists.
        m_LeaderSkillGauge.Object.Active = hasLeaderSkill;

        var touches = m_Renderer.m_TouchUnit.Tracks;
        var sync = Figure<KDTouchSyncDebug>();
        figures.With(sync.At(760, -120));
        m_Renderer.m_TouchDebug = Object.Add<KDTouchDebug>();
        m_Renderer.m_TouchDebug.m_TouchSyncDebug = sync;
        // The tracks are split by IsMainTrack into two lists without overlap. Marker makes the
        // same distinction when it chooses the offset of the text.
        m_Renderer.m_TouchDebug.m_TouchTrackDebug =
        [
            .. touches.Where(static track => track.IsMainTrack()).Select(Marker),
        ];
        m_Renderer.m_TouchDebug.m_SubTouchTrackDebug =
        [
            .. touches.Where(static track => !track.IsMainTrack()).Select(Marker),
        ];
        Run(CountNotes());

        // Upright beside its lane, which leans.
        static KDTouchTrackDebug Marker(InGameTouchTrack track)
        {
            var (place, marker) = (new Widget(), Figure<KDTouchTrackDebug>());
            // The place is added to the track's parent, because a child of the track would lean
            // with it. The tracker started below makes it follow the track. Main tracks use an
            // offset of 100, the others 320.
            track.Object.Parent!.With(place.With(marker.At(-80, track.IsMainTrack() ? 100 : 320)));
            VL2TargetObjectTracker.Begin(place.Object, track.Object);
            return marker;
        }
    }

    IEnumerator<object?> CountNotes()
    {
        var monitor = VLNotePoolMonitor.Instance;
        monitor.SetPoolAnchor(Object);
        // Runs without end and independently of the overlay's visibility, so the figures are at
        // most about a second old when the overlay is shown again.
        for (; ; )
        {
            // Refreshes the monitor. Without this call the sums below would repeat old counts.
            m_Renderer.ReportNotes(monitor);
            for (int i = 0; i < noteKinds.Length; i++)
            {
                m_PoolCount[i] = noteKinds[i].Sum(kind => monitor.maxNoteCounts[(int)kind]);
                // What remains is the maximum minus the reported count, summed over the row:
                // maxima of 8 and 4 with counts of 5 and 0 give 12 - 5 = 7.
                m_PoolCountRemain[i] = m_PoolCount[i] - noteKinds[i].Sum(kind => monitor.noteCounts[(int)kind]);
            }
            notePool.SetData(m_PoolCount, m_PoolCountRemain);
            yield return Wait.Seconds(1);
        }
    }

    static Label Figure(string text) =>
        new(text)
        {
            Size = FigureSize,
            Color = SKColors.White,
            Align = TextAlign.Left,
            Pivot = Pivot.TopLeft,
            Depth = PlayDepth.Displays,
            Touchable = false,
        };

    /// <summary>A label that something writes on.</summary>
    static T Figure<T>()
        where T : Component, new() => Figure("").Object.Add<T>();

    /// <summary>Gives a label to something that has measured without one so far.</summary>
    static T Wear<T>(T measure)
        where T : Component
    {
        // Extends the component's own object instead of creating another, so that the measurement
        // and its text are placed together by the caller's At.
        var label = measure.Object.Add<Label>();
        (label.Size, label.Color, label.Align, label.Pivot, label.Touchable) = (
            FigureSize,
            SKColors.White,
            TextAlign.Left,
            Pivot.TopLeft,
            false
        );
        return measure;
    }
}
