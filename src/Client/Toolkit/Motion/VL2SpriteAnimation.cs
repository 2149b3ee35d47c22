using Orrik.Host;

namespace Velmora;

/// <summary>
/// A frame animation on the image of its object. It plays all sprites of the atlas whose names start with the same
/// prefix, in alphabetical order.
/// </summary>
public class VL2SpriteAnimation : Component
{
    const double MaxFrameSeconds = 1;

    List<string> mSpriteNames = [];
    Atlas? atlas;
    Image? sprite;
    int frameIndex;
    int frameIndexDelta = 1;

    /// <summary>Seconds for which the current frame has been visible.</summary>
    double mDelta;
    double lastFrameTime;

    /// <summary>Frames per second, for frames without a duration of their own.</summary>
    public int fps { get; set; } = 30;

    /// <summary>Durations of the first frames in seconds.</summary>
    public List<double> mSpriteDurations { get; } = [];

    /// <summary>Common prefix of the sprite names. An empty prefix selects all sprites.</summary>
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

    /// <summary>Whether the animation also plays backwards after its end.</summary>
    public bool pingPong { get; set; }

    /// <summary>Whether the image takes the size of each frame.</summary>
    public bool mSnap { get; set; } = true;

    public int frames => mSpriteNames.Count;
    public bool isPlaying { get; private set; } = true;

    public void Play() => isPlaying = true;

    public void Pause() => isPlaying = false;

    public void ResetToBeginning()
    {
        frameIndex = 0;
        isPlaying = true;
        mDelta = 0;
        if (frames > 0)
            ShowFrame();
    }

    public virtual void RebuildSpriteList()
    {
        sprite ??= Object.Get<Image>();
        atlas = sprite?.Atlas;
        var names = atlas?.Sprites.Select(static frame => frame.Name) ?? [];
        mSpriteNames =
        [
            .. names.Where(name => name.StartsWith(namePrefix, StringComparison.Ordinal)).Order(StringComparer.Ordinal),
        ];
    }

    protected override void Enabled() => lastFrameTime = Clock.FrameStartTime;

    protected override void Started() => RebuildSpriteList();

    protected override void Frame()
    {
        // The atlas may have been loaded in the meantime.
        if (sprite?.Atlas != atlas)
            RebuildSpriteList();
        double elapsed = Math.Min(MaxFrameSeconds, Clock.FrameStartTime - lastFrameTime);
        lastFrameTime = Clock.FrameStartTime;
        if (!isPlaying || frames < 2)
            return;
        double duration = frameIndex < mSpriteDurations.Count ? mSpriteDurations[frameIndex] : 1.0 / fps;
        mDelta += elapsed;
        while (duration < mDelta)
        {
            ShowNextFrame();
            mDelta = duration > 0 ? mDelta - duration : 0;
        }
    }

    void ShowNextFrame()
    {
        frameIndex += frameIndexDelta;
        if (frameIndex >= frames)
        {
            if (pingPong)
            {
                frameIndexDelta = -1;
                frameIndex = frames - 2;
            }
            else
                frameIndex = 0;
            // Without a loop, the last frame stays visible.
            isPlaying = loop;
        }
        else if (frameIndex < 0)
        {
            frameIndexDelta = 1;
            frameIndex = 1;
        }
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
