using Orrik.Host;
using SkiaSharp;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A part of a note that faces the player: its head, a joint or its end.</summary>
public sealed class VLVariableMaterial : Widget
{
    NoteSprites sprites;
    NoteSprite currentSprite;

    public VLVariableMaterial(NoteSprites sprites, int depth = PlayDepth.Heads)
    {
        (this.sprites, currentSprite, Depth, IsTouchable) = (sprites, sprites.Normal, depth, false);
        Object.EulerAngles = new(PlayField.CameraPitch, 0, 0);
    }

    public NoteSprites Sprites
    {
        get => sprites;
        set
        {
            if (sprites == value)
                return;
            currentSprite = currentSprite == sprites.ColorLock ? value.ColorLock : value.Normal;
            sprites = value;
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
        if (isInactive && sprites.Inactive is { } inactive)
            currentSprite = inactive;
        else if (materialType == eNoteMaterialType.ColorLock)
            currentSprite = sprites.ColorLock;
        else if (materialType == eNoteMaterialType.Normal)
            currentSprite = sprites.Normal;
    }

    protected override void Paint(SKCanvas canvas)
    {
        ref readonly var matrix = ref Object.WorldMatrix;
        currentSprite.Draw(
            canvas,
            NotePaints.ForDrawing(NoteMaterial.Shared.GetAlpha(matrix.M43) * PaintColor.Alpha / 255f),
            Size * Thickness,
            IsMirrored != matrix.M11 < 0
        );
    }
}
