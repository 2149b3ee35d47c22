using Orrik.Host;
using Velmora.Data;

namespace Velmora;

/// <summary>The planet of an episode. It rides along the road, and grows on its way to the middle.</summary>
public sealed class StoryModeEpisodeSlot : SceneHostDynamicSlot<MainQuestEpisodeData, StoryModeEpisodeSlot>
{
    const float Width = 620;
    const float Height = 600;
    const float Size = 520;
    const float BallShare = 0.65f;
    const float Small = 0.52f;
    const float LockSize = 180;
    const float LockIcon = 88;

    readonly Image planet = Sprite("", Size, Size);
    readonly Shape ball = new(Size * BallShare, Size * BallShare, null, Shape.Round)
    {
        Shadows = [new(0, 90, Theme.Rgb(0xc9a6ff, 0xd0))],
    };
    readonly Shape lockMark = new Shape(LockSize, LockSize, Theme.Rgb(0x1a0f45, 0xd9), Shape.Round)
        .Ringed(new(8, Theme.White(0x60)))
        .With(new Icon("lock", LockIcon));
    readonly Widget world = new();
    ScrollView? strip;

    /// <summary>The sprite of its planet.</summary>
    public static string PlanetOf(MainQuestEpisodeData episode) =>
        MainQuestBase.PlanetOf(episode.MainQuestDataList.Select(static quest => quest.Row));

    public override void OnSetData(MainQuestEpisodeData data)
    {
        planet.SpriteName = PlanetOf(data);
        bool isLocked = data.State == StageState.ST_LOCKED;
        lockMark.Object.Active = isLocked;
        planet.Alpha = isLocked ? 0.5f : 1;
    }

    protected override void Build()
    {
        Object.Add<Widget>().Sized(Width, Height);
        Object.With(world.Sized(ball.Width, ball.Height).With(ball, planet, lockMark).Then(OnClick));
    }

    protected override void LateFrame()
    {
        strip ??= Object.Above<ScrollView>();
        if (strip == null)
            return;
        float x = -strip.WayToMiddle(Object).X;
        float far = Math.Min(MathF.Abs(x) / Width, 1);
        float size = Blend.Mix(1, Small, far * far * (3 - 2 * far));
        (world.Object.Y, world.Object.Scale) = (StoryRoad.UpAt(x) - StoryRoad.StripUp, new(size, size, 1));
        ball.Alpha = 1 - far;
    }
}
