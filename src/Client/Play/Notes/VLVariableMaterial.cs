using Orrik.Host;
using SkiaSharp;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A part of a note that faces the player: its head, a joint or its end.</summary>
public sealed class VLVariableMaterial : Widget
{
    NoteLook look;
    NoteSprite shown;

    public VLVariableMaterial(NoteLook look, int depth = PlayDepth.Heads)
    {
        (this.look, shown, Depth, Touchable) = (look, look.Normal, depth, false);
        Object.Angles = new(PlayField.CameraPitch, 0, 0);
    }

    public NoteLook Look
    {
        get => look;
        set
        {
            if (look == value)
                return;
            shown = shown == look.ColorLock ? value.ColorLock : value.Normal;
            look = value;
        }
    }

    /// <summary>How much larger it is than on a field of six lanes.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Beside that, an effect may change it; 1 changes nothing.</summary>
    public float Thickness { get; set; } = 1;

    /// <summary>Points the other way. Mirrored lanes don't turn it: a flick goes where its arrow says.</summary>
    public bool IsMirrored { get; set; }

    public void ChangeMaterial(eNoteMaterialType materialType, bool isInactive)
    {
        if (isInactive && look.Inactive is { } inactive)
            shown = inactive;
        else if (materialType == eNoteMaterialType.ColorLock)
            shown = look.ColorLock;
        else if (materialType == eNoteMaterialType.Normal)
            shown = look.Normal;
    }

    protected override void Paint(SKCanvas canvas)
    {
        ref readonly var world = ref Object.World;
        shown.Draw(
            canvas,
            NoteInk.Faded(NoteMaterial.Shared.AlphaAt(world.M43) * Shade.Alpha / 255f),
            Size * Thickness,
            IsMirrored != world.M11 < 0
        );
    }
}
