using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// The face of a star in the light of her element. One that has to be loaded fades in, so that a list doesn't flicker.
/// </summary>
public sealed class StarFaceImage : Image
{
    const double FadeSeconds = 0.16;

    readonly AlphaTween fade;
    bool isRequesting;

    public StarFaceImage(float width, float height)
    {
        SetSize(width, height);
        fade = Object.Add<AlphaTween>();
        (fade.Seconds, fade.From, fade.To) = (FadeSeconds, 0, 1);
    }

    public void Show(NewCharacterBase star, CostumeBase? costume) =>
        RequestImage(() => this.ApplyThumbnail(star, costume, FadeInIfLoaded));

    /// <summary>The face of a teacher.</summary>
    public void Show(StaffBase teacher) => RequestImage(() => this.ApplyThumbnail(teacher, FadeInIfLoaded));

    void RequestImage(Action request)
    {
        isRequesting = true;
        request();
        isRequesting = false;
    }

    void FadeInIfLoaded()
    {
        if (!isRequesting && Object.ActiveInHierarchy)
            fade.PlayFromStart();
    }
}
