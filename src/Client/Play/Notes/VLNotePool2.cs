using Orrik.Foundation;
using Orrik.Host;
using static Velmora.VLDefine;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>
/// A pool of visible notes, which are created before the song starts. In each frame, the notes in sight take objects
/// from the pool, and the others are hidden.
/// </summary>
public sealed class VLNotePool2
{
    public enum eNote3DRenderingType
    {
        Default,
        Twin,
        Flick,
        FlickInverse,
        FlickTwin,
        FlickTwinInverse,
        SuperFlick,
        Long,
        LongTwin,
        SlideHead,
        SlideHeadTwin,
        SlideTail,
        SlideTailTwin,
        Vibrato,
        VibratoTwin,
        Max,
    }

    /// <summary>Name of the template and initial number of objects, by <see cref="eNote3DRenderingType"/>.</summary>
    static readonly (string Path, int Size)[] templates =
    [
        ("Default", ENUM_3DNOTEPOOL_MAX_SINGLE),
        ("Twin", ENUM_3DNOTEPOOL_MAX_TWIN),
        ("Flick", ENUM_3DNOTEPOOL_MAX_FLICK),
        ("Flick_Inverse", ENUM_3DNOTEPOOL_MAX_FLICK_INVERSE),
        ("FlickTwin", ENUM_3DNOTEPOOL_MAX_FLICKTWIN),
        ("FlickTwin_Inverse", ENUM_3DNOTEPOOL_MAX_FLICKTWIN_INVERSE),
        ("SuperFlick", ENUM_3DNOTEPOOL_MAX_SUPERFLICK),
        ("Long", ENUM_3DNOTEPOOL_MAX_SINGLELONG),
        ("LongTwin", ENUM_3DNOTEPOOL_MAX_SINGLELONGTWIN),
        ("SlideHead", ENUM_3DNOTEPOOL_MAX_LINKHEAD),
        ("SlideHeadTwin", ENUM_3DNOTEPOOL_MAX_LINKHEADTWIN),
        ("SlideTail", ENUM_3DNOTEPOOL_MAX_LINKTAIL),
        ("SlideTailTwin", ENUM_3DNOTEPOOL_MAX_LINKTAILTWIN),
        ("Vibrato", ENUM_3DNOTEPOOL_MAX_VIBRATO),
        ("VibratoTwin", ENUM_3DNOTEPOOL_MAX_VIBRATOTWIN),
    ];

    readonly InternalPool[] pools = [.. templates.Select(static _ => new InternalPool())];
    SceneObject? poolAnchor;

    /// <summary>The objects of one type. The first <see cref="NotePoolUsedCount"/> of them are in use.</summary>
    sealed class InternalPool
    {
        public List<VLNoteBase2> NoteList { get; } = [];
        public int NotePoolUsedCount { get; set; }
    }

    public void SetPoolAnchor(SceneObject anchor) => poolAnchor = anchor;

    public void CreateAllNotes()
    {
        for (var kind = eNote3DRenderingType.Default; kind < eNote3DRenderingType.Max; kind++)
            CreateNoteType(kind);
    }

    /// <summary>Returns all objects of a type, or null if there is no such type.</summary>
    public IReadOnlyList<VLNoteBase2>? GetNoteList(eNote3DRenderingType type) =>
        type < eNote3DRenderingType.Max ? pools[(int)type].NoteList : null;

    /// <summary>
    /// Returns a free object for a note, and shows it. Returns null if this type of note is not drawn.
    /// </summary>
    public VLNoteBase2? GetOneNoteFromPool(
        eNoteType noteType,
        eNoteGearSide gearSide,
        eNoteDirection noteDirection,
        bool isTwin,
        eNoteMaterialType materialType,
        float noteScale,
        bool isInactive
    )
    {
        if (FindRenderingType(noteType, noteDirection, isTwin) is not { } kind)
            return null;
        var pool = pools[(int)kind];
        if (pool.NotePoolUsedCount == pool.NoteList.Count)
        {
            Debug.LogWarning($"Pool limit over - Type: {kind} / Count: {pool.NotePoolUsedCount}");
            CreateNoteType(kind);
        }
        var note = pool.NoteList[pool.NotePoolUsedCount++];
        note.SetShape(gearSide, noteDirection);
        note.SetMaterial(materialType, isInactive);
        note.UpdateAnimation(noteScale);
        note.Object.Active = true;
        return note;
    }

    public void ResetEveryFrame()
    {
        foreach (var pool in pools)
            pool.NotePoolUsedCount = 0;
    }

    /// <summary>Hides all objects that have not been used in this frame.</summary>
    public void HideOthers()
    {
        foreach (var pool in pools)
            for (int i = pool.NotePoolUsedCount; i < pool.NoteList.Count; i++)
                pool.NoteList[i].Object.Active = false;
    }

    public void Reset()
    {
        ResetEveryFrame();
        HideOthers();
    }

    /// <summary>Reports how many objects there are, and how many were used in the last frame.</summary>
    public void Report(VLNotePoolMonitor monitor)
    {
        for (var kind = eNote3DRenderingType.Default; kind < eNote3DRenderingType.Max; kind++)
        {
            monitor.SetMaxValues(kind, pools[(int)kind].NoteList.Count);
            monitor.SetValues(kind, pools[(int)kind].NotePoolUsedCount);
        }
    }

    static eNote3DRenderingType? FindRenderingType(eNoteType type, eNoteDirection direction, bool isTwin) =>
        type switch
        {
            eNoteType.Single => direction switch
            {
                eNoteDirection.Normal => isTwin ? eNote3DRenderingType.Twin : eNote3DRenderingType.Default,
                eNoteDirection.Left => isTwin ? eNote3DRenderingType.FlickTwin : eNote3DRenderingType.Flick,
                eNoteDirection.Right => isTwin
                    ? eNote3DRenderingType.FlickTwinInverse
                    : eNote3DRenderingType.FlickInverse,
                eNoteDirection.LeftSuper1
                or eNoteDirection.RightSuper1
                or eNoteDirection.LeftSuper2
                or eNoteDirection.RightSuper2 => eNote3DRenderingType.SuperFlick,
                _ => eNote3DRenderingType.Default,
            },
            eNoteType.SingleLong => isTwin ? eNote3DRenderingType.LongTwin : eNote3DRenderingType.Long,
            eNoteType.LinkHead => isTwin ? eNote3DRenderingType.SlideHeadTwin : eNote3DRenderingType.SlideHead,
            eNoteType.LinkTail => isTwin ? eNote3DRenderingType.SlideTailTwin : eNote3DRenderingType.SlideTail,
            eNoteType.Vibrato => isTwin ? eNote3DRenderingType.VibratoTwin : eNote3DRenderingType.Vibrato,
            _ => null,
        };

    /// <summary>Adds as many objects of a type as the pool initially has.</summary>
    void CreateNoteType(eNote3DRenderingType kind)
    {
        var (name, size) = templates[(int)kind];
        string path = "Prefabs/Note/3DNote_" + name;
        var template =
            Template.Find(path)
            ?? throw new InvalidOperationException(
                $"There is no template '{path}'. Register the templates of this assembly first."
            );
        for (int i = 0; i < size; i++)
        {
            var note = (VLNoteBase2)template.Create(poolAnchor, active: false);
            note.Initialize();
            pools[(int)kind].NoteList.Add(note);
        }
    }
}
