using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>
/// Shows the face of a star or a teacher. An image that has to be loaded first fades in, so that lists don't flicker.
/// </summary>
public sealed class StarFaceImage : Image
{
    const double FadeSeconds = 0.16;

    readonly AlphaTween fade;

    /// <summary>
    /// Whether the method that requests an image is running. If the image arrives before that method returns, it was
    /// already loaded.
    /// </summary>
    bool isRequesting;

    public StarFaceImage(float width, float height)
    {
        SetSize(width, height);
        fade = Object.Add<AlphaTween>();
        fade.Seconds = FadeSeconds;
        fade.From = 0;
        fade.To = 1;
    }

    public void Show(NewCharacterBase star, CostumeBase? costume) =>
        RequestImage(() => this.ApplyThumbnail(star, costume, FadeInAfterLoading));

    public void Show(StaffBase teacher) => RequestImage(() => this.ApplyThumbnail(teacher, FadeInAfterLoading));

    void RequestImage(Action request)
    {
        isRequesting = true;
        request();
        isRequesting = false;
    }

    void FadeInAfterLoading()
    {
        if (!isRequesting && Object.ActiveInHierarchy)
            fade.PlayFromStart();
    }
}
