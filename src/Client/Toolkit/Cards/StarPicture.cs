using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The face of a star in the light of her element. One that has to be loaded fades in, so that a list doesn't flicker.
/// </summary>
public sealed class StarPicture : Image
{
    const double FadeSeconds = 0.16;

    readonly AlphaTween fade;
    bool isAsking;

    public StarPicture(float width, float height)
    {
        SetSize(width, height);
        fade = Object.Add<AlphaTween>();
        (fade.Seconds, fade.From, fade.To) = (FadeSeconds, 0, 1);
    }

    public void Show(NewCharacterBase star, CostumeBase? costume) =>
        Ask(() => this.ApplyThumbnail(star, costume, Appear));

    /// <summary>The face of a teacher.</summary>
    public void Show(StaffBase teacher) => Ask(() => this.ApplyThumbnail(teacher, Appear));

    void Ask(Action load)
    {
        isAsking = true;
        load();
        isAsking = false;
    }

    void Appear()
    {
        if (!isAsking && Object.ActiveInTree)
            fade.FromBeginning();
    }
}
