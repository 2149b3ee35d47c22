using Orrik.Host;

namespace Velmora;

/// <summary>
/// A flip-book on the image of its object: all sprites of the atlas whose names begin alike, in the order of their
/// texts.
/// </summary>
public class VL2SpriteAnimation : Component
{
    const double MaxFrameSeconds = 1;

    List<string> mSpriteNames = [];
    Atlas? atlas;
    Image? sprite;
    int frameIndex;
    int frameIndexDelta = 1;
    double mDelta;
    double lastFrameTime;

    /// <summary>Frames a second, for those without a time of their own.</summary>
    public int fps { get; set; } = 30;

    /// <summary>Seconds of each frame, as far as the list reaches.</summary>
    public List<double> mSpriteDurations { get; } = [];

    /// <summary>Empty takes every sprite.</summary>
    public string namePrefix
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            RebuildSpriteList();
        }
    } = "";

    public bool loop { get; set; } = true;

    /// <summary>Runs back from its end, too.</summary>
    public bool pingPong { get; set; }

    /// <summary>Gives the image the size of each frame.</summary>
    public bool mSnap { get; set; } = true;

    public int frames => mSpriteNames.Count;
    public bool isPlaying { get; private set; } = true;

    public void Play() => isPlaying = true;

    public void Pause() => isPlaying = false;

    public void ResetToBeginning()
    {
        (frameIndex, isPlaying, mDelta) = (0, true, 0);
        if (frames > 0)
            ShowFrame();
    }

    public virtual void RebuildSpriteList()
    {
        sprite ??= Object.Get<Image>();
        atlas = sprite?.Atlas;
        mSpriteNames =
            atlas == null
                ? []
                :
                [
                    .. atlas
                        .Sprites.Select(static sprite => sprite.Name)
                        .Where(name => name.StartsWith(namePrefix, StringComparison.Ordinal))
                        .Order(StringComparer.Ordinal),
                ];
    }

    protected override void Enabled() => lastFrameTime = Clock.FrameStartTime;

    protected override void Started() => RebuildSpriteList();

    protected override void Frame()
    {
        if (sprite?.Atlas != atlas)
            RebuildSpriteList(); // it has arrived
        double elapsed = Math.Min(MaxFrameSeconds, Clock.FrameStartTime - lastFrameTime);
        lastFrameTime = Clock.FrameStartTime;
        if (!isPlaying || frames < 2)
            return;
        double duration = frameIndex < mSpriteDurations.Count ? mSpriteDurations[frameIndex] : 1.0 / fps;
        for (mDelta += elapsed; duration < mDelta; mDelta = duration > 0 ? mDelta - duration : 0)
            ShowNextFrame();
    }

    void ShowNextFrame()
    {
        frameIndex += frameIndexDelta;
        if (frameIndex >= frames)
        {
            if (pingPong)
                (frameIndexDelta, frameIndex) = (-1, frames - 2);
            else
                frameIndex = 0;
            isPlaying = loop; // then the last frame stays
        }
        else if (frameIndex < 0)
            (frameIndexDelta, frameIndex) = (1, 1);
        if (isPlaying)
            ShowFrame();
    }

    void ShowFrame()
    {
        sprite!.SpriteName = mSpriteNames[Math.Min(frameIndex, frames - 1)];
        if (mSnap)
            sprite.SetNativeSize();
    }
}
