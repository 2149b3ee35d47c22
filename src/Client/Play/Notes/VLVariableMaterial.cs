using Orrik.Host;
using SkiaSharp;
using static Velmora.VLScoreEvent;

namespace Velmora;

/// <summary>A part of a note that faces the camera: its head, a joint or its end.</summary>
public sealed class VLVariableMaterial : Widget
{
    NoteSprites sprites;
    NoteSprite currentSprite;

    public VLVariableMaterial(NoteSprites sprites, int depth = PlayDepth.Heads)
    {
        this.sprites = sprites;
        currentSprite = sprites.Normal;
        Depth = depth;
        IsTouchable = false;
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

    /// <summary>Scale of the note. 1 is the scale on a gear with six lanes.</summary>
    public float Size { get; set; } = 1;

    /// <summary>Additional factor for the size.</summary>
    public float Thickness { get; set; } = 1;

    /// <summary>
    /// Whether the drawing is mirrored. Mirrored lanes don't change it, because a flick has to be played in the
    /// direction of its arrow.
    /// </summary>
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
        bool isLaneMirrored = Object.WorldMatrix.M11 < 0;
        float alpha = NoteMaterial.Shared.GetAlpha(Object.WorldPosition.Z) * PaintColor.Alpha / 255f;
        currentSprite.Draw(canvas, NotePaints.ForDrawing(alpha), Size * Thickness, IsMirrored != isLaneMirrored);
    }
}
